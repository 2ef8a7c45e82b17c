/// <summary>Lets a lamp waver, and never twice alike.</summary>
public sealed class PerlinLightFlicker : Component
{
    /// <summary>The lamp; the one beside it, unless set.</summary>
    public Light? light;

    /// <summary>The lamp's strength stays between these.</summary>
    public float minIntensity = 0.25f, maxIntensity = 0.5f;

    /// <summary>About how often in a second the lamp changes its mind.</summary>
    public float speed = 1;

    float random;

    protected override void OnFirstStep() => (light, random) = (light.OrNone() ?? Get<Light>(), Whim.Between(0, 65535));

    protected override void OnStep() =>
        light.OrNone()?.Strength = float.Lerp(minIntensity, maxIntensity, SmoothNoise.At(random, (float)(Time.Now * speed)));
}
