/// <summary>The marker on the tile that a human is about to search.</summary>
public sealed class Prefabs : Component
{
    public SceneObject? investigateTilePrefab;

    /// <summary>None where no level brings one.</summary>
    public static Prefabs? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;
}
