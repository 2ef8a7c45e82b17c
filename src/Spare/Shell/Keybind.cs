/// <summary>Keys, mouse buttons or a controller's buttons that are pressed together.</summary>
public sealed class Keybind(Key key = Key.None, Key button = Key.None, Key mouse = Key.None)
{
    public List<Key> KeyCombo { get; set; } = Only(key);
    public List<Key> ButtonCombo { get; set; } = Only(button);
    public List<Key> MouseCombo { get; set; } = Only(mouse);

    /// <summary>
    /// Reading gives just the first of the combo, but setting replaces the whole list, so a
    /// combination of two keys becomes one.
    /// </summary>
    public Key Key { get => KeyCombo.FirstOrDefault(); set => KeyCombo = Only(value); }
    public Key Button { get => ButtonCombo.FirstOrDefault(); set => ButtonCombo = Only(value); }
    public Key Mouse { get => MouseCombo.FirstOrDefault(); set => MouseCombo = Only(value); }

    /// <summary>
    /// Keys and mouse buttons are named only while ButtonCombo is empty.
    /// </summary>
    public override string ToString() => string.Join(" + ", ButtonCombo.Count > 0 ? ButtonCombo : [.. KeyCombo, .. MouseCombo]);

    /// <summary>
    /// Key.None becomes an empty list, which ToString relies on when it counts ButtonCombo.
    /// </summary>
    static List<Key> Only(Key control) => control == Key.None ? [] : [control];
}

/// <summary>The three ways to do one thing.</summary>
public sealed record ActionKeybind(Keybind primary, Keybind alternate, Keybind controller)
{
    /// <summary>
    /// The button is passed by name, or it would land in KeyCombo.
    /// </summary>
    public ActionKeybind(Key primary = Key.None, Key alternate = Key.None, Key button = Key.None)
        : this(new Keybind(primary), new Keybind(alternate), new Keybind(button: button)) { }
}
