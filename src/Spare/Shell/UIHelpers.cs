namespace UI;

/// <summary>Shows one of two objects by whether the button beside it is pressed.</summary>
public sealed class ButtonUIHelper : Component, IPressListener
{
    /// <summary>Shown while the button isn't pressed, and while it is.</summary>
    public SceneObject? idleUI, pressedUI;

    public void OnPointerDown(Vector2 at) => Show(Get<Button>().OrNone() is { Interactable: true });
    public void OnPointerUp(Vector2 at) => Show(false);

    protected override void OnDisable() => Show(false);

    void Show(bool isPressed)
    {
        idleUI.OrNone()?.SetActive(!isPressed);
        pressedUI.OrNone()?.SetActive(isPressed);
    }
}

/// <summary>Shows one of two objects by whether the toggle beside it is on.</summary>
public sealed class ToggleUIHelper : Component
{
    /// <summary>Shown while the toggle is off, and while it is on.</summary>
    public SceneObject? offUI, onUI;

    protected override void OnFirstStep()
    {
        if (Get<Toggle>().OrNone() is not { } toggle)
            return;
        toggle.OnChange.Add(Show);
        Show(toggle.IsOn);
    }

    void Show(bool isOn)
    {
        offUI.OrNone()?.SetActive(!isOn);
        onUI.OrNone()?.SetActive(isOn);
    }
}
