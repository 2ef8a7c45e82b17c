using System.Runtime.InteropServices;
using Game;
using Tarnwick.Saving;
using ZORV_HORDE.Data;

/// <summary>
/// A unit: every creature, human, body and actor. It holds what the unit has and is; the components beside it do what the
/// unit does.
/// </summary>
public sealed class Entity : GameBehaviour
{
    /// <summary>The unit's health, with its least and most; at 0 it dies.</summary>
    [GameSave] public readonly ClampedInt health = new();

    /// <summary>Points that are taken off every hit, and not used up by it.</summary>
    [GameSave] public readonly ClampedInt armour = new();

    /// <summary>Action points: full again when the unit's turn starts.</summary>
    [GameSave] public readonly ClampedInt ap = new();

    /// <summary>Blows that it has left in this turn.</summary>
    [GameSave] public readonly ClampedInt attackActions = new();

    /// <summary>Mutagen for the player when the unit dies.</summary>
    [GameSave] public int mutagenWorth;

    /// <summary>Experience for the player when the unit dies.</summary>
    [GameSave] public int xpWorth;

    /// <summary>No hit does damage.</summary>
    [GameSave] public readonly BoolWrapper invincible = new();

    /// <summary>Out of play without having died.</summary>
    [GameSave] public bool isExiled;

    /// <summary>The hiding spot that the unit is in.</summary>
    [GameSave] public HidingSpot? hidingSpot;

    /// <summary>It has nothing more to do in this turn.</summary>
    [GameSave] public bool completedTurn;

    /// <summary>Its place in the order in which the units came: those of equal priority act by it.</summary>
    [GameSave] public int arrival;

    /// <summary>The unit whose ability made this one.</summary>
    [GameSave] public Entity? spawner;

    /// <summary>Its orders are kept until the group attack begins.</summary>
    [GameSave] public bool isGroupAttacking;

    /// <summary>Biomass that was paid for it.</summary>
    [GameSave] public int biomassToBuild;

    /// <summary>The chance that an attack misses it, in percent.</summary>
    [GameSave] public int dodge;

    /// <summary>Biomass for who eats it.</summary>
    [GameSave] public int biomassWorth;

    /// <summary>Its side: this says who its enemies are.</summary>
    public Faction faction;

    /// <summary>The turn in which it acts.</summary>
    public TurnManager.TurnType turn;

    /// <summary>What it gains from eating, as a factor.</summary>
    [GameSave] public float biomassConsumeMultiplier = 1;

    /// <summary>Units with a smaller one act and react first.</summary>
    public int turnPriority;

    /// <summary>The eyes of other units find it.</summary>
    public bool canBeSeen = true;

    /// <summary>Sounds reach it.</summary>
    public bool canHear = true;

    /// <summary>An attack may have it as its target.</summary>
    public bool canBeAttacked = true;

    /// <summary>What kinds it belongs to: free words that abilities, triggers and rules look for.</summary>
    public List<string> labels = [];
    public readonly EntityMovement movement = new();
    public readonly EntityRotation rotation = new();
    public readonly EntityEvents events = new();

    /// <summary>Its type, by which mutagen upgrades and transformations know it.</summary>
    public string identifier = "";

    /// <summary>Writes to the log how long its actions and effects take.</summary>
    public bool enableProfiling;

    /// <summary>A tutorial holds it: its action, its turn and its triggered abilities wait.</summary>
    public bool tutorialPause;

    /// <summary>It has just been made, and has yet to take its place.</summary>
    public bool IsArriving { get; private set; }

    /// <summary>An empty one before the first hit.</summary>
    public DamageInfo lastDamage { get; set; } = new();

    /// <summary>Units on objects below this one.</summary>
    public List<Entity> childEntities { get; } = [];

    /// <summary>The first is its main attack.</summary>
    public List<AttackConfig> attacks { get; private set; } = [];

    /// <summary>One for each cell on which it stands.</summary>
    public List<GridObject> gridObjects { get; private set; } = [];

    /// <summary>The one of its grid objects that stands for its place.</summary>
    public GridObject? centerGridObject { get; private set; }

    /// <summary>What the unit can do; a body, a pile or an actor may lack this, as any of its other components.</summary>
    public EntityAbilities? abilities { get; private set; }
    public EntityActions? actions { get; private set; }
    public EntityAnimationConfig? animationConfig { get; private set; }
    public EntityVision? vision { get; private set; }
    public EntityCommands? commands { get; private set; }
    public UIInfo? uiInfo { get; private set; }
    public EntityUpgrades? upgrades { get; private set; }
    public EntityAudio? entAudio { get; private set; }
    public Unit? unit { get; private set; }
    public SpawnConfig? spawnConfig { get; private set; }
    public EntityAccessory? entityAccessory { get; private set; }
    public UnitSlot? slot { get; private set; }

    /// <summary>The armour with which the unit came.</summary>
    [GameSave] public int originalArmour { get; private set; }

    // Saves know these by their own names, and write them first.
    [GameSave] DamageInfo LastDamage { get => lastDamage; set => lastDamage = value; }

    /// <summary>Changing sides is told.</summary>
    [GameSave]
    public Faction Faction
    {
        get => faction;
        set
        {
            var old = faction;
            faction = value;
            events.onFactionChange.Raise(old, value);
        }
    }

    [GameSave] bool CanBeSeen { get => canBeSeen; set => canBeSeen = value; }
    [GameSave] bool CanHear { get => canHear; set => canHear = value; }
    [GameSave] bool CanBeAttacked { get => canBeAttacked; set => canBeAttacked = value; }

    public bool IsAlive => health.data.Value > 0 && !isExiled;

    /// <summary>Dead, but not out of play yet: the battle waits. Only piles may lie there for good.</summary>
    public bool IsDying => health.data.Value <= 0 && !isExiled && !labels.Contains("Pile");
    public bool HasAP => ap.data.Value > 0;
    public bool HasAA => attackActions.data.Value > 0;
    public bool StatsDrained => !HasAP && !HasAA;

    /// <summary>What players call it; its object's name as long as there is no other.</summary>
    public string DisplayName => uiInfo.OrNone() is { translatedName: not "" } info ? info.translatedName : Name;

    /// <summary>Whether the unit has that name. Its object's name counts too, which is the same in every language.</summary>
    public bool IsCalled(string name) => Name == name || DisplayName == name;

    public AnimatorController? AniController => animationConfig.OrNone()?.aniController;
    public bool HasAnimator => AniController.Alive();
    public AttackConfig? MainAttack => attacks.FirstOrDefault();

    /// <summary>The attack at an index; the first one for an index that it doesn't have.</summary>
    public AttackConfig? GetAttackConfig(int index) => attacks.GetSafe(index, loop: true);

    public Tile? CurrentTile => centerGridObject.OrNone()?.tile;
    public List<Tile> CurrentTiles => gridObjects.Living().ConvertAll(gridObject => gridObject.tile).Living();

    /// <summary>Where its way begins: before its hiding spot, when it is in one.</summary>
    public Tile? MovementTile => hidingSpot.Alive() ? hidingSpot.ExternalTile : CurrentTile;

    /// <summary>Who hides is in the room before the hiding spot.</summary>
    public Room? CurrentRoom => MovementTile.OrNone()?.CurrentRoom;

    public GridObject? ClosestEntityGridObject(Vector3 position) => gridObjects.Living()
        .Lowest(gridObject => Vector3.DistanceSquared(gridObject.Transform.Position, position));
    public Tile? ClosestEntityTile(Vector3 position) => ClosestEntityGridObject(position).OrNone()?.tile;

    public bool IsVisible => canBeSeen && !hidingSpot.Alive();

    /// <summary>The player may see its figure.</summary>
    public bool IsRendererVisible =>
        animationConfig.Alive() ? !animationConfig.IsInvisible && FogOfWarManager.SwarmerSeeEntity(this)
        : hidingSpot.Alive() ? hidingSpot.isExiting && FogOfWarManager.SwarmerSeeTile(MovementTile)
        : FogOfWarManager.SwarmerSeeEntity(this);

    public bool AmIBeingGroupAttacked => WhoIsGroupAttackingMe.Count > 0;
    public List<Entity> WhoIsGroupAttackingMe =>
        LifeformManager.Instance.AllEntities.FindAll(entity => GroupAttack.ValidConnection(entity, this));
    public bool IsMyGroupAttackAbilityActive => abilities.Alive() && abilities.HasGAAbilityInUse;

    /// <summary>Labels are compared without regard to case.</summary>
    public bool HasLabel(string label) => CollectionsMarshal.AsSpan(labels).Contains(label, StringComparer.OrdinalIgnoreCase);

    /// <summary>A list allocates nothing: triggers ask at every step of every unit.</summary>
    public bool HasAnyLabel(IEnumerable<string> wanted) => wanted is List<string> listed
        ? CollectionsMarshal.AsSpan(labels).ContainsAny(CollectionsMarshal.AsSpan(listed), StringComparer.OrdinalIgnoreCase)
        : wanted.Any(HasLabel);

    public bool HasAllLabel(IEnumerable<string> wanted) => wanted.All(HasLabel);

    /// <summary>Some label contains this text, in this very case.</summary>
    public bool AlmostHasAnyLabel(string part) =>
        labels.Exists(label => label.Contains(part, StringComparison.Ordinal));

    /// <summary>Mirages fight each other; all others fight whoever is of another side.</summary>
    /// <param name="_assimilateAlertTest">An assimilated alien passes for a friend until the human is alert.</param>
    public bool IsMyEnemy(Entity? _entity, bool _assimilateAlertTest = false)
    {
        if (!_entity.Alive())
            return false;
        if (faction == _entity.faction)
            return faction == Faction.Mirage;
        return (!_assimilateAlertTest || EntityVision.AssimilatedAlertTest(this, _entity)) && MirageTest(_entity);
    }

    /// <summary>False for a mirage before a human: it leaves them alone, though they don't return it.</summary>
    public bool MirageTest(Entity entity) => faction != Faction.Mirage || entity.faction != Faction.Human;

    public bool IsMyFriend(Entity? _entity, bool _assimilateAlertTest = false) =>
        !IsMyEnemy(_entity, _assimilateAlertTest);

    /// <summary>Sets the most it can have, and fills it.</summary>
    public void SetHealth(int value) => SetFull(health, value);
    public void SetArmour(int value) => SetFull(armour, value);
    public void SetActionPoints(int value) => SetFull(ap, value);
    public void SetAttackActions(int value) => SetFull(attackActions, value);

    static void SetFull(ClampedInt stat, int value)
    {
        stat.max.Value = value;
        stat.data.Value = value;
    }

    /// <summary>Takes over the stats of the player's level for this type.</summary>
    public void SetUnitStats()
    {
        // The name is the type's: the tables know nothing of copies.
        Name = Name.Replace("(Clone)", "");
        if (LevelStats is not { } stats)
            return;
        SetHealth(stats.HP);
        SetActionPoints(stats.AP);
        SetAttackActions(stats.AttackActions);
        SetArmour(stats.Armor);
        dodge = stats.Dodge;
        foreach (var attack in attacks)
        {
            attack.Crit = stats.Crit;
            attack.Damage = stats.AttackDamage;
        }
    }

    /// <summary>
    /// What the player's level gives a unit of this type, and the first level as long as he has none. Others have what their
    /// template says.
    /// </summary>
    public Stat? LevelStats
    {
        get
        {
            var (player, type) = (PlayerState.Instance, identifier == "" ? Name : identifier);
            var tables = player.MetaData;
            var level = tables is null ? 0 : player.playerUnitLevels.unitLevels.GetValueOrDefault(type);
            if (level < 1 && identifier == "")
                return null;
            var rows = tables?.playerTroopLevelDatas
                ?? DesignTable.Get<List<PlayerTroopLevelData>>(ZORV_Metadata.PLAYER_TROOP_UNLOCKING_KEY);
            return rows.Find(row => row.Account_Level == Math.Max(level, 1))?.UnitStats.GetValueOrDefault(type);
        }
    }

    protected override void OnCreate()
    {
        gridObjects = AllBelow<GridObject>(inactive: true);
        // A unit on several cells has its place ahead and to the right of its middle.
        centerGridObject = ClosestEntityGridObject(Transform.Position + 0.1f * (Transform.Forward + Transform.Right));
        animationConfig = Get<EntityAnimationConfig>();
        vision = Get<EntityVision>();
        uiInfo = Get<UIInfo>();
        commands = Get<EntityCommands>();
        abilities = Get<EntityAbilities>();
        actions = Get<EntityActions>();
        unit = Get<Unit>();
        spawnConfig = Get<SpawnConfig>();
        entityAccessory = Get<EntityAccessory>();
        upgrades = Get<EntityUpgrades>();
        entAudio = Get<EntityAudio>();
        attacks = GetAll<AttackConfig>();
        slot = Get<UnitSlot>();
        base.OnCreate();

        armour.max.Value = 99999;
        // A save brings them, and looking them up for everybody would take longer than the rest of the load.
        if (!LoadLevelManager.loadingFromSlot)
            SetUnitStats();
        originalArmour = armour.data.Value;
        ap.data.onValueChanged.Add((old, now) => GlobalEventsManager.Instance.onAPChanged.Raise(old, now, this));
        attackActions.data.onValueChanged.Add((old, now) => GlobalEventsManager.Instance.onAAChanged.Raise(old, now, this));
        // Ahead of the unit's own events: the bus hears of the hit before the death.
        health.data.onValueChanged.Add((old, now) => GlobalEventsManager.Instance.onHealthChanged.Raise(old, now, this));
        if (gridObjects.Count == 0)
            Log.Warning($"Entity \"{this}\" does not have any gridObjects!");

        if (actions.Alive())
            actions.Init(this);
        if (abilities.Alive())
            abilities.Init(this);
        movement.Init(this);
        rotation.Init(this);
        events.Init(this);
        LifeformManager.Instance.AddEntity(this);
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        UpdateGridObjects();
        // Eyes show their own unit to the others, and a pile has none.
        if (!vision.Alive() && !InitialisationManager.initialising)
            EntityVision.ShowToOthers(this);
    }

    protected override void OnParentChanged() =>
        Object.Parent.OrNone()?.Above<Entity>(inactive: true).OrNone()?.RegisterChild(this);

    /// <summary>A unit that this one carries: it changes its cells with it.</summary>
    public void RegisterChild(Entity child) => childEntities.Add(child);

    public void OnTurnStart()
    {
        completedTurn = false;
        ap.data.Value = ap.max.Value;
        attackActions.data.Value = attackActions.max.Value;
        movement.Diagonals = 0;
        events.onTurnStart.Raise();
    }

    public void OnTurnEnd() => events.onTurnEnd.Raise();

    /// <summary>What a hit would take.</summary>
    /// <param name="lostArmour">What an earlier hit will have broken of its armour by then.</param>
    public int LossBy(DamageInfo info, int lostArmour = 0) =>
        info.IgnoreArmour ? info.Damage : Math.Max(0, info.Damage - armour.data.Value + lostArmour);

    /// <summary>One hit. A dodged one arrives with no damage and is only remembered.</summary>
    public void Damage(DamageInfo _info, bool dodged = false)
    {
        lastDamage = _info;
        _info.Damage = LossBy(_info);
        if (_info.Damage > 0)
        {
            health.data.Subtract(_info.Damage);
            events.onTakeDamage.Raise();
        }
        if (dodged)
            return;
        events.onBeenHit.Raise();
        events.onImpact.Raise(_info);
    }

    /// <summary>Takes it out of play without killing it.</summary>
    public void Exile()
    {
        if (isExiled)
            return;
        // Else its portrait would stay over the locker in which it has melted away.
        hidingSpot.OrNone()?.Exit(this);
        isExiled = true;
        events.onExile.Raise();
        GlobalEventsManager.Instance.onEntityExiled.Raise(this);
        if (animationConfig.Alive())
            animationConfig.UpdateVisiblity();
        if (AniController.Alive())
            AniController.Object.SetActive(false);
        if (FindInteractableObjects.Instance.Alive() && FindInteractableObjects.Instance.Selectable == Object)
            FindInteractableObjects.Instance.Select(null);
    }

    /// <summary>It has got out of the level.</summary>
    public void Escape()
    {
        Exile();
        GlobalEventsManager.Instance.onEntityEscaped.Raise(this);
    }

    /// <summary>Whoever makes a unit during a battle calls this.</summary>
    public void OnSpawn()
    {
        SetUnitStats();
        Appear();
    }

    /// <summary>Tells everybody that it is here, and leaves its stats as they are.</summary>
    public void Appear()
    {
        // At once, or an order of this very frame would lead through it.
        UpdateGridObjects();
        Run(Spawn());
    }

    IEnumerator Spawn()
    {
        events.onSpawn.Raise();
        GlobalEventsManager.Instance.onEntitySpawned.Raise(this);
        IsArriving = true;
        try
        {
            // Its abilities come a frame later.
            yield return null;
        }
        finally
        {
            IsArriving = false;
        }
        // Doors, triggers and eyes take it like a step onto this tile.
        if (CurrentTile.OrNone() is not { } tile)
            yield break;
        events.onReachTile.Raise(tile, tile);
        GlobalEventsManager.Instance.onEntityReachedTile.Raise(this, tile, tile);
    }

    /// <summary>For content to wire: its object goes after so many seconds.</summary>
    public void DestroyGameObject(float delay) => After(delay, () =>
    {
        Log.Info("Entity Game Object has been destroyed");
        Object.Destroy();
    });
    public void destroyingGameObject() => DestroyGameObject(10);

    /// <summary>Files it in the cells where it now stands: whoever moves a unit calls this.</summary>
    public void UpdateGridObjects()
    {
        foreach (var child in childEntities.Living())
            child.UpdateGridObjects();
        foreach (var gridObject in gridObjects)
            if (gridObject.Alive())
                gridObject.UpdateGridKey();
    }
}
