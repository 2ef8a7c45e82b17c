namespace Tarnwick;

/// <summary>Makes its object stand in a cell of the grid: the one under it.</summary>
public sealed class GridObject : Component
{
    Tile? currentTile;
    IntVector2 cell;
    int cellVersion = -1;

    /// <summary>Saves keep where it is: for units and things that move.</summary>
    public bool saveGridObject;

    /// <summary>The cell relative to its parent, for <see cref="Grid.SetAllPositionsFromLocal"/>.</summary>
    public IntVector2 localPos;

    [GameSave]
    public IntVector2 position
    {
        get
        {
            // Asked for every candidate of every question about a cell.
            if (cellVersion == Transform.Version || !grid.Alive())
                return cell;
            cell = grid.WorldToGridSpace(Transform.Position);
            cellVersion = Transform.Version;
            return cell;
        }
        set
        {
            x = value.x;
            z = value.y;
        }
    }

    /// <summary>In degrees about each axis.</summary>
    [GameSave] public Vector3 rotation { get => Transform.Angles; set => Transform.Angles = value; }

    public int x { get => position.x; set => MoveTo(new(value, z)); }
    public int z { get => position.y; set => MoveTo(new(x, value)); }

    public int xLocal { get => localPos.x; set => SetLocal(localPos with { x = value }); }
    public int zLocal { get => localPos.y; set => SetLocal(localPos with { y = value }); }

    /// <summary>The cell under which the grid has filed it.</summary>
    public IntVector2 gridKey { get; set; }

    public Tile? tile => currentTile.Alive() ? currentTile : currentTile = GetRelativeGridObjectWithComponent<Tile>();

    public Grid? grid => Grid.Instance.Alive() ? Grid.Instance : Above<Grid>();

    /// <summary>Everything in its cell, itself included.</summary>
    public List<GridObject> Occupants => GetRelativeGridObjects<GridObject>();

    /// <summary>Moves the object and files it where it now is.</summary>
    public void SetPosition(Vector3 position)
    {
        Transform.Position = position;
        UpdateGridKey();
    }

    public void SetPosition(Transform at) => SetPosition(at.Position);

    /// <summary>Files it where it now is: who moves a transform calls this.</summary>
    public void UpdateGridKey()
    {
        if (grid.OrNone() is not { } itsGrid)
            return;
        itsGrid.AddGridObjectToDict(this, position);
        currentTile = itsGrid.GetGridObject<Tile>(position);
    }

    /// <summary>Moves it to its own <see cref="localPos"/>.</summary>
    public void UpdateTransform()
    {
        if (grid.Alive())
            Transform.LocalPosition = grid.GetPositionFromGridSpace(localPos);
    }

    /// <summary>Takes its <see cref="localPos"/> from where it is.</summary>
    public void SetFromPosition()
    {
        if (grid.Alive())
            localPos = grid.WorldToGridSpace(Transform.LocalPosition);
    }

    /// <summary>Grid objects in the cell at an offset from this one, which is its own cell by default.</summary>
    public List<GridObject> GetRelativeGridObjects<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => grid.OrNone()?.GetGridObjects(position + offset, test) ?? [];

    public List<T> GetRelativeGridObjectsWithComponent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => grid.OrNone()?.GetGridObjectsWithComponent(position + offset, test) ?? [];

    public T? GetRelativeGridObjectWithComponent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => grid.OrNone()?.GetGridObject(position + offset, test);

    public List<T> GetRelativeGridObjectsWithComponentInParent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => grid.OrNone()?.GetGridObjectsWithComponentInParent(position + offset, test) ?? [];

    public T? GetRelativeGridObjectWithComponentInParent<T>(IntVector2 offset = default, Func<T, bool>? test = null)
        where T : class => grid.OrNone()?.GetGridObjectWithComponentInParent(position + offset, test);

    /// <summary>Components so many cells ahead, as its object faces.</summary>
    public List<T> GetGridObjectsWithComponentInFront<T>(int range) where T : class =>
        GetRelativeGridObjectsWithComponent<T>(Ahead(range));

    public T? GetGridObjectWithComponentInFront<T>(int range) where T : class =>
        GetRelativeGridObjectWithComponent<T>(Ahead(range));

    public List<T> GetGridObjectsWithComponentInParentInFront<T>(int range) where T : class =>
        GetRelativeGridObjectsWithComponentInParent<T>(Ahead(range));

    protected override void OnFirstStep() => UpdateGridKey();
    protected override void OnDestroy() => grid.OrNone()?.CellAt(gridKey).Remove(this);

    IntVector2 Ahead(int range)
    {
        var size = grid.OrNone()?.IV2Scale ?? default;
        var forward = Transform.Forward;
        return new IntVector2(Maths.Round(forward.X) * size.x, Maths.Round(forward.Z) * size.y) * range;
    }

    void MoveTo(IntVector2 to)
    {
        if (grid.Alive())
            SetPosition(grid.GetPositionFromGridSpace(to) with { Y = Transform.Position.Y });
    }

    void SetLocal(IntVector2 to)
    {
        if (!grid.Alive())
            return;
        localPos = to;
        UpdateTransform();
    }
}
