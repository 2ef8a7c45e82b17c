using Tarnwick;

/// <summary>
/// The search keeps its own copies of links, fog, doors and units. Here it is held against one that keeps nothing and
/// asks the level at every step.
/// </summary>
public sealed class PlainSearchTests
{
    const string Marks = "{ D: { extends: props/Door } }";

    static readonly Faction[] sides = [Faction.Alien, Faction.Human, Faction.Alien, Faction.Mirage];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Ways_and_areas_are_those_of_a_plain_search_however_the_level_changes(int seed)
    {
        var luck = new Random(seed);
        using var level = new DrawnLevel(Drawing(luck, 12, 10), Marks,
            ("scenes/Second", DrawnLevel.Scene(Drawing(luck, 15, 14), Marks)));
        Play(level, luck);
        level.Open("Second");
        Play(level, luck);
    }

    static void Play(DrawnLevel level, Random luck)
    {
        T Any<T>(IReadOnlyList<T> choices) => choices[luck.Next(choices.Count)];
        bool OneIn(int times) => luck.Next(times) == 0;

        var (nodes, doors) = (Scenes.All<PathNode>(), Scenes.All<Door>());
        var links = PlainLinks(level, nodes, doors);
        var units = new List<Entity>();
        foreach (var node in nodes.Where(_ => !OneIn(15)))
            node.tile.tileFOW.RevealTile();
        for (var i = 0; i < 8; i++)
            Arrive();
        Action[] changes =
        [
            Arrive,
            () => Any(units).Get<GridObject>()!.position = Any(nodes).gridObject.position,
            () => Any(units).movement.TeleportUnit(Any(nodes).Transform),
            () => Any(units).SetHealth(OneIn(3) ? 0 : 1),
            () => Any(units).movement.ignoreObstructions = OneIn(4),
            () => Any(units).movement.Diagonals = luck.Next(3),
            () => Any(doors).isLocked = OneIn(2),
            () => Any(doors).CurrentState = Any(Enum.GetValues<Door.DoorState>()),
            () => Any(doors).allowedFactions = OneIn(3) ? Faction.Human : Faction.Human | Faction.Alien,
            () => Any(nodes).tile.tileFOW.fowState = Any(Enum.GetValues<TileVisibilityState>()),
            () => Destroy(nodes, Any(nodes)),
            () => Destroy(units, Any(units)),
            level.Grid.UpdateGridObjects,
        ];

        var waysFound = 0;
        for (var round = 0; round < 200; round++)
        {
            Any(changes)();
            var (unit, start, end) = (Any(units), Any(nodes), OneIn(3) ? null : Any(nodes));
            var rule = new StepRule
            {
                fogIsBlocking = OneIn(2),
                goThroughFriendly = OneIn(3),
                goThroughEnemies = OneIn(3),
                limitToAP = OneIn(3) ? luck.Next(16) : null,
                targetTile = OneIn(3) ? Any(units).CurrentTile : null,
                avoided = OneIn(4) ? [.. nodes.Where(_ => OneIn(9)).Select(node => node.tile)] : null,
            };

            var expected = PlainSearch(links, unit, start, end, rule);
            var way = end.Alive() ? unit.movement.GetPath(start, end, rule) : null;
            var expanded = end.Alive() ? Pathfinding.Instance.GetExpandedNodes() : unit.movement.GetMoveAreaNodes(start, rule);

            Assert.Equal(expected.Select(step => (step.Node, step.From?.Node, step.Distance, step.Diagonals)),
                expanded.Select(node => (node, node.cameFrom, node.distance, node.diagonals)));
            Assert.Equal(expected.Find(step => step.Node == end)?.Way, way);
            Assert.Equal(links[start].Living(), [.. start.movementConnections]);
            waysFound += way is { Count: > 5 } ? 1 : 0;
        }
        Assert.True(waysFound > 10, $"Only {waysFound} long ways: this level proves little.");

        void Arrive()
        {
            var (x, y) = Any(nodes).gridObject.position;
            var unit = level.Place<Entity>(x, y);
            unit.faction = Any(sides);
            unit.SetHealth(1);
            unit.UpdateGridObjects();
            units.Add(unit);
        }

        static void Destroy<T>(List<T> all, T one) where T : Component
        {
            if (all.Count > 1 && all.Remove(one))
                one.Object.DestroyNow();
        }
    }

    /// <summary>Rooms of five by four cells with holes in their floors, and doors at many of their borders.</summary>
    static string Drawing(Random luck, int width, int height)
    {
        char RoomAt(int x, int y) => (char)('a' + (x / 5 + y / 4 * 3) % 6);
        char DoorIf(bool isBorder) => isBorder && luck.Next(5) < 2 ? 'D' : ' ';
        string Row(Func<int, string> cell) => string.Concat(Enumerable.Range(0, width).Select(cell)) + "+\n";

        return string.Concat(Enumerable.Range(0, height).Select(y =>
            Row(_ => $"+ {DoorIf(y > 0 && y % 4 == 0)} ")
            + Row(x => $"{DoorIf(x > 0 && x % 5 == 0)} {(luck.Next(10) == 0 ? ' ' : RoomAt(x, y))} ").Replace('+', ' ')))
            + Row(_ => "+   ");
    }

    static Dictionary<PathNode, List<PathNode>> PlainLinks(DrawnLevel level, List<PathNode> nodes, List<Door> doors)
    {
        var links = nodes.ToDictionary(node => node, _ => new List<PathNode>());
        foreach (var node in nodes)
        {
            var (x, y) = node.gridObject.position;
            bool IsInRoom(int i, int j) => level[x + i, y + j].OrNone()?.Above<Room>() == node.Above<Room>();
            foreach (var (i, j) in new[] { (-1, 0), (0, -1), (0, 0), (0, 1), (1, 0), (-1, -1), (-1, 1), (1, -1), (1, 1) })
                if (IsInRoom(i, j) && IsInRoom(i, 0) && IsInRoom(0, j))
                    links[node].Add(level[x + i, y + j]);
        }
        foreach (var door in doors)
            if (door.sideA[0].tile.OrNone() is { } a && door.sideB[0].tile.OrNone() is { } b)
            {
                links[a.pathNode].Add(b.pathNode);
                links[b.pathNode].Add(a.pathNode);
            }
        return links;
    }

    sealed record Step(PathNode Node, Step? From, int Distance, int Diagonals, float Key)
    {
        public List<PathNode> Way => [.. From?.Way ?? [], Node];
    }

    /// <summary>The nodes in the order in which they are looked at.</summary>
    static List<Step> PlainSearch(Dictionary<PathNode, List<PathNode>> links, Entity unit, PathNode start, PathNode? end,
        StepRule rule)
    {
        List<Step> open = [new(start, null, 0, unit.movement.Diagonals, 0)], expanded = [];
        HashSet<PathNode> reached = [start];
        while (open is [var here, ..])
        {
            open.RemoveAt(0);
            expanded.Add(here);
            if (here.Node == end)
                break;
            foreach (var next in links[here.Node].Living().Where(node => !reached.Contains(node)))
            {
                var (x, y) = next.gridObject.position - here.Node.gridObject.position;
                var diagonal = x != 0 && y != 0 ? 1 : 0;
                var distance = here.Distance + 1 + diagonal;
                if (distance > rule.limitToAP || IsOccupied(next, unit, rule) || IsBehindBarredDoor(here.Node, next, unit)
                    || next.tile != rule.targetTile && rule.avoided?.Contains(next.tile) == true
                    || rule.fogIsBlocking && next.tile.tileFOW.fowState == TileVisibilityState.Blackout)
                    continue;
                var toEnd = end.Alive() ? Vector3.Distance(next.Transform.Position, end.Transform.Position) : 0;
                var key = distance + 0.01f * toEnd + 0.1f * diagonal + (IsOccupied(next, unit, default) ? 10 : 0);
                reached.Add(next);
                open.Add(new(next, here, distance, here.Diagonals + diagonal, key));
            }
            open = [.. open.OrderBy(step => step.Key)];
        }
        return expanded;
    }

    static bool IsOccupied(PathNode node, Entity unit, StepRule rule) => !unit.movement.ignoreObstructions
        && node.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>().Exists(other =>
            other != unit && other.movement.IsObstruction && node.tile != rule.targetTile
            && !(rule.goThroughFriendly && unit.IsMyFriend(other, true))
            && !(rule.goThroughEnemies && unit.IsMyEnemy(other, true)));

    static bool IsBehindBarredDoor(PathNode from, PathNode to, Entity unit) => Door.doors.Living().Exists(door =>
        door.AreGridObjectsEachSide(from.gridObject, to.gridObject)
        && (!door.allowedFactions.HasFlag(unit.faction)
            || door.OrNone() is { isLocked: true, state: Door.DoorState.Closed or Door.DoorState.Closing }));
}
