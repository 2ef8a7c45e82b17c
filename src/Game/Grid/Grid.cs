namespace Tarnwick;

/// <summary>The level's square tiles: turns places into cells and knows what stands in each.</summary>
[GameSave]
public sealed class Grid : Component
{
    /// <summary>The size of a cell: along the world's x, and along its z.</summary>
    public Vector2 scale = Vector2.One;

    /// <summary>Copied onto every object tagged "Tile".</summary>
    public SceneObject? tilePrefab;

    /// <summary>Switches objects tagged "Debug" off when the battle starts.</summary>
    public bool destroyDebugChildren;

    /// <summary>The first and the last cell that holds a tile; the origin always lies between them.</summary>
    public IntVector2 min { get; private set; }
    public IntVector2 max { get; private set; }

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Grid Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    public int WorldXToGridSpaceX(float x) => throw new NotImplementedException();
    public int WorldZToGridSpaceZ(float z) => throw new NotImplementedException();

    public IntVector2 WorldToGridSpace(Vector3 position) =>
        new(WorldXToGridSpaceX(position.X), WorldZToGridSpaceZ(position.Z));

    public Vector3 GetPositionFromGridSpace(IntVector2 cell) => new(scale.X * cell.x, 0, scale.Y * cell.y);

    /// <summary>Files every active grid object below the grid anew.</summary>
    public void UpdateGridObjects() => throw new NotImplementedException();

    /// <summary>Files one object under a cell, behind those that are there.</summary>
    public void AddGridObjectToDict(GridObject gridObject, IntVector2 cell) => throw new NotImplementedException();

    /// <summary>Those that were there when the battle started; units that came later are found by cell only.</summary>
    public List<GridObject> GetAllGridObjects(Func<GridObject, bool>? test = null) =>
        throw new NotImplementedException();

    public List<T> GetAllGridObjectsWithComponent<T>(Func<T, bool>? test = null) where T : class =>
        throw new NotImplementedException();

    /// <summary>The first in a cell that carries such a component and passes the test.</summary>
    public T? GetGridObject<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        throw new NotImplementedException();

    public T? GetGridObject<T>(Vector3 position, Func<T, bool>? test = null) where T : class =>
        GetGridObject(WorldToGridSpace(position), test);

    /// <summary>The component may also sit on an object above: a unit's, a door's.</summary>
    public T? GetGridObjectWithComponentInParent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        throw new NotImplementedException();

    public List<T> GetGridObjectsWithComponent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        throw new NotImplementedException();

    public List<T> GetGridObjectsWithComponent<T>(Vector3 position, Func<T, bool>? test = null) where T : class =>
        GetGridObjectsWithComponent(WorldToGridSpace(position), test);

    public List<T> GetGridObjectsWithComponentInParent<T>(IntVector2 cell, Func<T, bool>? test = null) where T : class =>
        throw new NotImplementedException();
}
