/// <summary>Swings a lamp, a sign or a flap about up to three axes, each in its own time.</summary>
public sealed class SwingingObject : Component
{
    /// <summary>How the object swings about each axis.</summary>
    public readonly SwingAttributes XSwing = new() { axis = SwingAttributes.Axis.X },
        YSwing = new() { axis = SwingAttributes.Axis.Y }, ZSwing = new() { axis = SwingAttributes.Axis.Z };

    const float longestPhase = 360, shortestBounce = 0.1f;

    Vector3 startingRotation, currentRotation;

    protected override void OnFirstStep() => currentRotation = startingRotation = Transform.Angles;

    protected override void OnStep()
    {
        Start(XSwing);
        Start(YSwing);
        Start(ZSwing);
    }

    void Start(SwingAttributes swing)
    {
        if (!swing.enabled || swing.IsStarted)
            return;
        swing.IsStarted = true;
        Run(BackAndForth(swing));
    }

    IEnumerator BackAndForth(SwingAttributes swing)
    {
        for (var way = 1; ; way = -way)
        {
            var kind = swing.swingType;
            yield return kind == SwingAttributes.SwingType.Swing ? Swing(swing) : Bounce(swing, way);
            if (swing.swingType != kind)
                (Transform.LocalAngles, way) = (startingRotation, -1);
        }
    }

    IEnumerator Swing(SwingAttributes swing)
    {
        var (from, phase) = (currentRotation[(int)swing.axis], 0f);
        while (swing.swingType == SwingAttributes.SwingType.Swing)
        {
            if (swing.enabled)
            {
                if ((phase += Time.Step * swing.maxSpeed) > longestPhase)
                    phase -= longestPhase;
                swing.SwingT = MathF.Sin(phase);
            }
            Turn(swing, from, way: 1, swing.SwingT);
            swing.onAngleChange.Raise(swing.SwingT);
            yield return null;
        }
    }

    IEnumerator Bounce(SwingAttributes swing, int way)
    {
        var from = currentRotation[(int)swing.axis];
        for (var share = 0f; share < 1;)
        {
            share += Time.Step / (swing.bounceTime > 0 ? swing.bounceTime : shortestBounce);
            Turn(swing, from, way, MathF.Min(share, 1));
            yield return null;
        }
        XSwing.onBounce.Raise();
        if (swing.bounceIdleTime > 0)
            yield return Wait.Seconds(swing.bounceIdleTime);
    }

    void Turn(SwingAttributes swing, float from, int way, float share)
    {
        var axis = (int)swing.axis;
        if (swing.enabled)
            currentRotation[axis] = from + (startingRotation[axis] + swing.swingAngle * way - from) * share;
        if (swing.rotateAxis == SwingAttributes.RotateAxis.Local)
            Transform.LocalAngles = currentRotation;
        else
            Transform.Angles = currentRotation;
    }
}

public sealed class SwingAttributes
{
    public enum RotateAxis { Local, Global }
    public enum SwingType { Swing, Bounce }
    public enum Axis { X, Y, Z }

    /// <summary>The object swings about this axis.</summary>
    public bool enabled;

    /// <summary>The angles are those it began with in the world: choose Global where a parent is turned.</summary>
    public RotateAxis rotateAxis;

    /// <summary>Like a pendulum, or evenly from side to side with a rest at each.</summary>
    public SwingType swingType;

    /// <summary>The pendulum's pace: 6.28 is one round a second.</summary>
    public float maxSpeed;

    /// <summary>Degrees that the object swings to each side.</summary>
    public float swingAngle;

    /// <summary>Seconds that the object rests at a side, and that it takes to get there.</summary>
    public float bounceIdleTime, bounceTime = 1;

    /// <summary>Told at each side. The event of X tells of all three axes, the others of none.</summary>
    public readonly EventList onBounce = new();

    /// <summary>Told in each frame of the pendulum, with how far out it is.</summary>
    public readonly EventList<float> onAngleChange = new();

    public Axis axis { get; init; }

    /// <summary>How far out the pendulum is, from -1 to 1.</summary>
    public float SwingT { get; set; }

    internal bool IsStarted { get; set; }
}
