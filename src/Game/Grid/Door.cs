/// <summary>
/// Stands between two rows of tiles, side A and side B. It opens for a unit that steps across and closes behind the last
/// one; locked, it bars the way.
/// </summary>
public sealed class Door : GameBehaviour, IInteractable
{
    public enum DoorState { Closed, Opening, Open, Closing }

    /// <summary>The leaf, which sinks into the floor.</summary>
    public SceneObject? doorObject;

    /// <summary>How many times a second the leaf could open.</summary>
    public float openingSpeed = 1;
    public float closingSpeed = 1;

    /// <summary>How deep the leaf sinks.</summary>
    public float doorHeight = 1.5f;

    /// <summary>Marks the middle, when that isn't where the door's object is.</summary>
    public SceneObject? centre;
    public float audioRange = 2;

    /// <summary>How far humans hear it open.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum;

    [GameSave] public DoorState state;
    [GameSave] public bool isLocked;

    /// <summary>The unit for which it last opened, or an alien that stands before the locked door.</summary>
    [GameSave] public Entity? entityAtDoor;

    /// <summary>Units of other sides never pass, whatever its lock.</summary>
    public Faction allowedFactions = Faction.Human | Faction.Alien;

    public Tooltip? lockedTooltip;
    public Tooltip? unlockedTooltip;

    /// <summary>Tiles on each side.</summary>
    public int doorWidth = 1;

    /// <summary>One marker over each tile; those at the same index face each other.</summary>
    public List<GridObject> sideA = [];
    public List<GridObject> sideB = [];

    public readonly EventList onLocked = new();
    public readonly EventList onUnlocked = new();
    public readonly EventList onOpened = new();
    public readonly EventList onClosed = new();

    /// <summary>Shown while the door is locked.</summary>
    public SceneObject? LockedSprites;

    /// <summary>A unit steps across the closed door.</summary>
    public Action<Entity>? onDoorApproach;

    public static List<Door> doors { get; } = [];

    public Room? attachedRoomA { get; private set; }
    public Room? attachedRoomB { get; private set; }

    /// <summary>Setting it puts the leaf where it belongs and tells nobody.</summary>
    [GameSave]
    public DoorState CurrentState
    {
        get => state;
        set => throw new NotImplementedException();
    }

    public bool IsPassable => !isLocked || state is DoorState.Opening or DoorState.Open;
    public Vector3 DoorMiddle => throw new NotImplementedException();

    public bool AreGridObjectsSameSide(GridObject? a, GridObject? b) => throw new NotImplementedException();
    public bool AreGridObjectsEachSide(GridObject? a, GridObject? b) => throw new NotImplementedException();
    public bool IsEntityStandingAtEnterPoint(GridObject? a) => throw new NotImplementedException();
    public List<Entity> GetUnitsAtDoor() => throw new NotImplementedException();

    /// <summary>The tile across the threshold; none for a tile that isn't on it.</summary>
    public Tile? GetOtherTile(Tile tile) => throw new NotImplementedException();
    public static Door? GetDoorBetweenTiles(GridObject tile1, GridObject tile2) => throw new NotImplementedException();

    /// <summary>Asked for every link that a path search looks at.</summary>
    public static bool IsDoorBlocking(GridObject tile1, GridObject tile2, Entity? entity) =>
        throw new NotImplementedException();

    public void TryOpenOrCloseDoor(Entity _entity, Tile _startTile, Tile _endTile) =>
        throw new NotImplementedException();
    public void TryOpenDoor(Entity _entity, Tile _startTile, Tile _endTile) => throw new NotImplementedException();

    /// <summary>Tells who may open locked doors that an alien has come to this one, or left it.</summary>
    public void CheckAtLockedDoor(Entity _entity, Tile _startTile, Tile _endTile) =>
        throw new NotImplementedException();

    public void OnDoorInit() => throw new NotImplementedException();
    public void Open(Entity? _entity) => throw new NotImplementedException();
    public void Close() => throw new NotImplementedException();

    /// <summary>Unlocks and opens at once, for cutscenes.</summary>
    public void OpenCinematic() => throw new NotImplementedException();
    public void CancelMovement() => throw new NotImplementedException();
    public void Lock() => throw new NotImplementedException();
    public void Unlock() => throw new NotImplementedException();

    /// <summary>Makes the markers of both sides anew, one row before the door and one behind.</summary>
    public void GenerateSides() => throw new NotImplementedException();

    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }
}
