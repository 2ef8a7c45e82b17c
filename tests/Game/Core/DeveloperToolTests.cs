using Tarnwick;

public sealed class DeveloperToolTests
{
    [Theory]
    [InlineData("Lamp", "Object: Hall/Lamp")]
    [InlineData("Hall/Lamp. followTargetCustom", "Component: FollowTargetCustom on Hall/Lamp")]
    [InlineData("Lamp..FollowTargetCustom.offset =  1 2 3  ", "Set field \"offset\" to <1, 2, 3>")]
    [InlineData("Lamp.TransformLerp.enabled = false", "Setting property \"enabled\" to False")]
    [InlineData("Lamp.FollowTargetCustom = 3", "Can't set value; it is not a field/property!")]
    [InlineData("Lamp.FollowTargetCustom.ofset = 3", "Can't set value; it is not a field/property!")]
    [InlineData("Lamp.InstantiatePrefabs.prefabs = 3", "Can't set value; prefabs can't be written as text!")]
    [InlineData("Desk.Entity", "Could not find object: Desk")]
    public void A_command_prints_or_sets(string command, string answer)
    {
        using var run = new TestRun();
        var lamp = new SceneObject("Lamp", new SceneObject("Hall"));
        lamp.Add<FollowTargetCustom>();
        lamp.Add<TransformLerp>();
        lamp.Add<InstantiatePrefabs>();
        using var lines = new LogLines();

        Command.Send(command);

        run.TakeErrors();
        Assert.Equal(answer, lines[^1]);
    }

    [Fact]
    public void Whoever_holds_an_object_is_found()
    {
        using var run = new TestRun();
        var lost = new SceneObject("Lost");
        new SceneObject("Maker").Add<InstantiatePrefabs>().prefabs.AddRange([new SceneObject("Other"), lost]);
        var prefabs = new SceneObject("Markers").Add<Prefabs>();
        prefabs.investigateTilePrefab = lost;
        new SceneObject("Selector").Add<InspectorSelector>().onBoolTrue.Wired
            .Add(new(new(typeof(SceneObject).GetMethod(nameof(SceneObject.SetActive))!)) { Target = lost });

        var found = ReferenceFinder.ScanGameObject(lost, prettySort: true);

        Assert.Equal(
            [("Maker", "Prefabs", 1, ""), ("Markers", "Investigate Tile Prefab", -1, ""),
                ("Selector", "On Bool True", 0, "SetActive")],
            found.Select(one => (one.Path, one.Field, one.element, one.method)));
    }

    sealed class Collector : Component
    {
        public readonly HashSet<Entity> finds = [];
    }

    [Fact]
    public void The_search_gets_through_a_whole_battle_and_looks_into_sets()
    {
        using var run = new TestRun("Level_Outpost");
        var matriarch = LifeformManager.Instance.Matriarch!;
        new SceneObject("Collector").Add<Collector>().finds.Add(matriarch);

        Assert.Contains(ReferenceFinder.Scan(matriarch), found => found is { Path: "Collector", element: 0 });
    }

    [Fact]
    public void The_log_tells_the_machine_but_not_the_id_that_signs_its_player_in()
    {
        using var run = new TestRun();
        using var lines = new LogLines();
        new SceneObject("Dump").Add<SystemInfoDump>();
        Assert.Equal(13, lines.Count);
        Assert.Matches(@"^Device ID: \*+$", lines[2]);
    }

    [Fact]
    public void An_arrows_head_is_never_longer_than_the_arrow_and_goes_with_the_frame()
    {
        using var run = new TestRun();
        Debugging.DrawArrowGizmo(Vector3.Zero, Vector3.UnitZ, headLength: 3, width: 0.5f, Colour.White);

        Assert.Equal([Vector3.Zero, new(-0.5f, 0, 0), new(0.5f, 0, 0)],
            Scenes.All<Box>().Select(line => line.Transform.ToWorld(new(0, 0, -0.5f))), Maths.Nearly);
        run.Frames(1);
        Assert.Empty(Scenes.All<Box>());
    }

    [Fact]
    public void The_click_tester_presses_a_button_only_while_it_offers_itself()
    {
        using var run = new TestRun();
        var button = new SceneObject("Next", new SceneObject("Screen").Add<Canvas>().Object).Add<Button>();
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        var offer = button.Object.Add<TestClick>();

        Tarnwick.Testing.Tester.Instance.ExecuteTestClick();
        offer.enabled = false;
        Tarnwick.Testing.Tester.Instance.ExecuteTestClick();

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Meshes_are_joined_as_they_stand()
    {
        using var run = new TestRun();
        var wall = new SceneObject("Wall").Add<MeshCombine>();
        new SceneObject("Near", wall.Object).Add<Box>();
        new SceneObject("Far", wall.Object) { Transform = { Position = new(4, 0, 0) } }.Add<Box>();

        wall.Combine();

        var whole = wall.Get<MeshRenderer>()!.Mesh!;
        Assert.Equal((-0.5f, 4.5f), (whole.Low.X, whole.High.X));
        Assert.Equal(whole.Positions.Length, whole.Triangles.Distinct().Count());
    }

    [Fact]
    public void A_pose_passes_from_one_tree_to_another_by_names()
    {
        using var run = new TestRun();
        var copy = new SceneObject("Tool").Add<Copy>();
        (copy.enabled, copy.parent1, copy.parent2) = (false, new("Old"), new("New"));
        new SceneObject("Head", new SceneObject("Neck", copy.parent1)).Transform.Position = Vector3.UnitY;
        var (head, tail) = (new SceneObject("Head", copy.parent2), new SceneObject("Tail", copy.parent2));

        copy.enabled = true;

        Assert.Equal((Vector3.UnitY, Vector3.Zero), (head.Transform.Position, tail.Transform.Position));
    }

    [Fact]
    public void The_effect_viewer_comes_round_and_sets_off_what_it_names()
    {
        using var content = new TestContent(("Prefabs/Fire", "tag: Effect"), ("Prefabs/Smoke", "tag: Effect"));
        using var run = new TestRun();
        var viewer = new SceneObject("Camera").Add<Camera>().Object.Add<ChangeFx>();
        run.Frames(1);

        viewer.prevEf();
        run.Click(new Vector2(640, 0));

        var effect = Assert.Single(Scenes.Tagged("Effect"));
        Assert.Equal(("Smoke(Clone)", viewer.minY), (effect.Name, effect.Transform.Position.Y));
        run.Seconds(2.1f);
        Assert.False(effect.Alive());
    }

    [Fact]
    public void A_challenge_counts_by_a_click_while_its_panel_is_open()
    {
        using var run = new TestRun("Level_Outpost");
        var tester = new SceneObject("Challenges").Add<ChallengeTester>();
        (tester.challengeCanvas = tester.Object.Add<Canvas>()).Order = 300;
        var button = new SceneObject("Claim", tester.Object).Add<Picture>().Object.Add<Button>();
        button.OnClick.Add(tester.OnClaimedMutagen);
        using var lines = new LogLines();

        run.Click(button);
        run.Press(Key.Q);
        run.Click(button);
        run.Seconds(1);

        Assert.Single(lines, line => line.StartsWith("Event Name Logged", StringComparison.Ordinal));
    }

    [Fact]
    public void The_debugger_panels_experience_reaches_the_backend()
    {
        using var run = new PlayerRun().SignedIn();
        var before = PlayerRun.Player.userXP.userXP.playerXP;

        PlayerDebuggerPanel.Instance.UpdatePlayerXp();
        run.Seconds(11);
        run.Restart();
        run.SignedIn();

        Assert.Equal(before + 35, PlayerRun.Player.userXP.userXP.playerXP);
    }

    [Fact]
    public void A_test_scene_leads_straight_into_its_level()
    {
        using var run = new TestRun();
        new SceneObject("Shortcut").Add<LoadingTestScene>().sceneName = "Level_Outpost";
        run.Until(() => InitialisationManager.progress == 1 && !InitialisationManager.initialising, seconds: 20);
        Assert.Equal(["Master", "Level_Outpost"], Scenes.Loaded.Select(scene => scene.Name));
    }
}
