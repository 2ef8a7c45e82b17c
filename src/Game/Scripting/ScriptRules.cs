/// <summary>The small tests that triggers, conditions and actions have in common.</summary>
public static class ScriptRules
{
    public static bool Holds(this HealthValueTrigger.Operator operation, int value, int target) => operation switch
    {
        HealthValueTrigger.Operator.GreaterThan => value > target,
        HealthValueTrigger.Operator.GreaterOrEqual => value >= target,
        HealthValueTrigger.Operator.LessThan => value < target,
        HealthValueTrigger.Operator.LessOrEqual => value <= target,
        HealthValueTrigger.Operator.Equal => value == target,
        _ => false,
    };

    public static bool Holds(this StatTrigger.Operator operation, int value, int target, int lower, int upper) =>
        operation == StatTrigger.Operator.Between
            ? lower <= value && value <= upper
            : ((HealthValueTrigger.Operator)operation).Holds(value, target);

    /// <summary>The unit has one of the labels; an empty list admits everybody.</summary>
    public static bool PassesLabels(this Entity? unit, List<string> labels) =>
        labels.Count == 0 || unit.Alive() && unit.HasAnyLabel(labels);

    public static bool IsWithin(this Entity unit, Faction factions) => (unit.faction & ~factions) == 0;

    /// <summary>
    /// Whom an action or a condition means: the listed units or the labelled ones. The other types mean nobody.
    /// </summary>
    public static List<Entity> Choose(this UnitTypeEnum unitType, List<Entity> listed, List<string> labels) => unitType switch
    {
        UnitTypeEnum.Specific => listed.Living(),
        UnitTypeEnum.Label => LifeformManager.Instance.AllEntities.FindAll(unit => unit.Alive() && unit.HasAnyLabel(labels)),
        _ => [],
    };

    /// <summary>The unit's present value of this kind; biomass is the same for all.</summary>
    public static IntWrapper Of(this StatTrigger.ValueType valueType, Entity unit) => valueType switch
    {
        StatTrigger.ValueType.AP => unit.ap.data,
        StatTrigger.ValueType.Health => unit.health.data,
        StatTrigger.ValueType.Armour => unit.armour.data,
        StatTrigger.ValueType.AttackAction => unit.attackActions.data,
        _ => BiomassManager.Instance.globalBiomass,
    };
}
