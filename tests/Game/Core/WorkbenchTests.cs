/// <summary>The small tools, put into a scene by its file as a developer would.</summary>
public sealed class WorkbenchTests : IDisposable
{
    /// <summary>
    /// Paths and names in this text are what the tests look up, and the values behind them reappear
    /// in the assertions, so a change here has to be carried over there. Spot stands at X 3 and is
    /// turned by 180 degrees, and Wall stays at the origin, five units in front of the camera.
    /// </summary>
    const string Workbench = """
        children:
          - Camera: { at: [0, 0, -5], components: [Camera] }
          - Keys: { components: [InputTest] }
          - Tiles: { components: [BlankTilesTest], children: [Tile: { active: false }] }
          - Cheats: { components: [CheatPanel] }
          - MenuCheats: { components: [MenuCheatPanel] }
          - Tables: { components: [Metadata_test] }
          - Spot: { at: [3, 0, 0], turn: 180 }
          - Spawner:
              turn: 90
              components: [SpawnObject: { spawnPoints: [/Spot], entities: [{ prefab: Crate }, { prefab: Barrel }] }]
          - Sparks: { components: [PSSizeControl: { scaleNumber: 2 }], children: [Glow: { children: [Core: {}] }] }
          - Wall: { components: [Box, RenderVisible, SwitchBackground: { dark: materials/Night, bright: materials/Day }] }
          - Bolt: { components: [Tester] }
          - Screen:
              components: [Canvas]
              children: [Question: { components: [MoveSelectionCanvas] }]
        """;

    /// <summary>
    /// Crate and Barrel share one tag, so a search for it finds whatever the spawner made, of
    /// either kind. The two materials differ in glow, which is how a test tells them apart.
    /// </summary>
    readonly TestContent content = new(("scenes/Workbench", Workbench), ("scenes/HordeMode", "children: [Waves: {}]"),
        ("Crate", "tag: Spawned"), ("Barrel", "tag: Spawned"), ("materials/Night", "glow: 0.1"), ("materials/Day", "glow: 1"));

    public void Dispose() => content.Dispose();

    [Fact]
    public void Some_tools_go_to_work_in_the_first_frame()
    {
        using var run = new TestRun("Workbench");
        run.Frames(1);

        // The spawner lists two prefabs, yet one frame brings out just the first.
        var spawned = Assert.Single(Scenes.Tagged("Spawned"));
        Assert.Equal("Crate(Clone)", spawned.Name);
        // The crate lies one unit beyond Spot on X and faces -Z, which is where Spot's half turn
        // points.
        Assert.Equal([new(4, 0, 0), -Vector3.UnitZ], [spawned.Transform.Position, spawned.Transform.Forward], Maths.Nearly);
        // The scale of 2 reaches Sparks and its direct child Glow, while Core, one level deeper,
        // keeps 1.
        Assert.Equal([2, 2, 1], Scenes.Object("Sparks")!.AllBelow<Transform>().Select(part => part.LocalScale.Y));
        Assert.Equal(["Workbench", "HordeMode"], Scenes.Loaded.Select(scene => scene.Name));
        // The suffix covers both Cheats and MenuCheats, neither of which may remain among the
        // roots.
        Assert.DoesNotContain(Scenes.Active.Roots, root => root.Name.EndsWith("Cheats", StringComparison.Ordinal));
    }

    [Fact]
    public void Others_answer_to_keys()
    {
        using var run = new TestRun("Workbench");
        var tile = Scenes.Object("Tiles")!.Children[0];
        var throttles = new List<float>();
        run.Frames(1);
        // Listening starts after the first frame, because the next check compares the whole log
        // and a line from start-up would break it.
        using var lines = new LogLines();

        run.Press(Key.E);
        Assert.Equal(["E"], lines);

        run.Press(Key.Space);
        Assert.True(tile.Active);
        run.Press(Key.Space);
        Assert.False(tile.Active);

        Scenes.First<Tester>()!.setThrottle.Add(throttles.Add);
        run.Press(Key.MouseLeft);
        // One click reports two throttle values, in this order.
        Assert.Equal([0.4f, 0.045f], throttles);
        // Bolt has no children in the scene text, so this Screen is made at run time and is not
        // the root of the same name.
        Assert.Equal(new(0, Screen.Height, 0), Scenes.Object("Bolt/Screen/Hint")!.Transform.Position, Maths.Nearly);
    }

    [Fact]
    public void A_wall_changes_its_look_and_tells_when_it_is_seen()
    {
        using var run = new TestRun("Workbench");
        using var lines = new LogLines();
        var wall = Scenes.Object("Wall")!.Get<Box>()!;
        run.Frames(1);
        Assert.Equal(0.1f, wall.Material.Glow);

        wall.Get<SwitchBackground>()!.bright_bg();
        // This puts the wall behind the camera, which stands at Z -5, so the next frame has to
        // report it as out of sight.
        wall.Transform.Position = new(0, 0, -20);
        run.Frames(1);

        Assert.Equal(1, wall.Material.Glow);
        // The trailing spaces belong to the logged text and are compared too.
        Assert.Equal(["Wall Became Visible ", "Wall Became InVisible "], lines.Where(line => line.Contains("Became")));
    }

    [Fact]
    public void Only_yes_sends_the_unit_on_its_way_and_no_closes_the_question()
    {
        using var run = new TestRun("Workbench");
        var question = Scenes.First<MoveSelectionCanvas>()!;
        var moves = 0;
        GlobalEventsManager.Instance.onCanvasMoveClick.Add(() => moves++);

        // Both answers are given in turn: a count of 1 afterwards shows that No does not raise the
        // move event.
        question.Yes();
        question.No();

        Assert.Equal((1, false), (moves, question.Object.Active));
    }
}
