using Game;
using Game.Abilities;
using Game.Actions;

/// <summary>Tells of each human who did nothing in three of his turns, though he is free to walk and has no post.</summary>
sealed class Overseer
{
    const int standstill = 3;

    readonly Dictionary<Entity, int> idleTurns = [];
    readonly Action<string> tell;

    /// <summary>Of the battle that runs.</summary>
    public Overseer(Action<string> tell)
    {
        this.tell = tell;
        GlobalEventsManager.Instance.onStartTurn.Add(WatchHumans);
    }

    void WatchHumans(TurnManager.TurnType side)
    {
        if (side == TurnManager.TurnType.Human)
            foreach (var human in Raid.Garrison.Where(human => idleTurns.TryAdd(human, 0)))
                human.events.onTurnEnd.Add(() => Watch(human));
    }

    void Watch(Entity human)
    {
        idleTurns[human] = human.IsAlive && !Raid.IsOver && !IsBusy(human) ? idleTurns[human] + 1 : 0;
        if (idleTurns[human] == standstill)
            tell($"{human.identifier} on {Trial.CellOf(human)}, {human.unit!.alertState}, has stood still since turn "
                + $"{TurnManager.Instance.turnsPassed + 2 - standstill}.");
    }

    /// <summary>Walks, strikes or works, or somebody or something keeps him where he is: a spore takes all his points.</summary>
    static bool IsBusy(Entity human) => human.movement.tilesMovedThisTurn.Value > 0
        || human.ap.max.Value == 0
        || human.attackActions.data.Value < human.attackActions.max.Value
        || human.Below<EntityMaintenanceAction>().OrNone() is { TurnsToFix: > 0 }
        || human.unit.OrNone() is not { isAIEnabled: true, IsAnActor: false } mind
        || IsPosted(mind) || IsRooted(human, mind) || IsQueuing(human, mind) || IsShutOut(human, mind)
        || human.movement.GetMoveAreaNodes(human.CurrentTile!.pathNode, new StepRule()).Count == 1;

    /// <summary>He has no round, or one on which he only turns, and nothing to look into.</summary>
    static bool IsPosted(Unit mind) => mind.patrolRoute.OrNone()?.route.Living().DistinctBy(stop => stop.CurrentTile).Skip(1).Any() != true
        && !mind.patrolManager.Alive()
        && !mind.TileToInvestigate.Alive() && !mind.LastAlienTile.Alive();

    /// <summary>Only his own bar the way to whom he is after, from a doorway. The foremost has no such excuse.</summary>
    static bool IsQueuing(Entity human, Unit mind) => mind.LastAlienTile.OrNone() is { } goal
        && !IsOpen(human, goal, pastOwn: false) && IsOpen(human, goal, pastOwn: true);

    static bool IsOpen(Entity human, Tile goal, bool pastOwn) => human.movement.GetPath(human.CurrentTile!.pathNode, goal.pathNode,
        new StepRule { targetTile = goal, goThroughEnemies = true, goThroughFriendly = pastOwn }) is { Count: > 0 };

    /// <summary>His round begins behind a locked door, and nothing else draws him.</summary>
    static bool IsShutOut(Entity human, Unit mind) => !mind.TileToInvestigate.Alive() && !mind.LastAlienTile.Alive()
        && mind.entityPatrolAction.OrNone()?.Next.OrNone()?.CurrentTile.OrNone() is { } stop
        && !IsOpen(human, stop, pastOwn: true);

    /// <summary>
    /// The cautious and the observer keep away from whom they see, and he looks through a door that shuts again when the turn
    /// ends; the doctor freezes; aliens bar a frightened civilian's way.
    /// </summary>
    static bool IsRooted(Entity human, Unit mind) => human.Below<EntityAI>().OrNone() switch
    {
        VozazivAzarAI when mind.LastAlienTile.OrNone() is { } seen
            && Vector3.Distance(seen.Transform.Position, human.Transform.Position) < 3 => true,
        VozazivAzarAI or PursuerAI { cautiousMovement: true } => human.vision!.EnemiesInVision.Count > 0,
        ZavizevuzEntityAI => mind.alertState != Unit.AlertState.Calm,
        CivEntityAI => mind.alertState == Unit.AlertState.Alert,
        _ => false,
    };
}
