namespace Game.Actions;

/// <summary>Names searching for rules that forbid it; the walk to the tile is a move.</summary>
public sealed class EntityInvestigateAction : BasicAction
{
    public override void OnActionPrepare(object? target) { }
    public override IEnumerator DoAction(object? target) { yield return null; }
}
