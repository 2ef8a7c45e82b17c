namespace ZORV_HORDE.Environment;

/// <summary>A part of the wave map: the rooms below it open together.</summary>
public sealed class Section : GameBehaviour
{
    /// <summary>Where the camera may go once the section is open.</summary>
    public BoxCollider? Bound;

    /// <summary>Where the Matriarch stands when a game begins here.</summary>
    public Transform? MatriachSpawnPoint;

    /// <summary>Where the Matriarch stands when a player's first battle begins here.</summary>
    public Transform? MatriarchTutorialSpawnPoint;

    [GameSave] public bool isUnlock;

    /// <summary>The humans who appear when the section opens.</summary>
    [GameSave] public List<Entity> civilians = [];

    /// <summary>The sections with which this one shares a border.</summary>
    public List<Section> sectionNeighbours = [];

    /// <summary>The borders of the section.</summary>
    public List<SectionSideComponent> sectionSides = [];

    /// <summary>Told when the section has opened; also after every load, so it must give nothing twice.</summary>
    public readonly EventList OnUnlockEvent = new();

    List<Room> rooms = [];
    bool containAliens;

    /// <summary>The way that its guards walk; the route below it says so itself.</summary>
    public SectionPatrolRoute? patrolRoute { get; set; }

    /// <summary>An alien was in the section when the present turn began.</summary>
    public bool ContainAliens => isUnlock && containAliens;

    public IEnumerable<Side> Sides => sectionSides.Select(border => border.sideObject).Living();

    IEnumerable<TileFogOfWar> Tiles => rooms.Living().SelectMany(room => room.roomTiles.Living());

    protected override void OnCreate()
    {
        base.OnCreate();
        rooms = AllBelow<Room>();
    }

    protected override void OnEnable() => GlobalEventsManager.Instance.onStartTurn.Add(CheckAliens);
    protected override void OnDisable() => GlobalEventsManager.Instance.onStartTurn.Remove(CheckAliens);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (isUnlock)
            InternalUnlock();
        else
            Lock();
    }

    /// <summary>Shows the section, and unlocks it.</summary>
    public void Open()
    {
        Object.SetActive(true);
        Unlock();
    }

    public void Unlock()
    {
        if (!isUnlock)
            InternalUnlock();
    }

    public void Lock()
    {
        isUnlock = false;
        foreach (var side in Sides)
            side.LockDoors();
    }

    public void GetSpawnPoints(List<SpawnPoint> points)
    {
        foreach (var side in Sides)
            side.GetSpawnPoints(this, points);
    }

    /// <summary>Marks the section's tiles as seen, and draws nothing anew.</summary>
    public void RevealFog() => FogOfWarManager.RevealTiles(Tiles);

    void InternalUnlock()
    {
        if (Bound.Alive())
            CameraBoundsLimiter.Instance.OrNone()?.AddBoundToList(Bound);
        isUnlock = true;
        civilians.Living().ForEach(civilian => civilian.Object.SetActive(true));
        FogOfWarManager.Instance.OrNone()?.ChangeStateOfTiles(Tiles, TileVisibilityState.Visible);
        Log.Info($"Section {Name} Unlocked");
        OnUnlockEvent.Raise();
    }

    void CheckAliens(TurnManager.TurnType turn)
    {
        if (isUnlock)
            containAliens = LifeformManager.Instance.AlienCharacterEntities
                .Exists(alien => alien.CurrentRoom.OrNone()?.CurrentSection == this);
    }
}

public enum SideEnum { none, left, right, top, bottom }

/// <summary>One border of a section.</summary>
public sealed class SectionSideComponent
{
    public Side? sideObject;
}
