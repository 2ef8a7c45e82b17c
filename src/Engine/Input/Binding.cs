namespace Engine;

/// <summary>What stands in one slot of an action: a key, perhaps with another that is held first; or nothing.</summary>
public readonly record struct Binding(Key Key, Key Modifier = Key.None)
{
    public bool IsEmpty => Key == Key.None;
    public bool IsAnalogue => Key is Key.LeftTrigger or Key.RightTrigger or >= Key.LeftStickUp;
    public Device Device => Keys.DeviceOf(Key);

    /// <summary>The names of its controls, in the order of pressing, as the player's own keyboard has them.</summary>
    public string[] Names => Modifier == Key.None ? [KeyNames.Of(Key)] : [KeyNames.Of(Modifier), KeyNames.Of(Key)];

    public static implicit operator Binding(Key key) => new(key);

    /// <summary>Written "Z", "[LeftControl, Z]" or "None".</summary>
    internal static Binding Read(Node written) => written.IsList && written.Items is [var modifier, var key]
        ? new(key.Enum<Key>(), modifier.Enum<Key>())
        : new(written.Enum<Key>());

    /// <summary>What the player presses in this frame. A modifier counts only with the key that follows.</summary>
    public static Binding? Pressed()
    {
        var held = Key.None;
        for (var key = Key.LeftShift; key <= Key.RightAlt; key++)
            held = Input.Held(key) ? key : held;
        for (var key = Key.A; (int)key < Keys.Count; key++)
            if (Input.Pressed(key) && key is not (>= Key.LeftShift and <= Key.RightAlt or Key.Finger))
                return new(key, Keys.DeviceOf(key) == Device.Keyboard ? held : Key.None);
        return null;
    }

    public override string ToString() => string.Join('+', Names);
}
