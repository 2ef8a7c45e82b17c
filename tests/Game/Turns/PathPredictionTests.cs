/*
 * Checks what is shown when the pointer comes to a tile: marks, points left, a warning and an
 * event. The constructor builds a small level with pooled marks and selects an alien with 4 points
 * at (0,0). The tests call a tile's OnHoverEnter directly, then read the pools,
 * PathPrediction.Instance or what an event has reported. xUnit makes a new instance for every
 * case, so each starts from that same set-up.
 */
using Game;
using QUON.Utils;
using Tarnwick;

public sealed class PathPredictionTests : IDisposable
{
    readonly DrawnLevel level = new(Arena.Room);
    readonly FindInteractableObjects taps = new SceneObject("Taps").Add<FindInteractableObjects>();
    readonly DefaultPrefabs marks = new SceneObject("Marks").Add<DefaultPrefabs>();
    readonly Entity alien;

    public PathPredictionTests()
    {
        // Fog on a tile can silence a warning, so all start out visible; the theory below changes
        // the one tile it watches.
        foreach (var tile in level.Grid.GetAllGridObjectsWithComponent<Tile>())
            tile.tileFOW.fowState = TileVisibilityState.Visible;
        marks.TileLine = Pooled<TileEffects>("marks/PathLine");
        marks.TilePoint = Pooled<TileEffects>("marks/PathPoint");
        marks.TileEndMark = Pooled<TileEffects>("marks/PathEnd");
        marks.apCounter = Pooled<APCounter>("marks/PointsLeft");
        new SceneObject("Areas").Add<TileHighlightPlayer>();
        new SceneObject("Paths").Add<PathPrediction>();
        alien = Place(0, 0, Faction.Alien, points: 4);
        level.Frames(1);
        taps.Select(alien.Object);
    }

    public void Dispose() => level.Dispose();

    static T Pooled<T>(string address) where T : Component
    {
        // What is returned belongs to the template itself, not to a copy: its object is the key by
        // which Shown asks the pool for what has been spawned.
        var template = Templates.Get(address)!;
        template.CreatePool();
        return template.Get<T>()!;
    }

    Entity Place(int x, int y, Faction faction, int points = 0)
    {
        var unit = new SceneObject($"{faction}", level.Grid.Object);
        // Inactive until position, components and faction are set, so that nothing starts on a
        // half-built unit.
        unit.SetActive(false);
        unit.Transform.Position = new(x, 0, y);
        unit.Add<GridObject>();
        var entity = unit.Add<Entity>();
        entity.faction = faction;
        unit.Add<EntityCommands>().isControllable = faction == Faction.Alien;
        unit.Add<EntityVision>().showVisionCone = true;
        unit.Add<UIInfo>();
        unit.SetActive(true);
        entity.SetHealth(1);
        entity.SetActionPoints(points);
        entity.UpdateGridObjects();
        return entity;
    }

    string Shown()
    {
        // SingleOrDefault throws if two counters are out, so this also checks that an old one has
        // gone before a new one comes.
        var left = ObjectPool.GetSpawned(marks.apCounter!.Object).SingleOrDefault().OrNone()?.Below<Label>()!.Text;
        return $"{marks.TilePoint!.Object.CountSpawned()} points, {marks.TileLine!.Object.CountSpawned()} lines, "
            + $"{marks.TileEndMark!.Object.CountSpawned()} end, {left ?? "none"} left";
    }

    [Fact]
    public void Pointing_at_a_tile_shows_the_way_there_and_what_it_leaves()
    {
        // One straight step for 1 and one diagonal for 2 leave 4 - 3 = 1. The start tile gets a
        // point too, hence 3 points for 2 lines.
        level[2, 1].tile.prediction.OnHoverEnter();
        Assert.Equal("3 points, 2 lines, 1 end, 1 left", Shown());
        level[4, 0].tile.prediction.OnHoverEnter();
        Assert.Equal("5 points, 4 lines, 1 end, 0 left", Shown());

        // (5,0) would cost 5 of the 4 points, and on (0,0) the alien stands already. Neither has a
        // path, and the marks of the last one must go.
        foreach (var nowhere in new[] { level[5, 0], level[0, 0] })
        {
            nowhere.tile.prediction.OnHoverEnter();
            Assert.Equal("0 points, 0 lines, 0 end, none left", Shown());
        }
        level[2, 1].tile.prediction.OnHoverEnter();
        level[2, 1].tile.prediction.OnHoverExit();
        Assert.Equal("0 points, 0 lines, 0 end, none left", Shown());
    }

    [Fact]
    public void Lines_reach_from_tile_to_tile_but_for_a_gap()
    {
        level[1, 1].tile.prediction.OnHoverEnter();
        var line = ObjectPool.GetSpawned(marks.TileLine!.Object).Single().Transform;
        // From (0,0) to (1,1) the line's middle is at a half each way, and its length is the
        // diagonal less 0.2 for the gap.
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
        var guard = Place(5, 2, Faction.Human);
        // This tile lies on the way from (0,0) to (3,0) without being its end, so the warning has
        // to come from a tile that is only walked through.
        var watched = level[1, 0].tile;
        guard.vision!.lastVisionData = new()
        {
            lowVisionTiles = danger == "low" ? [watched] : [],
            highVisionTiles = danger == "high" ? [watched] : [],
        };
        watched.isSuspicious = danger == "suspicious";
        watched.tileFOW.fowState = fog;
        alien.labels.Add(label);

        level[3, 0].tile.prediction.OnHoverEnter();
        Assert.Equal(warning, PathPrediction.Instance.Warning);

        // His vision data still names the tile; only his death can end the alert. Rows that were
        // calm or suspicious pass here either way.
        guard.SetHealth(0);
        level[3, 0].tile.prediction.OnHoverEnter();
        Assert.NotEqual(Unit.AlertState.Alert, PathPrediction.Instance.Warning);
    }

    [Fact]
    public void An_alien_turns_to_where_its_path_ends()
    {
        var heard = new List<string>();
        GlobalEventsManager.Instance.onPathPredict += (unit, end) => heard.Add($"{unit.Name} {end.pathNode.Cell}");
        level[3, 0].tile.prediction.OnHoverEnter();
        // The alien's own tile gives no path and a human's path isn't reported, so only the first
        // hover is heard. The name stays "Alien" because Place took it from the first faction.
        level[0, 0].tile.prediction.OnHoverEnter();
        alien.faction = Faction.Human;
        level[3, 0].tile.prediction.OnHoverEnter();
        Assert.Equal(["Alien (3,0)"], heard);
    }
}
