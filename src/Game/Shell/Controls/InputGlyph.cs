/// <summary>The pictures of keys and buttons.</summary>
public static class InputGlyph
{
    public const string Keyboard = "Keyboard&Mouse";

    const string keyboardSet = "Keyboard & Mouse", usualPadSet = "Xbox One", otherPadSet = "PS4";
    const float spelledOutSize = 14;

    /// <summary>What is in the names that the systems give to controllers with shapes on their buttons.</summary>
    static readonly string[] otherPads = ["PlayStation", "PS3", "PS4", "PS5", "DualShock", "DualSense", "Sony"];

    /// <summary>
    /// Only the exact keyboard name gives the keyboard's set. A name with "XInput" is settled
    /// before the maker's words are looked for, so it gets the usual pad's set even if it holds
    /// "Sony" too. An unknown or empty name ends there as well.
    /// </summary>
    public static string GetGlyphDeviceFolderName(string device) =>
        device == Keyboard ? keyboardSet
        : !device.Contains("XInput") && IsOtherPad(device) ? otherPadSet
        : usualPadSet;

    // Over the air some of them say no more than what they are.
    static bool IsOtherPad(string device) => device == "Wireless Controller"
        || Array.Exists(otherPads, name => device.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Goes by the folder and not by the raw name, so the index always agrees with the pictures:
    /// "Wireless Controller" gives 3, an unknown pad 2.
    /// </summary>
    public static int GetDeviceBindingIndex(string device) =>
        GetGlyphDeviceFolderName(device) switch { keyboardSet => 0, otherPadSet => 3, _ => 2 };

    /// <summary>
    /// The device's own set comes first, so the other two only fill its gaps. None when all three
    /// lack the control.
    /// </summary>
    public static Sprite? GetGlyph(string device, string control) =>
        SpriteSet.Find(GetGlyphDeviceFolderName(device), control)
        ?? SpriteSet.Find(keyboardSet, control)
        ?? SpriteSet.Find(usualPadSet, control);

    /// <summary>
    /// Names without a picture are dropped, so the list can be shorter than the binding's names and
    /// mustn't be matched with them by index.
    /// </summary>
    public static List<Sprite> GetGlyphs(Binding binding) =>
        [.. binding.Names.Select(name => GetGlyph(DeviceOf(binding), name)).OfType<Sprite>()];

    /// <summary>A row that fills its parent. A control without a picture is spelled out.</summary>
    public static SceneObject GetGlyphs(Transform parent, Binding binding, float fontSize)
    {
        var row = new SceneObject("Binding_GENERATED", parent.Object);
        row.Add<RowLayout>().From = LineStart.Middle;
        foreach (var name in binding.Names.Where(name => name != nameof(Key.None)))
        {
            // Asks what the row already holds, not the place in the list, so a skipped None leaves
            // no plus at the front.
            if (row.Children.Count > 0)
                KeybindTextBoxGenerator("+", "+", row, fontSize);
            if (GetGlyph(DeviceOf(binding), name) is { } sprite)
            {
                var picture = new SceneObject($"{name} (Sprite)", row).Add<Picture>();
                (picture.Sprite, picture.CatchesPointer) = (sprite, false);
            }
            else
                KeybindTextBoxGenerator($"{name} (Text)", name, row, spelledOutSize);
        }
        return row;
    }

    public static SceneObject KeybindTextBoxGenerator(string name, string text, SceneObject parent, float size)
    {
        var label = new SceneObject(name, parent).Add<Label>();
        (label.Text, label.Size, label.Align) = (text, size, TextAlign.Centre);
        return label.Object;
    }

    /// <summary>
    /// The controller's name is read when the row is built; a row that stands doesn't follow a
    /// change of controller.
    /// </summary>
    static string DeviceOf(Binding binding) => binding.Device == Device.Controller ? Input.ControllerName : Keyboard;
}
