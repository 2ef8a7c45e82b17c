using Game.Abilities;

/// <summary>Holds when one of the units has an ability.</summary>
public sealed class HasAbilityCondition : UnitCondition
{
    /// <summary>The unit that set off the trigger is asked first; without such a unit the answer is no.</summary>
    public bool useUnitEventTrigger;

    /// <summary>The trigger whose unit is asked first.</summary>
    public UnitEventTrigger? unitEventTrigger;

    /// <summary>The ability's template.</summary>
    public Ability? ab;

    public override bool IsValidCondition => !useUnitEventTrigger
        ? base.IsValidCondition
        : unitEventTrigger.OrNone()?.UnitTriggerEvent?.TriggeringEntity.OrNone() is { } unit
            && (Passes(unit) || base.IsValidCondition);

    protected override bool Passes(Entity unit) => ab.Alive() && unit.abilities.Alive() && unit.abilities.HasAbility(ab);
}
