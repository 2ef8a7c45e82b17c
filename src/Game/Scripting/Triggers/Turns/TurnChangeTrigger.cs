/// <summary>Goes off when a side's turn starts or ends.</summary>
public sealed class TurnChangeTrigger : Trigger, IChecked
{
    /// <summary>Whether the start of a turn sets it off, or the end.</summary>
    public OnTurnChangedTrigger.TriggerTime triggeredOn;

    /// <summary>Whose turn.</summary>
    public TurnManager.TurnType turnType;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (IsSpent)
            return;
        if (triggeredOn == OnTurnChangedTrigger.TriggerTime.TurnStart)
            Listen(Bus.onStartTurn, OnTurnChange);
        else
            Listen(Bus.onEndTurn, OnTurnChange);
    }

    public void OnTurnChange(TurnManager.TurnType turn)
    {
        if (turn == turnType || turnType == TurnManager.TurnType.Any)
            SetOffTrigger();
    }

    public void Check(Mistakes mistakes)
    {
        if (turnType == TurnManager.TurnType.None)
            mistakes.Add(nameof(turnType), "it is never nobody's turn: name Alien, Human or Any.");
    }
}
