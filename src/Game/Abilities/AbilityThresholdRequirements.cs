/// <summary>What one of a unit's stats must be like for an ability to work.</summary>
public sealed class AbilityThresholdRequirements
{
    public enum Stat { None, HP, AP, AttackActions }

    [Flags]
    public enum Conditions { NotAtMax = 1, NotAtMin = 2, BelowThreshhold = 4, AboveThreshold = 8 }

    public enum ThresholdType { Percentage, Value }

    /// <summary>The stat that is compared.</summary>
    public Stat stat;

    /// <summary>All must hold, but below isn't asked together with above; the threshold itself passes both.</summary>
    public Conditions conditions;

    /// <summary>Whether the threshold is in percent of the most that the unit can have.</summary>
    public ThresholdType thresholdType;

    /// <summary>The value with which the stat is compared.</summary>
    public float thresholdValue;

    public bool IsMetBy(Entity unit)
    {
        if (stat == Stat.None)
            return true;
        var amount = stat == Stat.HP ? unit.health : stat == Stat.AP ? unit.ap : unit.attackActions;
        var (now, most) = (amount.data.Value, amount.max.Value);
        var compared = thresholdType == ThresholdType.Value ? now : 100f * now / most;
        var isPast = Asks(Conditions.AboveThreshold)
            ? compared < thresholdValue
            : Asks(Conditions.BelowThreshhold) && compared > thresholdValue;
        return !isPast && !(Asks(Conditions.NotAtMax) && now == most) && !(Asks(Conditions.NotAtMin) && now == amount.min.Value);
    }

    internal bool Asks(Conditions condition) => (conditions & condition) != 0;
}
