namespace Engine;

/// <summary>Something that the player can do, and the controls that do it.</summary>
public sealed class InputAction(string name)
{
    internal const float UsualThreshold = 0.5f;

    public string Name { get; } = name;

    /// <summary>Any of them will do. Change the list to bind anew.</summary>
    public List<Key> Bindings { get; init; } = [];

    /// <summary>How far a stick or trigger must be moved to count as pressed.</summary>
    public float Threshold { get; init; } = UsualThreshold;

    /// <summary>That of the key that is moved furthest.</summary>
    public float Value => Furthest(Input.Value);

    public bool Held => Value >= Threshold;
    public bool Pressed => Held && ValueBefore < Threshold;
    public bool Released => !Held && ValueBefore >= Threshold;

    float ValueBefore => Furthest(Input.ValueBefore);

    float Furthest(Func<Key, float> value)
    {
        var furthest = 0f;
        foreach (var key in Bindings)
            if (!Interface.IsTyping || Keys.DeviceOf(key) != Device.Keyboard)
                furthest = MathF.Max(furthest, value(key));
        return furthest;
    }
}
