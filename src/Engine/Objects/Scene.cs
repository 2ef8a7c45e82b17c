namespace Engine;

/// <summary>A tree of objects that is loaded and unloaded as one.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => RootList;
    public bool IsLoaded { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>The scene has begun; until then its objects are being put together, and no step runs.</summary>
    internal bool HasBegun { get; private set; }

    /// <summary>All creation steps in tree order, then all enabling.</summary>
    internal void Begin()
    {
        HasBegun = IsLoaded = true;
        var all = new List<Component>();
        foreach (var root in RootList.ToArray())
            root.Collect(all, inactive: false);
        foreach (var component in all)
            if (component is { IsDestroyed: false, Object.Active: true })
                component.Create();
        foreach (var component in all)
            component.RefreshRunning();
    }

    internal void End()
    {
        foreach (var root in RootList.ToArray())
            root.DestroyNow();
        IsLoaded = false;
    }

    public override string ToString() => Name;
}
