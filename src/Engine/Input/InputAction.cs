namespace Engine;

/// <summary>Something that the player can do, and the controls that do it.</summary>
public sealed class InputAction(string name)
{
    internal const float UsualThreshold = 0.5f;

    public string Name { get; } = name;

    /// <summary>Any of them will do. Change the list to bind anew.</summary>
    public List<Control> Bindings { get; init; } = [];

    /// <summary>How far a stick or trigger must be moved to count as pressed.</summary>
    public float Threshold { get; init; } = UsualThreshold;

    /// <summary>That of the control that is moved furthest.</summary>
    public float Value => Furthest(Input.Value);

    public bool Held => Value >= Threshold;
    public bool Pressed => Held && ValueBefore < Threshold;
    public bool Released => !Held && ValueBefore >= Threshold;

    float ValueBefore => Furthest(Input.ValueBefore);

    float Furthest(Func<Control, float> value)
    {
        var furthest = 0f;
        foreach (var control in Bindings)
            furthest = MathF.Max(furthest, value(control));
        return furthest;
    }
}
