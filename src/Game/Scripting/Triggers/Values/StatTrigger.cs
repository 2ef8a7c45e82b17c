/// <summary>Goes off when a value of a listed unit, or the biomass, changes to one that passes a comparison.</summary>
public sealed class StatTrigger : Trigger
{
    public enum ValueType { AP, Health, Armour, AttackAction, Biomass }

    public enum Operator { GreaterThan, GreaterOrEqual, LessThan, LessOrEqual, Equal, Between }

    /// <summary>Only Specific watches anything.</summary>
    public UnitTypeEnum unitType;

    /// <summary>Whose value is watched; biomass needs nobody.</summary>
    public List<Entity> entities = [];

    /// <summary>The value that is watched.</summary>
    public ValueType valueType;

    /// <summary>How the new value is compared.</summary>
    public Operator operation;

    /// <summary>The number with which the new value is compared, unless the comparison is Between.</summary>
    public int targetValue;

    /// <summary>The least that is Between.</summary>
    public int lower;

    /// <summary>The most that is Between.</summary>
    public int upper = 1;

    List<IntWrapper> Watched => unitType != UnitTypeEnum.Specific ? []
        : valueType == ValueType.Biomass ? [BiomassManager.Instance.globalBiomass]
        : entities.Living().ConvertAll(unit => valueType.Of(unit));

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        PrepareTriggerEvent();
    }

    protected override void OnEnable()
    {
        if (InitialisationManager.initialising)
            return;
        if (valueType != ValueType.Biomass)
            foreach (var stat in Watched)
                TriggerCheck(stat.Value, stat.Value);
        PrepareTriggerEvent();
    }

    protected override void OnDisable() => StopListening();

    public void PrepareTriggerEvent()
    {
        foreach (var stat in Watched)
            Listen(stat.onValueChanged, TriggerCheck);
    }

    public void TriggerCheck(int old, int now)
    {
        if (operation.Holds(now, targetValue, lower, upper))
            SetOffIfActive();
    }
}
