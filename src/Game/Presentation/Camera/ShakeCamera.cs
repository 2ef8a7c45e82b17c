/// <summary>Shakes the camera for hits and blasts.</summary>
public sealed class ShakeCamera : Component
{
    (float Duration, float Magnitude, float Speed) originals;
    Vector3 rest;
    int shakes;

    /// <summary>The camera, below the place that its controllers move.</summary>
    public Transform transformToShake = null!;

    /// <summary>How far a wild shake jumps.</summary>
    public float radius = 1;

    /// <summary>Seconds that a shake takes.</summary>
    public float duration = 10;

    /// <summary>How far a tremor goes, in metres.</summary>
    public float magnitude = 0.1f;

    /// <summary>About how often in a second the tremor changes its direction.</summary>
    public float speed = 5;

    /// <summary>None where nothing shakes.</summary>
    public static ShakeCamera? Instance { get; private set; }

    protected override void OnCreate()
    {
        Instance = this;
        originals = (duration, magnitude, speed);
    }

    public void StartPerlinShake() => StartPerlinShake(duration, 0);
    public void StartPerlinShake(float seconds, float delay) => Run(PerlinShake(seconds, delay));
    public void StartCrazyShake() => Run(CrazyShake(radius, duration));

    /// <summary>Trembles, and fades in the second half.</summary>
    public IEnumerator PerlinShake(float seconds, float delay)
    {
        var start = Whim.Between(-1000f, 1000);
        yield return Wait.Seconds(delay);
        yield return Shake(seconds, elapsed =>
        {
            var share = elapsed / duration;
            var at = start + share * speed;
            return new Vector2(Tremor(at, 0), Tremor(at, 1)) * (magnitude * Math.Clamp(2 - 2 * share, 0, 1));
        });
    }

    /// <summary>Jumps about within a circle.</summary>
    public IEnumerator CrazyShake(float radius, float seconds) => Shake(seconds, _ =>
    {
        var (sine, cosine) = MathF.SinCos(Whim.Between(0, MathF.Tau));
        return new Vector2(cosine, sine) * (radius * MathF.Sqrt(Whim.Share()));
    });

    // For lists of listeners, which can only call.
    public void SetDuration(float value) => duration = value;
    public void SetMagnitude(float value) => magnitude = value;
    public void SetSpeed(float value) => speed = value;

    public void ResetToOriginals() => (duration, magnitude, speed) = originals;

    /// <summary>Shakes may overlap: the last to end puts the camera back where the first found it.</summary>
    IEnumerator Shake(float seconds, Func<float, Vector2> offsetAt)
    {
        if (shakes++ == 0)
            rest = transformToShake.LocalPosition;
        try
        {
            for (var elapsed = Time.Step; elapsed < seconds; elapsed += Time.Step)
            {
                var offset = offsetAt(elapsed);
                transformToShake.LocalPosition = rest + new Vector3(offset.X, 0, offset.Y);
                yield return null;
            }
        }
        finally
        {
            if (--shakes == 0)
                transformToShake.LocalPosition = rest;
        }
    }

    /// <summary>From -1 to 1, smoothly: slopes by chance at whole numbers, and an eased way from one to the next.</summary>
    static float Tremor(float at, int line)
    {
        var whole = MathF.Floor(at);
        var part = at - whole;
        var eased = part * part * part * (part * (part * 6 - 15) + 10);
        return 2 * float.Lerp(Slope(whole) * part, Slope(whole + 1) * (part - 1), eased);

        float Slope(float place)
        {
            var mixed = ((uint)(int)place * 2 + (uint)line) * 0x9E3779B1;
            return (int)((mixed ^ mixed >> 15) * 0x85EBCA77) / (float)int.MaxValue;
        }
    }
}
