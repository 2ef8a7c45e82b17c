namespace Tarnwick;

/// <summary>Makes its object stand in a cell of the grid: the one under it.</summary>
public sealed class GridObject : Component
{
    /// <summary>Saves keep where it is: for units and things that move.</summary>
    public bool saveGridObject;

    [GameSave]
    public IntVector2 position
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>In degrees about each axis.</summary>
    [GameSave] public Vector3 rotation { get => Transform.Angles; set => Transform.Angles = value; }

    /// <summary>The cell under which the grid has filed it.</summary>
    public IntVector2 gridKey { get; set; }

    public Tile? tile => throw new NotImplementedException();

    /// <summary>Moves the object and files it where it now is.</summary>
    public void SetPosition(Vector3 position) => throw new NotImplementedException();

    /// <summary>Files it where it now is: who moves a transform calls this.</summary>
    public void UpdateGridKey() => throw new NotImplementedException();

    /// <summary>Components in the cell at an offset from this one, which is its own cell by default.</summary>
    public List<T> GetRelativeGridObjectsWithComponent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => throw new NotImplementedException();

    public T? GetRelativeGridObjectWithComponent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => throw new NotImplementedException();

    public List<T> GetRelativeGridObjectsWithComponentInParent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => throw new NotImplementedException();

    public T? GetRelativeGridObjectWithComponentInParent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => throw new NotImplementedException();

    /// <summary>Components so many cells ahead, as its object faces.</summary>
    public List<T> GetGridObjectsWithComponentInFront<T>(int range) where T : class =>
        throw new NotImplementedException();
}
