/// <summary>Asks who dealt a unit its last hit, and with what.</summary>
public abstract class UnitEventTriggerStruck : UnitEventTriggerBase
{
    /// <summary>The template of the action or ability that must have dealt it; any, when left empty.</summary>
    public SceneObject? sourceAction;

    /// <summary>The attackers that count, when they are Specific; with none listed, all do.</summary>
    public List<Entity> attackingEnts = [];

    /// <summary>The attacker has one of these, when it goes by Label; with none listed, all count.</summary>
    [UnitLabel] public List<string> attackingLabels = [];

    /// <summary>The last attacker that was found in the list or by its label.</summary>
    public Entity? AttackingEntity { get; private set; }

    protected void Struck(Entity unit, UnitTypeEnum attackers)
    {
        if (uet.AllowTrigger && unit.Alive() && Admits(attackers, unit.lastDamage.Attacker)
            && (!sourceAction.Alive() || unit.lastDamage.Cause == sourceAction))
            DefaultSetOffTrigger(unit);
    }

    bool Admits(UnitTypeEnum attackers, SceneObject? source)
    {
        if (attackers == UnitTypeEnum.Any || attackers == UnitTypeEnum.Specific && attackingEnts.Count == 0)
            return true;
        var attacker = source.OrNone()?.Get<Entity>();
        var isMeant = attackers == UnitTypeEnum.Specific
            ? attacker.Alive() && attackingEnts.Contains(attacker)
            : attackers == UnitTypeEnum.Label && source.Alive() && attacker.PassesLabels(attackingLabels);
        if (isMeant)
            AttackingEntity = attacker;
        return isMeant;
    }
}

public sealed class UnitEventTriggerDies : UnitEventTriggerStruck
{
    /// <summary>How the killer is chosen: Specific, Label or Any.</summary>
    public UnitTypeEnum unitType;

    public override void SetUpTrigger() => uet.Listen(Bus.onEntityDeath, unit => Struck(unit, unitType));
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onDeath, () => Struck(unit, unitType));
}

/// <summary>The bus tells of every attack, dodged or not; a listed unit of every hit that it didn't dodge.</summary>
public sealed class UnitEventTriggerIsHit : UnitEventTriggerStruck
{
    /// <summary>How the attacker is chosen: Specific, Label or Any.</summary>
    public UnitTypeEnum fromUnitType;

    public override void SetUpTrigger() => uet.Listen(Bus.onEntityAttacked, (_, defender) => Struck(defender, fromUnitType));
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onBeenHit, () => Struck(unit, fromUnitType));
}

public sealed class UnitEventTriggerAttacks : UnitEventTriggerBase
{
    /// <summary>How the defender is chosen: Specific, Label or Any.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The defenders that count, when they are Specific; with none listed, all do.</summary>
    public List<Entity> defenderEnts = [];

    /// <summary>The defender has one of these, when it goes by Label; with none listed, all count.</summary>
    [UnitLabel] public List<string> defenderLabels = [];

    public override void SetUpTrigger() => uet.Listen(Bus.onEntityAttacked, OnAttack);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onAttack, OnAttack);

    void OnAttack(Entity attacker, Entity defender) => HappenedIf(Admits(defender), attacker);

    bool Admits(Entity defender) => unitType switch
    {
        UnitTypeEnum.Specific => defenderEnts.Count == 0 || defender.Alive() && defenderEnts.Contains(defender),
        UnitTypeEnum.Label => defender.PassesLabels(defenderLabels),
        _ => unitType == UnitTypeEnum.Any,
    };
}
