namespace Engine;

/// <summary>The size of the picture in pixels. Without a window it is that of a usual one.</summary>
public static class Screen
{
    /// <summary>Views and screens are made for it. Where the picture has another shape, more is seen beside or above that, never less.</summary>
    internal const float UsualWidth = 1280, UsualHeight = 720;

    public static int Width { get; internal set; } = (int)UsualWidth;
    public static int Height { get; internal set; } = (int)UsualHeight;

    /// <summary>How much larger things are seen than in the usual picture.</summary>
    public static float Scale => MathF.Min(Width / UsualWidth, Height / UsualHeight);

    /// <summary>The window covers its whole monitor.</summary>
    public static bool IsFull { get; internal set; }

    /// <summary>
    /// False while the world's picture lacks what the graphics card isn't ready for. That happens only where something hides it.
    /// </summary>
    public static bool IsWhole { get; internal set; } = true;

    /// <summary>The system's own pointer. Who draws one instead switches it off.</summary>
    public static bool ShowsPointer { get; set; } = true;

    /// <summary>Lights cast shadows; off, none does, whatever it says itself.</summary>
    public static bool ShowsShadows { get; set; } = true;

    /// <summary>The most frames in a second; 0 for as many as the display shows.</summary>
    public static int FrameLimit { get; set; }

    /// <summary>Without a limit, each frame waits for the display.</summary>
    public static bool IsSynchronised { get; set; } = true;

    /// <summary>What draws the picture, as its driver names it; empty without a window.</summary>
    public static string GraphicsCard { get; internal set; } = "";
    public static string GraphicsApi { get; internal set; } = "";

    /// <summary>The part of the screen from the left, from below, and its width and height, all as shares.</summary>
    public static readonly Vector4 Whole = new(0, 0, 1, 1);
}
