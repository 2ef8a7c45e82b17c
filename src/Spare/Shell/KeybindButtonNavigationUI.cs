/// <summary>Leads a controller from a button to its namesakes in the rows above and below.</summary>
public sealed class KeybindButtonNavigationUI : Component
{
    /// <summary>The names of the buttons above and below to which the controller goes.</summary>
    public string upChild = "", downChild = "";

    /// <summary>The button that is led from.</summary>
    public Control? button;

    /// <summary>A child of the button's row.</summary>
    public SceneObject? root;

    public Control? GetSelection(int siblingDelta, string childName) =>
        root.OrNone()?.Parent.OrNone() is { } row && row.Parent.OrNone() is { } list
            ? list.Children.GetSafe(row.SiblingIndex + siblingDelta).OrNone()?.FindDescendant(childName).OrNone()?.Get<Control>()
            : null;

    protected override void OnFirstStep()
    {
        if (button.Alive())
            (button.Up, button.Down) = (GetSelection(-1, upChild), GetSelection(1, downChild));
    }
}
