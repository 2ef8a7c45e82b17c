using Game;
using Game.Abilities;
using Tarnwick;
using static AoEConfig;
using static TargetConfig;

public sealed class AreaTests
{
    static readonly string Hall = DrawnLevel.Room(5, 5);

    const string Walled = """
        +---+---+---+---+---+
        | b   b   b   b   b |
        +---+---+-D-+---+---+
        | c : a   a   a | d |
        +   +   +   +   +   +
        | c : a   a   a | d |
        +---+---+---+---+---+
        """;

    const string Marks = "{ D: { extends: props/Door } }";

    /// <summary>Rows from north to south.</summary>
    static string Draw(IEnumerable<Tile> tiles, int rows = 5)
    {
        var cells = tiles.Select(tile => tile.pathNode.Cell).ToList();
        return string.Join(' ', Enumerable.Range(0, rows).Reverse().Select(y =>
            string.Concat(Enumerable.Range(0, 5).Select(x => cells.Contains(new(x, y)) ? '#' : '.'))));
    }

    static AoEConfig Area(AoEArea shape, float radius = 0, int x = 0, int y = 0, float angle = 0, EffectTargetTypes types = 0) =>
        new(TargetType.User, types, shape, radius, new(x, y), angle);

    [Theory]
    [InlineData(AoEArea.Circle, 0, 0, 0, 0, "..... ..... ..#.. ..... .....")]
    [InlineData(AoEArea.Circle, 1, 0, 0, 0, "..... ..#.. .###. ..#.. .....")]
    [InlineData(AoEArea.Circle, 1.5f, 0, 0, 0, "..... .###. .###. .###. .....")]
    [InlineData(AoEArea.Circle, -3, 0, 0, 0, "..... ..#.. .###. ..#.. .....")]
    [InlineData(AoEArea.Circle, -4, 0, 0, 0, "..... ..... ..... ..... .....")]
    [InlineData(AoEArea.Box, 0, 2, 2, 0, "..... .###. .###. .###. .....")]
    [InlineData(AoEArea.Box, 0, 3, 1, 0, "..... ..... .###. ..... .....")]
    [InlineData(AoEArea.Cross, 0, 5, 5, 0, "..#.. ..#.. ##### ..#.. ..#..")]
    [InlineData(AoEArea.FrontBox, 0, 3, 2, 0, ".###. .###. ..... ..... .....")]
    [InlineData(AoEArea.FrontBox, 0, 3, 1, 90, "..... ...#. ...#. ...#. .....")]
    [InlineData(AoEArea.FrontBox, 0, 1, 2, 180, "..... ..... ..... ..#.. ..#..")]
    [InlineData(AoEArea.Cone, 3, 0, 0, 270, "#.... ##... ###.. ##... #....")]
    [InlineData(AoEArea.Cone, 3, 0, 0, 272, "#.... ##... ###.. #.... .....")]
    [InlineData(AoEArea.AttackCone, 0, 0, 0, 0, "..... .###. .###. .###. .....")]
    [InlineData(AoEArea.AttackOrMoveTile, 0, 0, 0, 0, "..... ..#.. .###. ..#.. .....")]
    [InlineData(AoEArea.AttackPossibleTile, 0, 0, 0, 0, ".###. ##### ##### ##### .###.")]
    public void A_shape_covers_the_same_tiles_asked_for_all_or_for_each(AoEArea shape, float radius, int x, int y, float facing,
        string expected)
    {
        using var arena = new Arena(Hall);
        var user = arena.Place(2, 2, Faction.Alien, points: 1);
        user.Transform.Angles = new(0, facing, 0);
        var all = Grid.Instance.GetAllGridObjectsWithComponent<Tile>();
        all.ForEach(tile => tile.tileFOW.fowState = TileVisibilityState.Visible);
        var area = Area(shape, radius, x, y, angle: 90);

        Assert.Equal(expected, Draw(area.AreaTiles(user, user.Transform)));
        Assert.Equal(expected, Draw(all.Where(tile => area.Contains(user, user.Transform, tile))));
    }

    [Theory]
    [InlineData(false, false, "..... .###. .##..")]
    [InlineData(true, false, "..... ####. ###..")]
    [InlineData(false, true, ".#### .#### .##.#")]
    public void Walls_stop_it_and_a_tile_with_an_obstacle_is_never_in_it(bool throughLow, bool throughHigh, string expected)
    {
        using var arena = new Arena(Walled, Marks);
        var user = arena.Place(2, 0, Faction.Alien);
        new SceneObject("Pillar", arena[3, 0].Object).Add<PathRemoveConnections>();
        var area = Area(AoEArea.Circle, 5);
        (area.allowThroughLowWalls, area.allowThroughHighWalls) = (throughLow, throughHigh);

        Assert.Equal(expected, Draw(area.AreaTiles(user, user.Transform), rows: 3));
    }

    [Fact]
    public void A_section_of_the_map_is_in_no_area_until_it_is_unlocked()
    {
        using var arena = new Arena(Hall);
        var user = arena.Place(2, 2, Faction.Alien);
        var section = user.CurrentRoom!.Object.Add<ZORV_HORDE.Environment.Section>();
        Assert.Empty(Area(AoEArea.Circle, 1).AreaTiles(user, user.Transform));
        section.isUnlock = true;
        Assert.Equal(5, Area(AoEArea.Circle, 1).AreaTiles(user, user.Transform).Count);
    }

    [Fact]
    public void Kept_answers_are_those_of_fresh_rays_while_walls_come_move_and_go()
    {
        using var arena = new Arena(Hall);
        var places = Grid.Instance.GetAllGridObjectsWithComponent<PathNode>().ConvertAll(node => node.Position);
        var random = new Random(1);
        var wall = new SceneObject("Wall").Add<BoxCollider>();
        wall.Size = new(1.2f, 2, 0.1f);
        for (var change = 0; change < 60; change++)
        {
            if (change % 7 == 3)
                wall.Object.Layer = Layers.Find(change % 2 == 0 ? "Vision" : "LowVision");
            else if (change % 7 == 5)
                wall.enabled = !wall.enabled;
            else
                (wall.Transform.Position, wall.Transform.Angles) =
                    (new(random.NextSingle() * 4, 0, random.NextSingle() * 4), new(0, random.Next(180), 0));
            foreach (var (a, b) in places.SelectMany(a => places.Select(b => (a, b))))
                Assert.Equal(
                    !Physics.Ray(a with { Y = 0.3f }, b - a, out _, Vector3.Distance(a, b), Layers.Mask("Vision")),
                    AvoidsWall(a, b, allowThroughLowWalls: true, allowThroughHighWalls: false, float.MaxValue));
        }
    }

    [Fact]
    public void A_code_is_read_once_and_a_user_without_eyes_or_attack_has_no_such_area()
    {
        using var arena = new Arena(Hall);
        var user = arena.Place(2, 2, Faction.Alien);
        var stone = arena.Put<Entity>(0, 0);
        var sight = Area(AoEArea.Circle, -2);
        foreach (var area in new[] { sight, Area(AoEArea.VisionCone), Area(AoEArea.AttackCone), Area(AoEArea.AttackPossibleTile) })
            Assert.Empty(area.AreaTiles(stone, stone.Transform));

        user.vision!.range.Value = 1;
        sight.AreaTiles(user, user.Transform);
        user.vision.range.Value = 9;

        Assert.Equal(5, sight.AreaTiles(user, user.Transform).Count);
    }

    [Theory]
    [InlineData(default(EffectTargetTypes), "")]
    [InlineData(EffectTargetTypes.User, "user")]
    [InlineData(EffectTargetTypes.Friend, "user friend")]
    [InlineData(EffectTargetTypes.Friend | EffectTargetTypes.NotOnOrigin, "friend")]
    [InlineData(EffectTargetTypes.NotUser, "friend calm alert")]
    [InlineData(EffectTargetTypes.Enemy | EffectTargetTypes.User, "calm alert user")]
    [InlineData(EffectTargetTypes.IsDead, "dead")]
    [InlineData(EffectTargetTypes.Enemy | EffectTargetTypes.IsAlive | EffectTargetTypes.IsDead, "calm alert dead")]
    [InlineData(EffectTargetTypes.Enemy | EffectTargetTypes.AlertState, "alert")]
    [InlineData(EffectTargetTypes.Enemy | EffectTargetTypes.InAttackRange, "calm")]
    [InlineData(EffectTargetTypes.Label, "calm")]
    [InlineData(EffectTargetTypes.Component, "user friend calm alert dead exiled far")]
    public void A_filter_finds_units(EffectTargetTypes types, string expected)
    {
        using var arena = new Arena(Hall);
        var user = Place("user", 0, 0, Faction.Alien);
        Place("friend", 0, 1, Faction.Alien);
        Place("calm", 1, 0, Faction.Human);
        var alert = Place("alert", 2, 0, Faction.Human);
        alert.unit!.alertState = Unit.AlertState.Alert;
        alert.labels.Add("Boss");
        Place("dead", 1, 1, Faction.Human).health.data.baseValue = 0;
        Place("exiled", 0, 2, Faction.Human).isExiled = true;
        Place("far", 4, 4, Faction.Human);
        var area = Area(AoEArea.Circle, 2, types: types);
        var filter = area.targetConfig;
        (filter.labels, filter.ignoreLabels, filter.component) = (["human"], ["Boss"], nameof(Unit));
        filter.targetAlertStates = Unit.AlertState.Suspicious | Unit.AlertState.Alert;

        var found = area.Targets(user, user.Transform);

        Assert.Equal(expected, string.Join(' ', found.Select(thing => thing.Name)));
        Assert.Equal(found, filter.ValidTargets(user, user.Transform, area.AreaTiles(user, user.Transform)));

        Entity Place(string name, int x, int y, Faction faction)
        {
            var unit = arena.Place(x, y, faction);
            unit.Name = name;
            return unit;
        }
    }

    [Theory]
    [InlineData(EffectTargetTypes.Tile, "##### ####.")]
    [InlineData(EffectTargetTypes.UserTile, "..... #....")]
    [InlineData(EffectTargetTypes.NotUserTile, "##### .###.")]
    [InlineData(EffectTargetTypes.NotUserTile | EffectTargetTypes.User, "##### ####.")]
    [InlineData(EffectTargetTypes.EmptyTile, "##.## .#.#.")]
    [InlineData(EffectTargetTypes.MoveTile, "##... ##...")]
    [InlineData(EffectTargetTypes.Tile | EffectTargetTypes.Label, "..#.. ..#..")]
    public void A_filter_finds_tiles(EffectTargetTypes types, string expected)
    {
        using var arena = new Arena("""
            +---+---+---+---+---+
            | a   a   a   a   a |
            +   +   +   +   +   +
            | a   a   a   a   . |
            +---+---+---+---+---+
            """);
        var user = arena.Place(0, 0, Faction.Alien);
        arena.Place(2, 0, Faction.Human);
        arena.Place(2, 1, Faction.Human);
        Grid.Instance.GetAllGridObjectsWithComponent<Tile>().ForEach(tile => tile.tileFOW.fowState = TileVisibilityState.Visible);
        var area = Area(AoEArea.Circle, 9, types: types);
        area.targetConfig.labels = ["Human"];

        Assert.Equal(expected, Draw(area.Targets(user, user.Transform).ConvertAll(thing => thing.Get<Tile>()).Living(), rows: 2));
    }
}
