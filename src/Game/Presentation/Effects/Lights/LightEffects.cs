/// <summary>Lets events turn a lamp up and down: the one beside it, or the first below.</summary>
public sealed class LightEffects : Component
{
    public enum IntensityAlterType { SetToIntensity, IncreaseByIntensity, DecreaseByIntensity }
    public enum IntensityChangeSpeed { Instant, LerpOverTime }

    const float Brightest = 8;

    /// <summary>Without this <see cref="AlterIntensity"/> does nothing.</summary>
    public bool allowIntensityChange;

    /// <summary>The strength that a change sets, adds or takes.</summary>
    public float intensityChangeValue;

    /// <summary>Whether a change sets, adds or takes its strength.</summary>
    public IntensityAlterType intensityChangeType;

    /// <summary>Whether any change comes at once.</summary>
    public IntensityChangeSpeed intensityChangeSpeed;

    /// <summary>Seconds that a change takes if it doesn't come at once.</summary>
    public float lerpTime = 1;

    // Found when asked: the event that switches its object on may also be the one that changes it.
    Light? lightToAlter => field.Alive() ? field : field = Below<Light>();

    public float originalIntensity { get; private set; }
    public Colour originalColour { get; private set; }

    protected override void OnFirstStep()
    {
        if (lightToAlter.OrNone() is { } light)
            (originalIntensity, originalColour) = (light.Strength, light.Colour);
        else
            enabled = false;
    }

    public void AlterIntensity()
    {
        if (allowIntensityChange && lightToAlter.OrNone() is { } light)
            SetIntensity(intensityChangeType switch
            {
                IntensityAlterType.IncreaseByIntensity => light.Strength + intensityChangeValue,
                IntensityAlterType.DecreaseByIntensity => light.Strength - intensityChangeValue,
                _ => intensityChangeValue,
            });
    }

    public void SetIntensity(float intensity)
    {
        if (lightToAlter.OrNone() is not { } light)
            return;
        if (intensityChangeSpeed == IntensityChangeSpeed.Instant)
            light.Strength = intensity;
        else
            Run(Approach(light, light.Strength, intensity));
    }

    /// <summary>Sets the strength at once: brightest at 0, and dark from 1 on, to either side.</summary>
    public void SetIntensityByScale(float scale)
    {
        var intensity = Brightest * (1 - MathF.Min(MathF.Abs(scale), 1));
        lightToAlter.OrNone()?.Strength = intensity;
        SetIntensity(intensity);
    }

    IEnumerator Approach(Light light, float from, float to)
    {
        for (var share = 0f; share < 1 && lerpTime > 0;)
        {
            share += Time.Step / lerpTime;
            light.Strength = float.Lerp(from, to, MathF.Min(share, 1));
            yield return null;
        }
        light.Strength = to;
    }
}
