using QUON.Utils;

public sealed class PieceTests : IDisposable
{
    readonly TestRun run = new();
    readonly Icon tile = new SceneObject("Tile").Add<Icon>();

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_list_has_a_tile_for_each_record_and_a_placeholder_until_then()
    {
        var list = Make<List>();
        (list.LoadingIconPrefab, list.enabled) = (tile.Object, false);
        list.enabled = true;
        Assert.Equal(1, list.Count);
        list.Items = "abc";
        Assert.Equal(['a', 'b', 'c'], list.Icons().Select(icon => (char)icon.Data!));
        Assert.Equal((1, -1), (list.IndexOf(list.Item(1)!), list.IndexOf(tile)));
    }

    [Fact]
    public void The_working_copy_counts_for_one_frame()
    {
        var list = Make<ListUpdated>();
        list.Items = new List<int> { 1, 2 };
        Assert.Equal((3, 2), (list.Count, list.Icons().Count));
        run.Frames(1);
        Assert.Equal(2, list.Count);
    }

    [Fact]
    public void The_strip_keeps_its_tiles_but_not_those_that_were_cleared()
    {
        var strip = Make<List_With_Padding>();
        (strip.StartingPadding, strip.InBetweenSpace, strip.Items) = (5, 10, "abcde");
        var third = strip.Item(2)!;
        strip.Items = "xyz";
        Assert.Equal(('z', 25, 2), ((char)third.Data!, third.Transform.LocalPosition.X, run.TakeErrors().Count));
        strip.Clear();
        strip.Items = "ab";
        Assert.Equal(2, strip.Icons().Count);
    }

    [Fact]
    public void A_chat_grows_at_its_end_and_loses_the_line_that_is_named()
    {
        var chat = Make<List_Chat>();
        chat.Items = new List<string> { "a", "b" };
        chat.Add("c");
        chat.Delete("b");
        Assert.Equal(["a", "c"], chat.Icons().Select(icon => (string)icon.Data!));
    }

    [Theory]
    [InlineData("ZORV/Abilities/GroupAttackOrder.prefab", "abilities/GroupAttackOrder")]
    [InlineData("PlayerUnits/BiomassPileLvl1.prefab", "PlayerUnits/BiomassPileLvl1")]
    [InlineData("ZORV/Portraits/Grunt.png", "pictures/portraits/Grunt")]
    public void Keys_of_tables_and_saves_lead_to_our_files(string key, string address)
    {
        Assert.Equal(address, ResourceHelper.AddressOf(key));
        Assert.NotNull(ResourceHelper.Load(key).Result);
    }

    [Fact]
    public void A_missing_template_fails_and_a_missing_picture_is_none()
    {
        Assert.True(ResourceHelper.LoadCachedPrefab<Entity>("units/Nobody").IsFaulted);
        Assert.True(ResourceHelper.LoadCachedPng("Nothing") is { IsCompletedSuccessfully: true, Result: null });
    }

    [Fact]
    public void Only_a_pressed_pointer_swipes()
    {
        var area = new SceneObject("Area", new SceneObject("Screen").Add<Canvas>().Object).Add<Picture>();
        area.Rect.Size = new(-1000, -500);
        List<Vector2> ways = [];
        List<Swipe> swipes = [];
        area.Object.Add<SwipeIdentity>().OnSwipe.Add(ways.Add);
        area.Object.Add<SwipeManager>();
        SwipeManager.OnSwipeDetected.Add((swipe, _, _) => swipes.Add(swipe));
        run.Frames(1);
        area.Rect.Size = new(300, 200);
        run.Frames(1);
        foreach (var x in (int[])[640, 10, 640])
            run.Point(new(x, 360));
        Assert.Empty(ways);

        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        run.Point(new(580, 360));
        run.Frames(3);
        Signals.Release(Key.MouseLeft);
        run.Frames(2);
        Assert.Equal([-Vector2.UnitX], ways);
        Assert.Equal([Swipe.Left], swipes);
    }

    [Theory]
    [InlineData(2, 0, 137.5f, 137.5f)]
    [InlineData(2, 3, 137.5f, 56.67f)]
    [InlineData(0, 3, 56.67f, 56.67f)]
    [InlineData(0, 0, 64, 64)]
    [InlineData(0, 1, 56.67f, 56.67f, 3)]
    public void Cells_are_as_large_as_fit(int columns, int rows, float width, float height, int ownRows = 0)
    {
        var grid = new SceneObject("Grid").Add<GridLayout>();
        (grid.Columns, grid.Spacing, grid.Padding, ((RectTransform)grid.Transform).Size) = (columns, 5, new(10), new(300, 200));
        grid.Rows = ownRows;
        var maximiser = grid.Object.Add<ui.GridLayoutMaximiser>();
        maximiser.numRowsOverride = rows;
        maximiser.setSizes();
        Assert.True(Vector2.Distance(new(width, height), grid.Cell) < 0.01f, $"{grid.Cell}");
    }

    [Fact]
    public void After_two_glides_that_overlap_the_game_runs_as_before()
    {
        run.Open("Level_Outpost");
        var follower = new SceneObject("Follower").Add<FollowTargetCustom>();
        follower.target = new SceneObject("Target").Transform;
        follower.SetTransformOffset(new(2, 0, 0), 2);
        run.Seconds(0.3f);
        Assert.Equal(0.1f, Time.Scale, tolerance: 0.01f);
        follower.SetRotationOffsetToFace(new(0, 0, 9), 2);
        run.Seconds(1);
        Assert.Equal((1, new Vector3(2, 0, 0)), (Time.Scale, follower.Transform.Position));
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.55f)]
    public void The_game_runs_as_before_also_when_another_follower_glides_meanwhile_or_right_after(float later)
    {
        run.Open("Level_Outpost");
        foreach (var seconds in (float[])[later, 1])
        {
            new SceneObject("Follower").Add<FollowTargetCustom>().SetTransformOffset(Vector3.One, 2);
            run.Seconds(seconds);
        }
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_clip_runs_in_real_time_and_an_unknown_one_ends_at_once()
    {
        var player = new SceneObject("Player").Add<ClipPlayer>();
        player.Clips.Add(new("Wave", 0.5f, false, [], []));
        var (hasEnded, start) = (false, Time.RealNow);
        Time.Scale = 0;
        Assert.True(player.Run(player.Play("Dance", false, null)).IsDone);
        player.Run(player.Play("Wave", false, () => hasEnded = true));
        run.Until(() => hasEnded);
        Assert.Equal(0.5, Time.RealNow - start, tolerance: 0.05);
    }

    [Fact]
    public void A_movie_ends_with_its_last_shot_and_not_while_it_is_paused()
    {
        var player = new SceneObject("Player").Add<MoviePlayer>();
        var ends = 0;
        player.movie = new([new() { seconds = 1 }, new() { seconds = 0.5f }]);
        player.onEnd.Add(() => ends++);
        player.Play();
        foreach (var isPaused in (bool[])[false, true])
        {
            player.IsPaused = isPaused;
            run.Seconds(1.3f);
        }
        Assert.Equal(0, ends);
        player.IsPaused = false;
        run.Seconds(0.3f);
        Assert.Equal(1, ends);
    }

    T Make<T>() where T : Component, new()
    {
        var list = new SceneObject("List").Add<T>();
        (list as TileList<IEnumerable>).OrNone()?.Prefab = tile;
        (list as TileList<IList>).OrNone()?.Prefab = tile;
        return list;
    }
}
