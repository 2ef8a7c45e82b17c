namespace Tarnwick;

/// <summary>Twists the picture around the pointer, and back.</summary>
public sealed class VortexTransition : SceneTransition
{
    /// <summary>Twists the picture.</summary>
    public Swirl? vortex;

    /// <summary>Comes and goes with the twist, for a twist alone hides nothing.</summary>
    public CanvasGroup? veil;

    /// <summary>Seconds of each half.</summary>
    public float vortexInTime = 1, vortexOutTime = 1;

    /// <summary>How strong the twist is, over each half from 0 to 1.</summary>
    public Curve vortexInCurve = Curve.Between(0, 1), vortexOutCurve = Curve.Between(1, 0);

    /// <summary>Degrees of the twist at full strength.</summary>
    public float maxAngle = 100;

    /// <summary>The twist sways by so many degrees, at so many radians a second.</summary>
    public float pulseStrength, pulseSpeed;

    public override bool IsValid => vortex.Alive();
    public float Pulse => pulseStrength * MathF.Sin((float)Time.RealNow * pulseSpeed);

    public override void Begin()
    {
        base.Begin();
        vortex.OrNone()?.Object.SetActive(true);
    }

    protected override void OnCreate() => vortex.OrNone()?.Object.SetActive(false);

    protected override void OnStep()
    {
        if (vortex.Alive())
            vortex.Centre = Input.Pointer / new Vector2(Screen.Width, Screen.Height);
    }

    protected override IEnumerator TransitionIn() => Twist(vortexInCurve, vortexInTime);
    protected override IEnumerator TransitionOut() => Twist(vortexOutCurve, vortexOutTime);

    IEnumerator Twist(Curve curve, float seconds)
    {
        for (var timer = 0f; vortex.Alive() && timer < seconds;)
        {
            var strength = curve.At(MathF.Min((timer += Time.RealStep) / seconds, 1));
            vortex.Angle = strength * (maxAngle + Pulse);
            if (veil.Alive())
                veil.Alpha = strength;
            yield return null;
        }
    }
}
