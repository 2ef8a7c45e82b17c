namespace Game.Abilities.Triggers;

/// <summary>Sets off at the start or end of its user's turn, when nobody is near.</summary>
public sealed class OnTurnChangeAreaTrigger : TurnGatedTrigger
{
    /// <summary>The area around its user that must be empty.</summary>
    public readonly AoEConfig triggerArea = new();

    /// <summary>The first turn in which it may set off; turns in which somebody is near count too.</summary>
    [GameSave] public int turnDelay;

    protected override void TurnChanged()
    {
        if (PassGate(ref turnDelay) && triggerArea.Targets(User, User.Transform).Count == 0)
            Fire();
    }
}
