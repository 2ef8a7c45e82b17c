using Game.Abilities.Effects;
using Tarnwick;
using ZORV_HORDE.Environment;
using static ProvingGround;

public sealed class EatingEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt, guard;

    public EatingEffectTests()
    {
        (grunt, guard) = (ground.Dummy("Grunt", 2, 2), ground.Dummy("LowGuard", 6, 2));
        (guard.biomassWorth, grunt.biomassConsumeMultiplier) = (5, 1.5f);
    }

    public void Dispose() => ground.Dispose();

    [Fact]
    public void Who_is_eaten_alive_is_paid_once_and_leaves_remains_but_no_pile()
    {
        var heard = new List<string>();
        guard.events.onConsumed.Add(() => heard.Add("own"));
        GlobalEventsManager.Instance.onEntityConsumed.Add(eaten => heard.Add($"all, with {eaten.health.data.Value} health"));
        guard.events.onExile.Add(() => heard.Add("exile"));
        var total = BiomassManager.Instance.totalAccumulatedBiomass.Value;

        Cast<ConsumeEffect>(grunt, guard);
        ground.Run.Seconds(6);

        Assert.Equal((7, total + 7), (Biomass, BiomassManager.Instance.totalAccumulatedBiomass.Value));
        Assert.Equal(["own", "all, with 0 health", "exile"], heard);
        Assert.Equal(["Remains"], All("Pile").Select(pile => pile.Name));
    }

    [Fact]
    public void What_is_left_of_a_meal_outlasts_fire_and_a_load_and_keeps_nobody_waiting()
    {
        Cast<ConsumeEffect>(grunt, guard);
        ground.Settle();

        All("Remains").Single().Damage(new() { Damage = 9 });
        ground.Settle();
        ground.Reload();
        ground.Settle();

        Assert.Equal((At(6, 2), 7),
            (All("Remains").Single().CurrentTile, BiomassManager.Instance.totalAccumulatedBiomass.Value));
    }

    [Fact]
    public void Removing_takes_one_unit_a_frame_and_pays_nothing()
    {
        var second = ground.Dummy("LowGuard", 7, 2);

        Cast<RemoveEntityEffect>(grunt, guard, remove => remove.aoeConfig.radius = 1);
        Assert.Equal((true, false), (guard.isExiled, second.isExiled));
        ground.Run.Frames(1);

        Assert.True(second.isExiled);
        Assert.Equal(0, Biomass);
    }

    [Fact]
    public void Exile_waits_a_frame_for_each_effect_that_is_still_at_work()
    {
        var template = With<WaitForAbilityTriggerEffect>();
        template.Object.Add<WaitForAbilityTriggerEffect>();
        template.Object.Add<ExileEffect>().waitForAllOtherEffectsFinish = true;

        Aim(grunt.abilities!.CreateAbility(template)!, guard);
        ground.Run.Frames(1);
        Assert.False(guard.isExiled);
        ground.Run.Frames(1);

        Assert.True(guard.isExiled);
    }

    [Fact]
    public void A_pile_pays_its_worth_times_the_eaters_factor_and_is_saved_no_more()
    {
        var told = 0;
        GlobalEventsManager.Instance.OnConsumeBiomassEvent.Add(amount => told += amount);

        Cast<StatModEffect>(guard, grunt, mod => mod.applicationMode = StatModEffect.AppMode.ChangeBiomass);

        Assert.Equal((7, 7, "NoSave"), (Biomass, told, guard.Object.Tag));
    }

    [Theory]
    [InlineData(ResourceModEffect.Src.Value, ResourceModEffect.Modifier.Subtract, 0, -3, -3)]
    [InlineData(ResourceModEffect.Src.Value, ResourceModEffect.Modifier.Add, 1, 3, 9)]
    [InlineData(ResourceModEffect.Src.PickTarget, ResourceModEffect.Modifier.Add, 1, 10, 30)]
    public void Biomass_changes_at_once_and_then_for_each_target_in_each_turn(ResourceModEffect.Src source,
        ResourceModEffect.Modifier way, int duration, int atOnce, int later)
    {
        ground.Dummy("LowGuard", 7, 2).biomassWorth = 5;

        Cast<ResourceModEffect>(grunt, guard,
            mod => (mod.source, mod.modifier, mod.duration, mod.amount, mod.aoeConfig.radius) = (source, way, duration, 3, 1));
        Assert.Equal(atOnce, Biomass);
        ground.Round();
        ground.Round();

        Assert.Equal(later, Biomass);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void The_nearest_locked_door_opens_or_all_do(bool isSingle, int opened)
    {
        var doors = Grid.Instance.AllBelow<Door>().OrderBy(door => door.Transform.Position.Z).ToList();
        var reports = new List<(Door, bool)>();
        GlobalEventsManager.Instance.onEntityAtDoor.Add((_, door, isAt) => reports.Add((door, isAt)));

        Cast<DoorUnlockEffect>(grunt, At(10, 3), unlock => (unlock.singleTarget, unlock.aoeConfig.radius) = (isSingle, 3));

        Assert.Equal(doors.Take(opened), doors.Where(door => !door.isLocked));
        Assert.Equal(doors.Take(opened).Select(door => (door, false)), reports);
    }

    [Fact]
    public void A_door_costs_what_the_next_section_does_and_isnt_for_sale_without_sections()
    {
        var ability = grunt.abilities!.CreateAbility(With<DoorUnlockCostEffect>())!;
        Biomass = 100;
        Assert.False(ability.IsUsable);

        new SceneObject("Map").Add<EnvironmentManager>().totalSectionUnlocked = 2;
        Assert.True(ability.IsUsable);
        Aim(ability, grunt);

        Assert.Equal(0, Biomass);
    }
}
