/// <summary>The tiles on both sides of a door, and who stands there.</summary>
partial class Door
{
    /// <summary>Tiles on each side.</summary>
    public int doorWidth = 1;

    /// <summary>One marker over each tile before the door.</summary>
    public List<GridObject> sideA = [];

    /// <summary>One marker over each tile behind the door; it faces the marker at the same index on side A.</summary>
    public List<GridObject> sideB = [];

    public Room? attachedRoomA { get; private set; }
    public Room? attachedRoomB { get; private set; }

    /// <summary>On the door's own height.</summary>
    public Vector3 DoorMiddle =>
        centre.Alive() ? centre.Transform.Position with { Y = Transform.Position.Y } : Transform.Position;

    public bool AreGridObjectsSameSide(GridObject? a, GridObject? b) =>
        HasMarkerAt(sideA, a) && HasMarkerAt(sideA, b) || HasMarkerAt(sideB, a) && HasMarkerAt(sideB, b);

    public bool AreGridObjectsEachSide(GridObject? a, GridObject? b) =>
        HasMarkerAt(sideA, a) && HasMarkerAt(sideB, b) || HasMarkerAt(sideB, a) && HasMarkerAt(sideA, b);

    public bool IsEntityStandingAtEnterPoint(GridObject? a) => HasMarkerAt(sideA, a) || HasMarkerAt(sideB, a);

    static bool HasMarkerAt(List<GridObject> side, GridObject? at)
    {
        if (!at.Alive())
            return false;
        // Path searches ask this: no closures.
        foreach (var marker in side)
            if (marker.Alive() && marker.position == at.position)
                return true;
        return false;
    }

    /// <summary>The living, side A first.</summary>
    public List<Entity> GetUnitsAtDoor() =>
        [.. sideA.Concat(sideB).Living().SelectMany(marker =>
            marker.GetRelativeGridObjectsWithComponentInParent<Entity>(test: static unit => unit.IsAlive))];

    /// <summary>The tile across the threshold; none for a tile that isn't on it.</summary>
    public Tile? GetOtherTile(Tile tile)
    {
        return Across(sideA, sideB).OrNone() ?? Across(sideB, sideA);

        Tile? Across(List<GridObject> from, List<GridObject> to) =>
            from.FindIndex(marker => marker.OrNone()?.tile == tile) is var index and >= 0 ? TileAt(to, index) : null;
    }

    public static Door? GetDoorBetweenTiles(GridObject tile1, GridObject tile2)
    {
        if (tile1.grid.OrNone() is not { } grid)
            return null;
        var cell = tile1.position;
        foreach (var gridObject in grid.CellAt(cell).Objects)
            if (gridObject.Alive() && gridObject.position == cell && gridObject.Above<Door>().OrNone() is { } door
                && door.AreGridObjectsEachSide(tile1, tile2))
                return door;
        return null;
    }

    /// <summary>Asked for every link that leaves a doorway. Without a unit only the lock counts.</summary>
    public static bool IsDoorBlocking(GridObject tile1, GridObject tile2, Entity? entity) =>
        GetDoorBetweenTiles(tile1, tile2).OrNone() is { } door
        && (!door.IsPassable || entity.Alive() && (entity.faction & ~door.allowedFactions) != 0);

    /// <summary>The point on a door's height that lies so many tiles to its right and ahead of it.</summary>
    public static Vector3 GetTileRelativeWorld(Transform door, Vector2 scale, Vector3 localOffset) =>
        door.ToWorld(scale.Y * localOffset with { Y = 0 });

    /// <summary>
    /// The cell that lies so many tiles to the door's right and ahead of it; (0, 0) for a door outside any grid.
    /// </summary>
    public IntVector2 GetTileRelativeWorld(Vector3 localOffset) => Above<Grid>().OrNone() is { } grid
        ? grid.WorldToGridSpace(GetTileRelativeWorld(Transform, grid.scale, localOffset))
        : default;

    /// <summary>Makes the markers of both sides anew, one row before the door and one in its own.</summary>
    public void GenerateSides()
    {
        Generate("SideA", sideA, -Vector3.UnitZ);
        Generate("SideB", sideB, Vector3.Zero);
    }

    void Generate(string name, List<GridObject> side, Vector3 row)
    {
        var parent = Object.FindChildOrCreate(name);
        foreach (var old in parent.Children.ToList())
            old.DestroyNow();
        side.Clear();
        for (var i = 0; i < doorWidth; i++)
        {
            var marker = new SceneObject($"{i}", parent);
            marker.Transform.LocalPosition = i * Vector3.UnitX + row;
            side.Add(marker.Add<GridObject>());
        }
    }

    /// <summary>Lets units walk straight across, and diagonally where the doorway is wide enough.</summary>
    void LinkSides()
    {
        if (!Above<Grid>().Alive())
            return;
        for (var i = 0; i < sideA.Count; i++)
            for (var j = 0; j < sideB.Count; j++)
                if (TileAt(sideA, i).OrNone() is { } a && TileAt(sideB, j).OrNone() is { } b
                    && (i == j || Pathfinding.IsDiagonal(a.pathNode, b.pathNode)))
                {
                    a.pathNode.AddMoveConnection(b.pathNode);
                    b.pathNode.AddMoveConnection(a.pathNode);
                    a.linkedDoor = b.linkedDoor = this;
                }
    }

    Room? JoinRoom(List<GridObject> side)
    {
        var room = TileAt(side, 0).OrNone()?.CurrentRoom;
        if (room.Alive() && !room.roomDoors.Contains(this))
            room.AddDoorToRoom(this);
        return room;
    }

    static Tile? TileAt(List<GridObject> side, int index) =>
        index < side.Count ? side[index].OrNone()?.tile : null;
}
