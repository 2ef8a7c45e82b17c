using Tarnwick;

/// <summary>What happens at every move of the pointer, and once when a level starts.</summary>
static class GridFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            // As the preview of a path asks: fog, doors, other units and their orders all count.
            var inSight = new StepRule { fogIsBlocking = true };
            foreach (var (size, goal) in new[] { (64, 120), (128, 1500) })
            {
                var walker = Maze(size);
                var (start, end) = (NodeAt(0, 0), NodeAt(size - 1, size - 1));
                yield return new($"path corner to corner, {size}×{size}, 25 % walls", TimeSpan.FromMicroseconds(goal),
                    () => _ = walker.movement.GetPath(start, end, inSight)
                        ?? throw new InvalidOperationException("No way.")) { Runs = 1001 };
            }

            // Nothing bars the way in the middle of a hall: no area is larger.
            var unit = Hall(32);
            var (middle, canPay) = (unit.CurrentTile!.pathNode, StepRule.Ordered(points: 12));
            yield return new("move area of a unit, 12 points", TimeSpan.FromMicroseconds(30),
                () => unit.movement.GetMoveAreaNodes(middle, canPay)) { Runs = 1001 };

            yield return new("build the grid of a 64×64 level with 40 rooms", TimeSpan.FromMilliseconds(150),
                BuildGrid, () => Rooms(64, across: 8, up: 5));
        }
    }

    /// <summary>One room of which every fourth cell is a wall, with 20 doors and 30 guards; the unit in its corner.</summary>
    static Entity Maze(int size)
    {
        var room = Place("grid/Room", 0, 0, NewGrid());
        // Chance would often wall a corner in.
        int ToCorner((int X, int Y) cell) => size - 1 - Math.Abs(cell.X + cell.Y - (size - 1));
        var floor = Cells(size).Where(cell => ToCorner(cell) < 8 || Chance.Below(4) > 0).ToList();
        floor.ForEach(cell => Place("grid/TileMarker", cell.X, cell.Y, room));
        var inner = floor.FindAll(cell => ToCorner(cell) > 12);
        foreach (var (x, y) in Enumerable.Range(0, 20).Select(_ => Chance.Of(inner)))
            Place("props/Door", x, y, room);
        StartBattle();
        foreach (var (x, y) in Enumerable.Range(0, 30).Select(_ => Chance.Of(inner)))
            Spawn("units/LowGuard", x, y);
        return Spawn("units/Grunt", 0, 0);
    }

    static Entity Hall(int size)
    {
        Rooms(size, across: 1, up: 1);
        StartBattle();
        return Spawn("units/Grunt", size / 2, size / 2);
    }

    /// <summary>Rooms side by side as content places them, each with a door to the one south of it.</summary>
    public static void Rooms(int size, int across, int up)
    {
        var grid = NewGrid();
        foreach (var cells in Cells(size).GroupBy(cell => (cell.X * across / size, cell.Y * up / size)))
        {
            var room = Place("grid/Room", 0, 0, grid);
            foreach (var (x, y) in cells)
                Place("grid/TileMarker", x, y, room);
            if (cells.First() is { Y: > 0 } corner)
                Place("props/Door", corner.X + 1, corner.Y, grid);
        }
    }

    static SceneObject NewGrid()
    {
        Loop.Start(seed: 1);
        var managers = new SceneObject("Managers");
        managers.Add<GlobalEventsManager>();
        managers.Add<GroupAttack>();
        return Templates.Get("grid/Grid")!.Copy();
    }

    static void BuildGrid() => Grid.Instance.Object.Send("OnTileInitialise");

    public static void StartBattle()
    {
        BuildGrid();
        Grid.Instance.GetAllGridObjectsWithComponent<TileFogOfWar>().ForEach(fog => fog.RevealTile());
    }

    public static Entity Spawn(string template, int x, int y)
    {
        var unit = Place(template, x, y, Grid.Instance.Object).Get<Entity>()!;
        unit.UpdateGridObjects();
        return unit;
    }

    public static SceneObject Place(string template, int x, int y, SceneObject parent) =>
        Templates.Get(template)!.Copy(new Vector3(x, 0, y), Quaternion.Identity, parent);

    static PathNode NodeAt(int x, int y) => Grid.Instance.GetGridObject<PathNode>(new IntVector2(x, y))!;

    static IEnumerable<(int X, int Y)> Cells(int size) =>
        Enumerable.Range(0, size * size).Select(index => (index % size, index / size));
}
