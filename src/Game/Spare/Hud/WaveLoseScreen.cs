using ZORV_HORDE;

/// <summary>Ends a lost wave battle, and pays the first-clear rewards if no run came as far before.</summary>
public sealed class WaveLoseScreen : EndScreen
{
    /// <summary>Played when it opens.</summary>
    public SoundEvent GameOverMusic;

    /// <summary>Shows the bonus for a new best.</summary>
    public Label? newWaveMultiplierText;

    /// <summary>Shows the battle's other numbers.</summary>
    public readonly RunSummary summary = new();

    /// <summary>None where a battle doesn't have one.</summary>
    public static WaveLoseScreen? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="_delay">In seconds.</param>
    public void Enable(float _delay) => After(_delay, Do);

    void Do()
    {
        Open();
        GameStateManager.Instance.End(GameState.Loss);
        GameOverMusic.Post(Object);
        var (xp, mutagen, reward) = (RunSummary.XPRow, RunSummary.MutagenRow, GameStateManager.Instance.Reward!);
        var isBest = PlayerState.Instance.wavesClearedData.Record.newHighScore;
        newWaveMultiplierText.Show(isBest ? xp.Bonus1stClear : 0);
        if (isBest)
            reward.Pay(mutagen.Total1stMutagen - mutagen.RepeatMutagen, xp.Total1stXP - xp.RepeatXP);
        var level = summary.Show(reward, showsMaxed: false);
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.PLAYER_LEVEL, "level", level);
    }
}
