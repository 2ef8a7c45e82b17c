namespace Game.Actions;

/// <summary>Runs for an exit and leaves the level.</summary>
public sealed class EntityFleeAction : BasicAction
{
    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
