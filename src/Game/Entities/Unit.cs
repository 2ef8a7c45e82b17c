using Game.Abilities;
using Game.Abilities.Effects;
using Game.Actions;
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

    [GameSave] public AlertState alertState = AlertState.Calm;

    /// <summary>Its own instance of an action, by the action's class.</summary>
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

    /// <summary>The last point of it that the unit has reached.</summary>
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

    /// <summary>Blood is worth a search; likewise sounds and corpses.</summary>
    public bool highlightBloodTile = true;
    public bool highlightSoundTile = true;
    public bool highlightCorpseTile = true;

    /// <summary>It runs to where it last saw an enemy. For guards.</summary>
    public bool showLastEnemyTile;

    /// <summary>A civilian goes to any of its points in turn, not to the next.</summary>
    public bool randomiseInterestNavigation = true;

    /// <summary>Where it flees; without one, to the nearest exit.</summary>
    public GridObject? designatedExitTile;

    /// <summary>How far a hit on it is heard.</summary>
    public int soundRangeOnEnemyHit = 3;
    public HearingSystem.SoundRangeEnum soundRangeEnum = HearingSystem.SoundRangeEnum.Range2;

    /// <summary>Where a civilian works.</summary>
    public List<InterestPoint> pointsOfInterest = [];

    /// <summary>The player may let it attack its friends.</summary>
    public bool allowFriendlyFire;

    /// <summary>What is left when it has been eaten.</summary>
    public SceneObject? remainsPrefab;

    /// <summary>Its speech or its part in a cutscene was broken off; whoever directs it looks here.</summary>
    public bool isInterrupted;

    /// <summary>What it wants to search, or where its enemies were, has changed.</summary>
    public Action? onInvestigateTileChanged;

    public Entity user { get; private set; } = null!;

    /// <summary>What its own turn has chosen to attack.</summary>
    public SceneObject? currentAttackTarget { get; set; }
    public EntityPatrolAction? entityPatrolAction { get; set; }

    /// <summary>Where it works, the place it stands on there, and that place's tile.</summary>
    [GameSave] public InterestPoint? CivInterestPoint { get; set; }
    [GameSave] public InteractionPoint? CivInteractPoint { get; set; }
    [GameSave] public Tile? CivInteractTile { get; set; }

    /// <summary>Where the enemy was that it saw last.</summary>
    [GameSave] public Tile? LastAlienTile => enemyList.FirstOrDefault().OrNone() is { } enemy
        ? lastKnownEnemyTiles.GetValueOrDefault(enemy)
        : null;

    // Saves list these two twice.
    [GameSave] List<Entity> AllRemainsSeen => remainsSeen;
    [GameSave] List<Entity> AllCorpsesSeen => corpsesSeen;

    /// <summary>It plays a part in a cutscene or a dialogue; its animations follow.</summary>
    [GameSave] public bool IsAnActor { get; set; }

    public Tile? TileToInvestigate => investigateTileList.FirstOrDefault();

    /// <param name="allowInterrupt">Getting alarmed breaks off its speech and its acting.</param>
    public void SetAlertState(AlertState _alertState, bool allowInterrupt) => throw new NotImplementedException();
    public void BecomeCalm() => SetAlertState(AlertState.Calm, allowInterrupt: true);
    public void BecomeSuspicious() => SetAlertState(AlertState.Suspicious, allowInterrupt: true);
    public void BecomeAlert() => SetAlertState(AlertState.Alert, allowInterrupt: true);
    public void InterruptDialogue() => throw new NotImplementedException();

    /// <summary>It sees somebody, on that tile or on the one where they stand.</summary>
    public void EntityEnteredVision(Entity? _enemy, Tile? _tile = null) => throw new NotImplementedException();
    public void EntityLeftVision(Entity? _ent, Tile? _tile = null) => throw new NotImplementedException();
    public void RemoveEnemy(Entity _enemy) => throw new NotImplementedException();
    public void RemoveAlienTile(Tile _enemyTile) => throw new NotImplementedException();

    /// <summary>It has looked at a tile and forgets it, or is alarmed by what lies there.</summary>
    public void ClearTile(Tile _tile) => throw new NotImplementedException();

    /// <summary>Leaves a tile alone on which a friend already stands.</summary>
    public void CheckSpecificTile(Tile? _tileToCheck, bool LOSRequired) => throw new NotImplementedException();
    public void CheckNextTileEvent(Tile _current, Tile _next) => throw new NotImplementedException();
    public void ClearAllInvestigations(bool goCalm) => throw new NotImplementedException();
    public void ClearAllEnemyTiles() => throw new NotImplementedException();
    public void ClearAllMarkedTiles() => throw new NotImplementedException();

    /// <summary>It has new tiles to search, and has seen these dead.</summary>
    public void OnUpdatedInvestigate(List<Entity> _newEntitiesSeen) => throw new NotImplementedException();

    public bool IsAttackable(Entity _entity) => throw new NotImplementedException();

    /// <summary>It can attack, if need be after a walk that it can pay.</summary>
    public bool IsMoveAttackable(Entity _entity) => throw new NotImplementedException();
    public List<Entity> AttackableEnemiesInVision => throw new NotImplementedException();
    public List<Entity> MoveAttackableEnemiesInVision => throw new NotImplementedException();

    /// <summary>Takes a civilian to work, if it stands on a free place there.</summary>
    public bool SetInterestPoint(InterestPoint? IP) => throw new NotImplementedException();
    public void DisableAI() => isAIEnabled = false;
    public void EnableAI() => isAIEnabled = true;
    public void AssignNewPatrolRoute(PatrolRoute? _newRoute) => patrolRoute = _newRoute;
    public void AssignPatrolManager(PatrolManager? _patrolManager) => patrolManager = _patrolManager;

    public void OpenDoor(Door _door) => throw new NotImplementedException();
    public void Teleport(Transform _teleTrans) => user.movement.TeleportUnit(_teleTrans);
    public void ForceOutOfHiding() => throw new NotImplementedException();

    /// <summary>Leaves its remains in its place.</summary>
    public void ConvertToRemains() => throw new NotImplementedException();

    public void OnBecomeValidTarget(TargetConfig.EffectTargetTypes _targetTypes) => throw new NotImplementedException();
    public void OnEndValidTarget() => throw new NotImplementedException();

    /// <summary>Shows or hides all that belongs to its figure.</summary>
    public void AlterRenderersState(bool state) => throw new NotImplementedException();

    /// <summary>Finds new particles on its figure, and shows or hides all as the fog on its tile says.</summary>
    public void RefreshParticles() => throw new NotImplementedException();
}
