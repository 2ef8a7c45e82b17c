/// <summary>Holds when one of some objectives has a status.</summary>
public sealed class ObjectiveStateCondition : Condition
{
    /// <summary>The objectives of which one must have the status.</summary>
    public List<Objective> objectives = [];

    /// <summary>The status that one of the objectives must have.</summary>
    public ObjectiveStatus checkStatus;

    public override bool IsValidCondition => objectives.Living().Exists(objective => objective.CurrentStatus == checkStatus);
}
