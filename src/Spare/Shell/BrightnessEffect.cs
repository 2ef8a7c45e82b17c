/// <summary>Brightens or darkens what the camera beside it sees.</summary>
public sealed class BrightnessEffect : Component
{
    /// <summary>How bright the picture becomes; 1 changes nothing.</summary>
    public float brightness = 1;

    protected override void OnLateStep() => Get<Camera>().OrNone()?.Brightness = brightness;
    protected override void OnDisable() => Get<Camera>().OrNone()?.Brightness = 1;
}
