using ZORV_HORDE.Environment;

/// <summary>
/// Stands between two rows of tiles, side A and side B. It opens for a unit that steps across and closes behind the last
/// one; locked, it bars the way.
/// </summary>
public sealed partial class Door : GameBehaviour, IInteractable
{
    public enum DoorState { Closed, Opening, Open, Closing }

    // Ahead of everything that units do: whoever waits for the door stands before it.
    const int reactionPriority = -500;

    const string notAtDoor = "ui/battle/not_at_the_door";

    /// <summary>Stands in everybody's sight, and is away only while the door is open.</summary>
    public SceneObject? doorObject;

    /// <summary>How many times a second the leaf could open.</summary>
    public float openingSpeed = 1;

    /// <summary>How many times a second the leaf could close.</summary>
    public float closingSpeed = 1;

    /// <summary>How deep the leaf sinks into the floor.</summary>
    public float doorHeight = 1.5f;

    /// <summary>Marks the door's middle, when that isn't where its object is.</summary>
    public SceneObject? centre;

    /// <summary>How far humans hear it open.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum;

    /// <summary>How it stands when the level begins.</summary>
    [GameSave] public DoorState state;

    /// <summary>Nobody passes it while it is shut, and it stays as it is.</summary>
    [GameSave] public bool isLocked;

    /// <summary>The unit for which it last opened, or an alien that stands before the locked door.</summary>
    [GameSave] public Entity? entityAtDoor;

    /// <summary>Units of other sides never pass, whatever its lock.</summary>
    public Faction allowedFactions = Faction.Human | Faction.Alien;

    /// <summary>What the player is told while aliens can't pass.</summary>
    public Tooltip? lockedTooltip;

    /// <summary>What the player is told while they can.</summary>
    public Tooltip? unlockedTooltip;

    /// <summary>It has been locked; also told at the start of a door that never lets aliens pass.</summary>
    public readonly EventList onLocked = new();

    /// <summary>It has been unlocked.</summary>
    public readonly EventList onUnlocked = new();

    /// <summary>Somebody tries to open it, whether that works or not.</summary>
    public readonly EventList onOpened = new();

    /// <summary>The leaf has come back.</summary>
    public readonly EventList onClosed = new();

    /// <summary>Shown while the door is locked.</summary>
    public SceneObject? LockedSprites;

    /// <summary>A unit steps across the closed door.</summary>
    public readonly EventList<Entity> onDoorApproach = new();

    Vector3 closedPosition;
    DoorAudio? doorAudio;
    IDoorAnimation? doorAnim;
    DoorLockEffects dle = null!;
    bool isSetUp;

    // The newest slide wins: an older one finds that the number is no longer its own.
    int currentMovementIndex;

    public static List<Door> doors { get; } = [];

    /// <summary>Setting it bars or clears the view and tells nobody.</summary>
    [GameSave]
    public DoorState CurrentState
    {
        get => state;
        set
        {
            state = value;
            if (doorObject.Alive() && isSetUp)
                doorObject.Transform.LocalPosition = RestingPlace;
        }
    }

    /// <summary>The tiles from which it is opened.</summary>
    public List<Tile> Doorsteps => sideA.Concat(sideB).Living().ConvertAll(side => side.tile).Living();

    /// <summary>
    /// Why the unit can't open it from where it stands: a term, or the words themselves. Only a wave map sells its locked doors.
    /// </summary>
    public string? WhyClosedTo(Entity entity) => (entity.faction & ~allowedFactions) != 0 ? "ui/battle/door_not_for_it"
        : isLocked && !EnvironmentManager.Instance.Alive() ? "ui/battle/door_locked"
        : isLocked && EnvironmentManager.Instance!.GetUnlockSectionCost() is var price
            && BiomassManager.Instance.globalBiomass.Value < price ? LocaliseUtil.Format("ui/battle/door_too_dear", price)
        : !Doorsteps.Contains(entity.CurrentTile!) ? notAtDoor
        : null;

    /// <summary>The nearest tile from which the unit could open it, if it still has to go there and can in this turn.</summary>
    public Tile? NextStepFor(Entity entity) => WhyClosedTo(entity) != notAtDoor ? null
        : entity.movement.GetMoveAreaNodes(entity.MovementTile.OrNone()?.pathNode, StepRule.Ordered(entity.ap.data.Value))
            .Find(node => IsEntityStandingAtEnterPoint(node.gridObject)).OrNone()?.tile;

    public bool IsPassable => !isLocked || IsOpenOrOpening;

    /// <summary>From the moment when it begins to close: who comes to it then opens it anew, and is heard.</summary>
    public bool IsShut => state is DoorState.Closed or DoorState.Closing;

    bool IsOpenOrOpening => !IsShut;
    bool LetsAliensPass => allowedFactions.HasFlag(Faction.Alien);
    Vector3 RestingPlace => IsOpenOrOpening ? closedPosition - new Vector3(0, doorHeight, 0) : closedPosition;

    /// <summary>
    /// The grid calls this once its tiles are linked; the wave map again, when the tiles behind the door have come.
    /// </summary>
    public void OnDoorInit()
    {
        if (!isSetUp)
            SetUp();
        GlobalEventsManager.Instance.onEntitySpawned.Remove(EntitySpawned);
        GlobalEventsManager.Instance.onEntitySpawned.Add(EntitySpawned);
        LinkSides();
        Get<GridObject>().OrNone()?.UpdateGridKey();
        (attachedRoomA, attachedRoomB) = (JoinRoom(sideA), JoinRoom(sideB));
        CurrentState = state;
    }

    void SetUp()
    {
        doors.RemoveAll(door => !door.Alive());
        doors.Add(this);
        doorAudio = Get<DoorAudio>();
        doorAnim = Below<IDoorAnimation>();
        GlobalEventsManager.Instance.onEndTurn.Add(OnTurnEnd);
        onDoorApproach.Add(Open);
        if (doorObject.Alive())
            closedPosition = doorObject.Transform.LocalPosition;
        Object.Add<DoorSoundPreview>();
        dle = Object.Add<DoorLockEffects>();
        dle.LockTest(!isLocked);
        onLocked.Add(UpdateTooltip);
        onUnlocked.Add(UpdateTooltip);
        if (unlockedTooltip.OrNone() is { } tip)
            tip.getTooltip = () => LocaliseUtil.LabelText(IsWatched ? "tips/watched_door" : tip.tooltip);
        isSetUp = true;
    }

    protected override void OnDestroy()
    {
        GlobalEventsManager.Instance.onEndTurn.Remove(OnTurnEnd);
        GlobalEventsManager.Instance.onEntitySpawned.Remove(EntitySpawned);
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!isSetUp)
            return;
        // No slide survives a save: a door that was moving has arrived.
        CurrentState = IsOpenOrOpening ? DoorState.Open : DoorState.Closed;
        ShowLock();
        dle.LockTest(!isLocked);
        if (state == DoorState.Open)
            _ = Run(SlideDoor());
        if (!LetsAliensPass)
            onLocked.Raise();
        UpdateTooltip();
    }

    /// <summary>The bus asks this of the door at whose threshold a step begins.</summary>
    public void TryOpenOrCloseDoor(Entity entity, Tile startTile, Tile endTile)
    {
        if (Opens(entity, startTile, endTile) == false)
            Close();
        else
            TryOpenDoor(entity, startTile, endTile);
    }

    /// <summary>Whether a step opens it, as it leads across, or shuts it, as the last one leaves it; none when it stays as it is.</summary>
    public bool? Opens(Entity entity, Tile startTile, Tile endTile)
    {
        var (from, to) = (startTile.gridObject, endTile.gridObject);
        return AreGridObjectsEachSide(from, to) ? IsShut ? true : null
            : state == DoorState.Open && !AreGridObjectsSameSide(from, to) && !IsHeldOpen(entity) ? false : null;
    }

    /// <summary>Somebody else than the unit stands at it, or the group has set off while it stood open.</summary>
    public bool IsHeldOpen(Entity? entity) => GroupAttack.Instance.OrNone()?.NeedsOpen(this) == true
        || GetUnitsAtDoor().Exists(unit => unit != entity && !unit.HasLabel("Remains"));

    public void TryOpenDoor(Entity entity, Tile startTile, Tile endTile)
    {
        if (Opens(entity, startTile, endTile) != true)
            return;
        onDoorApproach.Raise(entity);
        GlobalEventsManager.Instance.onDoorApproach.Raise(entity, this);
    }

    /// <summary>
    /// Tells that an alien has come to this locked door, or left it. On a wave map content/abilities/swarm/DoorReached then
    /// asks the player whether he pays for it.
    /// </summary>
    public void CheckAtLockedDoor(Entity entity, Tile startTile, Tile endTile)
    {
        if (!isLocked || entity.faction != Faction.Alien || !entity.HasLabel("Alien"))
            return;
        var isAtDoor = IsEntityStandingAtEnterPoint(endTile.gridObject);
        if (isAtDoor)
        {
            Log.Info($"{entity.Name} is About to Unlock");
            entityAtDoor = entity;
        }
        GlobalEventsManager.Instance.onEntityAtDoor.Raise(entity, this, isAtDoor);
    }

    void EntitySpawned(Entity entity)
    {
        if (entity.CurrentTile.OrNone() is { } tile)
            CheckAtLockedDoor(entity, tile, tile);
    }

    void OnTurnEnd(TurnManager.TurnType turn) => Close();

    /// <summary>Opens as a reaction, for which whoever is about to walk through waits.</summary>
    public void Open(Entity? entity)
    {
        onOpened.Raise();
        if (entity.Alive())
            entityAtDoor = entity;
        if (isLocked || IsOpenOrOpening)
            return;
        // Only now: a slide that is stopped without a new one leaves the door half open for good.
        CancelMovement();
        state = DoorState.Opening;
        Reactions.Instance.AddReaction(new()
        {
            owner = this,
            primaryPriority = reactionPriority,
            secondaryPriority = reactionPriority,
            reactionType = "Open Door",
            reaction = _ => SlideDoor(),
        });
    }

    /// <summary>Closes the door, for which nobody waits. A locked door stays open.</summary>
    public void Close()
    {
        if (isLocked || !IsOpenOrOpening)
            return;
        CurrentState = DoorState.Closing;
        GlobalEventsManager.Instance.onDoorStateChanged.Raise(this);
        Run(SlideDoor());
        if (doorAudio.Alive() && FogOfWarManager.IsDoorVisible(this))
            doorAudio.Close();
    }

    /// <summary>Unlocks and opens at once, for cutscenes.</summary>
    public void OpenCinematic()
    {
        Unlock();
        state = DoorState.Opening;
        Run(SlideDoor());
    }

    /// <summary>A slide under way stops at this, and the door stays as it is.</summary>
    public void CancelMovement() => currentMovementIndex++;

    IEnumerator SlideDoor()
    {
        var movement = ++currentMovementIndex;
        if (doorAnim.Alive())
            doorAnim.StartDoorAnimation(state == DoorState.Closing ? closingSpeed : openingSpeed, RestingPlace);
        if (state == DoorState.Opening && doorAudio.Alive() && FogOfWarManager.IsDoorVisible(this))
            doorAudio.Open();

        // A turn may wait for this: a clip that never says that it has ended must not hold it up.
        for (var time = 0f; doorAnim.Alive() && !doorAnim.FinishedMoving; time += Time.PatientStep)
        {
            if (time > doorAnim.Length + 1)
            {
                Log.Warning($"Gave up waiting for the leaf of {this}.");
                break;
            }
            yield return null;
            if (movement != currentMovementIndex)
                yield break;
        }

        CurrentState = IsOpenOrOpening ? DoorState.Open : DoorState.Closed;
        GlobalEventsManager.Instance.onDoorStateChanged.Raise(this);
        if (state == DoorState.Closed)
            onClosed.Raise();
        else if (state == DoorState.Open)
            TellOpened();
        if (movement == currentMovementIndex)
            entityAtDoor = null;
    }

    void TellOpened()
    {
        GlobalEventsManager.Instance.onDoorOpened.Raise(this, entityAtDoor.OrNone());
        if (entityAtDoor.Alive() && TurnManager.IsPlayersTurn && !isLocked)
            HearingSystem.Instance.OrNone()?.MakeSound(Object, DoorMiddle, entityAtDoor,
                HearingSystem.SoundType.Standard, soundRangeEnum, entityAtDoor.CurrentTile);
    }

    /// <summary>
    /// Shut, the door lets nobody through from now on: a unit on its way there stops before it, as a walk asks the door anew at
    /// each step, in MoveAction.Walk. An open door stays open.
    /// </summary>
    public void Lock()
    {
        if (isLocked)
            return;
        isLocked = true;
        onLocked.Raise();
        ShowLock();
    }

    public void Unlock()
    {
        var wasLocked = isLocked;
        isLocked = false;
        ShowLock();
        if (wasLocked)
            onUnlocked.Raise();
    }

    void ShowLock()
    {
        if (LockedSprites.Alive())
            LockedSprites.SetActive(isLocked);
    }

    public void OnHoverEnter()
    {
        // While a group attack is planned, the way to what was pointed at before would stay.
        PathPrediction.HidePath();
        UpdateTooltip();
        foreach (var tooltip in ShownTooltips)
            tooltip.OnHoverEnter();
        // The fog keeps the tooltip away, and the tap would say nothing.
        if (!FogOfWarManager.IsDoorVisible(this) && FindInteractableObjects.SelectedUnit.OrNone() is { } chosen)
            Order.For(chosen, Object).Explain();
        if (CursorManager.Instance.OrNone() is not { } cursor)
            return;
        if (FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone()?.Get<Entity>().OrNone() is { } unit
            && unit.faction == Faction.Alien && GetUnitsAtDoor().Contains(unit))
            cursor.SetToHideIcon(WhyClosedTo(unit) is null);
        else
            cursor.SetBackToDefaultCursor();
    }

    public void OnHoverExit()
    {
        foreach (var tooltip in ShownTooltips)
            tooltip.OnHoverExit();
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
    }

    public void OnClick() { }

    /// <summary>The selected unit can open it from where it stands, and would be seen.</summary>
    bool IsWatched => FindInteractableObjects.SelectedUnit.OrNone() is { } unit && Order.For(unit, Object).IsPossible
        && PathWarning.IsSeenOpening(this, unit);

    List<Tooltip> ShownTooltips =>
        new[] { unlockedTooltip, lockedTooltip }.Living().FindAll(tooltip => tooltip.Object.Active);

    public void UpdateTooltip()
    {
        var isOpenToAliens = LetsAliensPass && !isLocked;
        if (unlockedTooltip.Alive())
            unlockedTooltip.Object.SetActive(isOpenToAliens);
        if (lockedTooltip.Alive())
            lockedTooltip.Object.SetActive(!isOpenToAliens);
    }
}
