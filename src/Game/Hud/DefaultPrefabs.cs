/// <summary>The templates of what the battle shows over units and tiles.</summary>
public sealed class DefaultPrefabs : Component
{
    public SceneObject? hidingUI;
    public SceneObject? investigateController;

    /// <summary>The pieces of a shown path.</summary>
    public TileEffects? TileLine;
    public TileEffects? TilePoint;
    public TileEffects? TileEndMark;
    public APCounter? apCounter;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static DefaultPrefabs Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;
}
