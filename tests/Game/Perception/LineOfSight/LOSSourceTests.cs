using LOS;

public sealed class LOSSourceTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    /// <summary>At the origin, looking north, five metres far.</summary>
    static LOSSource Source()
    {
        var camera = new SceneObject("Source").Add<Camera>();
        (camera.FieldOfView, camera.Far) = (90, 5);
        return camera.Object.Add<LOSSource>();
    }

    static SceneObject Thing(float x, float z, params Type[] components)
    {
        var thing = new SceneObject("Thing");
        (thing.Transform.Position, thing.Transform.LocalScale) = (new(x, 0, z), new(0.2f));
        thing.Add<Box>();
        foreach (var type in components)
            thing.Add(type);
        return thing;
    }

    static BoxCollider Wall(float x, float z, float width)
    {
        var wall = new SceneObject("Wall").Add<BoxCollider>();
        (wall.Transform.Position, wall.Size) = (new(x, 0, z), new(width, 2, 0.2f));
        return wall;
    }

    [Fact]
    public void The_row_of_depths_follows_the_walls()
    {
        var (source, wall) = (Source(), Wall(5, 2.1f, width: 10));
        source.RenderTargetWidth = 4;
        Assert.Equal([5, MathF.Sqrt(5)], source.Depths(LOSQualityLevel.Low), (a, b) => MathF.Abs(a - b) < 0.01f);

        wall.Transform.Position = new(-5, 0, 2.1f);

        Assert.Equal([MathF.Sqrt(5), 5], source.Depths(LOSQualityLevel.Low), (a, b) => MathF.Abs(a - b) < 0.01f);
    }

    [Theory]
    [InlineData(-2, 3, true)]
    [InlineData(2, 3, false)]
    [InlineData(-3.5f, 2.5f, false)]
    [InlineData(-3, 4.5f, false)]
    [InlineData(0, -2, false)]
    public void A_hider_shows_what_is_within_the_angle_and_range_and_not_behind_a_wall(float x, float z, bool isShown)
    {
        Source();
        Wall(2, 2, width: 3);
        var thing = Thing(x, z, typeof(LOSCuller), typeof(LOSObjectHider));

        run.Frames(2);

        Assert.Equal(isShown, thing.Get<Box>()!.enabled);
    }

    [Fact]
    public void A_look_that_comes_and_goes_is_told_and_reveals_for_good()
    {
        var source = Source();
        var hidden = Thing(3, 0, typeof(LOSCuller), typeof(LOSVisibilityInfo), typeof(LOSObjectHider)).Get<Box>()!;
        var found = Thing(3, 1, typeof(LOSCuller), typeof(LOSObjectRevealer)).Get<Box>()!;
        var (info, told) = (hidden.Get<LOSVisibilityInfo>()!, new List<string>());
        info.OnLineOfSightEnter.Add((_, _) => told.Add("enter"));
        info.OnLineOfSightStay.Add((_, _) => told.Add("stay"));
        info.OnLineOfSightExit.Add((_, _) => told.Add("exit"));

        foreach (var (turn, shown) in new[] { (0, (false, false)), (90, (true, true)), (0, (false, true)) })
        {
            source.Transform.Rotation = Maths.Yaw(turn);
            run.Frames(2);
            Assert.Equal(shown, (hidden.enabled, found.enabled));
        }

        Assert.Equal(["enter", "stay", "exit"], told);
        Assert.False(hidden.Get<LOSCuller>()!.enabled);
    }

    [Fact]
    public void The_stencil_draws_those_in_view_however_many_come_go_and_move()
    {
        var stencil = new SceneObject("Camera").Add<Camera>().Object.Add<LOSStencilMask>();
        var things = Enumerable.Range(0, 513).Select(i => Thing(0, i == 1 ? -5 : 5, typeof(LOSStencilRenderer))).ToList();
        run.Frames(1);
        Assert.Equal(512, stencil.Drawn.Count);

        things[1].SetActive(false);
        things[0].SetActive(false);
        things[512].Transform.Position = new(0, 0, -5);
        run.Frames(1);

        Assert.Equal(things[2..512].ToHashSet(), [.. stencil.Drawn.Select(mesh => mesh.Object)]);
        Assert.Equal(510, stencil.Drawn.Count);
    }

    [Theory]
    [InlineData(true, 1, 0)]
    [InlineData(true, 0, 1)]
    [InlineData(false, 1, 1)]
    public void A_stencil_tells_of_a_camera_that_leaves_the_last_picture_standing(bool clears, float opacity, int errors)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Clears, camera.Background) = (clears, Colour.White with { A = opacity });

        camera.Object.Add<LOSStencilMask>();

        Assert.Equal(errors, run.TakeErrors().Count);
    }

    [Fact]
    public void Excluded_layers_go_to_a_second_camera_that_draws_into_the_same_picture()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.FieldOfView, camera.Object.Add<LOSLayerExcluder>().ExcludeMask) = (33, 0b100);

        run.Frames(2);

        var second = camera.Object.Find("Exclude Camera")!.Get<Camera>()!;
        Assert.Equal((33f, 0b100, false, 1f, ~0b100),
            (second.FieldOfView, second.Mask, second.Clears, second.Order, camera.Mask));
    }
}
