using ZORV_HORDE;

/// <summary>Ends a lost wave battle, and pays the first-clear rewards if no run came as far before.</summary>
public sealed class WaveLoseScreen : EndScreen
{
    /// <summary>Played when it opens.</summary>
    public SoundEvent GameOverMusic;

    /// <summary>Shows the bonus for a new best.</summary>
    public Label? newWaveMultiplierText;

    /// <summary>Pays for the battle, and shows its other numbers.</summary>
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
        GameStateManager.Instance.CurrentGameState = GameState.Loss;
        GameOverMusic.Post(Object);
        var (xp, mutagen) = (RunSummary.XPRow, RunSummary.MutagenRow);
        var isBest = PlayerState.Instance.wavesClearedData.Record.newHighScore;
        newWaveMultiplierText.Show(isBest ? xp.Bonus1stClear : 0);
        var level = summary.Pay(isBest ? mutagen.Total1stMutagen : mutagen.RepeatMutagen,
            RunSummary.Waves < 0 ? 0 : isBest ? xp.Total1stXP : xp.RepeatXP, showsMaxed: false);
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.PLAYER_LEVEL, "level", level);
    }
}
