namespace Engine;

/// <summary>Twists all that the window shows around a point, the more the nearer to it.</summary>
public sealed class Swirl : Component
{
    /// <summary>The middle of the twist, in shares of the screen from the lower left.</summary>
    public Vector2 Centre = new(0.5f);

    /// <summary>Where the twist ends, in heights of the screen.</summary>
    public float Radius = 1;

    /// <summary>Degrees at the centre.</summary>
    public float Angle;

    /// <summary>The swirl that was switched on last.</summary>
    internal static Swirl? Shown { get; private set; }

    private protected override void OnRunning(bool running) => Shown = running ? this : Shown == this ? null : Shown;
}
