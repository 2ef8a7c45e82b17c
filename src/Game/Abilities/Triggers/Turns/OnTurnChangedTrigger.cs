using Game.Abilities;
using Game.Abilities.Triggers;

/// <summary>Sets off at the start or end of its user's turn.</summary>
public sealed class OnTurnChangedTrigger : TurnGatedTrigger
{
    /// <summary>The first turn in which it sets off.</summary>
    [GameSave] public int turnDelay;

    protected override void TurnChanged()
    {
        if (PassGate(ref turnDelay))
            Fire();
    }
}

/// <summary>Sets off at the start or end of its user's turn, when enough units are near.</summary>
public sealed class OnTurnChangedAndOtherInAreaTrigger : TurnGatedTrigger
{
    /// <summary>The first turn in which it may set off.</summary>
    [GameSave] public int turnDelay;

    /// <summary>The area around its user where the others must be, and who counts.</summary>
    public readonly AoEConfig triggerArea = new();

    /// <summary>How many units must be near.</summary>
    public int minimumUnits = 1;

    // Saves hold these two, as for an area.
    [GameSave] readonly List<Entity> triggeredEntities = [];
    [GameSave] internal bool triggeredThisTurn;

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget, TargetType.Attacker];
    public override string PlainEnglish => "";

    protected override void TurnChanged()
    {
        if (PassGate(ref turnDelay) && triggerArea.Targets(User, User.Transform).Count >= minimumUnits)
            OnTrigger([]);
    }
}
