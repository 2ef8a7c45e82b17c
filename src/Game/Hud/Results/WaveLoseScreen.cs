using ZORV_HORDE;

/// <summary>Tells how a wave battle was lost, and what it has paid for a new best.</summary>
public sealed class WaveLoseScreen : EndScreen
{
    /// <summary>Played when it opens.</summary>
    public SoundEvent GameOverMusic;

    /// <summary>Shows how much of the experience was for a new best.</summary>
    public Label? newWaveMultiplierText;

    /// <summary>Shows the battle's other numbers.</summary>
    public RunSummary summary = null!;

    /// <summary>None where a battle doesn't have one.</summary>
    public static WaveLoseScreen? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="delay">In seconds.</param>
    public void Enable(float delay) => After(delay, Do);

    void Do()
    {
        GameStateManager.Instance.End(GameState.Loss);
        Show(GameOverMusic);
        var reward = GameStateManager.Instance.Reward!;
        newWaveMultiplierText.Show(reward.BonusExperience);
        var level = summary.Show(reward, showsMaxed: false);
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.PLAYER_LEVEL, "level", level);
    }
}
