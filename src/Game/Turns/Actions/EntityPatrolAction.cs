using ZORV_HORDE.Environment;

namespace Game.Actions;

/// <summary>Walks to the next point of the unit's patrol.</summary>
public sealed class EntityPatrolAction : BasicAction
{
    /// <summary>Seconds for which an ability that begins at a point may keep the patrol there.</summary>
    const float patience = 30;

    [GameSave] public int nextIndex = -1;

    /// <summary>1 or -1 along the route.</summary>
    [GameSave] public int direction = 1;

    /// <summary>Where the patrol manager sends a unit without a route.</summary>
    [GameSave] PatrolPoint? sentTo;

    bool isStarted;

    PatrolRoute? Route => user.OrNone()?.unit.OrNone()?.patrolRoute;

    /// <summary>The point that the unit reached last.</summary>
    public PatrolPoint? Current { get; private set; }

    /// <summary>Where it goes; none for a unit that has nowhere to go.</summary>
    public PatrolPoint? Next => Route.OrNone() is { } route ? route.route.GetSafe(nextIndex) : sentTo;

    public override void Init(Entity user)
    {
        base.Init(user);
        if (isStarted || !user.unit.Alive())
            return;
        isStarted = true;
        user.unit.entityPatrolAction = this;
        // A save brings back where it was.
        if (Next.Alive())
            return;
        if (Route.OrNone() is { } route)
            nextIndex = route.route.IndexOf(route.ClosestPatrolPoint(user.Object)!);
        else if (!user.unit.patrolManager.Alive())
        {
            Log.Error($"{user} does not have a patrol route set");
            return;
        }
        // The closest point counts as reached.
        Advance(user.unit);
    }

    /// <summary>A unit on patrol keeps the battle busy only while it walks.</summary>
    public override void OnActionPrepare(object? target) { }

    void Advance(Unit unit)
    {
        Current = Next;
        if (Route.OrNone() is not { } route)
        {
            sentTo = unit.currentPatrolPoint = unit.patrolManager.OrNone()?.GetPoint(unit.user);
            return;
        }
        if (route.patrolType == PatrolRoute.PatrolType.Loop || nextIndex == 0)
            direction = 1;
        else if (nextIndex == route.route.Count - 1)
            direction = -1;
        nextIndex = route.NextPoint(nextIndex, direction);
    }

    /// <summary>
    /// The unit stands on the point. While another unit stands there, a tile beside it will do: the other may be waiting for just
    /// that tile.
    /// </summary>
    bool HasReached(PatrolPoint point) => user!.CurrentTile.OrNone() is { } here && point.CurrentTile.OrNone() is { } there
        && (here == there || there.pathNode.IsObstructedByEntity(user) && here.pathNode.movementConnections.Contains(there.pathNode));

    /// <summary>Other units bar the way to the point. Behind a locked door there is no way at all, and the unit waits.</summary>
    bool IsBarred(PatrolPoint point) => user!.CurrentTile.OrNone() is { } here && point.CurrentTile.OrNone() is { } there
        && user.movement.GetPath(here.pathNode, there.pathNode, new StepRule { goThroughFriendly = true, goThroughEnemies = true })
            is { Count: > 0 };

    bool SeesEnemy => user!.vision.OrNone() is { EnemiesInVision.Count: > 0 };

    /// <summary>Nobody could come out to the unit, or strike it, for as long as it stands there.</summary>
    bool IsBeforeHidingSpot => Scenes.All<HidingSpot>().Exists(spot => spot.ExternalTile == user!.CurrentTile);

    /// <summary>
    /// Two guards who want past each other in a doorway would stand there for good, and one whom a locked door keeps from his
    /// round would shut in whoever hides behind him. So they go to any tile in reach for this turn.
    /// </summary>
    IEnumerator StepAside(Unit unit)
    {
        var here = user!.CurrentTile.OrNone()?.pathNode;
        var reached = user.movement.GetMoveAreaNodes(here, new StepRule { limitToAP = user.ap.data.Value });
        if (reached.FindAll(node => node != here) is not { Count: > 0 } free)
            yield break;
        if (!Route.Alive())
            Advance(unit);
        yield return user.actions!.DoAction(DefaultActions.Instance.move, Chance.Of(free).tile.Object);
        (user.completedTurn, unit.allowPatrol) = (true, false);
    }

    public override IEnumerator DoAction(object? target)
    {
        if (user.OrNone()?.unit.OrNone() is not { allowPatrol: true } unit)
            yield break;
        // When it last asked for a point, there may have been nobody to look for.
        if (!Next.Alive())
            Advance(unit);
        if (Next.OrNone() is not { } goal)
            yield break;
        if (user!.CurrentTile != goal.CurrentTile)
            yield return user.actions!.DoAction(DefaultActions.Instance.move, goal.Object);
        if (!HasReached(goal))
        {
            // What has stopped him may be an alien that he noticed as he turned to go, and his mind is on that now.
            var isAlarmed = unit.alertState == Unit.AlertState.Alert && SeesEnemy;
            if (user.movement.tilesMovedThisTurn.Value == 0 && !isAlarmed && (IsBarred(goal) || IsBeforeHidingSpot))
                yield return StepAside(unit);
            yield return null;
            yield break;
        }
        // What he says there is calm.
        if (unit.alertState != Unit.AlertState.Alert)
            user.uiInfo.OrNone()?.SayMessage("PatrolPointReached");
        Advance(unit);
        if (!Current.Alive() || !Next.Alive() || unit.TileToInvestigate.Alive() || unit.LastAlienTile.Alive() || SeesEnemy)
            yield break;

        if (Current.rotateHere)
            yield return Face(user, EntityRotation.RotationMethod.Animation, Current.Transform.Forward);
        else if (!user.HasAP)
            yield return Face(user, EntityRotation.RotationMethod.Animation,
                Next.Transform.Position - user.Transform.Position);
        if (Current.stopHere)
        {
            user.completedTurn = true;
            unit.allowPatrol = false;
        }
        user.events.onReachedPatrolPoint.Raise();
        if (user.abilities.OrNone() is { HasAbilityInUse: true } abilities)
            yield return Wait.Until(() => !abilities.HasAbilityInUse, patience, $"an ability of {user} on patrol");
    }
}
