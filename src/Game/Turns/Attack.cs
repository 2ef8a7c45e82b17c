namespace Game.Actions;

/// <summary>Brings a unit into range of its target and strikes.</summary>
public sealed partial class Attack : BasicAction
{
    public override void CacheTiles(object? _target) => throw new NotImplementedException();
    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();

    /// <summary>Takes the marks of an order away again.</summary>
    public void ClearPath() => throw new NotImplementedException();
}
