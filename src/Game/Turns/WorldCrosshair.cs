/// <summary>Marks what an attack or an ability is aimed at.</summary>
public sealed class WorldCrosshair : Component
{
    public SceneObject? highlightedGO;
}
