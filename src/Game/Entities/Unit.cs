using Game.Abilities.Effects;
using Game.Actions;
using Tarnwick.Saving;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Environment.Patrol;

namespace Game;

/// <summary>
/// What a unit is aware of: how alert it is, whom it knows and where, and what it still wants to look at.
/// </summary>
public sealed partial class Unit : GameBehaviour, IValidTarget
{
    [Flags]
    public enum AlertState { Calm = 1, Suspicious = 2, Alert = 4 }

    /// <summary>How much it suspects.</summary>
    [GameSave] public AlertState alertState = AlertState.Calm;

    /// <summary>Its turns on end, since it was last alarmed, that began with nobody in sight and nothing to search.</summary>
    [GameSave] public int quietTurns;

    /// <summary>Always empty: its <see cref="EntityActions"/> keep the instances.</summary>
    [GameSave] public Dictionary<Type, BasicAction> instantiatedActions = [];

    /// <summary>Tiles to search, the next one first.</summary>
    [GameSave] public List<Tile> investigateTileList = [];

    /// <summary>Why it wants to search each of them.</summary>
    [GameSave] public Dictionary<Tile, MarkTileEffect.InvestigateTypes> investigateTileDict = [];

    /// <summary>Known enemies, the last seen first.</summary>
    [GameSave] public List<Entity> enemyList = [];
    [GameSave] public List<Entity> corpsesSeen = [];
    [GameSave] public List<Entity> remainsSeen = [];

    /// <summary>The dead that it has found on a tile it searched.</summary>
    [GameSave] public List<Entity> deadEntitiesInvestigated = [];
    [GameSave] public Dictionary<Entity, Tile> lastKnownEnemyTiles = [];

    /// <summary>The way it walks when nothing is wrong.</summary>
    [GameSave] public PatrolRoute? patrolRoute;

    /// <summary>The last point of its round that the unit has reached.</summary>
    [GameSave] public PatrolPoint? currentPatrolPoint;

    /// <summary>The patrol manager sends it after the player's units.</summary>
    [GameSave] public bool followPlayer;
    [GameSave] public PatrolManager? patrolManager;
    [GameSave] public bool allowPatrol = true;
    [GameSave] public bool isAIEnabled = true;

    /// <summary>The units that see it now.</summary>
    [GameSave] public List<Entity> canBeSeenBy = [];

    /// <summary>It goes and searches tiles; otherwise it soon forgets them. For guards.</summary>
    public bool showInvestigateTile;

    /// <summary>Blood is worth a search.</summary>
    public bool highlightBloodTile = true;

    /// <summary>Sounds are worth a search.</summary>
    public bool highlightSoundTile = true;

    /// <summary>Corpses are worth a search.</summary>
    public bool highlightCorpseTile = true;

    /// <summary>It runs to where it last saw an enemy. For guards.</summary>
    public bool showLastEnemyTile;

    /// <summary>A civilian goes to any of its points in turn, not to the next.</summary>
    public bool randomiseInterestNavigation = true;

    /// <summary>Where it flees; without one, to the nearest exit.</summary>
    public GridObject? designatedExitTile;

    /// <summary>How far a hit on it is heard, as one of the level's ranges.</summary>
    public HearingSystem.SoundRangeEnum soundRangeEnum = HearingSystem.SoundRangeEnum.Range2;

    /// <summary>Where a civilian works.</summary>
    public List<InterestPoint> pointsOfInterest = [];

    /// <summary>The player may let it attack its friends.</summary>
    public bool allowFriendlyFire;

    /// <summary>What is left when it has been eaten.</summary>
    public SceneObject? remainsPrefab;

    /// <summary>Its speech or its part in a cutscene was broken off; whoever directs it looks here.</summary>
    public bool isInterrupted;

    /// <summary>It begins as an actor of a cutscene or a dialogue.</summary>
    [Data] bool isAnActor;

    /// <summary>What it wants to search, or where its enemies were, has changed.</summary>
    public readonly EventList onInvestigateTileChanged = new();

    bool isSetUp;

    public Entity user { get; private set; } = null!;

    /// <summary>Shows the player where it is going to search.</summary>
    public InvestigateTileController? investigateTileControl { get; private set; }

    /// <summary>What its own turn has chosen to attack.</summary>
    public SceneObject? currentAttackTarget { get; set; }
    public EntityPatrolAction? entityPatrolAction { get; set; }

    /// <summary>Where the civilian works.</summary>
    [GameSave] public InterestPoint? CivInterestPoint { get; set; }

    /// <summary>The place on which the civilian stands at work.</summary>
    [GameSave] public InteractionPoint? CivInteractPoint { get; set; }

    /// <summary>The tile on which the civilian stands at work.</summary>
    [GameSave] public Tile? CivInteractTile { get; set; }

    /// <summary>Where the enemy was that it saw last. Who fights on its side for a while isn't searched for meanwhile.</summary>
    [GameSave] public Tile? LastAlienTile => enemyList.Find(enemy => enemy.Alive() && enemy.IsAlive && user.IsMyEnemy(enemy)).OrNone() is { } enemy
        ? lastKnownEnemyTiles.GetValueOrDefault(enemy)
        : null;

    // Saves list these two twice.
    [GameSave] List<Entity> AllRemainsSeen => remainsSeen;
    [GameSave] List<Entity> AllCorpsesSeen => corpsesSeen;

    /// <summary>It plays a part in a cutscene or a dialogue; its animations follow.</summary>
    [GameSave]
    public bool IsAnActor
    {
        get => isAnActor;
        set
        {
            isAnActor = value;
            // A save sets it also for units that haven't come to life yet.
            user.OrNone()?.AniController.OrNone()?.SetBool("IsActor", value);
        }
    }

    public Tile? TileToInvestigate => investigateTileList.FirstOrDefault();

    /// <summary>Where it last saw an enemy, or else the tile that it wants to search.</summary>
    public Tile? Destination => LastAlienTile.OrNone() ?? TileToInvestigate;

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        if (!user.Alive())
            return;
        user.events.onReachTile.Add(ReachedTileEvent);
        user.events.onAlertStateChange.Add(DropEverything);
        user.events.onFactionChange.Add(ChangeSides);
        user.events.onExile.Add(ExileEffects);
        user.events.onDeathInternal.Add(DeathEffects);
        user.events.onRevive.Add(ReviveEffects);
        user.events.onEffectAdded.Add(RefreshParticles);
        RefreshParticles();
    }

    public override async Task OnPostLoad()
    {
        if (isSetUp || !user.Alive())
            return;
        isSetUp = true;
        // A save brings back who is at work, and who was driven from it.
        if (!isLoaded)
            InitAIActions();
        await base.OnPostLoad();
        if (user.health.data.Value > 0)
            ReviveEffects();
        else
            DeathEffects();
        user.uiInfo.OrNone()?.uiGO.OrNone()?.SetActive(user.IsAlive);
        investigateTileControl = DefaultPrefabs.Instance.OrNone()?.investigateController.OrNone()?.Copy(Object)
            .Get<InvestigateTileController>();
        RefreshParticles();
    }

    /// <param name="allowInterrupt">Getting alarmed breaks off its speech and its acting.</param>
    public void SetAlertState(AlertState _alertState, bool allowInterrupt)
    {
        // Whoever is alert and alarmed once more stays so for as long again.
        if (_alertState == AlertState.Alert)
            quietTurns = 0;
        if (!user.Alive() || alertState == _alertState)
            return;
        var old = alertState;
        alertState = _alertState;
        if (_alertState != AlertState.Calm)
        {
            if (allowInterrupt)
                InterruptDialogue();
            user.animationConfig.OrNone()?.SetIdleState(0);
        }
        user.events.onAlertStateChange.Raise(old, _alertState);
        GlobalEventsManager.Instance.onAlertStateChange.Raise(user, old, _alertState);
        user.AniController.OrNone()?.SetInt("AlertState", (int)_alertState);
    }

    public void BecomeCalm() => SetAlertState(AlertState.Calm, allowInterrupt: true);
    public void BecomeSuspicious() => SetAlertState(AlertState.Suspicious, allowInterrupt: true);
    public void BecomeAlert() => SetAlertState(AlertState.Alert, allowInterrupt: true);

    /// <summary>It is alert, and has had no quiet turn since it was alarmed: more of the same is no news.</summary>
    public bool IsFreshlyAlarmed => alertState == AlertState.Alert && quietTurns == 0;

    /// <summary>By something new. Who is still on his guard is alarmed like the first time: he calls the others again.</summary>
    public void Alarm()
    {
        if (alertState == AlertState.Alert && !IsFreshlyAlarmed)
            alertState = AlertState.Suspicious;
        BecomeAlert();
    }

    public void InterruptDialogue()
    {
        isInterrupted = true;
        IsAnActor = false;
        user.uiInfo.OrNone()?.CancelCurrentMessage();
        user.AniController.OrNone()?.CancelCutsceneAnimation();
    }

    /// <summary>A walk that the player has ordered goes on, also under fire.</summary>
    void DropEverything(AlertState old, AlertState now)
    {
        SFXAudioManager.Instance.OrNone()?.StopSFX(user);
        if (user.commands.OrNone() is not { isControllable: true })
            user.movement.CancelMovement();
    }

    public bool IsAttackable(Entity _entity) => _entity.IsAlive && _entity.canBeAttacked
        && Attack.InRange(user, _entity, user.MainAttack);

    /// <summary>It can attack, if need be after a walk that leaves it what the blow costs.</summary>
    public bool IsMoveAttackable(Entity _entity) => _entity.IsAlive
        && (Attack.InRange(user, _entity, user.MainAttack)
            || user.MainAttack.OrNone() is { } attack && _entity.CurrentTile.OrNone() is { } tile
                && user.movement.GetPathInToAttackRange(tile, attack, _entity, _entity.Transform.Position,
                    user.ap.data.Value - attack.apCost) != null);

    public List<Entity> AttackableEnemiesInVision => EnemiesInVision.FindAll(IsAttackable);
    public List<Entity> MoveAttackableEnemiesInVision => EnemiesInVision.FindAll(IsMoveAttackable);
    List<Entity> EnemiesInVision => user.vision.OrNone()?.EnemiesInVision ?? [];

    public void InitAIActions()
    {
        if (DefaultActions.Instance.Alive() && DefaultActions.Instance.maintenanceAction.Alive())
            StartUpMaintenance();
    }

    /// <summary>A civilian starts at the first of its points of interest that has room for it.</summary>
    public void StartUpMaintenance()
    {
        foreach (var point in pointsOfInterest)
            if (SetInterestPoint(point))
                return;
    }

    /// <summary>Takes a civilian to work, if it stands on a free place there.</summary>
    public bool SetInterestPoint(InterestPoint? IP)
    {
        if (!IP.Alive()
            || IP.AvailableInteractPoints.Find(place => place.InteractTile == user.MovementTile).OrNone() is not { } free)
            return false;
        user.AniController.OrNone()?.SetFloat("InteractAnimation", IP.InteractAnimation(user));
        (CivInterestPoint, CivInteractPoint, CivInteractTile) = (IP, free, free.InteractTile);
        free.isOccupied = true;
        Act(DefaultActions.Instance.maintenanceAction, IP.focusPoint);
        return true;
    }

    public void DisableAI() => isAIEnabled = false;
    public void EnableAI() => isAIEnabled = true;
    public void AssignNewPatrolRoute(PatrolRoute? _newRoute) => patrolRoute = _newRoute;
    public void AssignPatrolManager(PatrolManager? _patrolManager) => patrolManager = _patrolManager;

    /// <summary>For a unit that stands at the door and may use it, while nobody is busy.</summary>
    public void OpenDoor(Door _door)
    {
        if (TurnManager.IsSomeoneDoingSomething || _door.WhyClosedTo(user) is not null)
            return;
        _door.Open(user);
        // Who has said no to its price is asked again.
        if (_door.isLocked)
            ShowDoorUnlockUIEffect.Ask(user);
        Run(Reactions.Instance.HandleReactions());
    }

    public void Teleport(Transform _teleTrans) => user.movement.TeleportUnit(_teleTrans);
    public void ForceOutOfHiding() => Act(DefaultActions.Instance.exitHidingSpot, null);

    void Act(SceneObject? action, SceneObject? target)
    {
        if (user.actions.Alive())
            Run(user.actions.DoAction(action, target));
    }
}
