using Game.Abilities.Triggers;

/// <summary>Sets off at a moment of its user's own routine.</summary>
public sealed class OnAIEventTrigger : GatedTrigger
{
    public enum TriggerEvent { OnAIStart, OnAIEnd, OnReachedPatrolPoint, OnFinishedMove, OnBeforeMove, OnPreAttack }

    /// <summary>The moment of the routine that it answers.</summary>
    public TriggerEvent triggeredOn;

    /// <summary>The first of its moments at which it sets off; those that the restrictions bar don't count.</summary>
    [GameSave] public int turnDelay;

    /// <summary>If there are any, one of them must hold.</summary>
    public List<AbilityTriggerRestrictions> triggerRestrictions = [];

    public override string PlainEnglish => Describe(triggeredOn switch
    {
        TriggerEvent.OnAIStart => "starts their turn",
        TriggerEvent.OnAIEnd => "ends their turn",
        TriggerEvent.OnReachedPatrolPoint => "reaches a patrol point",
        TriggerEvent.OnFinishedMove => "finishes a move",
        TriggerEvent.OnBeforeMove => "begins a move",
        _ => "is about to attack",
    });

    EventList? Moment => triggeredOn switch
    {
        TriggerEvent.OnAIStart => User.events.onAIStart,
        TriggerEvent.OnAIEnd => User.events.onAIEnd,
        TriggerEvent.OnReachedPatrolPoint => User.events.onReachedPatrolPoint,
        TriggerEvent.OnFinishedMove => User.events.onMoveEnd,
        TriggerEvent.OnBeforeMove => User.events.onPreMove,
        _ => null,
    };

    protected override void Init()
    {
        if (Moment is { } moment)
            Listen(moment, TriggerTheAbility);
        else if (triggeredOn == TriggerEvent.OnPreAttack)
            Listen(User.events.onPreAttack, (_, _) => TriggerTheAbility());
    }

    void TriggerTheAbility()
    {
        if ((triggerRestrictions.Count == 0 || triggerRestrictions.Exists(restriction => restriction.HoldsFor(User)))
            && PassGate(ref turnDelay))
            Fire();
    }
}

/// <summary>A state of things in which a unit's routine may set an ability off.</summary>
public sealed class AbilityTriggerRestrictions
{
    [Flags]
    public enum TriggerRestrictions { NoEnemiesInVision = 1, EnemiesInVision = 2, NoAttackActions = 4 }

    /// <summary>All that must hold of the unit.</summary>
    public TriggerRestrictions abilityRestriction;

    /// <summary>So many of its turns on end must have begun with nobody in sight and nothing to search, and no alarm between them.</summary>
    public int quietTurns;

    public bool HoldsFor(Entity unit)
    {
        var facts = unit.vision.OrNone() is { EnemiesInVision.Count: > 0 }
            ? TriggerRestrictions.EnemiesInVision
            : TriggerRestrictions.NoEnemiesInVision;
        if (!unit.HasAA)
            facts |= TriggerRestrictions.NoAttackActions;
        return facts.HasFlag(abilityRestriction) && (unit.unit.OrNone() is not { } memory || memory.quietTurns >= quietTurns);
    }
}
