/// <summary>One cell of floor: joins its node, fog, marks and door, and tells of the pointer.</summary>
public sealed class Tile : Component, IInteractable
{
    Room? currentRoom;

    /// <summary>What it is made of. Its room, or a <see cref="ChangeTileMaterial"/> below it, says so first.</summary>
    public TileMaterials.Materials tileMaterial;

    /// <summary>Paths across it warn that they look suspicious. A <see cref="SuspiciousFloor"/> below it says so too.</summary>
    public bool isSuspicious;

    public TileFogOfWar tileFOW { get; private set; } = null!;
    public PathNode pathNode { get; private set; } = null!;
    public GridObject gridObject { get; private set; } = null!;
    public PathPredictionEffect prediction { get; private set; } = null!;
    public GAPathPrediction gaPathPrediction { get; private set; } = null!;
    public TileEffects tileEffects { get; private set; } = null!;
    public TileMarking? tileMarker { get; private set; }

    /// <summary>The door on whose threshold it lies.</summary>
    public Door? linkedDoor
    {
        get;
        set
        {
            field = value;
            if (pathNode.Alive())
                pathNode.Waypoint.IsAtDoor = value.Alive();
        }
    }

    public bool isHovered { get; private set; }

    /// <summary>In view of a camera.</summary>
    public bool isVisible { get; set; }

    public Room? CurrentRoom => currentRoom.Alive() ? currentRoom : currentRoom = Above<Room>();
    public bool InRoom => Above<Room>().Alive();

    /// <summary>Something that can't be walked through stands on it; units don't count.</summary>
    public bool BlockedByScenery => gridObject.GetRelativeGridObjectWithComponent<PathRemoveConnections>(
        test: blocker => blocker.blockMovement && !blocker.Above<Entity>().Alive()).Alive();

    public bool CanBeInvestigated => InRoom && !BlockedByScenery;

    /// <summary>A tap on it offers the next part of the map.</summary>
    public bool IsUnlockMapTile => CurrentRoom.OrNone()?.CurrentSection.OrNone()?.sectionSides.Exists(
        side => side.sideObject.OrNone() is { } border && border.leftSP.Concat(border.rightSP).Living().Exists(
            spawn => Vector3.DistanceSquared(spawn.Transform.Position, Transform.Position) < 0.25f)) == true;

    protected override void OnCreate()
    {
        tileFOW = Get<TileFogOfWar>()!;
        pathNode = Get<PathNode>()!;
        gridObject = Get<GridObject>()!;
        prediction = Get<PathPredictionEffect>()!;
        gaPathPrediction = Get<GAPathPrediction>()!;
        tileEffects = Get<TileEffects>()!;
        tileMarker = Below<TileMarking>();
    }

    protected override void OnFirstStep()
    {
        if (Below<ChangeTileMaterial>().OrNone() is { } own)
            tileMaterial = own.material;
        else if (CurrentRoom.Alive())
            tileMaterial = CurrentRoom.floorMaterial;
        isSuspicious |= Below<SuspiciousFloor>().Alive();
    }

    /// <summary>Puts a sign on it, if it can show any.</summary>
    public void MarkTile(Sprite? sprite, float alpha, bool white) => tileMarker.OrNone()?.MarkTile(sprite, alpha, white);

    public void OnHoverEnter()
    {
        isHovered = true;
        GlobalEventsManager.Instance.onTileHover.Raise(this);
    }

    public void OnHoverExit() => isHovered = false;

    public void OnClick() => GlobalEventsManager.Instance.onTileClick.Raise(this);
}
