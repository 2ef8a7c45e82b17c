namespace Engine;

public enum LightKind
{
    /// <summary>Shines to all sides from where it is.</summary>
    Point,

    /// <summary>Shines along its forward axis everywhere, like the sun.</summary>
    Directional,

    /// <summary>As a point, for what comes and goes: it is coarser and passes walls, but switching it on holds up no frame.</summary>
    Flash,
}

/// <summary>A lamp, or the weak light from above that shows a figure's shape on the floor.</summary>
public sealed class Light : Component
{
    static readonly List<Light> running = [];

    /// <summary>A lamp, a flash, or light from one direction everywhere.</summary>
    public LightKind Kind;

    /// <summary>The colour of what it lights, if that is white.</summary>
    public Colour Colour = Colour.White;

    /// <summary>Multiplies its colour; a lamp for a room has about 3.</summary>
    public float Strength = 1;

    /// <summary>How far a lamp shines, in metres.</summary>
    public float Reach = 6;

    /// <summary>The room that a lamp's light stays in, since walls cast no shadows of lamps.</summary>
    public Bounds? Room;

    /// <summary>Directional lights only: the first that casts shadows gets the shadow map.</summary>
    public bool Shadows;

    internal static List<Light> Running => running;

    private protected override void OnRunning(bool runs)
    {
        if (runs)
            running.Add(this);
        else
            running.Remove(this);
    }
}
