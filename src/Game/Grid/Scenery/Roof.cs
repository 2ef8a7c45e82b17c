/// <summary>The level's roof, which cutscenes show and hide.</summary>
public sealed class Roof : Component
{
    /// <summary>Holds its meshes.</summary>
    public SceneObject? roofRoot;

    /// <summary>None for a level without a roof.</summary>
    public static Roof? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void EnableRoof() => roofRoot.OrNone()?.SetActive(true);
    public void DisableRoof() => roofRoot.OrNone()?.SetActive(false);
}
