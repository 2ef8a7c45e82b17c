namespace Game.Abilities.Effects;

/// <summary>Shakes the camera.</summary>
public sealed class ScreenShakeEffect : AbilityEffect
{
    public enum ShakeType { Perlin, Crazy }

    /// <summary>A tremor with the numbers below, or wild jumps with the camera's own, for which nobody waits.</summary>
    public ShakeType shakeType;

    /// <summary>Seconds that a tremor takes.</summary>
    public float shakeDuration = 1;

    /// <summary>About how often in a second a tremor changes its direction.</summary>
    public float shakeSpeed = 25;

    /// <summary>How far a tremor goes, in metres.</summary>
    public float shakeMagnitude = 0.2f;

    public override string PlainEnglish => $"{DefaultDelayText}, this effect will shake the camera for {shakeDuration} second, "
        + $"with a magnitude of {shakeMagnitude} and speed {shakeSpeed}{DefaultDurationText}";

    public override IEnumerator OnActivate(Target target)
    {
        Log.Info("SHAKING");
        if (ShakeCamera.Instance.OrNone() is not { } shaker || !target.targetGO.Alive())
            yield break;
        if (shakeType == ShakeType.Crazy)
        {
            shaker.StartCrazyShake();
            yield break;
        }
        (shaker.duration, shaker.magnitude, shaker.speed) = (shakeDuration, shakeMagnitude, shakeSpeed);
        try
        {
            yield return shaker.PerlinShake(shakeDuration, 0);
        }
        finally
        {
            shaker.ResetToOriginals();
        }
    }
}
