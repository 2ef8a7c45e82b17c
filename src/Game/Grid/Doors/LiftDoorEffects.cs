/// <summary>The steam, warning lights and turning beacons of a lift.</summary>
public sealed class LiftDoorEffects : Component
{
    /// <summary>Where the steam comes out.</summary>
    public List<ParticleSystem> systems = [];

    /// <summary>The warning lights.</summary>
    public List<Light> spinLights = [];

    /// <summary>The beacons, which turn while the lights are on.</summary>
    public List<Transform> spinTransforms = [];

    /// <summary>Turns a second.</summary>
    public float spinSpeed = 1;

    bool spin;

    protected override void OnCreate()
    {
        HideSteam();
        HideLight();
    }

    protected override void OnStep()
    {
        if (!spin)
            return;
        foreach (var beacon in spinTransforms)
            if (beacon.Alive())
                beacon.LocalRotation *= Maths.Yaw(Time.Step * 360 * spinSpeed);
    }

    public void ShowSteam() => systems.Living().ForEach(steam => steam.Emits = true);
    public void HideSteam() => systems.Living().ForEach(steam => steam.Emits = false);
    public void ShowLight() => SwitchLights(true);
    public void HideLight() => SwitchLights(false);

    void SwitchLights(bool on)
    {
        spinLights.Living().ForEach(light => light.enabled = on);
        spin = on;
    }
}
