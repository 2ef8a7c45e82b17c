namespace Game.Actions;

/// <summary>Walks to the next point of the unit's patrol.</summary>
public sealed class EntityPatrolAction : BasicAction
{
    [GameSave] public int nextIndex = -1;

    /// <summary>1 or -1 along the route.</summary>
    [GameSave] public int direction = 1;

    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
