namespace Game.Actions;

/// <summary>Runs for an exit and leaves the level.</summary>
public sealed class EntityFleeAction : BasicAction
{
    Tile? exitTile;

    public override void OnActionPrepare(object? target)
    {
        base.OnActionPrepare(target);
        exitTile = user!.unit.OrNone()?.designatedExitTile.OrNone()?.tile.OrNone() ?? FindExit(user);
    }

    /// <summary>The nearest one to which there is a way, past friends but not past enemies.</summary>
    static Tile? FindExit(Entity unit) => unit.CurrentTile.OrNone() is not { } from ? null
        : Scenes.All<ExitTile>()
            .OrderBy(exit => Vector3.Distance(exit.Transform.Position, unit.Transform.Position))
            .Select(exit => exit.Get<GridObject>().OrNone()?.tile.OrNone())
            .FirstOrDefault(tile => tile.Alive() && unit.movement.GetPath(from.pathNode, tile.pathNode,
                new StepRule { goThroughFriendly = true }) is { Count: > 0 });

    /// <summary>Runs for the exit. Who doesn't get there runs on in its next turn.</summary>
    public override IEnumerator DoAction(object? target)
    {
        if (!exitTile.Alive())
        {
            // To be cut off from the exits is the luck of a battle; a level without any is a mistake.
            if (Scenes.First<ExitTile>().Alive())
                Log.Info($"{user} could not find an exit tile");
            else
                Log.Error($"{user} could not find an exit tile");
            yield break;
        }
        yield return user!.actions!.DoAction(DefaultActions.Instance.move, exitTile.Object);
        if (user.IsAlive && user.CurrentTile == exitTile)
            user.Escape();
    }
}
