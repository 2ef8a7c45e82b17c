public sealed class ScenesTests : IDisposable
{
    readonly TestRun run = new();

    readonly TestContent content = new(
        ("scenes/Yard", "children: [Shed: { active: false, children: [Spade] }, Gate]"),
        ("scenes/Cellar", "children: [Barrel]"),
        ("scenes/Attic", "children: [Trunk]"));

    public void Dispose()
    {
        content.Dispose();
        run.Dispose();
    }

    [Fact]
    public void What_lies_below_an_inactive_object_is_inactive_from_the_start()
    {
        var shed = Scenes.Load("Yard").Roots[0];
        var spade = shed.Children[0];
        Assert.Equal((true, false), (spade.ActiveSelf, spade.Active));
        Assert.Null(Scenes.Object("Shed/Spade"));
        shed.SetActive(true);
        Assert.Same(spade, Scenes.Object("Shed/Spade"));
    }

    [Fact]
    public void A_single_load_takes_everything_but_what_survives()
    {
        Scenes.Load("Yard");
        Scenes.Load("Cellar", additive: true);
        var (gate, barrel) = (Scenes.Object("Gate")!, Scenes.Object("Barrel")!);
        barrel.Survive();
        Scenes.Load("Attic");
        Assert.Equal((false, true), (gate.Alive(), barrel.Alive()));
        Assert.Equal(["Trunk", "Barrel"], Scenes.All<Transform>().Select(transform => transform.Name));
    }

    [Fact]
    public void When_the_active_scene_goes_the_next_takes_its_place_and_that_is_told()
    {
        var yard = Scenes.Load("Yard");
        var cellar = Scenes.Load("Cellar", additive: true);
        var told = new List<Scene>();
        Scenes.WhenActiveChanged.Add(told.Add);
        Scenes.Unload(yard);
        Assert.Equal([cellar], told);
        Assert.Same(cellar, new SceneObject("Rat").Scene);
    }

    [Fact]
    public void A_load_can_be_held_just_before_its_scene_lives()
    {
        var yard = Scenes.Load("Yard");
        var load = Scenes.LoadAsync("Cellar");
        load.AllowActivation = false;
        run.Frames(5);
        Assert.Equal((0.9f, false, true), (load.Progress, load.IsDone, yard.IsLoaded));
        load.AllowActivation = true;
        run.Frames(1);
        Assert.Equal((1, true, false), (load.Progress, load.IsDone, yard.IsLoaded));
        Assert.Same(load.Scene, Scenes.Find("Cell"));
    }
}
