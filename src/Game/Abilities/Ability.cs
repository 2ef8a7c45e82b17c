namespace Game.Abilities;

/// <summary>What sets an ability off: nothing (it always holds), the player, or an event of the battle.</summary>
public enum AbilityType { Passive, Activated, Triggered }

/// <summary>When a triggered ability holds back.</summary>
[Flags]
public enum Restrictions { EnemyNotInVision = 1 }

/// <summary>
/// Something that a unit can do besides walking and striking: the effects beside it, in their order. This file holds what a
/// designer sets and what a save keeps.
/// </summary>
public sealed partial class Ability : GameBehaviour
{
    /// <summary>Its name, as a term.</summary>
    [Term] public string displayName = "";

    /// <summary>What it does, as a term; left empty, it describes itself.</summary>
    [Term] public string description = "This is ability of some sort.";

    /// <summary>What the hive's screens say in place of the description: a term, or the text itself.</summary>
    [Term] public string hiveDescription = "";

    /// <summary>What changes from one of its levels to the next: a term, or the text itself.</summary>
    [Term] public string changedStatDescription = "Cooldown: %Ability.Cooldown%";

    /// <summary>A line for the mood, as a term.</summary>
    [Term] public string flavour = "The flavour text";

    /// <summary>What the grid of passives says of it, as a term.</summary>
    [Term] public string passiveDescription = "I AM VISIBLE ONLY FOR THE PASSIVE GRID";

    /// <summary>A few words for its button, as a term.</summary>
    [Term] public string miniTooltip = "";

    /// <summary>Its icons: on its button at rest, pressed and under the pointer, and in the grid of passives.</summary>
    public Sprite? normalIcon, pressedIcon, hoveredIcon, passiveIcon;

    /// <summary>It has a button, if the player sets it off.</summary>
    public bool displayOnAbilityBar = true;

    /// <summary>It is listed among its unit's passives, unless it has a button.</summary>
    public bool shouldDisplayInPassives = true;

    /// <summary>Abilities of one group share a button.</summary>
    public string abilityGroup = "";

    /// <summary>Its place on the bar, the smallest first.</summary>
    public int barIndex = 7000;

    /// <summary>Its place within its group.</summary>
    public int sortOrder;

    /// <summary>Its button acts at once, without being held.</summary>
    public bool allowSkipTimer;

    /// <summary>What sets it off.</summary>
    public AbilityType abilityType = AbilityType.Activated;

    /// <summary>One without a button goes by itself at a turn's start, once nothing that it did lasts any more.</summary>
    public bool isBuff, isDebuff;

    /// <summary>It comes from a booster, and passes to what its unit hatches or becomes.</summary>
    public bool isBooster;

    /// <summary>A unit may hold several of it.</summary>
    public bool allowMultiple;

    /// <summary>The action points, biomass and attack actions that a use takes.</summary>
    public int apCost, biomassCost, attackActionCost;

    /// <summary>Attack actions that its unit must have, and keeps.</summary>
    public int attackActionRequirement;

    /// <summary>Uses in each turn of its unit; the last of them starts the cooldown.</summary>
    public int useLimit = 1;

    /// <summary>The limit refuses no use; only the cooldown does.</summary>
    public bool infinitUse = true;

    /// <summary>In how many of its unit's turns it is ready again: 1 is the next.</summary>
    public int cooldown;

    /// <summary>Its unit must be alive; off for what a pile does, or what a death sets off.</summary>
    public bool onlyIfAlive = true;

    /// <summary>What its unit's stats must all be like.</summary>
    public List<AbilityThresholdRequirements> statThresholds = [];

    /// <summary>In whose turns a trigger may set it off.</summary>
    public TurnManager.TurnType triggerTurn = TurnManager.TurnType.Any;

    /// <summary>When a trigger may not set it off.</summary>
    public Restrictions restrictions;

    /// <summary>How the player aims it, and takes it back.</summary>
    public readonly ActivatedAbilityConfig activatedAbilityConfig = new();

    /// <summary>A use waits in the queue of reactions, and is paid for when its time comes.</summary>
    public bool isReactionAbility;

    /// <summary>Its place in the queue of reactions.</summary>
    public readonly ReactionConfig reactionConfig = new();

    /// <summary>Copied onto its unit, and onto what it is aimed at, when a use begins.</summary>
    public SceneObject? userEffect, targetEffect;

    /// <summary>Turns that are left until it can be used again.</summary>
    [GameSave] public int currentCooldown;

    /// <summary>Uses that are left in this turn.</summary>
    [GameSave] public int currentUseLimit;

    /// <summary>It has been used: a passive one doesn't act again after a load.</summary>
    [GameSave] public bool hasBeenActivated;
}
