/// <summary>Covers a battle that is over, and says how it ended.</summary>
public abstract class EndScreen : Component
{
    public SceneObject? ui;

    /// <summary>Hidden from then on.</summary>
    public SceneObject? endTurnButton;
    public SceneObject? menuButton;

    protected override void OnCreate() => ui.OrNone()?.SetActive(false);

    private protected void Show(GameState outcome)
    {
        ui.OrNone()?.SetActive(true);
        endTurnButton.OrNone()?.SetActive(false);
        menuButton.OrNone()?.SetActive(false);
        GameStateManager.Instance.CurrentGameState = outcome;
    }
}
