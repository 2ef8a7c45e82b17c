using static Script;
using static Things;

public sealed class TracerTests
{
    static LaserBeamTrail Beam() => Make<LaserBeamTrail>(beam =>
    {
        (beam.LineRenderers, beam.trail) = ([beam.Object.Add<LineRenderer>()], new("Trail"));
        (beam.EffectOnHitObject, beam.startPointEffect) = (Template("Sparks"), new("Muzzle"));
    });

    static float Head(LaserBeamTrail beam) => beam.LineRenderers[0].Points[0].Z;

    [Fact]
    public void A_beam_grows_to_what_it_hits_keeps_its_sparks_and_begins_anew_after_it_has_run_out()
    {
        using var run = new TestRun();
        var (beam, wall) = (Beam(), Wall(6));
        beam.StartFiringRay();
        run.Frames(6);
        Assert.Equal(2, Head(beam), 0.01f);
        var sparks = Assert.Single(beam.Object.Children);
        run.Frames(30);
        Assert.Equal((6, 6), (Head(beam), sparks.Transform.Position.Z));

        beam.Transform.Position += new Vector3(0.1f, 0, 0);
        run.Frames(1);
        Assert.NotSame(sparks, Assert.Single(beam.Object.Children));

        wall.Object.DestroyNow();
        run.Frames(6);
        Assert.Equal(8, Head(beam), 0.01f);
        Assert.Empty(beam.Object.Children);

        beam.StopFiringRay();
        run.Frames(12);
        Assert.Equal(4, beam.LineRenderers[0].Points[1].Z, 0.01f);
        Assert.True(beam.trail!.Active && !beam.startPointEffect!.Active);
        run.Frames(12);
        Assert.False(beam.trail.Active);

        Wall(6);
        beam.StartFiringRay();
        run.Frames(1);
        Assert.True(beam.trail.Active && Head(beam) < 0.4f);
    }

    [Fact]
    public void A_beam_between_anchors_reaches_its_target_survives_its_start_and_goes_by_itself()
    {
        using var run = new TestRun();
        var (beam, start, target) = (Beam(), At(1, 1, 0), At(5, 1, 0));
        beam.SetEffectPositions(start, target);
        run.Seconds(0.5f);
        Assert.InRange(Vector3.Distance(beam.LineRenderers[0].Knots[0].At, target.Position), 0, 0.001f);
        Assert.Single(beam.Object.Children);

        start.Object.DestroyNow();
        run.Seconds(1.6f);
        Assert.Empty(beam.Object.Children);
        run.Seconds(0.15f);
        Assert.False(beam.Alive());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3.1f, 31)]
    public void A_dart_signals_once_when_it_arrives_and_takes_its_marks_along(float distance, int frames)
    {
        using var run = new TestRun();
        var (signals, target) = (new List<string>(), At(distance, 0, 0));
        Make<GlobalEventsManager>().onAbilityEffect.Add(signals.Add);
        var dart = Make<DartEffect>(dart =>
        {
            dart.Object.Add<EffectSettings>().moveSpeed = 6.1f;
            (dart.entityEffect, dart.attatchEffectToTarget, dart.destroyAfterTime, dart.timeToDestroy) = (Template("Burn"), true, true, 1);
        });
        dart.SetEffectPositions(At(0, 0, 0), target);
        run.Frames(frames - 1);
        Assert.Empty(signals);

        run.Frames(30);
        Assert.Equal(["Dart"], signals);
        Assert.Equal(distance, dart.Transform.Position.X, 0.001f);
        Assert.Single(target.Object.Children);
        run.Seconds(1);
        Assert.Empty(target.Object.Children);
        Assert.False(dart.Alive());
    }

    [Fact]
    public void A_throw_over_no_distance_lands_at_once()
    {
        using var run = new TestRun();
        var thrower = Templates.Get("effects/abilities/Grenade")!.Copy().Get<ThrowGrenade>()!;
        thrower.SetEffectPositions(At(1, 0, 1), At(1, 0, 1));
        var grenade = Scenes.First<Body>()!;
        Assert.Equal(Vector3.Zero, grenade.Speed);
        run.Frames(1);
        Assert.False(grenade.Alive());
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void A_throw_at_a_fixed_angle_comes_down_on_a_target_at_its_own_height(float angle)
    {
        var speed = ThrowGrenade.ShootProjectile(new(3, 1, 4), new(0, 1, 0), angle, 1);
        var landing = speed with { Y = 0 } * (2 * speed.Y / Body.Gravity);
        Assert.InRange(Vector3.Distance(new(3, 0, 4), landing), 0, 0.001f);
        Assert.Equal(angle, Maths.Angle(speed, landing), 0.01f);
    }
}
