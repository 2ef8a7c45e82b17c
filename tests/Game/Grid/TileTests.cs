using ZORV_HORDE.Environment;

public class TileTests
{
    [Fact]
    public void Footsteps_sound_as_the_tile_says_else_as_its_room()
    {
        using var level = new DrawnLevel(DrawnLevel.Room(1, 1));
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
        using var level = new DrawnLevel(DrawnLevel.Room(1, 1));
        var heard = new List<string>();
        GlobalEventsManager.Instance.onTileHover.Add(tile => heard.Add("over " + tile.Name));
        GlobalEventsManager.Instance.onTileClick.Add(tile => heard.Add("on " + tile.Name));
        var tile = level[0, 0].tile;

        tile.OnHoverEnter();
        Assert.True(tile.isHovered);
        tile.OnClick();
        tile.OnHoverExit();
        Assert.False(tile.isHovered);
        Assert.Equal(["over Tile 0,0 (New)", "on Tile 0,0 (New)"], heard);
    }

    [Fact]
    public void What_brings_its_own_floor_hides_the_stand_ins_of_its_tile()
    {
        using var level = new DrawnLevel(Arena.Room);
        new SceneObject("Start").Add<InitialisationManager>().enabled = false;
        Box Mesh(int x, string name) => new SceneObject(name, level[x, 0].Object).Add<Box>();
        Box[] meshes = [Mesh(0, "Floor TEMP"), Mesh(0, "Rug"), Mesh(1, "Floor TEMP")];
        level.Place<DisableTileRenderers>(0, 0);
        new SceneObject("Nowhere").Add<DisableTileRenderers>();

        InitialisationManager.Instance.onGameStartEvery.Raise();
        Assert.Equal([false, true, true], meshes.Select(mesh => mesh.Object.Active));
        Assert.Equal(["GridObject not found. Tile renderers not disabled"], level.Run.TakeErrors());
    }

    [Fact]
    public void A_tile_knows_whether_it_is_in_view()
    {
        using var level = new DrawnLevel(Arena.Room);
        var look = new SceneObject("Look", level[0, 0].Object);
        look.Add<Box>();
        look.Add<TileCulling>();
        var camera = new SceneObject("Camera").Add<Camera>().Transform;

        foreach (var (z, isSeen) in new[] { (-5, true), (5, false) })
        {
            camera.Position = new(0, 0, z);
            level.Frames(1);
            Assert.Equal(isSeen, level[0, 0].tile.isVisible);
        }
    }

    [Theory]
    [InlineData("Level_1_Mission01_Night", false)]
    [InlineData("Level_1_Mission02", true)]
    public void Only_the_first_mission_has_no_shadows(string level, bool hasShadows)
    {
        using var run = new TestRun();
        (Tarnwick.Saving.LoadLevelManager.sceneToLoad, Screen.ShowsShadows) = (level, !hasShadows);
        new SceneObject("Shadows").Add<DisableM01Shadows>();

        Assert.Equal(hasShadows, Screen.ShowsShadows);
    }

    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(0.5f, false)]
    public void A_tile_where_waves_arrive_offers_the_next_section(float away, bool offered)
    {
        using var level = new DrawnLevel(DrawnLevel.Room(1, 1));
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
