namespace Engine;

/// <summary>The clocks of the frame.</summary>
public static class Time
{
    /// <summary>Slack for sums of frame times, so that 0.25 s is 15 frames of a sixtieth and not 16.</summary>
    internal const double Nearly = 1e-5;

    const float LongestFrame = 1 / 3f;

    /// <summary>How fast game time passes; 0 freezes it, while frames go on.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Game seconds that this frame covers.</summary>
    public static float Step { get; private set; }

    /// <summary>Real seconds that this frame covers.</summary>
    public static float RealStep { get; private set; }

    /// <summary>Game seconds a frame, evened out over the last frames.</summary>
    public static float SmoothStep { get; private set; }

    /// <summary>The seconds that a step of physics covers.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>Game seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public static double RealNow { get; private set; }

    /// <summary>
    /// The game seconds of this frame for whoever gives up after a while. While game time is hurried, one frame can be longer
    /// than all that is waited for, and who waits must see a few of them.
    /// </summary>
    public static float PatientStep => MathF.Min(Step, 0.2f);

    /// <summary>
    /// The real seconds of this frame for what the player has to see or answer: a longer one counts as no more, since he saw
    /// nothing new in it, and what he pressed meanwhile is heard only after it.
    /// </summary>
    public static float SeenStep => MathF.Min(RealStep, 0.1f);

    internal static double PatientNow { get; private set; }

    public static int Frame { get; private set; }

    internal static void Advance(float seconds)
    {
        Frame++;
        RealStep = MathF.Min(seconds, LongestFrame);
        Step = RealStep * Scale;
        SmoothStep = Frame == 1 ? Step : SmoothStep + (Step - SmoothStep) * 0.2f;
        RealNow += RealStep;
        Now += Step;
        PatientNow += PatientStep;
    }

    internal static void Reset()
    {
        Scale = 1;
        Step = RealStep = SmoothStep = 0;
        Now = RealNow = PatientNow = Frame = 0;
    }
}
