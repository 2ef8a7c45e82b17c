namespace Tarnwick;

/// <summary>
/// The level's square tiles: turns places into cells, knows what stands in each, and lays the tiles and their links when
/// a battle starts.
/// </summary>
[GameSave]
public sealed class Grid : Component
{
    // Half a unit is the border between two cells: what stands there belongs to the upper one.
    const float Bias = 0.0001f;

    /// <summary>
    /// What the level is told to do once its tiles are there, each to its end before the next: links between tiles of a
    /// room, along both axes, diagonally and as content wishes; sight copies them, scenery cuts both; then the links that
    /// no wall bars, the fog, and last the doors.
    /// </summary>
    static readonly string[] phases =
    [
        "OnPathGenAdjPhase", "OnPathGenDiaPhase", "OnPathGenManualPhase", "OnPathGenVisionPhase", "OnPathGenBlockPhase",
        "OnPathGenAllPhase", "OnFogOfWarInit", "OnEnemyVisionInit", "OnDoorInit",
    ];

    static readonly List<GridObject> nothing = [];

    readonly Dictionary<IntVector2, GridCell> gridObjects = [];
    readonly List<GridObject> gridObjectsList = [];

    /// <summary>The size of a cell: along the world's x, and along its z.</summary>
    public Vector2 scale = Vector2.One;

    /// <summary>Copied onto every object tagged "Tile".</summary>
    public SceneObject? tilePrefab;

    /// <summary>Switches objects tagged "Debug" off when the battle starts.</summary>
    public bool destroyDebugChildren;

    /// <summary>The first and the last cell that holds a tile; the origin always lies between them.</summary>
    public IntVector2 min { get; private set; }
    public IntVector2 max { get; private set; }

    /// <summary>It has tiles, and they are set up: without them there is no battle.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Around all tiles and the origin.</summary>
    public Bounds Bounds { get; private set; }

    public Vector3 Scale3 => new(scale.X, 0, scale.Y);
    public IntVector2 IV2Scale => new((int)scale.X, (int)scale.Y);

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Grid Instance { get; private set; } = null!;

    internal WallRays Walls { get; private set; } = null!;

    protected override void OnCreate()
    {
        (Instance, Walls) = (this, new WallRays(this));
        Physics.WhenChanged.Add(Walls.Forget);
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onTileInitialise.Add(OnTileInitialise);
    }

    protected override void OnDestroy() => Physics.WhenChanged.Remove(Walls.Forget);

    public int WorldXToGridSpaceX(float x) => Maths.Round((x + Bias) / scale.X);
    public int WorldZToGridSpaceZ(float z) => Maths.Round((z + Bias) / scale.Y);

    public IntVector2 WorldToGridSpace(Vector3 position) =>
        new(WorldXToGridSpaceX(position.X), WorldZToGridSpaceZ(position.Z));

    public Vector3 GetPositionFromGridSpace(IntVector2 cell) => new(scale.X * cell.x, 0, scale.Y * cell.y);

    /// <summary>Files every active grid object below the grid anew.</summary>
    public void UpdateGridObjects()
    {
        foreach (var cell in gridObjects.Values)
            cell.Clear();
        gridObjectsList.Clear();
        foreach (var gridObject in AllBelow<GridObject>())
        {
            AddGridObjectToDict(gridObject, gridObject.position);
            gridObjectsList.Add(gridObject);
        }
    }

    /// <summary>Files one object under a cell, behind those that are there.</summary>
    public void AddGridObjectToDict(GridObject gridObject, IntVector2 cell)
    {
        CellAt(gridObject.gridKey).Remove(gridObject);
        var filed = CellAt(cell);
        if (filed.Objects.Contains(gridObject))
            return;
        gridObject.gridKey = cell;
        filed.Add(gridObject);
    }

    /// <summary>
    /// The grid objects that pass a test, of those that were there when the battle started; units that came later are found by
    /// cell only.
    /// </summary>
    public List<GridObject> GetAllGridObjects(Func<GridObject, bool>? test = null) =>
        gridObjectsList.FindAll(gridObject => gridObject.Alive() && test?.Invoke(gridObject) != false);

    public List<T> GetAllGridObjectsWithComponent<T>(Func<T, bool>? test = null) where T : class =>
        GetComponentsFromGridObjects<T>(gridObjectsList).FindAll(component => test?.Invoke(component) != false);

    /// <summary>The first component of that kind on each that has one.</summary>
    public static List<T> GetComponentsFromGridObjects<T>(List<GridObject> gridObjects) where T : class =>
        gridObjects.Living().ConvertAll(gridObject => gridObject.Get<T>()).Living();

    /// <summary>The first component of that kind in a cell that passes the test.</summary>
    public T? GetGridObject<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        First(cell, inParent: false, test);

    public T? GetGridObject<T>(Vector3 position, Func<T, bool>? test = null) where T : class =>
        GetGridObject(WorldToGridSpace(position), test);

    /// <summary>
    /// The first component of that kind in a cell that passes the test. It may also sit on an object above: a unit's, a door's.
    /// </summary>
    public T? GetGridObjectWithComponentInParent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        First(cell, inParent: true, test);

    /// <summary>The grid objects in a cell that carry such a component.</summary>
    public List<GridObject> GetGridObjects<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        ObjectsIn(cell).FindAll(gridObject => Match(gridObject, cell, inParent: false, test) is not null);

    public List<GridObject> GetGridObjects<T>(Vector3 position, Func<T, bool>? test = null) where T : class =>
        GetGridObjects(WorldToGridSpace(position), test);

    public List<T> GetGridObjectsWithComponent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        All(cell, inParent: false, test);

    public List<T> GetGridObjectsWithComponent<T>(Vector3 position, Func<T, bool>? test = null) where T : class =>
        GetGridObjectsWithComponent(WorldToGridSpace(position), test);

    public List<T> GetGridObjectsWithComponentInParent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        All(cell, inParent: true, test);

    /// <summary>Moves every grid object to the cell that its own data names, relative to its parent.</summary>
    public void SetAllPositionsFromLocal()
    {
        UpdateGridObjects();
        gridObjectsList.ForEach(gridObject => gridObject.UpdateTransform());
    }

    /// <summary>Writes into every grid object's data where it now is.</summary>
    public void SetAllLocalsFromPosition()
    {
        UpdateGridObjects();
        gridObjectsList.ForEach(gridObject => gridObject.SetFromPosition());
    }

    /// <summary>Tells everything on the level; whoever has no method of that name doesn't hear it.</summary>
    public void SendMessageToAllChildren(string message, object? argument = null) => Object.Broadcast(message, argument);

    internal GridCell CellAt(IntVector2 cell)
    {
        if (!gridObjects.TryGetValue(cell, out var filed))
            gridObjects.Add(cell, filed = new());
        return filed;
    }

    List<GridObject> ObjectsIn(IntVector2 cell) =>
        gridObjects.TryGetValue(cell, out var filed) ? filed.Objects : nothing;

    T? First<T>(IntVector2 cell, bool inParent, Func<T, bool>? test) where T : class
    {
        foreach (var gridObject in ObjectsIn(cell))
            if (Match(gridObject, cell, inParent, test) is { } match)
                return match;
        return null;
    }

    List<T> All<T>(IntVector2 cell, bool inParent, Func<T, bool>? test) where T : class
    {
        var found = new List<T>();
        foreach (var gridObject in ObjectsIn(cell))
            if (Match(gridObject, cell, inParent, test) is { } match)
                found.Add(match);
        return found;
    }

    /// <summary>Whoever left a cell without being filed anew is found nowhere.</summary>
    static T? Match<T>(GridObject gridObject, IntVector2 cell, bool inParent, Func<T, bool>? test) where T : class =>
        gridObject.Alive() && gridObject.position == cell
        && (inParent ? gridObject.Above<T>() : gridObject.Get<T>()) is { } match && test?.Invoke(match) != false
            ? match
            : null;

    void OnTileInitialise()
    {
        UpdateGridObjects();
        (min, max, Bounds) = (default, default, default);
        if (tilePrefab.Alive())
            MakeTiles(tilePrefab);
        else
            Log.Warning("Did not instantiate tiles; no tile prefab!");
        Bounds = new(Bounds.Low - Scale3 / 2, Bounds.High + Scale3 / 2);
        if (destroyDebugChildren)
            foreach (var debug in Object.GetComponentsInChildrenWithTag<Transform>("Debug"))
                debug.Object.SetActive(false);
        foreach (var phase in phases)
            SendMessageToAllChildren(phase);
        IsReady = Below<Tile>(inactive: true).Alive();
    }

    void MakeTiles(SceneObject template)
    {
        Log.Info("Instantiating tiles...");
        foreach (var marker in gridObjectsList.FindAll(gridObject => gridObject.Object.Tag == "Tile"))
        {
            var tile = template.Copy(marker.Transform.Position, marker.Transform.Rotation, marker.Object.Parent);
            tile.Name = $"{marker.Name} (New)";
            var cell = WorldToGridSpace(tile.Transform.Position);
            min = new(Math.Min(min.x, cell.x), Math.Min(min.y, cell.y));
            max = new(Math.Max(max.x, cell.x), Math.Max(max.y, cell.y));
            Bounds = Bounds.With(tile.Transform.Position);
            // What content put on the cell's floor is now found below its tile.
            marker.Object.SetParent(tile);
        }
        UpdateGridObjects();
        Log.Info("Finished Instantiating tiles...");
    }
}
