using Game;

/// <summary>How a gaze looks in each state of alarm. A colour without opacity switches its cone off.</summary>
public sealed class VisionConeRendering : Component
{
    static readonly Colour green = new(0, 1, 0), yellow = new(1, 235 / 255f, 4 / 255f), red = new(1, 0, 0);

    /// <summary>The colours of the marks on the tiles, and of the cones that look over low walls.</summary>
    public Colour calmColour = green, suspiciousColour = yellow, alertColor = red;

    /// <summary>The colours of the cones that lie on the picture.</summary>
    public Colour lowVisCalmColour = green, lowVisSuspiciousColour = yellow, lowVisAlertColor = red;

    /// <summary>The marks' pictures, for those who can't tell red from green.</summary>
    public readonly DefaultPrefabs.SpriteSet patterns = new();

    /// <summary>How much of a mark is left where low walls hide whoever is short.</summary>
    public float coveredOpacity = 1;

    /// <summary>None outside a battle.</summary>
    public static VisionConeRendering? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public Colour ColourOf(Unit.AlertState? gaze, bool isHighVision) => gaze switch
    {
        Unit.AlertState.Calm => isHighVision ? calmColour : lowVisCalmColour,
        Unit.AlertState.Suspicious => isHighVision ? suspiciousColour : lowVisSuspiciousColour,
        Unit.AlertState.Alert => isHighVision ? alertColor : lowVisAlertColor,
        _ => new(1, 0, 1),
    };
}
