/// <summary>A panel of help that the left control key puts away.</summary>
public sealed class TutorialPanel : Component
{
    /// <summary>The panel.</summary>
    public SceneObject? tutorialPanel;

    /// <summary>It belongs to the battle's menu: the key then presses the way back there.</summary>
    public bool pauseMenuTutorial;

    /// <summary>The menu's way back, which the key presses.</summary>
    public Button? exitToPauseMenu;

    public void TurnOnPanel(bool on)
    {
        tutorialPanel.OrNone()?.SetActive(on);
        enabled = on;
    }

    protected override void OnStep()
    {
        if (!Input.Pressed(Key.LeftControl) || pauseMenuTutorial != TimeManager.Instance.OrNone() is { paused: true })
            return;
        if (pauseMenuTutorial)
            exitToPauseMenu.OrNone()?.Click();
        else
            TurnOnPanel(false);
    }
}
