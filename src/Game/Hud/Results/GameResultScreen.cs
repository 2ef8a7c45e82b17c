/// <summary>Tells how a wave battle ended, and what it has paid. Its callers activate it first.</summary>
public sealed class GameResultScreen : EndScreen
{
    /// <summary>How long a victory leaves the last blow in sight, and the death that it brings.</summary>
    const float secondsToWatch = 2.5f;

    static GameResultScreen? instance;

    /// <summary>The headline of a victory and of a defeat, as terms or as words.</summary>
    [Term] public string bannerWinString = "Level Complete", bannerLoseString = "Game Over";

    /// <summary>Told whenever it is shown.</summary>
    public readonly EventList onScreenShow = new();

    /// <summary>Played for a victory and for a defeat.</summary>
    public SoundEvent GameWinMusic, GameOverMusic;

    /// <summary>Show the headline, and the words on the button that goes on.</summary>
    public Label bannerText = null!, restartButton = null!;

    /// <summary>Shows the battle's numbers.</summary>
    public RunSummary summary = null!;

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

    public void ShowLevelWin()
    {
        if (Tells(GameState.Victory, bannerWinString, "ui/result/next_level"))
            After(secondsToWatch, () => Show(GameWinMusic));
    }

    public void ShowLevelLose()
    {
        if (Tells(GameState.Loss, bannerLoseString, "ui/battle/restart"))
            Show(GameOverMusic);
    }

    /// <summary>Answers whether the battle has ended so.</summary>
    bool Tells(GameState outcome, string banner, string wayOn)
    {
        var battle = GameStateManager.Instance;
        battle.End(outcome);
        if (battle.currentGameState != outcome)
            return false;
        summary.Show(battle.Reward!, showsMaxed: true);
        (bannerText.Text, restartButton.Text) = (LocaliseUtil.TextOrTerm(banner), LocaliseUtil.GetTerm(wayOn));
        return true;
    }
}
