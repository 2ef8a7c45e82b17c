/// <summary>Copies templates below itself, each at its own place.</summary>
public sealed class InstantiatePrefabs : Component
{
    public List<SceneObject> prefabs = [];

    protected override void OnCreate()
    {
        foreach (var prefab in prefabs)
            prefab.Copy(Object).Transform.Reset();
    }
}
