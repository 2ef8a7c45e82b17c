using ZORV_HORDE.Environment;

public class TileTests
{
    [Fact]
    public void Footsteps_sound_as_the_tile_says_else_as_its_room()
    {
        using var level = new DrawnLevel("""
            +---+
            | a |
            +---+
            """);
        var tile = level[0, 0].tile;
        new SceneObject("Mat", tile.Object).Add<ChangeTileMaterial>().material = TileMaterials.Materials.Carpet;
        var carpet = tile.Object.Copy(tile.Object.Parent).Get<Tile>()!;
        level.Frames(1);

        Assert.Equal(TileMaterials.Materials.Wood, tile.tileMaterial);
        Assert.Equal(TileMaterials.Materials.Carpet, carpet.tileMaterial);
    }

    [Fact]
    public void The_pointer_is_told_to_the_battle()
    {
        using var level = new DrawnLevel("""
            +---+
            | a |
            +---+
            """);
        var heard = new List<string>();
        GlobalEventsManager.Instance.onTileHover += tile => heard.Add("over " + tile.Name);
        GlobalEventsManager.Instance.onTileClick += tile => heard.Add("on " + tile.Name);
        var tile = level[0, 0].tile;

        tile.OnHoverEnter();
        Assert.True(tile.isHovered);
        tile.OnClick();
        tile.OnHoverExit();
        Assert.False(tile.isHovered);
        Assert.Equal(["over Tile 0,0 (New)", "on Tile 0,0 (New)"], heard);
    }

    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(0.5f, false)]
    public void A_tile_where_waves_arrive_offers_the_next_section(float away, bool offered)
    {
        using var level = new DrawnLevel("""
            +---+
            | a |
            +---+
            """);
        var tile = level[0, 0].tile;
        Assert.False(tile.IsUnlockMapTile);
        var section = new SceneObject("Section").Add<Section>();
        var side = new SceneObject("Side").Add<Side>();
        var spawn = new SceneObject("Spawn").Add<SpawnPoint>();
        spawn.Transform.Position = new(away, 0, 0);
        side.leftSP = [spawn];
        section.sectionSides = [new() { sideObject = side }];
        tile.CurrentRoom!.Object.SetParent(section.Object);

        Assert.Equal(offered, tile.IsUnlockMapTile);
    }
}
