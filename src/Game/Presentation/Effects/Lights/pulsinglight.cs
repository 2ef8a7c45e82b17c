/// <summary>Lets the lamp beside it swell and sink at an even pace.</summary>
#pragma warning disable CS8981 // Content calls it so.
public sealed class pulsinglight : Component
#pragma warning restore CS8981
{
    /// <summary>The strengths at which it turns round.</summary>
    public float maxIntensity = 1, minIntensity;

    /// <summary>Strength gained or lost in a second.</summary>
    public float pulseSpeed = 1;

    /// <summary>The strength to which the lamp goes first: one of the two, or it comes to rest there.</summary>
    public float targetIntensity = 1;

    Light? light;

    public float currentIntensity { get; private set; }

    protected override void OnCreate() => light = Get<Light>();

    protected override void OnStep()
    {
        if (!light.Alive())
            return;
        currentIntensity = Maths.MoveToward(light.Strength, targetIntensity, pulseSpeed * Time.Step);
        if (currentIntensity >= maxIntensity)
            (currentIntensity, targetIntensity) = (maxIntensity, minIntensity);
        else if (currentIntensity <= minIntensity)
            (currentIntensity, targetIntensity) = (minIntensity, maxIntensity);
        light.Strength = currentIntensity;
    }
}
