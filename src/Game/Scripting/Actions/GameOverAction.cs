/// <summary>Ends the battle. The first one counts.</summary>
public sealed class GameOverAction : GameAction
{
    public enum GameOverReason { Win, Lose }

    public GameOverReason reason;

    /// <summary>At once, also when its screen comes later.</summary>
    public readonly EventList onGameOver = new();

    public override void DoAction()
    {
        if (GameStateManager.Instance.currentGameState != GameState.InProgress)
            return;
        var bus = GlobalEventsManager.Instance;
        GameStateManager.Instance.CurrentGameState = reason == GameOverReason.Win ? GameState.Victory : GameState.Loss;
        (reason == GameOverReason.Win ? bus.onVictory : bus.onLoss).Raise();
        base.DoAction();
        onGameOver.Raise();
        bus.onGameOver.Raise();
    }

    protected override void OnAction()
    {
        CanvasCameraManager.Instance.OrNone()?.ToggleGameplayCanvas(false);
        if (reason == GameOverReason.Win)
            WinScreen.Instance.OrNone()?.Enable();
        else
            LoseScreen.Instance.OrNone()?.Enable(0);
    }
}
