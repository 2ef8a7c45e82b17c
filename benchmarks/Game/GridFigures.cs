using Tarnwick;

/// <summary>What happens at every move of the pointer, and once when a level starts.</summary>
static class GridFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            foreach (var (size, goal) in new[] { (64, 120) })
            {
                Level(size, room: size, walls: 25);
                Grid.Instance.Object.Send("OnTileInitialise");
                var nodes = Grid.Instance.GetAllGridObjectsWithComponent<PathNode>();
                Func<PathNode, PathNode?, float> urgency = (node, end) => node.distance + 0.01f * Vector3.Distance(node.Position, end!.Position)
                    + (Pathfinding.IsDiagonal(node.cameFrom, node) ? 0.1f : 0) + (node.IsObstructedByEntity(null) ? 10 : 0);
                Func<PathNode, PathNode, bool> allow = (from, to) => !to.IsObstructedFog && !to.IsObstructedByEntity(null) && !to.tile.linkedDoor.Alive();
                foreach (var node in nodes) node.tile.tileFOW.fowState = TileVisibilityState.Visible;

                Figure F(string name, Func<PathNode, PathNode, bool> al, Func<PathNode, PathNode, int> co, Func<PathNode, PathNode?, float>? he) => new("path corner " + name, TimeSpan.FromMicroseconds(goal),
                    () => Pathfinding.Instance.FindPath(nodes[0], nodes[^1], static node => node.movementConnections, al, co, he));
                yield return F("bare", Pathfinding.DefaultAllow, Pathfinding.DefaultCost, null);
                yield return F("cost", Pathfinding.DefaultAllow, Pathfinding.DefaultDiagonalCost, null);
                yield return F("dist", Pathfinding.DefaultAllow, Pathfinding.DefaultDiagonalCost, Pathfinding.DefaultDistanceHeuristic);
                yield return F("urg", Pathfinding.DefaultAllow, Pathfinding.DefaultDiagonalCost, urgency);
                yield return F("all", allow, Pathfinding.DefaultDiagonalCost, urgency);
                Console.WriteLine(Pathfinding.Instance.GetExpandedNodes().Count + " " + nodes.Count);
            }
            yield return new("lay the grid of a 64×64 level with 40 rooms", TimeSpan.FromMilliseconds(150),
                () => Grid.Instance.Object.Send("OnTileInitialise"), () => Level(64, room: 10, walls: 0));
        }
    }

    /// <summary>Square rooms side by side, their markers as content places them; so many cells in a hundred are walls.</summary>
    static void Level(int size, int room, int walls)
    {
        Loop.Start(seed: 1);
        var grid = Templates.Get("grid/Grid")!.Copy();
        var (marker, empty) = (Templates.Get("grid/TileMarker")!, Templates.Get("grid/Room")!);
        var rooms = new Dictionary<(int, int), SceneObject>();
        for (var x = 0; x < size; x++)
            for (var y = 0; y < size; y++)
            {
                var isCorner = x == y && x % (size - 1) == 0;
                if (Chance.Below(100) < walls && !isCorner)
                    continue;
                if (!rooms.TryGetValue((x / room, y / room), out var its))
                    rooms.Add((x / room, y / room), its = empty.Copy(grid));
                marker.Copy(new Vector3(x, 0, y), Quaternion.Identity, its);
            }
    }
}
