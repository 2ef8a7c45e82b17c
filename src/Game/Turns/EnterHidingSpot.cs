namespace Game.Actions;

/// <summary>Walks to a hiding spot and goes in.</summary>
public sealed class EnterHidingSpot : BasicAction
{
    /// <summary>Action points for entering, on top of the walk.</summary>
    public int apCost = 1;

    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
