using Tarnwick;

public sealed class LevelPresenceTests
{
    [Fact]
    public void Lamps_follow_the_level_into_its_other_scheme()
    {
        using var run = new TestRun();
        var manager = new SceneObject("Lights").Add<LightManager>();
        var lamp = new SceneObject("Lamp").Add<PrefabbedLight>();
        SceneObject[] lights = [manager.scheme1Parent = new("Day"), lamp.scheme1Parent = new("White"),
            manager.scheme2Parent = new("Alarm"), lamp.scheme2Parent = new("Red")];
        run.Frames(1);
        manager.TurnOnScheme2();
        manager.InvokeScheme1Change(2);

        run.Seconds(1.9f);
        Assert.Equal([false, false, true, true], lights.Select(light => light.Active));
        run.Seconds(0.2f);
        Assert.Equal([true, true, false, false], lights.Select(light => light.Active));
    }

    [Fact]
    public void What_stands_in_the_dark_cannot_be_hit_until_a_save_says_that_it_was_seen()
    {
        using var level = new DrawnLevel(Arena.Room);
        new SceneObject("Fog").Add<FogOfWarManager>();
        var (seen, lost, dark) = (level[0, 0].tile, level[1, 0].tile, level[2, 0].tile);
        var crates = Enumerable.Range(0, 3).Select(x => level.Place<BoxCollider>(x, 0)).ToList();
        crates.ForEach(crate => crate.Object.Add<DisableHiddenCollider>());
        level.Frames(1);
        Assert.DoesNotContain(crates, crate => crate.enabled);

        var memory = new SceneObject("Level").Add<LevelDataManager>();
        (memory.shroudedTiles, memory.purgedTiles) = ([seen, lost], [lost]);
        level.Frames(1);

        Assert.Equal([TileVisibilityState.Visible, TileVisibilityState.Purge, TileVisibilityState.Blackout],
            new[] { seen, lost, dark }.Select(tile => tile.tileFOW.fowState));
        Assert.Equal([true, true, false], crates.Select(crate => crate.enabled));
    }

    [Theory]
    [InlineData(TileVisibilityState.Visible, false, 1, false)]
    [InlineData(TileVisibilityState.Shroud, false, 0.5f, true)]
    [InlineData(TileVisibilityState.Blackout, false, 0, false)]
    [InlineData(TileVisibilityState.Blackout, true, 1, false)]
    public void The_fog_muffles_what_it_hides(TileVisibilityState fog, bool ignoresFog, float volume, bool isMuffled)
    {
        var knock = Content.Get<AudioClip>("sounds/doors/Close");
        using var level = new DrawnLevel(Arena.Room);
        level[1, 1].tile.tileFOW.fowState = fog;
        var library = new SceneObject("Knocks").Add<AudioLibrary>();
        (library.clips, library.ignoreFOW) = ([knock], ignoresFog);

        var source = library.PlayWithEffects(new(1, 0, 1))!;

        Assert.Equal((volume, isMuffled), (source.Volume, source.Get<LowPassFilter>().Alive()));
    }

    [Theory]
    [InlineData("Walls", "Arch", true, false)]
    [InlineData("Walls", "BarredArch", true, true)]
    [InlineData("Walls", "GlassArch", false, false)]
    [InlineData("Props", "Arch", false, false)]
    public void Modelled_walls_stop_sight(string parent, string name, bool atItsPost, bool inItsGap)
    {
        using var run = new TestRun();
        var generation = new SceneObject("Colliders").Add<CollisionGeneration>();
        (generation.grid, generation.excludeNames, generation.convexNames) = (new("Grid"), ["Glass"], ["Barred"]);
        new SceneObject(name, new SceneObject(parent, generation.grid)).Add<MeshRenderer>().Mesh = TwoPosts();

        generation.AddMeshColliders();
        Assert.Equal((atItsPost, inItsGap), (StopsSight(x: 2), StopsSight(x: 0)));
        generation.RemoveMeshColliders();
        Assert.False(StopsSight(x: 2));

        static bool StopsSight(float x) => Physics.Ray(new(x, 0.1f, -5), Vector3.UnitZ, out _, mask: Layers.Mask("Vision"));
    }

    static Mesh TwoPosts()
    {
        var cube = new Box().Mesh!;
        var aside = new Vector3(2, 0, 0);
        var (west, east) = (cube.Positions.Select(at => at - aside), cube.Positions.Select(at => at + aside));
        return new([.. west, .. east], [],
            [.. cube.Triangles, .. cube.Triangles.Select(corner => (ushort)(corner + cube.Positions.Length))]);
    }
}
