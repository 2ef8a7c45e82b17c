namespace Game.Actions;

/// <summary>Works at an interest point for some turns, until something disturbs the unit.</summary>
public sealed class EntityMaintenanceAction : BasicAction
{
    /// <summary>Turns of work, drawn anew for each job: at least so many, and fewer than the next.</summary>
    public int minTurns = 2;
    public int maxTurns = 5;

    public override IEnumerator DoAction(object? _target) => throw new NotImplementedException();
}
