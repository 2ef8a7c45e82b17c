/// <summary>Ends a wave battle, won or lost, and pays the repeat rewards. Its callers activate it first.</summary>
public sealed class GameResultScreen : EndScreen
{
    /// <summary>How long a victory leaves the last blow in sight, and the death that it brings.</summary>
    const float secondsToWatch = 2.5f;

    static GameResultScreen? instance;

    /// <summary>The headline of a victory and of a defeat, as terms or as words.</summary>
    public string bannerWinString = "Level Complete", bannerLoseString = "Game Over";

    /// <summary>Told whenever it is shown.</summary>
    public readonly EventList onScreenShow = new();

    /// <summary>Told when it shows a defeat.</summary>
    public readonly EventList onDefeat = new();

    /// <summary>Played for a victory and for a defeat.</summary>
    public SoundEvent GameWinMusic, GameOverMusic;

    /// <summary>Show the headline, and the words on the button that goes on.</summary>
    public Label bannerText = null!, restartButton = null!;

    /// <summary>Pays for the battle, and shows its numbers.</summary>
    public readonly RunSummary summary = new();

    /// <summary>None outside the wave mode.</summary>
    public static GameResultScreen? Instance => instance;

    protected override void OnCreate()
    {
        if (!TheOne.FirstWins(ref instance, this))
            return;
        Disable();
        Object.SetActive(false);
    }

    protected override void OnEnable() => onScreenShow.Raise();

    /// <summary>The last enemy may fall after the Matriarch: lost is lost.</summary>
    public void ShowLevelWin()
    {
        if (GameStateManager.Instance.currentGameState == GameState.Loss)
            return;
        Settle(GameState.Victory, bannerWinString, "ui/result/next_level");
        After(secondsToWatch, () => Show(GameWinMusic));
    }

    public void ShowLevelLose()
    {
        Settle(GameState.Loss, bannerLoseString, "ui/battle/restart");
        Show(GameOverMusic);
        onDefeat.Raise();
    }

    /// <summary>Pays at once: the player may leave before there is anything to see.</summary>
    void Settle(GameState outcome, string banner, string wayOn)
    {
        summary.Pay(RunSummary.MutagenRow.RepeatMutagen, RunSummary.XPRow.RepeatXP, showsMaxed: true);
        GameStateManager.Instance.CurrentGameState = outcome;
        (bannerText.Text, restartButton.Text) = (LocaliseUtil.TextOrTerm(banner), LocaliseUtil.GetTerm(wayOn));
    }

    void Show(SoundEvent music)
    {
        CanvasCameraManager.Instance.OrNone()?.ToggleGameplayCanvas(false);
        Open();
        music.Post(Object);
    }
}
