namespace Engine;

/// <summary>Something that the player can do, and the controls that do it.</summary>
public sealed class InputAction(string name)
{
    internal const float UsualThreshold = 0.5f;

    public string Name { get; } = name;

    /// <summary>Its slots: any of them will do. Change the list to bind anew.</summary>
    public List<Binding> Bindings { get; set; } = [];

    /// <summary>Works the menus, and shares its keys with the actions of the game.</summary>
    public bool IsSystem { get; set; }

    /// <summary>What is bound in a slot; none for a slot that it doesn't have.</summary>
    public Binding? this[int slot] => slot >= 0 && slot < Bindings.Count ? Bindings[slot] : default(Binding?);

    /// <summary>How far a stick or trigger must be moved to count as pressed.</summary>
    public float Threshold { get; set; } = UsualThreshold;

    /// <summary>The value of the key that is moved furthest.</summary>
    public float Value => Furthest(Input.Value);

    public bool Held => Value >= Threshold;
    public bool Pressed => Held && ValueBefore < Threshold;
    public bool Released => !Held && ValueBefore >= Threshold;

    float ValueBefore => Furthest(Input.ValueBefore);

    float Furthest(Func<Key, float> value)
    {
        var furthest = 0f;
        foreach (var (key, modifier) in Bindings)
            if (!Input.IsCaptured && (!Interface.IsTyping || Keys.DeviceOf(key) != Device.Keyboard))
                furthest = MathF.Max(furthest, modifier == Key.None ? value(key) : value(key) * value(modifier));
        return furthest;
    }
}

/// <summary>Two actions that pull against each other.</summary>
public sealed record OneAxisAction(InputAction Negative, InputAction Positive)
{
    public float Value => Positive.Value - Negative.Value;
}

/// <summary>Four actions as a stick, y up.</summary>
public sealed record TwoAxisAction(InputAction Left, InputAction Right, InputAction Down, InputAction Up)
{
    public Vector2 Value => new(Right.Value - Left.Value, Up.Value - Down.Value);
}
