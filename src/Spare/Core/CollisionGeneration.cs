using System.Diagnostics;

/// <summary>Makes modelled walls stop sight: all meshes below objects named "Walls". Drawn ones need none.</summary>
public sealed class CollisionGeneration : Component
{
    /// <summary>The level's grid; without it nothing happens.</summary>
    public SceneObject? grid;

    /// <summary>A second place to look for walls.</summary>
    public SceneObject? renderersParent;

    /// <summary>A mesh whose name contains one of these stops nothing.</summary>
    public List<string> excludeNames = [];

    /// <summary>A mesh whose name contains one of these stops sight in its holes too.</summary>
    public List<string> convexNames = [];

    public List<MeshRenderer> MeshRenderers
    {
        get
        {
            if (!grid.Alive())
                return [];
            if (!renderersParent.Alive())
                Log.Warning("Renderers parent has not been passed in!");
            return [.. from root in new[] { grid, renderersParent }.Living()
                from place in root.AllBelow<Transform>()
                where place.Name == "Walls"
                from renderer in place.AllBelow<MeshRenderer>()
                select renderer];
        }
    }

    public static bool HasName(string _name, List<string> _namesList) =>
        _namesList.Exists(part => _name.Contains(part, StringComparison.Ordinal));

    protected override void OnCreate()
    {
        // Before the grid and the fog, which ask what the walls hide.
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onManagerInitialise.Add(AddMeshColliders);
    }

    public void AddMeshColliders() => ForAllWalls("Generating", "Generation", wall =>
    {
        if (HasName(wall.Name, excludeNames))
            return;
        wall.Object.Layer = Layers.Find("Vision");
        var collider = wall.Object.Add<MeshCollider>();
        (collider.Mesh, collider.Convex) = (wall.Mesh, HasName(wall.Name, convexNames));
        collider.Touch();
    });

    /// <summary>The walls stay on the layer that they were given.</summary>
    public void RemoveMeshColliders() =>
        ForAllWalls("Removing", "Removal", wall => wall.Get<MeshCollider>().OrNone()?.DestroyNow());

    void ForAllWalls(string doing, string deed, Action<MeshRenderer> change)
    {
        if (!grid.Alive())
            return;
        Log.Info($"{doing} MeshColliders...");
        var watch = Stopwatch.StartNew();
        MeshRenderers.ForEach(change);
        Log.Info($"{deed} Complete: {watch.Elapsed.TotalSeconds:0.####}s");
    }
}
