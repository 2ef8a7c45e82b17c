namespace Game.Actions;

/// <summary>Comes out of the hiding spot and walks on along the path that the player saw.</summary>
public sealed class ExitHidingSpot : BasicAction
{
    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
