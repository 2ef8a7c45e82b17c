namespace Engine;

/// <summary>What stands in one slot of an action: a key, perhaps with another that is held first; or nothing.</summary>
public readonly record struct Binding(Key Key, Key Modifier = Key.None)
{
    public bool IsEmpty => Key == Key.None;
    public Device Device => Keys.DeviceOf(Key);

    /// <summary>Of its controls, in the order of pressing.</summary>
    public string[] Names => Modifier == Key.None ? [$"{Key}"] : [$"{Modifier}", $"{Key}"];

    public static implicit operator Binding(Key key) => new(key);

    /// <summary>Written "Z", "[LeftControl, Z]" or "None".</summary>
    internal static Binding Read(Node written) => written.IsList && written.Items is [var modifier, var key]
        ? new(key.Enum<Key>(), modifier.Enum<Key>())
        : new(written.Enum<Key>());

    /// <summary>What the player presses in this frame. A modifier counts with the key that follows, or alone once let go.</summary>
    public static Binding? Pressed()
    {
        var held = Key.None;
        for (var key = Key.LeftShift; key <= Key.RightAlt; key++)
            if (Input.Released(key))
                return key;
            else if (Input.Held(key))
                held = key;
        for (var key = Key.A; (int)key < Keys.Count; key++)
            if (Input.Pressed(key) && key is not (>= Key.LeftShift and <= Key.RightAlt or Key.Finger))
                return new(key, Keys.DeviceOf(key) == Device.Keyboard ? held : Key.None);
        return null;
    }

    public override string ToString() => string.Join('+', Names);
}
