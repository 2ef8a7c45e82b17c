/// <summary>The level's roof, which hides the rooms until the battle is on.</summary>
public sealed class Roof : Component
{
    public SceneObject? roofRoot;

    /// <summary>None for a level without a roof.</summary>
    public static Roof? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void EnableRoof() => roofRoot.OrNone()?.SetActive(true);
    public void DisableRoof() => roofRoot.OrNone()?.SetActive(false);
}
