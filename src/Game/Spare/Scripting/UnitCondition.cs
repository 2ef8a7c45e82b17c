/// <summary>Holds when one of some units passes a test.</summary>
public abstract class UnitCondition : Condition
{
    /// <summary>How the units are chosen: Specific or Label.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The units, when they are Specific.</summary>
    public List<Entity> testEnts = [];

    /// <summary>The units have one of these, when they go by Label.</summary>
    public List<string> labels = [];

    public override bool IsValidCondition => unitType.Choose(testEnts, labels).Exists(Passes);

    protected abstract bool Passes(Entity unit);
}
