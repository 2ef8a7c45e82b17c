using Game;
using Game.Abilities.Effects;
using static ProvingGround;

/// <summary>The kits of the Goliath, the Disruptor and the Husk, and what the player brings along.</summary>
public sealed class KitTests : IDisposable
{
    readonly ProvingGround ground = new();

    public void Dispose() => ground.Dispose();

    Entity Upgraded(string type, int upgrade, int x = 2, int y = 2)
    {
        var unit = ground.Place(type, x, y, facing: 90);
        unit.upgrades!.AddUpgrade(unit.upgrades.FinalUpgradeTree.Get(upgrade, 0)!);
        ground.Run.Frames(3);
        return unit;
    }

    Entity Wearing(string accessory, int x = 2, int y = 2)
    {
        var unit = ground.Dummy("Grunt", x, y);
        unit.entityAccessory!.EquipAccessory(accessory, Template($"AccessoryBuffs/{accessory}"));
        ground.Run.Frames(3);
        return unit;
    }

    static int Wounds(Entity unit) => unit.health.max.Value - unit.health.data.Value;

    [Fact]
    public void A_roar_turns_and_alerts_those_within_five_tiles_and_needs_one()
    {
        var (goliath, far) = (ground.Place("Goliath", 2, 2), ground.Dummy("LowGuard", 8, 2, facing: 90));
        Assert.Equal("ui/battle/nothing_to_aim_at", goliath.abilities!.GetFirstAbilityInstance("Roar")!.Refusal);
        var near = ground.Dummy("LowGuard", 7, 2, facing: 90);

        ground.Use(goliath, "Roar");

        Assert.Equal((Unit.AlertState.Alert, Unit.AlertState.Calm), (near.unit!.alertState, far.unit!.alertState));
        Assert.True(near.Transform.Forward.X < -0.9f && far.Transform.Forward.X > 0.9f);
    }

    [Fact]
    public void The_shell_roots_him_takes_a_volley_and_closes_its_wounds()
    {
        var (goliath, guard) = (ground.Place("Goliath", 2, 2), ground.Dummy("LowGuard", 4, 2));
        (goliath.health.data.Value, guard.MainAttack!.damage) = (15, 9);
        var lent = 0f;
        goliath.events.onExtraMaxHealthChanged.Add(change => lent += change);

        ground.Use(goliath, "Shell");
        Assert.Equal((19, 24, 4, true),
            (goliath.health.data.Value, goliath.health.max.Value, lent, goliath.movement.IsImmobilized));
        ground.Strike(guard, goliath);
        Assert.Equal(13, goliath.health.data.Value);
        ground.Round();

        Assert.Equal((15, 20, 0, false),
            (goliath.health.data.Value, goliath.health.max.Value, lent, goliath.movement.IsImmobilized));
        Assert.Equal(1, goliath.armour.data.Value);
        Assert.Null(goliath.Below<EffectSettings>());
    }

    [Fact]
    public void A_slam_hits_the_humans_on_the_chosen_side_only()
    {
        var goliath = ground.Place("Goliath", 2, 2);
        Entity[] others = [ground.Dummy("LowGuard", 3, 1), ground.Dummy("LowGuard", 4, 3), ground.Dummy("LowGuard", 5, 2),
            ground.Dummy("LowGuard", 2, 3), ground.Dummy("Grunt", 3, 3)];

        ground.Use(goliath, "Slam", At(3, 2));

        Assert.Equal([7, 7, 0, 0, 0], others.Select(Wounds));
    }

    [Fact]
    public void He_devours_only_the_unaware_and_nameless_and_leaves_no_pile()
    {
        var (goliath, calm) = (ground.Place("Goliath", 2, 2), ground.Dummy("LowGuard", 3, 3));
        ground.Dummy("LowGuard", 1, 2).unit!.BecomeAlert();
        ground.Dummy("RuvirezAdavor", 2, 1);
        goliath.health.data.Value = 10;
        Assert.Equal([calm.Object], Pickable(goliath, "Devour"));
        var told = 0;
        GlobalEventsManager.Instance.OnConsumeBiomassEvent.Add(amount => told += amount);

        ground.Use(goliath, "Devour", calm);
        ground.Run.Seconds(6);

        Assert.Equal((3, 3, 14, false), (Biomass, told, goliath.health.data.Value, calm.Alive()));
        Assert.Equal(["Remains"], All("Pile").Select(pile => pile.Name));
    }

    [Fact]
    public void A_riposte_answers_one_neighbour_in_a_round_and_costs_nothing()
    {
        var (goliath, near, far) = (Upgraded("Goliath", 0), ground.Dummy("LowGuard", 3, 2), ground.Dummy("LowGuard", 2, 4));
        goliath.attackActions.data.Value = 0;

        ground.Strike(far, goliath);
        ground.Strike(near, goliath);
        ground.Strike(near, goliath);

        Assert.Equal((7, 0), (Wounds(near), Wounds(far)));
    }

    [Fact]
    public void Knitting_heals_the_living_only()
    {
        var goliath = Upgraded("Goliath", 1);
        goliath.health.data.Value = 5;
        ground.Round();
        Assert.Equal(6, goliath.health.data.Value);

        goliath.health.data.Value = 0;
        Lasting<HealOverTime>().Single().OnTurnStart(TurnManager.TurnType.Alien);

        Assert.False(goliath.IsAlive);
    }

    [Fact]
    public void Acid_lands_with_its_dart_and_eats_through_armour_for_three_turns()
    {
        var (disruptor, guard) = (ground.Place("Disruptor", 2, 2), ground.Dummy("LowGuard", 7, 2));
        guard.SetArmour(5);
        var hadLanded = false;
        GlobalEventsManager.Instance.onAbilityEffect.Add(_ => hadLanded = !guard.abilities!.HasAbilityInstance("Corroding")
            && Vector3.Distance(Scenes.First<DartEffect>()!.Transform.Position, guard.Transform.Position) < 2);

        ground.Use(disruptor, "Acid", guard);
        Assert.True(hadLanded);

        Assert.Equal([2, 4, 6, 6], Enumerable.Range(0, 4).Select(_ =>
        {
            ground.Round();
            return Wounds(guard);
        }).ToList());
        Assert.Empty(guard.abilities!.Instances);
    }

    [Theory]
    [InlineData(Unit.AlertState.Suspicious)]
    [InlineData(Unit.AlertState.Alert)]
    public void Who_forgets_is_calm_looks_so_and_stays_so(Unit.AlertState state)
    {
        var (disruptor, guard) = (ground.Place("Disruptor", 3, 2), ground.Place("LowGuard", 6, 2));
        var calm = Gaze();
        guard.unit!.Note(At(3, 2), MarkTileEffect.InvestigateTypes.EnemyPosition, disruptor);
        guard.unit.SetAlertState(state, allowInterrupt: true);
        Assert.NotEqual(calm, Gaze());

        ground.Use(disruptor, "Forget", guard);
        Assert.Equal(calm, Gaze());
        ground.Round();

        Assert.Equal((Unit.AlertState.Calm, 0), (guard.unit.alertState, Wounds(disruptor)));

        Colour Gaze() => guard.AllBelow<LOS.LOSSource>().First().MaskColor;
    }

    /// <summary>The Disruptor stands west of him.</summary>
    [Theory]
    [InlineData(270, 90)]
    [InlineData(90, 90)]
    [InlineData(0, 180)]
    [InlineData(270, 0, 9, 2)]
    [InlineData(0, 0, 6, 0)]
    [InlineData(270, 180, 9, 2, 6, 4)]
    public void Who_forgets_turns_round_unless_he_would_see_an_alien_there(float facing, float then, params int[] others)
    {
        var (disruptor, guard) = (ground.Place("Disruptor", 3, 2), ground.Place("LowGuard", 6, 2, facing));
        foreach (var place in others.Chunk(2))
            ground.Place("Grunt", place[0], place[1]);
        guard.unit!.BecomeAlert();

        ground.Use(disruptor, "Forget", guard);
        ground.Run.Seconds(1);

        Assert.Equal((Unit.AlertState.Calm, 0), (guard.unit.alertState, guard.vision!.EnemiesInVision.Count));
        Assert.Equal(then, guard.Transform.Angles.Y, 1f);
    }

    [Theory]
    [InlineData("Grunt")]
    [InlineData("Matriarch")]
    public void Who_has_forgotten_the_brood_takes_double_damage_again(string attacker)
    {
        var (disruptor, beside) = (ground.Place("Disruptor", 3, 2), ground.Place(attacker, 3, 3));
        var guard = ground.Place("LowGuard", 6, 2, facing: 270);
        guard.SetHealth(30);
        ground.Strike(beside, guard);
        Assert.Equal((Unit.AlertState.Alert, beside.MainAttack!.Damage), (guard.unit!.alertState, Wounds(guard)));

        ground.Use(disruptor, "Forget", guard);
        ground.Strike(beside, guard);
        Assert.Equal(3 * beside.MainAttack.Damage, Wounds(guard));
    }

    [Fact]
    public void A_spore_stops_the_first_who_comes_by_and_holds_him_for_one_turn()
    {
        var (disruptor, guard) = (ground.Place("Disruptor", 2, 0), ground.Dummy("LowGuard", 8, 2, facing: 270));
        var points = guard.ap.max.Value;
        Biomass = 2;
        ground.Use(disruptor, "LaySpore", At(4, 1));
        ground.Run.Seconds(4);
        Assert.DoesNotContain(At(4, 1).Object, Pickable(disruptor, "LaySpore"));
        Assert.False(guard.vision!.CanSeeEntity(All("ControllerTrap").Single()));

        ground.Walk(guard, 3, 2);
        Assert.Same(At(5, 2), guard.CurrentTile);
        ground.Round();
        Assert.Equal(0, guard.ap.data.Value);
        ground.Round();

        Assert.Equal((points, 0), (guard.ap.data.Value, Biomass));
        Assert.Empty(All("ControllerTrap").Concat(All("Pile")));
    }

    [Fact]
    public void A_new_spore_holds_him_for_another_turn_who_is_held_already()
    {
        Entity[] disruptors = [ground.Place("Disruptor", 2, 2), ground.Place("Disruptor", 2, 3)];
        var guard = ground.Dummy("LowGuard", 5, 2);
        Biomass = 4;

        Assert.Equal([0, 0], disruptors.Select(disruptor =>
        {
            ground.Use(disruptor, "LaySpore", At(4, 2));
            ground.Run.Seconds(4);
            ground.Round();
            return guard.ap.data.Value;
        }).ToList());
        ground.Round();

        Assert.Equal((guard.ap.max.Value, true), (guard.ap.data.Value, guard.ap.max.Value > 0));
    }

    [Fact]
    public void Of_two_spores_at_one_step_only_one_is_spent()
    {
        Entity[] disruptors = [ground.Place("Disruptor", 5, 0), ground.Place("Disruptor", 5, 4)];
        Biomass = 4;
        ground.Use(disruptors[0], "LaySpore", At(5, 1));
        ground.Use(disruptors[1], "LaySpore", At(5, 3));
        var guard = ground.Dummy("LowGuard", 8, 2, facing: 270);

        ground.Walk(guard, 3, 2);

        Assert.Equal((At(6, 2), 1), (guard.CurrentTile, All("ControllerTrap").Count));
    }

    [Fact]
    public void A_spore_is_no_company_for_a_Striker()
    {
        All("Matriarch").Single().movement.TeleportUnit(At(10, 4).Transform);
        Biomass = 2;
        var (disruptor, striker) = (ground.Place("Disruptor", 7, 2), ground.Place("Striker", 2, 2));
        ground.Walk(striker, 3, 2);
        Assert.Equal(20, striker.dodge);

        ground.Use(disruptor, "LaySpore", At(5, 2));

        Assert.Equal(20, striker.dodge);
    }

    [Fact]
    public void A_Goliath_who_is_killed_at_his_meal_stays_dead()
    {
        var (goliath, guard) = (ground.Place("Goliath", 2, 2), ground.Dummy("LowGuard", 3, 2, facing: 90));
        Aim(goliath.abilities!.GetFirstAbilityInstance("Devour(Clone)")!, guard);
        ground.Run.Frames(10);

        goliath.health.data.Value = 0;
        ground.Run.Seconds(6);

        Assert.False(goliath.Alive() && goliath.IsAlive);
    }

    [Fact]
    public void A_roar_turns_all_who_hear_it_at_once()
    {
        var goliath = ground.Place("Goliath", 5, 2);
        List<Entity> guards = [.. Enumerable.Range(0, 8).Select(i => ground.Dummy("LowGuard", i < 4 ? 3 : 7, i % 4, i < 4 ? 270 : 90))];
        var start = Time.Now;

        ground.Use(goliath, "Roar");

        Assert.InRange(Time.Now - start, 0, 4);
        Assert.All(guards, guard => Assert.True(Maths.Angle(guard.Transform.Forward, goliath.Transform.Position - guard.Transform.Position) < 5));
    }

    [Fact]
    public void A_disruptor_alone_leaves_a_boss_two_turns_of_three()
    {
        var (disruptor, boss) = (ground.Place("Disruptor", 2, 2), ground.Dummy("Boss", 5, 2));
        var spore = disruptor.abilities!.GetFirstAbilityInstance("LaySpore(Clone)")!;
        Biomass = 20;

        Assert.Equal([false, true, true, false, true, true], Enumerable.Range(0, 6).Select(_ =>
        {
            if (spore.IsUsable)
                ground.Use(disruptor, "LaySpore", At(4, 2));
            ground.Run.Seconds(4);
            ground.Round();
            return boss.ap.data.Value > 0;
        }).ToList());
    }

    [Fact]
    public void A_thrall_shoots_at_his_own_for_one_turn()
    {
        var (disruptor, thrall, comrade) =
            (Upgraded("Disruptor", 0), ground.Place("LowGuard", 5, 2, facing: 90), ground.Dummy("LowGuard", 7, 2, facing: 90));

        ground.Use(disruptor, "Enthrall", thrall);
        ground.Round();

        Assert.True(Wounds(comrade) > 0);
        Assert.Equal((Faction.Human, 0), (thrall.faction, Wounds(disruptor)));
    }

    [Fact]
    public void A_jinx_halves_some_blows_and_never_lingers()
    {
        Upgraded("Disruptor", 1);
        var (grunt, guard) = (ground.Dummy("Grunt", 5, 2), ground.Dummy("LowGuard", 7, 2));
        guard.MainAttack!.damage = 4;
        var hits = new HashSet<int>();

        for (var i = 0; i < 15; i++)
        {
            grunt.SetHealth(10);
            ground.Strike(guard, grunt);
            hits.Add(Wounds(grunt));
            Assert.Equal(100, guard.MainAttack.damageMultiplier);
        }

        Assert.Equal([2, 4], hits.Order());
    }

    [Fact]
    public void A_leech_feeds_on_two_blows_in_a_round()
    {
        var (disruptor, grunt, guard) = (Upgraded("Disruptor", 2), ground.Dummy("Grunt", 5, 2), ground.Dummy("LowGuard", 6, 2));
        disruptor.health.data.Value = 1;

        for (var i = 0; i < 3; i++)
            ground.Strike(grunt, guard);

        Assert.Equal(3, disruptor.health.data.Value);
    }

    [Theory]
    [InlineData(3, 2, 0)]
    [InlineData(4, 0, 1)]
    public void A_husk_melts_into_its_neighbour_or_into_a_pile(int gruntAt, int atOnce, int piles)
    {
        var (husk, grunt) = (ground.Place("Husk", 2, 2), ground.Dummy("Grunt", gruntAt, 2));

        ground.Use(husk, "Slough");
        Assert.Equal((atOnce, piles), (Biomass, All("Pile").Count));
        ground.Walk(grunt, 2, 2);

        Assert.Equal(2, Biomass);
    }

    [Theory]
    [InlineData("abl_passive_thickHide3", 16, 6, 0)]
    [InlineData("abl_passive_longStride2", 10, 8, 0)]
    [InlineData("abl_passive_quickReflexes3", 10, 6, 15)]
    public void Mutagen_is_felt_at_once_and_counted_once_after_a_load(string name, int health, int points, int dodge)
    {
        ground.Dummy("Grunt", 2, 2).abilities!.AddAbility(Template($"abilities/{name}"));

        ground.Reload();

        var grunt = All("Grunt").Single();
        Assert.Equal((health, points, dodge), (grunt.health.data.Value, grunt.ap.data.Value, grunt.dodge));
    }

    [Fact]
    public void A_husk_walks_past_a_calm_guard()
    {
        var (husk, guard) = (ground.Place("Husk", 2, 2), ground.Place("LowGuard", 7, 2, facing: 270));

        ground.Walk(husk, 6, 3);
        ground.Round();

        Assert.Equal((Unit.AlertState.Calm, 0), (guard.unit!.alertState, Wounds(husk)));
    }

    [Fact]
    public void The_helmet_softens_the_first_hit_of_each_round_and_leaves_nothing_behind()
    {
        var (grunt, guard) = (Wearing("AccessoryGuardHelmet"), ground.Dummy("LowGuard", 4, 2));
        guard.MainAttack!.damage = 3;

        ground.Strike(guard, grunt);
        ground.Strike(guard, grunt);
        ground.Round();
        ground.Round();
        Assert.Equal((4, 2), (Wounds(grunt), grunt.armour.data.Value));
        grunt.entityAccessory!.RemoveCurrentAccessory();

        Assert.Equal(0, grunt.armour.data.Value);
    }

    [Fact]
    public void The_collar_answers_once_and_can_kill()
    {
        var (grunt, first, second) =
            (Wearing("AccessorySpikedCollar"), ground.Dummy("LowGuard", 4, 2), ground.Dummy("LowGuard", 4, 3));
        (first.MainAttack!.damage, first.health.data.Value) = (4, 2);

        ground.Strike(first, grunt);
        ground.Strike(second, grunt);

        Assert.Equal((false, 0), (first.IsAlive, Wounds(second)));
    }

    [Fact]
    public void The_crown_strengthens_those_who_begin_their_turn_near_it()
    {
        var (near, far) = (ground.Dummy("Grunt", 1, 2), ground.Dummy("Grunt", 7, 2));
        var wearer = Wearing("AccessoryQueensCrown");
        ground.Round();
        Assert.Equal((0, 1, 0), Bonuses());
        ground.Walk(wearer, 5, 2);
        Assert.Equal((0, 1, 0), Bonuses());
        ground.Round();
        Assert.Equal((0, 0, 1), Bonuses());

        (int, int, int) Bonuses() => (wearer.MainAttack!.damageBonus, near.MainAttack!.damageBonus, far.MainAttack!.damageBonus);
    }

    [Fact]
    public void The_crown_goes_along_with_an_evolution_and_leaves_no_zone_behind()
    {
        var (near, wearer) = (ground.Dummy("Grunt", 1, 2), Wearing("AccessoryQueensCrown"));
        wearer.abilities!.AddAbility(Template("abilities/Transform To Striker"));
        Biomass = 20;

        ground.Use(wearer, "Transform To Striker");
        ground.Run.Seconds(4);
        ground.Round();
        Assert.Equal(1, near.MainAttack!.damageBonus);
        ground.Walk(All("Striker").Single(), 6, 2);
        ground.Round();

        Assert.Equal(0, near.MainAttack.damageBonus);
    }

    [Fact]
    public void All_that_lasts_goes_on_after_a_load_and_ends_on_time()
    {
        var (disruptor, goliath, guard) =
            (ground.Place("Disruptor", 2, 2), ground.Place("Goliath", 1, 4), ground.Dummy("LowGuard", 7, 2));
        Wearing("AccessoryQueensCrown", 2, 0);
        Biomass = 2;
        ground.Use(disruptor, "Acid", guard);
        ground.Use(disruptor, "LaySpore", At(4, 3));
        GlobalEventsManager.Instance.onBoosterApply.Raise(Template("abilities/boosters/BoosterBiomass"),
            new() { stat = StatModEffect.Stat.Biomass, value = 3, turnDuration = 3 });
        ground.Run.Seconds(1);
        ground.Round();
        ground.Use(goliath, "Shell");
        ground.Run.Seconds(4);

        ground.Reload();
        Saves.AssertNothingIsLost();
        (goliath, guard, var grunt) = (All("Goliath")[0], All("Human")[0], All("Grunt")[0]);
        Assert.Equal((24, 3), (goliath.health.max.Value, grunt.biomassConsumeMultiplier));
        Assert.NotNull(goliath.Below<EffectSettings>());
        for (var i = 0; i < 3; i++)
            ground.Round();

        Assert.Equal((20, 6, 1), (goliath.health.max.Value, Wounds(guard), grunt.biomassConsumeMultiplier));
        Assert.False(goliath.Below<EffectSettings>().Alive() || guard.Below<EffectSettings>().Alive());
        ground.Walk(goliath, 1, 1);
        ground.Round();
        Assert.Equal(1, goliath.MainAttack!.damageBonus);
        grunt.health.data.Value = 0;
        ground.Round();
        Assert.Equal(0, goliath.MainAttack.damageBonus);
        ground.Walk(guard, 5, 2);
        Assert.Equal(0, guard.ap.max.Value);
    }
}
