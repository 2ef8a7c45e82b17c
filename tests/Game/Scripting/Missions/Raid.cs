using Game.Actions;
using Game.Mutagen;
using Tarnwick;

/// <summary>Plays the swarm by the orders that a player gives, and at their prices: walk, open, strike, end the turn.</summary>
static class Raid
{
    public static GameState State => GameStateManager.Instance.currentGameState;
    public static bool IsOver => GameStateManager.IsOver;

    /// <summary>The battle may end with it.</summary>
    public static bool IsTurnOver => !TurnManager.IsPlayersTurn || IsOver;

    public static Mission Mission => CampaignProgress.Instance!.LoadedMission!;
    public static List<Entity> Swarm => Living("Alien");
    public static List<Entity> Garrison => Living("Human");

    static List<Entity> Living(string label) => LifeformManager.Instance.AllEntities.Living()
        .FindAll(unit => unit.IsAlive && unit.HasLabel(label) && !unit.HasAnyLabel(["Pile", "Remains"]));

    /// <summary>A mission's first turn, for a player who has the first battle behind him.</summary>
    public static TestRun Begin(string level, params string[] mutations)
    {
        var run = new TestRun();
        foreach (var slot in mutations.Select(name => Templates.Find($"campaign/Tree/{name}")!.Get<MutagenUpgradeSlot>()!))
            (slot.active, slot.level) = (true, 0);
        run.Open(level);
        run.Graduate();
        return run;
    }

    /// <summary>From now on blows can be critical, and be dodged.</summary>
    public static void Graduate(this TestRun run)
    {
        var player = PlayerState.Instance;
        player.isTutorialComplete = player.firstTimeCritDone = player.firstTimeDodgeDone = true;
        run.UntilOrdersAreTaken();
    }

    /// <summary>He sits through cutscenes, and reads no prompt.</summary>
    public static void UntilOrdersAreTaken(this TestRun run) => run.Until(() => IsOver || !run.Orders.Attend()
        && TurnManager.Instance.waitsForPlayer && !TurnManager.IsSomeoneDoingSomething
        && !FocusPointCam.Instance.IsOverriding && !CutsceneManager.CutscenePlaying, seconds: 240);

    public static void EndTurn(this TestRun run)
    {
        run.UntilOrdersAreTaken();
        if (IsOver)
            return;
        run.Orders.EndTurn();
        run.UntilOrdersAreTaken();
    }

    /// <summary>As far towards the tile as this turn's points go, also when a trigger stops it on the way.</summary>
    public static void Advance(this TestRun run, Entity unit, Tile goal)
    {
        for (Tile? from = null; !IsOver && unit.Alive() && unit.IsAlive && from != unit.CurrentTile;)
        {
            from = unit.CurrentTile;
            run.OpenDoorAhead(unit, goal);
            // Somebody may have stood behind it.
            if (unit.Alive() && unit.IsAlive && FarthestStep(unit, goal).OrNone() is { } step)
                run.Orders.Walk(unit, step);
        }
    }

    /// <summary>At the weakest of them that it can reach and the swarm has seen.</summary>
    public static bool Strike(this TestRun run, Entity unit, List<Entity> enemies)
    {
        if (IsOver || !unit.IsAlive || unit.MainAttack.OrNone() is not { } attack || !Attack.CanPay(unit, attack))
            return false;
        var prey = enemies.Where(enemy => enemy.IsAlive && FogOfWarManager.SwarmerSeeTile(enemy.CurrentTile)
            && Attack.PathToAttack(unit, enemy, attack) is not null).MinBy(enemy => enemy.health.data.Value);
        if (!prey.Alive())
            return false;
        run.Orders.Strike(unit, prey);
        return true;
    }

    /// <summary>No order leads into a room that nobody has seen.</summary>
    static void OpenDoorAhead(this TestRun run, Entity unit, Tile goal)
    {
        if (unit.CurrentTile!.linkedDoor.OrNone() is { IsShut: true, isLocked: false } door
            && Way(unit, goal) is [_, var next, ..] && next.tile.linkedDoor == door)
            run.Orders.Open(unit, door);
    }

    static List<PathNode>? Way(Entity unit, Tile goal) => unit.movement.GetPath(unit.CurrentTile!.pathNode, goal.pathNode,
        (from, to) => !Door.IsDoorBlocking(from.gridObject, to.gridObject, unit));

    static Tile? FarthestStep(Entity unit, Tile goal) =>
        Way(unit, goal)?.Skip(1).LastOrDefault(node => CanWalk(unit, node)).OrNone()?.tile;

    static bool CanWalk(Entity unit, PathNode goal) => unit.movement.GetPath(unit.CurrentTile!.pathNode, goal,
        (from, to) => EntityMovement.AllowMove(from, to, unit, true, false, false, unit.ap.data.Value)) is not null;
}
