using Tarnwick;

public class GridTests
{
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(0.4999f, 0)]
    [InlineData(1.4999f, 2)]
    [InlineData(2.4999f, 2)]
    [InlineData(-0.5f, 0)]
    [InlineData(-3.2f, -3)]
    public void What_stands_on_a_border_belongs_to_the_upper_cell(float x, int cell)
    {
        using var run = new TestRun();
        var grid = new SceneObject("Grid").Add<Grid>();

        Assert.Equal(new IntVector2(cell, 0), grid.WorldToGridSpace(new(x, 7, 0)));
    }

    [Fact]
    public void Cells_may_be_wider_than_deep()
    {
        using var run = new TestRun();
        var grid = new SceneObject("Grid").Add<Grid>();
        grid.scale = new(2, 1.5f);

        Assert.Equal(new Vector3(6, 0, 6), grid.GetPositionFromGridSpace(new(3, 4)));
        Assert.Equal(new IntVector2(3, 4), grid.WorldToGridSpace(new(6, 0, 6)));
    }

    [Fact]
    public void Every_marker_becomes_a_tile_that_holds_it()
    {
        using var level = new DrawnLevel("""
            +---+---+
            | a   a |
            +   +   +
            | a |
            +---+
            """);

        Assert.Equal((new IntVector2(0, 0), new IntVector2(1, 1)), (level.Grid.min, level.Grid.max));
        Assert.Equal(new Bounds(new(-0.5f, 0, -0.5f), new(1.5f, 0, 1.5f)), level.Grid.Bounds);
        Assert.Equal(3, level.Grid.GetAllGridObjectsWithComponent<Tile>().Count);
        var tile = level.Grid.GetGridObject<Tile>(new Vector3(1, 0, 1))!;
        Assert.Equal("Tile 1,1 (New)", tile.Name);
        Assert.Equal("Tile 1,1", Assert.Single(tile.Object.Children, child => child.Tag == "Tile").Name);
        Assert.Equal("a", tile.CurrentRoom!.Name);
    }

    [Fact]
    public void A_level_without_a_tile_template_says_so_and_is_told_of_the_start_all_the_same()
    {
        using var run = new TestRun();
        var grid = new SceneObject("Grid").Add<Grid>();
        var heard = new SceneObject("Ear", grid.Object).Add<Listener>().Heard;
        grid.Object.Send("OnTileInitialise");

        Assert.Equal(["adjacent", "block", "doors"], heard);
    }

    sealed class Listener : Component
    {
        public readonly List<string> Heard = [];
        void OnDoorInit() => Heard.Add("doors");
        void OnPathGenBlockPhase() => Heard.Add("block");
        void OnPathGenAdjPhase() => Heard.Add("adjacent");
    }

    [Fact]
    public void Things_are_found_where_they_were_filed_and_still_are()
    {
        using var level = new DrawnLevel(DrawnLevel.Room(2, 1));
        var (first, second) = (level.Place<ExitTile>(0, 0), level.Place<ExitTile>(0, 0));
        ExitTile? At(int x) => level.Grid.GetGridObject<ExitTile>(new IntVector2(x, 0));
        Assert.Same(first, At(0));

        // Filed anew in its own cell, it stands behind the other.
        first.Get<GridObject>()!.UpdateGridKey();
        Assert.Same(second, At(0));

        second.Transform.Position = new(1, 0, 0);
        Assert.Same(first, At(0));
        Assert.Null(At(1));
        second.Get<GridObject>()!.UpdateGridKey();
        Assert.Same(second, At(1));
        Assert.Same(level[1, 0].tile, second.Get<GridObject>()!.tile);

        second.Object.DestroyNow();
        Assert.Null(At(1));
        Assert.DoesNotContain(first.Get<GridObject>(), level.Grid.GetAllGridObjects());
    }

    [Fact]
    public void A_grid_object_moves_by_cells_and_looks_ahead()
    {
        using var level = new DrawnLevel(DrawnLevel.Room(3, 1));
        var walker = level.Place<ExitTile>(0, 0).Get<GridObject>()!;
        walker.Transform.Position += Vector3.UnitY;

        walker.position = new(1, 0);
        Assert.Equal(new Vector3(1, 1, 0), walker.Transform.Position);
        walker.rotation = new(0, 90, 0);
        Assert.Same(level[2, 0].tile, walker.GetGridObjectWithComponentInFront<Tile>(1));
        walker.rotation = new(0, 270, 0);
        Assert.Same(level[0, 0].tile, Assert.Single(walker.GetGridObjectsWithComponentInFront<Tile>(1)));
        Assert.Null(walker.GetGridObjectWithComponentInFront<Tile>(2));
    }
}
