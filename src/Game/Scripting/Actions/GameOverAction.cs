using ZORV_HORDE;

/// <summary>Ends the battle at once; only the screen waits for the delay.</summary>
public sealed class GameOverAction : GameAction
{
    public enum GameOverReason { Win, Lose, WaveLose, Draw, Quit, EndGameWin, TutorialWin, BetaLevelWin }

    /// <summary>Which kind of end, and so which screen.</summary>
    public GameOverReason reason;

    /// <summary>Runs at once, also when the screen comes later.</summary>
    public readonly EventList onGameOver = new();

    /// <summary>It has been decided by this one, and its screen is still to come.</summary>
    bool isDue;

    public override void DoAction()
    {
        Decide();
        if (!isDue)
            return;
        isDue = false;
        base.DoAction();
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.WAVE_COMPLETED, "reason", $"{reason}");
        onGameOver.Raise();
        Bus.onGameOver.Raise();
    }

    /// <summary>Ends the battle and shows nothing yet: <see cref="DoAction"/> does, after a last film.</summary>
    public void Decide()
    {
        if (GameStateManager.IsOver)
            return;
        isDue = true;
        if (reason is GameOverReason.Win or GameOverReason.EndGameWin or GameOverReason.TutorialWin or GameOverReason.BetaLevelWin)
            End(GameState.Victory, Bus.onVictory);
        else if (reason == GameOverReason.Lose)
            End(GameState.Loss, Bus.onLoss);
        // GameResultScreen tells of it, and onLoss would open the WaveLoseScreen, too.
        else if (reason == GameOverReason.WaveLose)
            GameStateManager.Instance.OrNone()?.End(GameState.Loss);
    }

    protected override void OnAction()
    {
        switch (reason)
        {
            case GameOverReason.Win or GameOverReason.EndGameWin or GameOverReason.BetaLevelWin when WinScreen.Instance.Alive():
                ShowVictory(WinScreen.Instance);
                break;
            case GameOverReason.Lose:
                LoseScreen.Instance.OrNone()?.Enable(0);
                break;
            case GameOverReason.WaveLose:
                ShowLastWave();
                break;
        }
    }

    static void End(GameState outcome, EventList news)
    {
        GameStateManager.Instance.OrNone()?.End(outcome);
        news.Raise();
    }

    void ShowVictory(WinScreen screen)
    {
        screen.Enable();
        screen.nextLevelContinue.OrNone()?.SetActive(reason == GameOverReason.Win);
        screen.endGameContinue.OrNone()?.SetActive(reason == GameOverReason.EndGameWin);
        screen.betaLevelContinue.OrNone()?.SetActive(reason == GameOverReason.BetaLevelWin);
    }

    static void ShowLastWave()
    {
        CanvasCameraManager.Instance.OrNone()?.ToggleGameplayCanvas(false);
        if (GameResultScreen.Instance.OrNone() is not { } screen)
            return;
        screen.Object.SetActive(true);
        screen.ShowLevelLose();
    }
}
