/// <summary>One cell of floor: joins its node, fog, marks and door, and tells of the pointer.</summary>
public sealed class Tile : Component, IInteractable
{
    /// <summary>What it is made of. Its room, or a <see cref="ChangeTileMaterial"/> below it, says so first.</summary>
    public TileMaterials.Materials tileMaterial;

    /// <summary>Paths across it warn that they look suspicious.</summary>
    public bool isSuspicious;

    public TileFogOfWar tileFOW { get; private set; } = null!;
    public PathNode pathNode { get; private set; } = null!;
    public GridObject gridObject { get; private set; } = null!;
    public PathPredictionEffect prediction { get; private set; } = null!;
    public GAPathPrediction gaPathPrediction { get; private set; } = null!;
    public TileEffects tileEffects { get; private set; } = null!;
    public TileMarking? tileMarker { get; private set; }

    /// <summary>The door on whose threshold it lies.</summary>
    public Door? linkedDoor { get; set; }

    public bool isHovered { get; private set; }

    /// <summary>In view of a camera.</summary>
    public bool isVisible { get; set; }

    public Room? CurrentRoom => throw new NotImplementedException();
    public bool InRoom => Above<Room>().Alive();
    public bool BlockedByScenery => throw new NotImplementedException();
    public bool CanBeInvestigated => InRoom && !BlockedByScenery;

    /// <summary>A tap on it offers the next part of the map.</summary>
    public bool IsUnlockMapTile => throw new NotImplementedException();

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

    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() => throw new NotImplementedException();
}
