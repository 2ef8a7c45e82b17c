using Game;
using Tarnwick;
using ZORV_HORDE.Environment;

/// <summary>
/// Tells of each alien who is shut in for good: neither a living human nor a marked goal is left to it, by doors that somebody
/// can still open, by vents, or by what biomass buys. And of a swarm that can't come out of its lockers, because of who stands there.
/// </summary>
sealed class Turnkey
{
    /// <summary>Rounds: more than anybody rests or works in one place before he goes on.</summary>
    const int siege = 5;

    readonly Action<string> tell;

    /// <summary>For so many rounds none of the swarm could come out.</summary>
    int besieged;

    /// <summary>In the battle that runs, after each round.</summary>
    public Turnkey(Action<string> tell)
    {
        this.tell = tell;
        GlobalEventsManager.Instance.onStartTurn.Add(GoRound);
    }

    void GoRound(TurnManager.TurnType side)
    {
        if (side != TurnManager.TurnType.Alien || WavePlayer.IsDecided)
            return;
        var (goals, keys) = (Goals(), new Dictionary<Door, bool>());
        foreach (var alien in Raid.Swarm.Where(alien => !Range(alien, Opens).Overlaps(goals)))
            tell($"{alien.identifier} on {Trial.CellOf(alien)} is shut in for good, since turn {TurnManager.Instance.turnsPassed}.");

        // Others would drive him away. The last of them can only wait until he goes.
        besieged = Raid.Swarm.TrueForAll(IsBesieged) ? besieged + 1 : 0;
        if (besieged == siege)
            tell($"{Raid.Swarm[0].identifier} on {Trial.CellOf(Raid.Swarm[0])} can't come out: somebody has stood there since turn "
                + $"{TurnManager.Instance.turnsPassed + 1 - siege}.");

        bool Opens(Door door) => door.IsPassable || (keys.TryGetValue(door, out var can) ? can : keys[door] = HasKey(door));
    }

    /// <summary>By a duct it could come out elsewhere.</summary>
    static bool IsBesieged(Entity alien) => alien.movement.IsHidingSpotExitObstructed && !alien.hidingSpot!.vent.Alive();

    /// <summary>The waves never end, so where they come in is as good as a human.</summary>
    static HashSet<Tile> Goals() =>
    [
        .. Raid.Garrison.Select(human => human.CurrentTile).Living(),
        .. Scenes.All<ObjectiveHighlight>().Where(mark => mark.isHighlighting)
            .Select(mark => Grid.Instance.GetGridObject<Tile>(mark.Transform.Position)).Living(),
        .. Scenes.All<SpawnPoint>().SelectMany(point => point.GetAllSpawnTiles()),
    ];

    /// <summary>Where it could come in time: others who stand in the way move on.</summary>
    static HashSet<Tile> Range(Entity alien, Predicate<Door> opens)
    {
        var (reached, ahead) = (new HashSet<Tile>(), new Stack<Tile>());
        ahead.Push((alien.hidingSpot.OrNone()?.ExternalTile).OrNone() ?? alien.CurrentTile!);
        while (ahead.TryPop(out var tile))
        {
            if (!reached.Add(tile))
                continue;
            foreach (var next in tile.pathNode.movementConnections)
                if (Door.GetDoorBetweenTiles(tile.gridObject, next.gridObject).OrNone() is not { } door || opens(door))
                    ahead.Push(next.tile);
            foreach (var vent in Vent.allVents.Where(vent => vent.hidingSpot.ExternalTile == tile && alien.commands!.FitsInto(vent.hidingSpot)))
                foreach (var way in vent.connections)
                    ahead.Push(way.otherHidingSpot!.ExternalTile!);
        }
        return reached;
    }

    /// <summary>It is for sale, or something in the level's script that can still come to pass unlocks it.</summary>
    static bool HasKey(Door door) => Scenes.All<Side>().Exists(side => side.Doors.Contains(door))
        || ReferenceFinder.Scan(door).Exists(held => held.method == nameof(Door.Unlock) && held.component switch
        {
            Trigger trigger => !trigger.triggered || trigger.repeatingTrigger,
            // What a goal has come to, it stays.
            ObjectiveStateCondition { IsValidCondition: true } settled => held.parent == settled.onConditionSuccessful,
            _ => true,
        });
}
