/// <summary>A fork in a level's script: asked, it runs one of its two lists.</summary>
public class Condition : Component
{
    /// <summary>Runs when it holds.</summary>
    public readonly EventList onConditionSuccessful = new();

    /// <summary>Runs when it doesn't.</summary>
    public readonly EventList onConditionFailure = new();

    public virtual bool IsValidCondition => true;

    public void CheckConditions() => (IsValidCondition ? onConditionSuccessful : onConditionFailure).Raise();
}
