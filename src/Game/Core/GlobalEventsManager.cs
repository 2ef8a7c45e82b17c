using Game;
using Game.Abilities;
using Game.Actions;
using ZORV_HORDE.Environment;
using ZORV_HORDE.UI;

/// <summary>
/// The battle's news: whoever causes something says so here, whoever cares listens. The bus itself only asks doors to
/// open for a unit that sets out from a doorway.
/// </summary>
public sealed class GlobalEventsManager : Component
{
    static GlobalEventsManager? instance;
    static bool _quitting;

    /// <summary>What the player's side sees of the map has changed.</summary>
    public Action? onTileVisibilityChange;
    public Action<Tile>? onTileClick;
    public Action<Tile>? onTileHover;
    public readonly EventList onPreLargeRenderers = new();

    /// <summary>The unit whose path is shown, and where that path ends.</summary>
    public Action<Entity, Tile>? onPathPredict;

    /// <summary>A unit sets out from the first tile to the second.</summary>
    public Action<Entity, Tile, Tile>? onEntityBeginMoveTile;

    /// <summary>
    /// A unit came from the first tile to the second; both are the same for one that has just appeared.
    /// </summary>
    public Action<Entity, Tile, Tile>? onEntityReachedTile;
    public Action<Entity>? onEntityMoveEnd;
    public Action<Entity>? onEntityExiled;

    /// <summary>Attacker, defender, and whether the defender is no longer alive.</summary>
    public Action<Entity, Entity, bool>? onHitOrKill;

    /// <summary>A unit starts to enter; <see cref="onHidingSpotEntered"/> follows when it is inside.</summary>
    public readonly EventList<HidingSpot> onHidingSpotEnter = new();
    public readonly EventList<HidingSpot> onHidingSpotEntered = new();

    /// <summary>A unit starts to leave; <see cref="onHidingSpotExited"/> follows when it stands outside.</summary>
    public readonly EventList<HidingSpot> onHidingSpotExit = new();
    public readonly EventList<HidingSpot> onHidingSpotExited = new();
    public Action<TurnManager.TurnType>? onStartTurn;
    public Action<TurnManager.TurnType>? onEndTurn;
    public readonly EventList onEndTurnButtonPressed = new();
    public readonly EventList onEndTurnButtonReleased = new();

    /// <summary>A unit begins (true) or ends (false) what it was told to do.</summary>
    public Action<Entity, bool>? onUnitCommand;

    /// <summary>Attacker and defender, also when the hit was dodged.</summary>
    public readonly EventList<Entity, Entity> onEntityAttacked = new();
    public Action<Entity, Entity, Attack.DamageResult>? onPreEntityAttacked;
    public Action<Entity, Entity>? onPostEntityAttacked;
    public Action<Entity>? onEntityConsumed;
    public Action? OnBossWaveKilledEvent;
    public Action? OnBossWaveSpawn;
    public Action<Entity>? onEntityDeath;
    public Action<int>? OnConsumeBiomassEvent;
    public Action<int>? OnClaimMutagen;

    /// <summary>Who sees, and who is seen.</summary>
    public readonly EventList<Entity, Entity> onEnterVision = new();
    public readonly EventList<Entity> onSoundHeard = new();
    public Action<Entity>? onReactToblood;
    public Action<string>? onEntityUpgrade;
    public Action<Entity, Door>? onDoorApproach;

    /// <summary>A unit stands at a locked door (true) or has left it (false).</summary>
    public Action<Entity, Door, bool>? onEntityAtDoor;

    /// <summary>The door, and the unit for which it opened, if any.</summary>
    public readonly EventList<Door, Entity?> onDoorOpened = new();
    public readonly EventList<Door> onDoorStateChanged = new();
    public readonly EventList<Side> onSideUnlocked = new();

    /// <summary>Something that the announcer may speak of, and the chance in percent.</summary>
    public Action<DialogueSystem.TriggerEvents, int>? onPAEventTrigger;
    public Action? onPAMessageSuccess;

    /// <summary>Template, instance, and the unit that holds it.</summary>
    public readonly EventList<Ability, Ability, Entity> onAbilityActivate = new();
    public readonly EventList<Ability, Ability, Entity> onAbilityGained = new();

    /// <summary>The name that an animation calls out, for effects that wait for it.</summary>
    public readonly EventList<string> onAbilityEffect = new();
    public readonly EventList onAbilityStart = new();
    public readonly EventList onAbilityEnd = new();
    public readonly EventList onActionBegin = new();
    public readonly EventList onActionFinish = new();
    public readonly EventList onReactionStart = new();
    public readonly EventList onReactionEnd = new();
    public readonly EventList onAllReactionsEnded = new();
    public readonly EventList onCanvasMoveClick = new();
    public readonly EventList onAttackTarget = new();
    public readonly EventList onPinchToZoomEnd = new();
    public readonly EventList OnLoadingComplete = new();
    public Action<Entity>? onEntitySpawned;
    public Action<Entity>? onEntityRevived;
    public Action<Wave>? onWaveSpawn;
    public Action<InventoryItemData>? onAccessoryEquip;
    public Action<InventoryItemData>? onBoosterEquip;

    /// <summary>The ability by which the booster works on each unit.</summary>
    public Action<Ability, Booster>? onBoosterApply;

    /// <summary>The units' name and the skin's.</summary>
    public Action<string, string>? onSkinApply;
    public Action<Ability>? onAbilitySelect;
    public Action? onTutorialAdd;
    public readonly EventList<Entity> onEntitySelected = new();
    public readonly EventList<Entity> onEntityDeselected = new();
    public Action<Ability, AbilityType>? onAbilityHover;
    public Action<bool, Entity>? onAbilityBarShow;
    public Action<Entity>? OnEntitySelected1;

    /// <summary>The player's selection has changed; none when nothing is selected any more.</summary>
    public Action<SceneObject?>? onSelect;
    public Action<Entity>? onEntityEscaped;

    /// <summary>The old unit and the one that takes its place.</summary>
    public Action<Entity, Entity>? onEntityTransformed;
    public Action<Entity, Entity>? onPostEntityTransformed;
    public Action? OnScavengingUpdate;

    /// <summary>The unit, its old state and its new one.</summary>
    public readonly EventList<Entity, Unit.AlertState, Unit.AlertState> onAlertStateChange = new();

    /// <summary>Action points: old, new, and whose. Health and attack actions likewise.</summary>
    public readonly EventList<int, int, Entity> onAPChanged = new();
    public readonly EventList<int, int, Entity> onHealthChanged = new();
    public readonly EventList<int, int, Entity> onAAChanged = new();

    /// <summary>The item, and its prices by currency code.</summary>
    public Action<CatalogItem, Dictionary<string, uint>>? onPurchaseClick;
    public readonly EventList<EntityAnimationConfig> onAccessoryChange = new();
    public readonly EventList onVictory = new();
    public readonly EventList onLoss = new();
    public readonly EventList onGameOver = new();

    /// <summary>
    /// The battle's bus. Once a battle is over it is one that nobody hears, until the next battle brings its own: what
    /// is being taken down may still sign off.
    /// </summary>
    public static GlobalEventsManager Instance =>
        instance.Alive() ? instance
        : _quitting ? instance = new GlobalEventsManager()
        : TheOne.WhenAsked(ref instance, nameof(GlobalEventsManager));

    protected override void OnCreate()
    {
        if (_quitting || !instance.Alive())
            instance = this;
        else
            enabled = false;
        _quitting = false;
    }

    protected override void OnEnable()
    {
        Instance.onEntityBeginMoveTile += OnEntityBeginMoveTile;
        Instance.onEntityReachedTile += CheckEntityAtDoor;
    }

    protected override void OnDisable()
    {
        Instance.onEntityBeginMoveTile -= OnEntityBeginMoveTile;
        Instance.onEntityReachedTile -= CheckEntityAtDoor;
    }

    protected override void OnDestroy()
    {
        _quitting = true;
        instance = null;
    }

    static void OnEntityBeginMoveTile(Entity _entity, Tile _startTile, Tile _endTile)
    {
        if (_entity.Alive() && _startTile.Alive() && _endTile.Alive() && _startTile.linkedDoor.Alive())
            _startTile.linkedDoor.TryOpenOrCloseDoor(_entity, _startTile, _endTile);
    }

    static void CheckEntityAtDoor(Entity _entity, Tile _startTile, Tile _endTile)
    {
        if (!_entity.Alive() || !_startTile.Alive() || !_endTile.Alive())
            return;
        if (_startTile.linkedDoor.Alive())
            _startTile.linkedDoor.CheckAtLockedDoor(_entity, _startTile, _endTile);
        if (_endTile.linkedDoor.Alive())
            _endTile.linkedDoor.CheckAtLockedDoor(_entity, _startTile, _endTile);
    }
}
