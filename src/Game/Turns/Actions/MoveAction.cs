namespace Game.Actions;

/// <summary>Walks a unit tile by tile, paying as it goes, and stops for whatever reacts.</summary>
public sealed partial class MoveAction : BasicAction
{
    /// <summary>Turns to the first step before it sets off.</summary>
    public bool rotateBeforeStarting;

    /// <summary>How the unit turns to its first step, and how humans turn at corners.</summary>
    public EntityRotation.RotationMethod startRotateMethod = EntityRotation.RotationMethod.Snap;

    /// <summary>The parameter of the figure that follows its speed.</summary>
    public string moveSpeedParam = "MoveSpeed";

    /// <summary>Seconds for which its figure may hold it up before it gives up.</summary>
    public float maxStuckTime = 3;

    /// <summary>Where the walk that is under way will end.</summary>
    public Tile? Destination { get; private set; }

    /// <param name="target">A path, or an object that stands where the walk ends.</param>
    public override IEnumerator DoAction(object? target)
    {
        Log.Info($"MOVE ACTION: {target}");
        if (target is null || !user.Alive() || MaximumSpeed(user) <= 0)
            yield break;
        user.UpdateGridObjects();
        if (user.isGroupAttacking)
            GroupAttack.Instance.AddCommandedEntity(user);
        // A frame ahead of those who are to strike, it would always be the first on a tile that both want.
        if (cachedTiles.Count > 0)
            yield return null;
        if (FindPath(user, target) is not { Count: > 0 } path)
        {
            Finish(user, ActionResultStatus.Fail);
            yield break;
        }

        user.events.onStartMove.Raise();
        KeepAffordable(path, user.ap.data.Value);
        Destination = path[^1].tile;
        user.events.onPreMove.Raise();
        if (IsReactionDue)
            yield return Reactions.Instance.HandleReactions();
        Profile(user, $"Frame: {Time.Frame}");
        yield return new Walk(this, user).Along(path);
        Profile(user, $"Frame: {Time.Frame}");
        user.events.onMoveEnd.Raise();
        GlobalEventsManager.Instance.onEntityMoveEnd.Raise(user);
        if (IsReactionDue)
            yield return Reactions.Instance.HandleReactions();
        Finish(user, ActionResultStatus.Success);
        if (IsReactionDue)
            yield return Reactions.Instance.HandleReactions();
    }

    static void Profile(Entity unit, string line)
    {
        if (unit.enableProfiling)
            Log.Info(line);
    }

    void Finish(Entity unit, ActionResultStatus status)
    {
        if (unit.isGroupAttacking)
            GroupAttack.Instance.RemoveCommandedEntity(unit);
        OnActionFinish(new() { actionResultStatus = status });
    }

    /// <summary>A path that is given begins where the unit stands, and is taken as it is.</summary>
    static List<PathNode>? FindPath(Entity unit, object target)
    {
        if (unit.CurrentTile.OrNone() is not { } from)
            return null;
        if (target is List<PathNode> given)
            return given is [var first, ..] && first == from.pathNode ? [.. given] : null;
        if ((target as SceneObject).OrNone() is not { } end
            || (end.Get<Tile>().OrNone() ?? end.Get<GridObject>().OrNone()?.tile).OrNone() is not { } to)
            return null;
        var way = unit.movement.GetPath(from.pathNode, to.pathNode, new StepRule { goThroughEnemies = unit.HasAA });
        // The player sees who is in the way. The computer's units would try in vain turn after turn, and bar the way to others.
        return way is not { Count: > 0 } && unit.turn == TurnManager.TurnType.Human
            ? unit.movement.GetPathUpTo(from.pathNode, to.pathNode)
            : way;
    }

    static void KeepAffordable(List<PathNode> path, int points)
    {
        for (var i = 1; i < path.Count; i++)
        {
            points -= Pathfinding.DefaultDiagonalCost(path[i - 1], path[i]);
            if (points < 0)
                path.RemoveRange(i, path.Count - i);
        }
    }

    static float MaximumSpeed(Entity unit) => unit.movement.IsRunning ? unit.movement.runSpeed : unit.movement.walkSpeed;

    /// <summary>Shows an order to walk. A target to which there is no way leaves none.</summary>
    public override void CacheTiles(object? target)
    {
        if (target is not null && FindPath(user!, target) is { Count: > 0 } path)
            ShowOrder(path.ConvertAll(node => node.tile));
        else
            ClearPath();
    }

    protected override void ShowMarkers() => cachedTiles[^1].gaPathPrediction.EnableGAMarker(endColour);

    protected override void OnPointedAt(SceneObject pointed)
    {
        if (IsChangedAt(pointed))
            Withdraw();
    }

    public override void RemoveAction()
    {
        user.OrNone()?.AniController.OrNone()?.SetFloat(moveSpeedParam, 0);
        base.RemoveAction();
    }

    protected override void OnDestroy() => ClearCachedTile();
}
