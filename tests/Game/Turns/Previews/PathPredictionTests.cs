using Game;
using QUON.Utils;

public sealed class PathPredictionTests : IDisposable
{
    readonly Arena arena = new() { Equip = Pointing.Equip };
    readonly Pointing pointing = new();
    readonly Entity alien;

    public PathPredictionTests()
    {
        alien = arena.Place(0, 0, Faction.Alien, points: 4);
        arena.Frames(1);
        pointing.Taps.Select(alien.Object);
    }

    public void Dispose() => arena.Dispose();

    string Shown()
    {
        var marks = pointing.Marks;
        var left = ObjectPool.GetSpawned(marks.apCounter!.Object).SingleOrDefault().OrNone()?.Below<Label>()!.Text;
        return $"{marks.TilePoint!.Object.CountSpawned()} points, {marks.TileLine!.Object.CountSpawned()} lines, "
            + $"{marks.TileEndMark!.Object.CountSpawned()} end, {left ?? "none"} left";
    }

    [Fact]
    public void Pointing_at_a_tile_shows_the_way_there_and_what_it_leaves()
    {
        arena[2, 1].tile.prediction.OnHoverEnter();
        Assert.Equal("3 points, 2 lines, 1 end, 1 left", Shown());
        arena[4, 0].tile.prediction.OnHoverEnter();
        Assert.Equal("5 points, 4 lines, 1 end, 0 left", Shown());

        foreach (var nowhere in new[] { arena[5, 0], arena[0, 0] })
        {
            nowhere.tile.prediction.OnHoverEnter();
            Assert.Equal("0 points, 0 lines, 0 end, none left", Shown());
        }
        arena[2, 1].tile.prediction.OnHoverEnter();
        arena[2, 1].tile.prediction.OnHoverExit();
        Assert.Equal("0 points, 0 lines, 0 end, none left", Shown());
    }

    [Theory]
    [InlineData("1,0 2,0", "0,0 1,1 2,1")]
    [InlineData("0,1 1,1", "0,0 1,0 2,1")]
    [InlineData("0,1 1,0 1,1", "3 tiles")]
    public void Of_ways_that_cost_the_same_the_one_that_nobody_sees_is_shown(string seen, string way)
    {
        var guard = arena.Place(5, 2, Faction.Human);
        guard.vision!.ShowVisionCone = true;
        guard.vision.lastVisionData!.lowVisionTiles =
            [.. seen.Split(' ').Select(cell => arena[cell[0] - '0', cell[2] - '0'].tile)];
        arena[2, 1].tile.prediction.OnHoverEnter();
        var path = PathPrediction.Instance.predictionPath;
        Assert.Equal(way, way == "3 tiles" ? $"{path.Count} tiles" : string.Join(' ', path.Select(node => $"{node.Cell.x},{node.Cell.y}")));
    }

    [Fact]
    public void A_gaze_that_the_player_cannot_see_does_not_change_the_way()
    {
        arena[2, 1].tile.prediction.OnHoverEnter();
        var way = PathPrediction.Instance.predictionPath.ToList();
        var guard = arena.Place(5, 2, Faction.Human);
        guard.vision!.ShowVisionCone = true;
        guard.vision.lastVisionData!.lowVisionTiles = [way[1].tile];
        way[1].tile.tileFOW.fowState = TileVisibilityState.Shroud;
        arena[2, 1].tile.prediction.OnHoverEnter();
        Assert.Equal(way, PathPrediction.Instance.predictionPath);
    }

    [Fact]
    public void Path_area_and_outline_make_no_garbage_once_they_have_been_shown()
    {
        TileHighlightPlayer.Instance!.moveAreaTileset = Templates.Get("marks/Area")!.Get<WangTileset>();
        // An alien would also turn to its path, which is a routine.
        alien.faction = Faction.Human;
        long Show()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            alien.commands!.DisplayMoveArea = false;
            alien.commands.UpdateMoveArea();
            pointing.Taps.HoverEnter(arena[2, 1].Object);
            pointing.Taps.HoverEnter(arena[4, 0].Object);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Show();
        Show();
        Assert.Equal((0, "5 points, 4 lines, 1 end, 0 left"), (Show(), Shown()));
    }

    [Fact]
    public void Lines_reach_from_tile_to_tile_but_for_a_gap()
    {
        arena[1, 1].tile.prediction.OnHoverEnter();
        var line = ObjectPool.GetSpawned(pointing.Marks.TileLine!.Object).Single().Transform;
        Assert.Equal((0.5f, 0.5f), (line.Position.X, line.Position.Z));
        Assert.Equal(45, line.Angles.Y, 0.01);
        Assert.Equal(MathF.Sqrt(2) - 0.2f, line.LocalScale.Z, 0.0001);
    }

    [Theory]
    [InlineData("low", "", TileVisibilityState.Visible, Unit.AlertState.Alert)]
    [InlineData("low", "", TileVisibilityState.Shroud, Unit.AlertState.Calm)]
    [InlineData("high", "", TileVisibilityState.Visible, Unit.AlertState.Alert)]
    [InlineData("high", "Short", TileVisibilityState.Visible, Unit.AlertState.Calm)]
    [InlineData("suspicious", "", TileVisibilityState.Visible, Unit.AlertState.Suspicious)]
    public void A_path_warns_of_who_would_see_the_walk(string danger, string label, TileVisibilityState fog, Unit.AlertState warning)
    {
        var guard = arena.Place(5, 2, Faction.Human);
        guard.vision!.showVisionCone = true;
        var watched = arena[1, 0].tile;
        guard.vision.lastVisionData = new()
        {
            lowVisionTiles = danger == "low" ? [watched] : [],
            highVisionTiles = danger == "high" ? [watched] : [],
        };
        watched.isSuspicious = danger == "suspicious";
        watched.tileFOW.fowState = fog;
        alien.labels.Add(label);

        arena[3, 0].tile.prediction.OnHoverEnter();
        Assert.Equal(warning, PathPrediction.Instance.Warning);

        guard.SetHealth(0);
        arena[3, 0].tile.prediction.OnHoverEnter();
        Assert.NotEqual(Unit.AlertState.Alert, PathPrediction.Instance.Warning);
    }

    [Fact]
    public void An_alien_that_sets_off_while_it_still_turns_looks_where_it_walks()
    {
        alien.Transform.Rotation = Maths.Yaw(180);
        arena[3, 0].tile.prediction.OnHoverEnter();
        arena.Frames(15);
        Assert.InRange(alien.Transform.Angles.Y, 100, 170);
        Arena.Tell(alien, arena.Actions.move, arena.Path((0, 0), (0, 1), (0, 2)));
        arena.Until(() => alien.Transform.Position.Z > 1.5f);
        Assert.True(Maths.Angle(alien.Transform.Forward, Vector3.UnitZ) < 1);
    }

    [Fact]
    public void An_alien_turns_to_where_its_path_ends()
    {
        var heard = new List<string>();
        GlobalEventsManager.Instance.onPathPredict.Add((unit, end) => heard.Add($"{unit.Name} {end.pathNode.Cell}"));
        arena[3, 0].tile.prediction.OnHoverEnter();
        arena[0, 0].tile.prediction.OnHoverEnter();
        alien.faction = Faction.Human;
        arena[3, 0].tile.prediction.OnHoverEnter();
        Assert.Equal(["Alien (3,0)"], heard);
    }
}
