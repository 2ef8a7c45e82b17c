/// <summary>The bar that fills while a button is held, also that of the mouse. One at a time may use it.</summary>
public sealed class HoldInputUI : Component
{
    const float barsPerSecond = 1.3f;

    /// <summary>All that is seen of the bar.</summary>
    public SceneObject uiRootGO = null!;

    /// <summary>Says what the hold will do.</summary>
    public Label textUI = null!;

    /// <summary>Fills while the button is held.</summary>
    public Picture bar = null!;

    public bool Enabled => uiRootGO.ActiveSelf;

    /// <summary>Who uses the bar; none while nobody does.</summary>
    public Component? ControlledBy { get; private set; }

    public float BarValue { get => bar.Fill; set => bar.Fill = value; }
    public string Text { get => textUI.Text; set => textUI.Text = value; }

    /// <param name="term">Whole, with its prefix.</param>
    public void Enable(Component controller, string term) =>
        Show(controller, LocaliseUtil.GetTerm(term.ReplaceFirst(LocaliseUtil.pathPrefix, "")));

    public void Disable() => Show(null, "");

    /// <summary>Asked in every frame. True when the bar is full, or at once for a key, which nobody presses by accident.</summary>
    public bool Confirms(Component user, bool isHeld, bool isPressed, string term)
    {
        if (ControlledBy == user)
        {
            if ((BarValue += barsPerSecond * Time.SeenStep) < 1 && isHeld)
                return false;
            Disable();
            return isHeld;
        }
        if (!isHeld || Enabled)
            return false;
        if (Input.LastDevice == Device.Keyboard)
            return isPressed;
        Enable(user, term);
        return false;
    }

    /// <summary>Takes the bar away, if this one uses it.</summary>
    public void Release(Component user)
    {
        if (ControlledBy == user)
            Disable();
    }

    protected override void OnDisable() => Disable();

    void Show(Component? controller, string text)
    {
        (ControlledBy, Text, BarValue) = (controller, text, 0);
        uiRootGO.SetActive(controller.Alive());
    }
}
