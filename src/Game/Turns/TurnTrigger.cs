/// <summary>Goes off when a turn starts.</summary>
public sealed class TurnTrigger : Trigger
{
    /// <summary>Either side's turn counts.</summary>
    public bool anyTurn = true;

    /// <summary>Whose turn counts, when not any does.</summary>
    public TurnManager.TurnType turnType = TurnManager.TurnType.Alien;

    /// <summary>How many such turns to let pass first.</summary>
    public int activationTurnDelay;

    [GameSave] public int turnsWaited;
}
