/// <summary>Gives the player biomass.</summary>
public sealed class BiomassAction : GameAction
{
    /// <summary>How much biomass the player gets; below 0 it is taken.</summary>
    public int amount;

    protected override void OnAction() => BiomassManager.Instance.globalBiomass.Add(amount);
}

/// <summary>Gives a unit action points.</summary>
public sealed class GiveAPAction : GameAction
{
    /// <summary>How many action points the unit gets.</summary>
    public int amount;

    /// <summary>The unit that gets the points.</summary>
    public Entity? entity;

    protected override void OnAction() => entity.OrNone()?.ap.data.Add(amount);
}

/// <summary>Changes a value of some units, or the biomass, past all rules of damage and healing.</summary>
public sealed class StatAction : GameAction
{
    public enum StatOperationEnum { Add, Remove, SetTo }

    /// <summary>What is done with the amount.</summary>
    public StatOperationEnum statOperation;

    /// <summary>The amount that is set, added or taken.</summary>
    public int amount;

    /// <summary>The value that changes; biomass needs no units.</summary>
    public StatTrigger.ValueType valueType;

    /// <summary>How the units are chosen: Specific or Label.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The units, when they are Specific.</summary>
    public List<Entity> entities = [];

    /// <summary>The units have one of these, when they go by Label.</summary>
    [UnitLabel] public List<string> labels = [];

    protected override void OnAction()
    {
        if (valueType == StatTrigger.ValueType.Biomass)
            Change(BiomassManager.Instance.globalBiomass);
        else
            foreach (var unit in unitType.Choose(entities, labels))
                Change(valueType.Of(unit));
    }

    void Change(IntWrapper stat)
    {
        if (statOperation == StatOperationEnum.SetTo)
            stat.Value = amount;
        else
            stat.Add(statOperation == StatOperationEnum.Add ? amount : -amount);
    }
}
