/// <summary>Ends the player's turn when it is held.</summary>
public sealed class EndTurnButton : Component
{
    /// <summary>Orders for a group attack are waiting: it asks first.</summary>
    public bool InGroupAttack { get; set; }
}
