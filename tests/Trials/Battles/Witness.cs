using Game.Actions;
using Tarnwick.Saving;

/// <summary>
/// Sees what no look at a battle at rest can tell, and logs it as an error: who spends out of turn, drops an order, is born
/// dead, stands idle or is shut in, and what begins at a moment that forbids it.
/// </summary>
sealed class Witness
{
    readonly HashSet<Entity> known = [], promised = [], struck = [];

    /// <summary>Humans who have taken steps in this turn of the swarm's, for a saved shot.</summary>
    readonly HashSet<Entity> strayed = [];

    /// <summary>Where the latest walk of each was to end.</summary>
    readonly Dictionary<Entity, Tile?> goals = [];

    Witness()
    {
        var news = GlobalEventsManager.Instance;
        news.onAPChanged.Add(CheckPoints);
        news.onEntityTransformed.Add((_, heir) => Expect(heir.IsAlive, $"{heir} is dead from the start."));
        news.onStartTurn.Add(_ => strayed.Clear());
        news.onEntityReachedTile.Add((unit, _, _) =>
        {
            if (unit.faction == Faction.Human && unit.turn != TurnManager.currentTurn)
                strayed.Add(unit);
        });
        news.onPreEntityAttacked.Add((attacker, _, _) => struck.Add(attacker));
        news.onUnitCommand.Add((unit, _) =>
        {
            if (unit.faction != Faction.Alien || !known.Add(unit))
                return;
            unit.events.onAttackConfirm.Add(() => promised.Add(unit));
            unit.events.onActionFinish.Add((_, deed) => CheckDeed(unit, deed));
        });
        _ = new Overseer(Log.Error);
        _ = new Turnkey(Log.Error);
        _ = new Usher(Log.Error);
    }

    /// <summary>The battle that runs, and all that begin later in the same run of the game.</summary>
    public static void Attend()
    {
        Scenes.WhenLoaded.Add(scene =>
        {
            if (LoadLevel.IsLevel(scene.Name))
                _ = new Witness();
        });
        if (TurnManager.Instance.Alive())
            _ = new Witness();
    }

    static void CheckPoints(int old, int now, Entity unit)
    {
        Expect(now >= old || LoadLevelManager.loadingFromSlot
            || now >= 0 && (unit.turn == TurnManager.currentTurn || IsReacting() || IsTaken()),
            $"{unit} spends what it may not.");

        // A shot out of turn may take a few steps.
        bool IsReacting() => Reactions.Instance.active.Exists(answer => answer.owner == unit);

        // By work that is under way when the battle begins, or by an ability that lowers the most that it can have.
        bool IsTaken() => unit.HasLabel("Civilian") || now >= unit.ap.max.Value;
    }

    /// <summary>A blow is promised by the marks of an order for the group, any other by the unit's voice.</summary>
    void CheckDeed(Entity unit, BasicAction deed)
    {
        var isOwed = deed is Attack strike && (promised.Remove(unit) | strike.Marked.Alive()) && !struck.Remove(unit);
        if (!unit.IsAlive || unit.turn != TurnManager.currentTurn || Raid.IsOver || CutsceneManager.IsCutsceneActive)
            return;
        if (deed is MoveAction walk)
        {
            goals[unit] = walk.Destination;
            Expect(walk.Destination == unit.CurrentTile || IsForestalled(unit),
                $"{unit} was to go to {walk.Destination}, not to {unit.CurrentTile}.");
        }
        else if (deed is EnterHidingSpot)
            Expect(unit.hidingSpot.Alive(), $"{unit} was to hide, and is on {unit.CurrentTile}.");
        else if (isOwed && unit.unit!.currentAttackTarget.OrNone()?.Above<Entity>().OrNone() is { IsAlive: true } victim
            && !strayed.Contains(victim) && !IsForestalled(unit))
            Log.Error($"{unit} on {unit.CurrentTile} was to strike {victim} on {victim.CurrentTile}, and didn't.");
    }

    /// <summary>The player sees who has stepped into its place, to shoot.</summary>
    bool IsForestalled(Entity unit) => goals.GetValueOrDefault(unit).OrNone() is { } goal
        && strayed.Living().Exists(human => human.CurrentTile == goal);

    static void Expect(bool isSo, string fault)
    {
        if (!isSo)
            Log.Error(fault);
    }
}
