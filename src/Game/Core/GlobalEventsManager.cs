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
    public readonly EventList onTileVisibilityChange = new();
    public readonly EventList<Tile> onTileClick = new();
    public readonly EventList<Tile> onTileHover = new();
    public readonly EventList onPreLargeRenderers = new();

    /// <summary>The unit whose path is shown, and where that path ends.</summary>
    public readonly EventList<Entity, Tile> onPathPredict = new();

    /// <summary>A unit sets out from the first tile to the second.</summary>
    public readonly EventList<Entity, Tile, Tile> onEntityBeginMoveTile = new();

    /// <summary>
    /// A unit came from the first tile to the second; both are the same for one that has just appeared.
    /// </summary>
    public readonly EventList<Entity, Tile, Tile> onEntityReachedTile = new();

    /// <summary>A unit has gone as far as it was to go: on foot, through the ducts, into a hiding spot or out of one.</summary>
    public readonly EventList<Entity> onEntityMoveEnd = new();
    public readonly EventList<Entity> onEntityExiled = new();

    /// <summary>Attacker, defender, and whether the defender is no longer alive.</summary>
    public readonly EventList<Entity, Entity, bool> onHitOrKill = new();

    /// <summary>A unit starts to enter; <see cref="onHidingSpotEntered"/> follows when it is inside.</summary>
    public readonly EventList<HidingSpot> onHidingSpotEnter = new();
    public readonly EventList<HidingSpot> onHidingSpotEntered = new();

    /// <summary>A unit starts to leave; <see cref="onHidingSpotExited"/> follows when it stands outside.</summary>
    public readonly EventList<HidingSpot> onHidingSpotExit = new();
    public readonly EventList<HidingSpot> onHidingSpotExited = new();
    public readonly EventList<TurnManager.TurnType> onStartTurn = new();
    public readonly EventList<TurnManager.TurnType> onEndTurn = new();
    public readonly EventList onEndTurnButtonPressed = new();
    public readonly EventList onEndTurnButtonReleased = new();

    /// <summary>A unit begins (true) or ends (false) what it was told to do.</summary>
    public readonly EventList<Entity, bool> onUnitCommand = new();

    /// <summary>Attacker and defender, also when the hit was dodged.</summary>
    public readonly EventList<Entity, Entity> onEntityAttacked = new();
    public readonly EventList<Entity, Entity, Attack.DamageResult> onPreEntityAttacked = new();
    public readonly EventList<Entity, Entity> onPostEntityAttacked = new();

    /// <summary>A unit was eaten alive, or went as if it were. Nobody is told so of a pile.</summary>
    public readonly EventList<Entity> onEntityConsumed = new();
    public readonly EventList OnBossWaveKilledEvent = new();
    public readonly EventList OnBossWaveSpawn = new();
    public readonly EventList<Entity> onEntityDeath = new();

    /// <summary>An alien has eaten a pile, for so much biomass.</summary>
    public readonly EventList<int> OnConsumeBiomassEvent = new();
    public readonly EventList<int> OnClaimMutagen = new();

    /// <summary>Who sees, and who is seen.</summary>
    public readonly EventList<Entity, Entity> onEnterVision = new();
    public readonly EventList<Entity> onSoundHeard = new();
    public readonly EventList<Entity> onReactToblood = new();

    /// <summary>Nothing raises it.</summary>
    public readonly EventList<string> onEntityUpgrade = new();
    public readonly EventList<Entity, Door> onDoorApproach = new();

    /// <summary>A unit stands at a locked door (true) or has left it (false).</summary>
    public readonly EventList<Entity, Door, bool> onEntityAtDoor = new();

    /// <summary>The door, and the unit for which it opened, if any.</summary>
    public readonly EventList<Door, Entity?> onDoorOpened = new();
    public readonly EventList<Door> onDoorStateChanged = new();
    public readonly EventList<Side> onSideUnlocked = new();

    /// <summary>Something that the announcer may speak of, and the chance in percent.</summary>
    public readonly EventList<DialogueSystem.TriggerEvents, int> onPAEventTrigger = new();
    public readonly EventList onPAMessageSuccess = new();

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

    /// <summary>Nothing raises these three.</summary>
    public readonly EventList onAttackTarget = new();
    public readonly EventList onPinchToZoomEnd = new();
    public readonly EventList OnLoadingComplete = new();

    public readonly EventList<Entity> onEntitySpawned = new();
    public readonly EventList<Entity> onEntityRevived = new();
    public readonly EventList<Wave> onWaveSpawn = new();
    public readonly EventList<InventoryItemData> onAccessoryEquip = new();
    public readonly EventList<InventoryItemData> onBoosterEquip = new();

    /// <summary>The ability by which the booster works on each unit.</summary>
    public readonly EventList<Ability, Booster> onBoosterApply = new();

    /// <summary>The units' name and the skin's.</summary>
    public readonly EventList<string, string> onSkinApply = new();
    public readonly EventList<Ability> onAbilitySelect = new();
    public readonly EventList onTutorialAdd = new();
    public readonly EventList<Entity> onEntitySelected = new();
    public readonly EventList<Entity> onEntityDeselected = new();
    public readonly EventList<Ability, AbilityType> onAbilityHover = new();
    public readonly EventList<bool, Entity> onAbilityBarShow = new();
    public readonly EventList<Entity> OnEntitySelected1 = new();

    /// <summary>The player's selection has changed; none when nothing is selected any more.</summary>
    public readonly EventList<SceneObject?> onSelect = new();
    public readonly EventList<Entity> onEntityEscaped = new();

    /// <summary>The old unit and the one that takes its place.</summary>
    public readonly EventList<Entity, Entity> onEntityTransformed = new();
    public readonly EventList<Entity, Entity> onPostEntityTransformed = new();
    public readonly EventList OnScavengingUpdate = new();

    /// <summary>The unit, its old state and its new one.</summary>
    public readonly EventList<Entity, Unit.AlertState, Unit.AlertState> onAlertStateChange = new();

    /// <summary>A unit's action points: old, new, and whose.</summary>
    public readonly EventList<int, int, Entity> onAPChanged = new();

    /// <summary>A unit's health: old, new, and whose.</summary>
    public readonly EventList<int, int, Entity> onHealthChanged = new();

    /// <summary>A unit's attack actions: old, new, and whose.</summary>
    public readonly EventList<int, int, Entity> onAAChanged = new();

    /// <summary>Nothing raises it.</summary>
    public readonly EventList<CatalogItem, Dictionary<string, uint>> onPurchaseClick = new();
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
        Instance.onEntityBeginMoveTile.Add(OnEntityBeginMoveTile);
        Instance.onEntityReachedTile.Add(CheckEntityAtDoor);
    }

    protected override void OnDisable()
    {
        Instance.onEntityBeginMoveTile.Remove(OnEntityBeginMoveTile);
        Instance.onEntityReachedTile.Remove(CheckEntityAtDoor);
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
