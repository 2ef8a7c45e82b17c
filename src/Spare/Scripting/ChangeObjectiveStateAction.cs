/// <summary>Reveals, completes, fails or hides an objective, without delay.</summary>
public sealed class ChangeObjectiveStateAction : GameAction
{
    /// <summary>The objective that changes.</summary>
    public Objective? objective;

    /// <summary>What the objective becomes.</summary>
    public ObjectiveStatus status;

    public override void DoAction()
    {
        if (!objective.Alive())
            return;
        Action change = status switch
        {
            ObjectiveStatus.Revealed => objective.Reveal,
            ObjectiveStatus.Completed => objective.Complete,
            ObjectiveStatus.Failed => objective.Fail,
            _ => objective.Hide,
        };
        change();
    }
}
