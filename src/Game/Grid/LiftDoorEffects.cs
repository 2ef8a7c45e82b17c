/// <summary>The steam, warning lights and turning beacons of a lift.</summary>
public sealed class LiftDoorEffects : Component
{
    public List<ParticleSystem> systems = [];
    public List<Light> spinLights = [];
    public List<Transform> spinTransforms = [];

    /// <summary>Turns a second.</summary>
    public float spinSpeed = 1;

    public void ShowSteam() => throw new NotImplementedException();
    public void HideSteam() => throw new NotImplementedException();
    public void ShowLight() => throw new NotImplementedException();
    public void HideLight() => throw new NotImplementedException();
}
