/// <summary>Goes off when the player's lifetime figures arrive and one of them passes a comparison.</summary>
public sealed class AchievementStatTrigger : EnabledTrigger
{
    public enum AchievementValueType { AccumulatedBiomass, Kills }

    /// <summary>The figure that is compared.</summary>
    public AchievementValueType valueType;

    /// <summary>How the figure is compared.</summary>
    public StatTrigger.Operator operation;

    /// <summary>The number with which the figure is compared, unless the comparison is Between.</summary>
    public int targetValue;

    /// <summary>The least that is Between.</summary>
    public int lower;

    /// <summary>The most that is Between.</summary>
    public int upper = 1;

    protected override void StartListening()
    {
        if (Achievements.Instance.OrNone() is { } achieve)
            Listen(achieve.onDataLoad, TestAchievement);
    }

    public void TestAchievement()
    {
        var key = valueType == AchievementValueType.Kills
            ? Singleton.GetSingletonOfType<KillsAccumulator>().OrNone()?.apiKey
            : Singleton.GetSingletonOfType<BiomassAccumulator>().OrNone()?.apiKey;
        if (key != null && Achievements.Instance.OrNone() is { } achieve)
            TriggerCheck(achieve.GetIntStat(key));
    }

    public void TriggerCheck(int value)
    {
        if (value != Achievements.NoSuchStat && operation.Holds(value, targetValue, lower, upper))
            SetOffIfActive();
    }
}
