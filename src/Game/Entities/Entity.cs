using Game;
using Game.Actions;

/// <summary>
/// A unit: every creature, human, body and actor. It holds what the unit has and is; the components beside it do what the
/// unit does.
/// </summary>
public sealed class Entity : GameBehaviour
{
    /// <summary>Current, least and most; likewise the next three.</summary>
    [GameSave] public readonly ClampedInt health = new();

    /// <summary>Taken off every hit, and not used up by it.</summary>
    [GameSave] public readonly ClampedInt armour = new();

    /// <summary>Action points: full again when the unit's turn starts.</summary>
    [GameSave] public readonly ClampedInt ap = new();
    [GameSave] public readonly ClampedInt attackActions = new();

    /// <summary>Mutagen for the player when the unit dies.</summary>
    [GameSave] public int mutagenWorth;
    [GameSave] public int xpWorth;

    /// <summary>No hit does damage.</summary>
    [GameSave] public readonly BoolWrapper invincible = new();

    /// <summary>Out of play without having died.</summary>
    [GameSave] public bool isExiled;
    [GameSave] public HidingSpot? hidingSpot;
    [GameSave] public bool completedTurn;

    /// <summary>The unit whose ability made this one.</summary>
    [GameSave] public Entity? spawner;

    /// <summary>Its orders are kept until the group attack begins.</summary>
    [GameSave] public bool isGroupAttacking;

    /// <summary>Biomass that was paid for it.</summary>
    [GameSave] public int biomassToBuild;

    /// <summary>In percent, that an attack misses it.</summary>
    [GameSave] public int dodge;

    /// <summary>Biomass for who eats it.</summary>
    [GameSave] public int biomassWorth;

    public Faction faction;

    /// <summary>The turn in which it acts.</summary>
    public TurnManager.TurnType turn;

    /// <summary>What it gains from eating, as a factor.</summary>
    public float biomassConsumeMultiplier = 1;

    /// <summary>Units with a smaller one act and react first.</summary>
    public int turnPriority;
    public bool canBeSeen = true;
    public bool canHear = true;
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

    /// <summary>None before the first hit.</summary>
    public DamageInfo lastDamage { get; set; } = new();

    /// <summary>Units on objects below this one.</summary>
    public List<Entity> childEntities { get; } = [];

    /// <summary>The first is its main attack.</summary>
    public List<AttackConfig> attacks { get; private set; } = [];

    /// <summary>One for each cell on which it stands.</summary>
    public List<GridObject> gridObjects { get; private set; } = [];

    /// <summary>The one that stands for its place.</summary>
    public GridObject? centerGridObject { get; private set; }

    /// <summary>Its other components; a body, a pile or an actor may lack any of them.</summary>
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

    /// <summary>What its template gave it, before the player's levels counted.</summary>
    public int originalArmour { get; private set; }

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
    public bool HasAP => ap.data.Value > 0;
    public bool HasAA => attackActions.data.Value > 0;
    public bool StatsDrained => !HasAP && !HasAA;

    /// <summary>What players call it; its object's name as long as there is no other.</summary>
    public string DisplayName => uiInfo.OrNone() is { translatedName: not "" } info ? info.translatedName : Name;

    public AnimatorController? AniController => animationConfig.OrNone()?.aniController;
    public AttackConfig? MainAttack => attacks.FirstOrDefault();

    /// <summary>The first for an index that it doesn't have.</summary>
    public AttackConfig? GetAttackConfig(int index) => attacks.GetSafe(index, loop: true);

    public Tile? CurrentTile => centerGridObject.OrNone()?.tile;
    public List<Tile> CurrentTiles => gridObjects.Living().ConvertAll(gridObject => gridObject.tile).Living();

    /// <summary>Where its way begins: before its hiding spot, when it is in one.</summary>
    public Tile? MovementTile => hidingSpot.Alive() ? hidingSpot.ExternalTile : CurrentTile;
    public Room? CurrentRoom => CurrentTile.OrNone()?.CurrentRoom;

    public GridObject? ClosestEntityGridObject(Vector3 position) => throw new NotImplementedException();
    public Tile? ClosestEntityTile(Vector3 position) => throw new NotImplementedException();

    public bool IsVisible => canBeSeen && !hidingSpot.Alive();

    /// <summary>The player may see its figure.</summary>
    public bool IsRendererVisible => throw new NotImplementedException();

    public bool AmIBeingGroupAttacked => WhoIsGroupAttackingMe.Count > 0;
    public List<Entity> WhoIsGroupAttackingMe =>
        LifeformManager.Instance.AllEntities.FindAll(entity => GroupAttack.ValidConnection(entity, this));

    /// <summary>Labels are compared without regard to case.</summary>
    public bool HasLabel(string label) => labels.Contains(label, StringComparer.OrdinalIgnoreCase);
    public bool HasAnyLabel(IEnumerable<string> wanted) => wanted.Any(HasLabel);
    public bool HasAllLabel(IEnumerable<string> wanted) => wanted.All(HasLabel);

    /// <summary>Some label contains this text, in this very case.</summary>
    public bool AlmostHasAnyLabel(string part) =>
        labels.Exists(label => label.Contains(part, StringComparison.Ordinal));

    /// <summary>Not the same both ways: a mirage leaves humans alone, they don't return it.</summary>
    /// <param name="_assimilateAlertTest">An assimilated alien passes for a friend until the human is alert.</param>
    public bool IsMyEnemy(Entity? _entity, bool _assimilateAlertTest = false) => throw new NotImplementedException();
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

    /// <summary>Takes over the stats of the player's level for this type, if the player has one.</summary>
    public void SetUnitStats() => throw new NotImplementedException();

    public void OnTurnStart() => throw new NotImplementedException();
    public void OnTurnEnd() => events.onTurnEnd.Raise();

    /// <summary>One hit. A dodged one arrives with no damage and is only remembered.</summary>
    public void Damage(DamageInfo _info, bool dodged = false) => throw new NotImplementedException();

    /// <summary>Takes it out of play without killing it.</summary>
    public void Exile() => throw new NotImplementedException();

    /// <summary>Whoever makes a unit during a battle calls this.</summary>
    public void OnSpawn() => throw new NotImplementedException();

    /// <summary>Files it in the cells where it now stands: whoever moves a unit calls this.</summary>
    public void UpdateGridObjects() => throw new NotImplementedException();
}
