using Game;
using LOS;

public sealed class LOSMaskTests
{
    static List<PictureStep> Steps(LOSMask mask, string shader) =>
        mask.Get<Camera>()!.Steps.All.FindAll(step => step.Shader.StartsWith(shader, StringComparison.Ordinal));

    [Fact]
    public void For_a_second_the_cones_on_screen_are_drawn_the_alarmed_ones_last()
    {
        using var run = new TestRun("Level_Outpost");
        var (mask, alarmed) = (Scenes.First<LOSMask>()!, LifeformManager.Instance.HumanEntities[0]);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        alarmed.unit!.SetAlertState(Unit.AlertState.Alert, false);
        // Nobody's, and so not drawn.
        Templates.Get("sight/Cone")!.Copy(alarmed.Transform.Position, Quaternion.Identity);
        run.Until(() => !mask.enabled);

        mask.OnGameStart();
        run.Frames(3);

        var places = Steps(mask, "fan").ConvertAll(step => ((Vector4)step.Values["_SourceInfo"]).AsVector3() with { Y = 0 });
        Assert.Equal(places.Distinct(), places);
        Assert.True(places.Count > 1);
        Assert.Equal(alarmed.Transform.Position, places[^1]);
        Assert.Equal("combine SPARES", Assert.Single(Steps(mask, "combine")).Shader);
        run.Seconds(1);
        Assert.Equal((false, false), (mask.enabled, mask.Get<Camera>()!.enabled));
    }

    [Fact]
    public void Who_looks_only_at_tiles_that_the_player_cannot_see_has_no_cone()
    {
        using var run = new TestRun("Level_Outpost");
        var mask = Scenes.First<LOSMask>()!;
        run.Until(() => !mask.enabled);
        FogOfWarManager.Instance!.BlackoutTiles();

        mask.OnGameStart();
        run.Frames(3);

        Assert.Equal((0, 1), (Steps(mask, "fan").Count, Steps(mask, "combine").Count));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_view_vectors_lead_from_a_pixel_and_its_depth_back_to_the_world(bool isOrthographic)
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Orthographic, camera.Transform.Position, camera.Transform.Angles) =
            (isOrthographic, new(1, 9, -4), new(50, 30, 0));

        var (rays, origins) = LOSHelper.CalculateViewVectors(camera);

        var upperRight = camera.ToScreen((origins[1] + rays[1] * 7).AsVector3());
        Assert.True(Vector3.Distance(new(Screen.Width, Screen.Height, 7), upperRight) < 0.05f, $"{upperRight}");
    }

    [Fact]
    public void In_the_scene_for_watching_a_round_of_the_guard_finds_all_but_what_the_wall_hides()
    {
        using var run = new TestRun();
        Scenes.Load("LineOfSight");

        run.Seconds(8);

        Assert.Equal([true, false], Scenes.All<LOSObjectRevealer>().Select(plant => plant.Get<Renderer>()!.enabled));
    }
}
