namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user is left alone, and ends what the ability's first effect did when company comes.</summary>
public sealed class OnOthersLeaveAreaTrigger : AreaTrigger
{
    /// <summary>So many in the area are company: the filter is expected to count the user too.</summary>
    const int company = 2;

    /// <summary>Changes nothing but the trigger's description.</summary>
    public bool everyTile;

    /// <summary>With EndMoving it counts after every walk, besides at births and deaths.</summary>
    public EventTiming eventTiming = EventTiming.EndMoving;

    // Of these five that saves hold, only the third has a use here.
    [GameSave] readonly List<Entity> triggeredEntities = [];
    [GameSave] internal bool triggeredThisTurn;
    [GameSave] bool alreadyAdded;
    [GameSave] internal Ability? abilityToRemove;
    [GameSave] internal Ability? abilityToAdd;

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget, TargetType.Attacker];
    public override string PlainEnglish => Describe("leaves", everyTile);

    protected override void Init() => WhenLoaded(() =>
    {
        CountHeads(User);
        if (eventTiming.HasFlag(EventTiming.EndMoving))
            Listen(Bus.onEntityMoveEnd, CountHeads);
        Listen(Bus.onEntitySpawned, CountHeads);
        Listen(Bus.onEntityDeath, CountHeads);
    });

    void CountHeads(Entity cause)
    {
        var isAlone = Inside.Count < company;
        if (isAlone == alreadyAdded)
            return;
        alreadyAdded = isAlone;
        if (isAlone)
            OnTrigger([new(cause.Object, TargetType.Attacker)]);
        else
            ability.AbilityEffects.FirstOrDefault().OrNone()?.effectInstances.FirstOrDefault()?.Cancel();
    }
}
