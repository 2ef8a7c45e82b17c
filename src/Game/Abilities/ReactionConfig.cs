namespace Game.Abilities;

/// <summary>Where the use of an ability stands in the queue of reactions.</summary>
public sealed class ReactionConfig
{
    /// <summary>Decides when it runs: a smaller one runs first, and interrupts.</summary>
    public int primaryPriority;

    /// <summary>Orders those of one primary priority.</summary>
    public int secondaryPriority;

    /// <summary>Which of its unit's other reactions it takes the place of.</summary>
    public OverwritePriority overwritePriority;

    /// <summary>The target that the reaction is about: the nearest runs first.</summary>
    public TargetType targetType = TargetType.TriggerTarget;
}
