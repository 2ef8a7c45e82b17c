/// <summary>The bar that fills while a controller's button is held. One at a time may use it.</summary>
public sealed class HoldInputUI : Component
{
    /// <summary>What is seen of it.</summary>
    public SceneObject uiRootGO = null!;

    /// <summary>Says what the hold will do.</summary>
    public Label textUI = null!;

    /// <summary>Fills.</summary>
    public Picture bar = null!;

    public bool Enabled => uiRootGO.ActiveSelf;

    /// <summary>None while nobody uses it.</summary>
    public Component? ControlledBy { get; private set; }

    public float BarValue { get => bar.Fill; set => bar.Fill = value; }
    public string Text { get => textUI.Text; set => textUI.Text = value; }

    /// <param name="term">Whole, with its prefix.</param>
    public void Enable(Component controller, string term) =>
        Show(controller, LocaliseUtil.GetTerm(term.ReplaceFirst(LocaliseUtil.pathPrefix, "")));

    public void Disable() => Show(null, "");

    protected override void OnDisable() => Disable();

    void Show(Component? controller, string text)
    {
        (ControlledBy, Text, BarValue) = (controller, text, 0);
        uiRootGO.SetActive(controller.Alive());
    }
}
