/// <summary>Holds a place in a level until a copy of a template takes it over, with name, place and children.</summary>
public sealed class ReplaceWithPrefab : Component
{
    public enum SpawnTime { AtEnable, AtCreation, AtStart }

    /// <summary>The template whose copy takes over.</summary>
    public SceneObject? prefab;

    /// <summary>When the copy takes over.</summary>
    public SpawnTime spawnTime = SpawnTime.AtCreation;

    /// <summary>Values that the copy has in place of its template's.</summary>
    public List<ComponentSettings> setData = [];

    /// <summary>Gets the copy, before it has the children.</summary>
    public readonly EventList<SceneObject> onSpawn = new();

    bool spawned;

    protected override void OnCreate() => SpawnAt(SpawnTime.AtCreation);
    protected override void OnEnable() => SpawnAt(SpawnTime.AtEnable);
    protected override void OnFirstStep() => SpawnAt(SpawnTime.AtStart);

    void SpawnAt(SpawnTime time)
    {
        if (time == spawnTime)
            Spawn();
    }

    public void Spawn()
    {
        if (!enabled || spawned || !prefab.Alive())
            return;
        spawned = true;
        var copy = prefab.Copy(Transform.Position, Transform.Rotation, Object.Parent);
        copy.Transform.LocalScale = Transform.LocalScale;
        copy.Name = Name;
        foreach (var settings in setData)
            settings.SetData(copy);
        onSpawn.Raise(copy);
        foreach (var child in Object.Children.ToArray())
            child.SetParent(copy);
        Object.Destroy();
    }
}
