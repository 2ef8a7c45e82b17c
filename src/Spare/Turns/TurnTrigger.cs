/// <summary>Goes off when a turn starts.</summary>
public sealed class TurnTrigger : Trigger
{
    /// <summary>Either side's turn counts.</summary>
    public bool anyTurn = true;

    /// <summary>Whose turn counts, when not any does.</summary>
    public TurnManager.TurnType turnType = TurnManager.TurnType.Alien;

    /// <summary>How many such turns to let pass first.</summary>
    public int activationTurnDelay;

    /// <summary>How many of the turns have passed that are to pass first.</summary>
    [GameSave] public int turnsWaited;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!IsSpent)
            Listen(Bus.onStartTurn, OnTurnStart);
    }

    void OnTurnStart(TurnManager.TurnType turn)
    {
        if (!IsWaiting || !anyTurn && turn != turnType)
            return;
        if (turnsWaited < activationTurnDelay)
        {
            turnsWaited++;
            return;
        }
        triggered = true;
        if (!repeatingTrigger)
            StopListening();
        onTriggered.Raise();
    }
}
