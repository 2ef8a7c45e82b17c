/// <summary>Gives a controller something to begin with.</summary>
public sealed class DefaultSelectedUI : Component
{
    const float delay = 0.01f;

    /// <summary>It selects whenever it is shown.</summary>
    public bool triggerOnEnable;

    /// <summary>It selects when the player takes up another device.</summary>
    public bool triggerOnInputChange = true;

    /// <summary>Mouse and keyboard are left alone.</summary>
    public bool onlyUseWithController = true;

    /// <summary>The first that is shown is taken.</summary>
    public List<Control> defaultSelectedObjects = [];

    protected override void OnEnable()
    {
        if (triggerOnEnable)
            SetDefaultSelection();
        if (triggerOnInputChange)
            Input.WhenDeviceChanged.Add(Follow);
    }

    protected override void OnDisable() => Input.WhenDeviceChanged.Remove(Follow);

    public void SetDefaultSelection() => Follow(Input.LastDevice);
    public void SetDefaultSelection(Control control) => Run(Select(Input.LastDevice, control));

    void Follow(Device type) => Run(Select(type, null));

    IEnumerator Select(Device type, Control? control)
    {
        if (onlyUseWithController && type != Device.Controller)
            yield break;
        yield return Wait.RealSeconds(delay);
        if (onlyUseWithController)
            TarnwickCursor.DisplayControllerCursor(false);
        (control.OrNone() ?? defaultSelectedObjects.Living().Find(first => first.Object.Active)).OrNone()?.Select();
    }
}

/// <summary>Makes a controller's selection look as the pointer's hovering does.</summary>
public sealed class ControllerNavigationSelect : Component, ISelectListener
{
    public void OnSelect() => Listeners().ForEach(listener => listener.OnPointerEnter());
    public void OnDeselect() => Listeners().ForEach(listener => listener.OnPointerExit());

    List<IHoverListener> Listeners() => PlayerBindings.IsController ? [.. Object.Components.OfType<IHoverListener>()] : [];
}

/// <summary>Fills in the question that is asked before a key is taken from another action.</summary>
public sealed class UnbindingMessageGlyphs : Component
{
    const string splittingChars = "&^&";

    /// <summary>The action that wants the key, and the one that has it.</summary>
    public static InputAction? newBindAction, duplicateBindAction;

    /// <summary>Holds the question.</summary>
    public Label? text;

    public void UpdateText()
    {
        if (!text.Alive())
            return;
        var message = string.Concat(text.Text.Split(splittingChars).Select(piece => piece switch
        {
            "BINDING_GLYPH" => $"^&^action={duplicateBindAction?.Name}^&^",
            "NEW_ACTION_NAME" => newBindAction?.Name,
            "UNBIND_ACTION_NAME" => duplicateBindAction?.Name,
            _ => piece,
        }));
        LocaliseUtil.CustomLocalization(ref message);
        text.Text = message;
    }
}
