using Tarnwick;

public sealed class TileHighlightPlayerTests
{
    const string Rooms = """
        +---+---+---+---+
        | a   a   a | b |
        +   +   +   +   +
        | a   a   a | b |
        +   +   +   +   +
        | a   a   a | b |
        +---+---+---+---+
        """;

    [Fact]
    public void Every_way_in_which_neighbours_can_lie_has_one_piece()
    {
        using var run = new TestRun();
        var area = Templates.Get("marks/Area")!.Get<WangTileset>()!;
        var ways = Enumerable.Range(0, 256).Select(WangTileset.FixRotationIndexDiagonals).Distinct().Order().ToList();
        Assert.Equal(47, ways.Count);
        Assert.Equal(ways, area.wangTiles.SelectMany(piece => piece.indices).Order());
    }

    [Theory]
    [InlineData("00 10 20 01 11 21 02 12 22", "11", 255)]
    [InlineData("00 10 20 01 11 21 02 12 22", "22", 16 + 32 + 64)]
    [InlineData("00 11", "00", 0)]
    [InlineData("20 30", "20", 0)]
    public void An_outline_joins_tiles_between_which_one_can_walk(string area, string cell, int neighbours)
    {
        using var level = new DrawnLevel(Rooms);
        PathNode At(string cell) => level[cell[0] - '0', cell[1] - '0'];
        Assert.Equal(neighbours, WangTileset.PathNode2RotationIndex(At(cell), [.. area.Split(' ').Select(At)],
            (node, next) => node.IsConnected(next)));
    }

    [Fact]
    public void The_area_of_an_ability_reaches_through_walls_and_outlines_its_targets_until_it_goes()
    {
        using var arena = new Arena(Rooms) { Equip = Pointing.Equip };
        var areas = new SceneObject("Areas").Add<TileHighlightPlayer>();
        var style = areas.aoeAreaTileset = Templates.Get("marks/Area")!.Get<WangTileset>()!;
        var guard = arena.Place(3, 0, Faction.Human);
        var (acid, outline) = (new Colour(0, 1, 0), guard.uiInfo!.highlight!);

        areas.SetAoEArea("Acid", [arena[2, 0], arena[3, 0]], acid, [guard.Object]);
        Assert.All(Scenes.All<SpriteRenderer>(),
            piece => Assert.Equal((style.GetWangConfig(4)!.pieceSprite, acid), (piece.Sprite, piece.Tint)));
        Assert.Equal([180, 0], Scenes.All<SpriteRenderer>().Select(piece => MathF.Round(piece.Object.Parent!.Transform.Angles.Y)));
        Assert.Equal([new(acid, 4)], outline.overrideColours);

        areas.SetAoEArea("Acid", null, acid, null);
        Assert.Equal((0, 0), (Scenes.All<SpriteRenderer>().Count, outline.overrideColours.Count));
    }

    [Fact]
    public void A_range_has_its_own_colour_reaches_where_sight_does_and_leaves_the_move_area_alone()
    {
        using var level = new DrawnLevel("""
            +---+---+---+
            | a : b | c |
            +---+---+---+
            """);
        level[0, 0].AddVisionConnection(level[1, 0]);
        level[1, 0].AddVisionConnection(level[0, 0]);
        var areas = new SceneObject("Areas").Add<TileHighlightPlayer>();
        var style = areas.moveAreaTileset = areas.rangeAreaTileset = Templates.Get("marks/Area")!.Get<WangTileset>()!;
        var red = areas.rangeAreaColour = new(1, 0, 0);
        var (alone, joined) = (style.GetWangConfig(0)!.pieceSprite, style.GetWangConfig(4)!.pieceSprite);
        IEnumerable<(Sprite?, Colour)> Shown() => Scenes.All<SpriteRenderer>().Select(piece => (piece.Sprite, piece.Tint));

        areas.SetMoveArea(level[0, 0].Transform, [level[0, 0]], Colour.White);
        areas.SetRangeArea([level[0, 0], level[1, 0], level[2, 0]]);
        Assert.Equal([(alone, Colour.White), (joined, red), (joined, red), (alone, red)], Shown());
        areas.SetRangeArea(null);
        Assert.Equal([(alone, Colour.White)], Shown());
    }

    [Fact]
    public void A_move_area_belongs_to_its_unit_and_reuses_its_pieces()
    {
        using var level = new DrawnLevel(Rooms);
        var areas = new SceneObject("Areas").Add<TileHighlightPlayer>();
        areas.moveAreaTileset = Templates.Get("marks/Area")!.Get<WangTileset>();
        Transform unit = level[0, 0].Transform, other = level[1, 0].Transform;
        string Shown() => string.Join(' ', Scenes.All<SpriteRenderer>()
            .Select(piece => $"{piece.Transform.Position.X}{piece.Transform.Position.Z}"));

        areas.SetMoveArea(unit, [level[0, 0], level[1, 0]], Colour.White);
        Assert.Equal("00 10", Shown());
        areas.SetMoveArea(other, [level[2, 2]], Colour.White);
        areas.SetMoveArea(other, null, Colour.White);
        Assert.Equal(("00 10", true), (Shown(), areas.isMoveAreaActive));
        var pieces = Scenes.All<SpriteRenderer>();

        areas.SetMoveArea(unit, null, Colour.White);
        Assert.Equal(("", false), (Shown(), areas.isMoveAreaActive));
        areas.SetMoveArea(other, [level[2, 2], level[2, 1]], Colour.White);
        Assert.Equal("22 21", Shown());
        Assert.Equal(pieces, Scenes.All<SpriteRenderer>());
    }
}
