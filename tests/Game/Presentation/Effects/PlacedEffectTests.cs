/// <summary>Effects where the levels have them.</summary>
public sealed class PlacedEffectTests
{
    static Entity Unit(string name) => LifeformManager.Instance.AllEntities.First(unit => unit.Name == name);

    [Fact]
    public void The_generator_strikes_in_every_round_and_a_switch_stays_green_over_a_load()
    {
        var run = Raid.Begin("Level_3_Reactor");
        try
        {
            run.MakeHumansDummies();
            var victim = Unit("Goliath");
            victim.Transform.Position = At(14, 10).Transform.Position;
            victim.UpdateGridObjects();
            var health = victim.health.data.Value;
            for (var round = 0; round < 2; round++)
            {
                run.EndTurn();
                run.Seconds(1);
            }
            Assert.Equal(health - 6, victim.health.data.Value);

            Scenes.First<MaterialSwapper>()!.SwapMaterials();
            run = run.Reloaded();
            var green = Content.Get<Material>("materials/effects/Done");
            Assert.Equal([true, false, false], Scenes.All<MaterialSwapper>().Select(screen => screen.Get<Renderer>()!.Material == green));
        }
        finally
        {
            run.Dispose();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_generator_is_heard_to_strike_once_the_swarm_has_seen_it(bool isSeen)
    {
        using var run = Raid.Begin("Level_3_Reactor");
        run.MakeHumansDummies();
        if (isSeen)
            FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.Orders.EndTurn();
        var isHeard = false;
        for (var frame = 0; frame < 60; frame++)
        {
            run.Frames(1);
            isHeard |= Sounds.Playing("weapons/Baton").Exists(static strike => strike.Volume > 0);
        }
        Assert.Equal(isSeen, isHeard);
    }

    [Fact]
    public void A_bosses_death_slows_the_battle_for_a_moment()
    {
        using var run = new TestRun("Level_3_Reactor");
        Unit("Boss").health.data.Value = 0;
        run.Frames(5);
        Assert.InRange(Time.Scale, 0.1f, 0.2f);
        run.Seconds(3.1f);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void The_grate_in_the_offices_carpet_is_of_metal()
    {
        using var run = new TestRun("Level_Outpost");
        Assert.Equal([TileMaterials.Materials.Carpet, TileMaterials.Materials.Metal], [At(11, 8).tileMaterial, At(12, 8).tileMaterial]);
    }
}
