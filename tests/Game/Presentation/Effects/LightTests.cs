using static Script;
using static Things;
using static LightEffects;

public sealed class LightTests
{
    [Theory]
    [InlineData(true, IntensityAlterType.SetToIntensity, 3)]
    [InlineData(true, IntensityAlterType.IncreaseByIntensity, 4)]
    [InlineData(true, IntensityAlterType.DecreaseByIntensity, -2)]
    [InlineData(false, IntensityAlterType.SetToIntensity, 1)]
    public void A_lamp_is_turned_to_its_new_strength_evenly(bool isAllowed, IntensityAlterType type, float strength)
    {
        using var run = new TestRun();
        var dimmer = Make<LightEffects>();
        var lamp = Make<Light>(parent: dimmer.Object);
        (dimmer.allowIntensityChange, dimmer.intensityChangeType, dimmer.intensityChangeValue) = (isAllowed, type, 3);
        dimmer.intensityChangeSpeed = IntensityChangeSpeed.LerpOverTime;
        run.Frames(1);
        dimmer.AlterIntensity();
        run.Frames(29);
        Assert.Equal((1 + strength) / 2, lamp.Strength, 0.06f);
        run.Frames(35);
        Assert.Equal(strength, lamp.Strength);
        dimmer.SetIntensityByScale(-0.5f);
        Assert.Equal(4, lamp.Strength);
    }

    [Fact]
    public void Lamps_that_pulse_and_flicker_use_their_range_without_jumps_and_leave_the_battles_luck_alone()
    {
        using var run = new TestRun();
        var luck = Chance.State;
        Light[] lamps = [Make<Light>(), Make<Light>()];
        var (pulse, flicker) = (lamps[0].Object.Add<pulsinglight>(), lamps[1].Object.Add<PerlinLightFlicker>());
        (pulse.minIntensity, pulse.maxIntensity, flicker.minIntensity, flicker.maxIntensity) = (0.2f, 1, 0.2f, 1);
        foreach (var lamp in lamps)
        {
            var seen = Enumerable.Range(0, 3000).Select(_ => { run.Frames(1); return lamp.Strength; }).ToList();
            Assert.InRange(seen.Min(), 0.2f, 0.35f);
            Assert.InRange(seen.Max(), 0.85f, 1);
            Assert.InRange(seen.Zip(seen.Skip(1), (before, now) => MathF.Abs(now - before)).Max(), 0, 0.03f);
        }
        Assert.Equal(luck, Chance.State);
    }

    [Fact]
    public void A_flame_goes_dark_and_is_gone_two_seconds_later()
    {
        using var run = new TestRun();
        var flame = Make<FlamboFlame>(flame => (flame.lights, flame.fireParticles) = ([new("Lamp")], flame.Object.Add<ParticleSystem>()));
        run.Seconds(4.9f);
        Assert.True(flame.lights[0].Active && flame.fireParticles!.Playing);
        run.Seconds(2);
        Assert.False(flame.lights[0].Active || flame.fireParticles.Playing || flame.IsDestroyed);
        run.Seconds(0.2f);
        Assert.False(flame.Alive());
    }

    [Fact]
    public void Beams_end_at_what_they_meet_and_remember_it_when_it_has_gone()
    {
        using var run = new TestRun();
        var line = Make<LineRenderer>(line => line.Points[1] = new(0, 0, 4));
        line.Object.Add<LineRenderedCollision>().lineRenderer = line;
        var scanner = Make<ScannerIntersectionRays>(rays => (rays.RayPoint2, rays.laserRenderer) = (At(0, 0, 0), rays.Object.Add<Box>()));
        var wall = Wall(6);
        run.Frames(1);
        Assert.Equal(4, line.Points[1].Z);

        wall.Position = new(0, 0, 2.5f);
        run.Frames(1);
        wall.Position = new(9, 0, 0);
        run.Frames(1);
        Assert.Equal(1.95f, line.Points[1].Z, 0.001f);
        Assert.Equal(new(0, 0, 2.5f, 0.35f), scanner.laserRenderer!.Material.VectorOf("_Hole2Pos"));
    }
}
