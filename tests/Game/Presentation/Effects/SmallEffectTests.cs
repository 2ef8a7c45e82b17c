using Tarnwick;
using static Script;
using static Things;

public sealed class SmallEffectTests
{
    [Fact]
    public void A_slowed_explosion_reads_its_curves_at_half_speed_on_a_material_of_its_own()
    {
        using var run = new TestRun();
        var blast = Make<PseudoVolumetricExplosion>(blast => (blast.timeScale, blast.Transform.LocalScale) = (2, new(3)));
        var ball = blast.Object.Add<Box>();
        run.Frames(61);
        Assert.Equal(3.3f, blast.Transform.LocalScale.X, 0.01f);
        Assert.Equal(0.6f, ball.Material.VectorOf("_Range").Y, 0.01f);
        Assert.Equal(0.7f, ball.Material.NumberOf("_ClipRange"), 0.01f);
        Assert.Equal(1, Vector4.Sum(ball.Material.VectorOf("_ChannelFactor")), 0.001f);
        Assert.NotSame(Material.Standard, ball.Material);
        run.Frames(58);
        Assert.True(blast.Alive());
        run.Frames(4);
        Assert.False(blast.Alive());
    }

    [Fact]
    public void A_belt_that_was_stopped_goes_on_where_it_stood()
    {
        using var run = new TestRun();
        var belt = Make<ScrollTex>(belt => belt.Object.Add<Box>());
        foreach (var runs in new[] { true, false, true })
        {
            belt.Scroll = runs;
            run.Seconds(1);
        }
        Assert.Equal(1, belt.Get<Box>()!.Material.Offset.Y, 0.01f);
    }

    [Fact]
    public void Smoke_outlives_its_grenade_and_tells_of_that_once()
    {
        using var run = new TestRun();
        var (grenade, told) = (new SceneObject("Grenade"), 0);
        var smoke = Make<OnParentDestroy>(smoke => (smoke.parent, smoke.deParentAtStart) = (grenade, true), grenade);
        smoke.onParentDestroyed.Add(() => told++);
        run.Seconds(4);
        grenade.Destroy();
        run.Seconds(2.9f);
        Assert.Equal((1, true), (told, smoke.Alive()));
        run.Seconds(0.2f);
        Assert.False(smoke.Alive());
    }

    [Fact]
    public void An_accessory_answers_to_its_objects_name_and_burns_on_after_it_was_hidden()
    {
        using var arena = new Arena();
        var unit = arena.Place(1, 1, Faction.Human);
        var flame = Make<ParticleSystem>(flame => (flame.PlaysAtStart, flame.Name) = (false, "Torch"), unit.Object);
        flame.Object.Add<AccessoryEffect>();
        arena.Frames(1);
        unit.events.onToggleAccessory.Raise("Lamp", true);
        Assert.False(flame.Playing);

        unit.events.onToggleAccessory.Raise("Torch", true);
        flame.Object.SetActive(false);
        flame.Stop();
        flame.Object.SetActive(true);
        Assert.True(flame.Playing);
    }

    [Fact]
    public void Darkness_lies_at_all_four_edges_and_looks_outward()
    {
        using var arena = new Arena();
        Make<BlackoutQuadSpawner>(edges => edges.blackoutQuad = Template("Edge")).OnBlackout();
        var quads = Grid.Instance.Object.Find("BlackoutQuads")!.Children;
        Assert.Equal(["left", "bottom", "right", "top"], quads.Select(quad => quad.Name));
        Assert.All(quads, quad => Assert.InRange(
            Maths.Angle(quad.Transform.Forward, (quad.Transform.Position - Grid.Instance.Bounds.Centre) with { Y = 0 }), 0, 0.1f));
    }

    [Fact]
    public void Slow_motion_wears_off_in_real_time_also_when_its_cause_is_gone()
    {
        using var run = new TestRun();
        var scaler = Make<GameSpeedScaler>();
        scaler.SetSpeedInstant(0.5f);
        Make<TimeManager>();
        scaler.SetSpeedInstant(0.25f);
        run.Frames(2);
        Assert.Equal(0.25f, Time.Scale);

        scaler.ResetToNormal(2);
        scaler.Object.Destroy();
        run.Seconds(1);
        Assert.Equal(0.625f, Time.Scale, 0.02f);
        run.Seconds(1.1f);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_halo_faces_the_camera_and_stays_in_its_place()
    {
        using var run = new TestRun();
        var (lamp, eye) = (At(2, 3, 4), Make<Camera>(eye => eye.Transform.Angles = new(50, 45, 0)));
        var halo = Make<Billboard_ArtPackage>(parent: lamp.Object);
        run.Frames(1);
        Assert.Equal(180, Maths.Angle(halo.Transform.Forward, eye.Transform.Forward), 0.1f);
        Assert.Equal((lamp.Position, lamp.Object), (halo.Transform.Position, halo.Object.Parent!.Parent));
    }
}
