/// <summary>Makes a controller's selection look as the pointer's hovering does.</summary>
public sealed class ControllerNavigationSelect : Component, ISelectListener
{
    /// <summary>Those that were told: by the end the player may have a mouse in hand.</summary>
    List<IHoverListener> told = [];

    public void OnSelect()
    {
        told = PlayerBindings.IsController ? [.. Object.Components.OfType<IHoverListener>()] : [];
        told.ForEach(static listener => listener.OnPointerEnter());
    }

    public void OnDeselect() => told.ForEach(static listener => listener.OnPointerExit());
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
