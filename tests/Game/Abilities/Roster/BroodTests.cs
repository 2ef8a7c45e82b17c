using Game;
using Tarnwick;
using static ProvingGround;

/// <summary>What the Matriarch and her Grunts can do.</summary>
public sealed class BroodTests : IDisposable
{
    readonly ProvingGround ground = new();

    public void Dispose() => ground.Dispose();

    void Buy(Entity unit, string name)
    {
        unit.upgrades!.AddUpgrade(unit.upgrades.FinalUpgradeTree.All().Single(upgrade => upgrade.Name == name));
        ground.Run.Frames(2);
        ground.Settle();
    }

    void Evolve(Entity grunt, string into)
    {
        grunt.abilities!.AddAbility(Template($"abilities/Transform To {into}"));
        ground.Use(grunt, $"Transform To {into}");
    }

    [Fact]
    public void Her_first_brood_pays_for_one_grunt_and_a_load_gives_no_second()
    {
        var mother = ground.Place("Matriarch", 2, 2);
        ground.Dummy("LowGuard", 1, 2);
        Assert.Equal((3, 7), (Biomass, Pickable(mother, "abl_active_spawnGrunt").Count));

        ground.Use(mother, "abl_active_spawnGrunt", At(3, 3));
        Assert.Equal((At(3, 3), 5), (All("Grunt").Single().CurrentTile, mother.ap.data.Value));
        Assert.True(At(3, 3).pathNode.IsObstructedByEntity(mother));
        ground.Run.Frames(2);
        ground.Reload();
        ground.Settle();

        Assert.Equal(0, Biomass);
        Assert.True(All("Grunt").Single().abilities!.HasAbilityInstance("Lure"));
    }

    [Fact]
    public void Who_is_saved_in_the_frame_of_its_hatching_gets_its_abilities_at_the_load()
    {
        var mother = ground.Place("Matriarch", 2, 2);
        Aim(mother.abilities!.GetFirstAbilityInstance("abl_active_spawnGrunt")!, At(3, 3));
        ground.Run.Until(() => All("Grunt").Count == 1, seconds: 10);
        Assert.Empty(All("Grunt").Single().abilities!.Instances);

        ground.Reload();
        ground.Settle();

        var abilities = All("Grunt").Single().abilities!;
        Assert.Equal([.. abilities.startingAbilities, .. abilities.gruntUpgrades],
            abilities.Instances.Select(ability => ability.Prefab));
    }

    [Fact]
    public void She_mends_friends_near_her()
    {
        Entity[] units = [ground.Place("Matriarch", 2, 2), ground.Place("Grunt", 4, 2), ground.Place("Grunt", 5, 2),
            ground.Dummy("LowGuard", 1, 2)];
        foreach (var unit in units)
            unit.health.data.Value = 2;

        ground.Use(units[0], "Mend");

        Assert.Equal([5, 5, 2, 2], units.Select(unit => unit.health.data.Value));
    }

    [Fact]
    public void She_can_only_mend_where_somebody_near_her_is_hurt_or_dazzled()
    {
        var (mother, near, far) = (ground.Place("Matriarch", 2, 2), ground.Place("Grunt", 4, 2), ground.Place("Grunt", 5, 2));
        var mend = mother.abilities!.GetAbilityInstance("Mend")[0];
        far.health.data.Subtract(1);
        Assert.False(mend.IsUsable);
        near.health.data.Subtract(1);
        Assert.True(mend.IsUsable);
        near.health.data.Add(1);
        near.abilities!.AddAbility(Template("abilities/humans/Dazzled"));
        Assert.True(mend.IsUsable);
    }

    [Fact]
    public void Who_is_mended_has_back_the_points_that_a_flashbang_took()
    {
        var (mother, near, far) = (ground.Place("Matriarch", 2, 2), ground.Place("Grunt", 4, 2), ground.Place("Grunt", 5, 2));
        near.abilities!.AddAbility(Template("abilities/humans/Flashed"));
        far.abilities!.AddAbility(Template("abilities/humans/Flashed"));
        ground.Round();
        ground.Walk(near, 3, 2);

        ground.Use(mother, "Mend");

        Assert.Equal((5, 3), (near.ap.data.Value, far.ap.data.Value));
        Assert.Equal((false, true), (near.Below<EffectSettings>().Alive(), far.Below<EffectSettings>().Alive()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void She_possesses_a_researcher_and_no_guard_and_he_joins_the_others(bool inGroup)
    {
        var (mother, researcher) = (ground.Place("Matriarch", 2, 2), ground.Dummy("Civilian", 3, 2));
        ground.Dummy("LowGuard", 1, 2);
        Assert.Equal([researcher.Object], Pickable(mother, "Possess"));
        GroupAttack.Instance.ToggleGroupAttack(inGroup);

        ground.Use(mother, "Possess", researcher);

        var husk = All("Husk").Single();
        Assert.Equal((At(3, 2), inGroup, 1, 0), (husk.CurrentTile, husk.isGroupAttacking, Biomass, All("Civilian").Count));
    }

    [Fact]
    public void Her_upgrades_hatch_further_rally_her_friends_and_heal_her_among_them()
    {
        var (mother, near) = (ground.Place("Matriarch", 2, 2), ground.Place("Grunt", 2, 3));
        ground.Place("Grunt", 1, 2);
        mother.upgrades!.FinalUpgradeTree.All().ForEach(upgrade => Buy(mother, upgrade.Name));
        mother.health.data.Value = 5;
        ground.Reload();
        ground.Settle();
        (mother, near) = (All("Matriarch").Single(one => one.CurrentTile == At(2, 2)), All("Grunt")[0]);
        Assert.Equal(3, mother.upgrades!.unlockedUpgrades.Living().Count);

        ground.Use(mother, "abl_active_spawnGrunt", At(6, 2));
        Assert.Equal((8, 5), (near.ap.data.Value, mother.ap.data.Value));
        ground.Round();

        Assert.Equal((6, 7), (near.ap.data.Value, mother.health.data.Value));
    }

    [Theory]
    [InlineData("Disruptor", 16)]
    [InlineData("Striker", 20)]
    [InlineData("Goliath", 26)]
    public void A_grunt_evolves_with_its_wounds_and_its_place_and_is_selected(string into, int price)
    {
        var grunt = ground.Place("Grunt", 4, 2);
        grunt.health.data.Subtract(2);
        FindInteractableObjects.Instance.Select(grunt.Object);
        Biomass = 30;

        Evolve(grunt, into);

        var heir = All(into).Single();
        Assert.Equal((heir.health.max.Value - 2, At(4, 2), 30 - price), (heir.health.data.Value, heir.CurrentTile, Biomass));
        Assert.Equal(heir.Object, FindInteractableObjects.Instance.Selectable);
        Assert.False(heir.abilities!.HasAbilityInstance("Lure"));
    }

    [Fact]
    public void Who_evolves_while_it_lies_in_wait_bites_all_the_same_and_gets_up_again()
    {
        var (caller, biter) = (ground.Place("Grunt", 1, 2), ground.Place("Grunt", 6, 1));
        var guard = ground.Place("LowGuard", 9, 2, facing: 90);
        guard.vision!.range.Value = 0;
        Biomass = 16;
        ground.Use(biter, "abl_active_swmOverwatch");
        Evolve(biter, "Disruptor");
        ground.Run.Frames(1);
        var heir = All("Disruptor").Single();
        var bitten = new List<Entity>();
        heir.events.onAttack.Add((_, victim) => bitten.Add(victim));
        Assert.Equal(heir.uiInfo!.OverwatchTile, Scenes.All<OverwatchTile>().Single().Object);

        ground.Use(caller, "Lure", At(6, 2));
        ground.Round();

        Assert.Equal([guard], bitten);
        Assert.Equal((false, 0), (heir.AniController!.GetBool("InOverwatch"), Scenes.All<OverwatchTile>().Count));
    }

    [Fact]
    public void Who_evolves_forgets_its_order_for_the_group_and_stands_at_ease()
    {
        var grunt = ground.Place("Grunt", 6, 1);
        ground.Place("Grunt", 1, 2);
        Biomass = 16;
        GroupAttack.Instance.ToggleGroupAttack(true);
        ground.Walk(grunt, 8, 1);
        Assert.True(grunt.actions!.HasOrder);

        Evolve(grunt, "Disruptor");

        Assert.False(All("Disruptor").Single().AniController!.GetBool("InOverwatch"));
        Assert.Equal((0, false), (GroupAttack.Instance.commandedEntities.Count, GroupAttack.Instance.executionButton!.Active));
    }

    [Fact]
    public void Nobody_evolves_inside_a_locker()
    {
        var grunt = ground.Place("Grunt", 1, 0);
        Biomass = 30;
        ground.Do(grunt, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());

        Assert.False(grunt.abilities!.CreateAbility(Template("abilities/Transform To Goliath"))!.IsUsable);
    }

    [Fact]
    public void The_second_disruptor_pays_the_dynasty_once()
    {
        Biomass = 48;
        foreach (var (x, left) in new[] { (2, 32), (4, 20), (6, 4) })
        {
            Evolve(ground.Place("Grunt", x, 2), "Disruptor");
            Assert.Equal((left, x == 4), (Biomass, Menus.Shows("Two Disruptors bring biomass.")));
            ground.Run.Seconds(4);
        }
    }

    [Fact]
    public void A_dead_disruptor_founds_no_dynasty()
    {
        ground.Place("Disruptor", 2, 2).health.data.Value = 0;
        ground.Run.Seconds(5);
        Biomass = 16;
        Evolve(ground.Place("Grunt", 6, 2), "Disruptor");
        Assert.Equal(0, Biomass);
    }

    [Fact]
    public void A_lure_is_heard_where_it_was_aimed_by_the_guard_near_that()
    {
        var (grunt, near, far) = (ground.Place("Grunt", 1, 2), ground.Dummy("LowGuard", 8, 2), ground.Dummy("LowGuard", 10, 0));
        var heard = new List<(Entity, Tile?, HearingSystem.SoundType)>();
        foreach (var guard in new[] { near, far })
            guard.events.onSoundHeard.Add((_, where, kind) => heard.Add((guard, where, kind)));

        ground.Use(grunt, "Lure", At(6, 2));

        Assert.Equal([(near, At(6, 2), HearingSystem.SoundType.Investigatable)], heard);
    }

    [Fact]
    public void Who_has_seen_an_alien_hide_follows_a_lure_all_the_same()
    {
        var (grunt, hidden) = (ground.Place("Grunt", 9, 4), ground.Place("Grunt", 1, 0));
        var guard = ground.Place("LowGuard", 4, 0, facing: 270);
        Assert.Contains(hidden, guard.vision!.EnemiesInVision);
        ground.Do(hidden, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());
        Assert.Empty(guard.vision.EnemiesInVision);

        ground.Use(grunt, "Lure", At(6, 2));

        Assert.Equal(At(6, 2), guard.unit!.TileToInvestigate);
    }

    [Fact]
    public void A_lured_guard_walks_into_the_bite_of_one_who_lies_in_wait()
    {
        var (caller, biter) = (ground.Place("Grunt", 1, 2), ground.Place("Grunt", 6, 1));
        var guard = ground.Place("LowGuard", 9, 2, facing: 90);
        ground.Use(biter, "abl_active_swmOverwatch");
        var bitten = new List<Entity>();
        biter.events.onAttack.Add((_, victim) => bitten.Add(victim));
        // Blind, or he would shoot from where he turns.
        guard.vision!.range.Value = 0;

        ground.Use(caller, "Lure", At(6, 2));
        ground.Round();

        Assert.Equal([guard], bitten);
    }

    [Fact]
    public void A_grunt_bursts_on_the_humans_beside_it()
    {
        var grunt = ground.Place("Grunt", 2, 2);
        Entity[] others = [ground.Dummy("LowGuard", 3, 3), ground.Dummy("LowGuard", 4, 2), ground.Dummy("Grunt", 1, 2)];
        Buy(grunt, "Burst");

        grunt.health.data.Value = 0;
        ground.Settle();

        Assert.Equal([5, 10, 10], others.Select(unit => unit.health.data.Value));
    }

    [Fact]
    public void A_grunt_that_begins_its_turn_beside_a_friend_is_fierce_in_it()
    {
        var (grunt, friend) = (ground.Place("Grunt", 2, 2), ground.Place("Grunt", 5, 2));
        Buy(grunt, "Pack");
        ground.Place("Spore", 1, 2);
        ground.Round();
        ground.Walk(friend, 3, 2);
        Assert.Equal(0, grunt.MainAttack!.damageBonus);

        ground.Round();
        ground.Walk(friend, 5, 2);
        Assert.Equal(2, grunt.MainAttack.damageBonus);
        ground.Round();

        Assert.Equal(0, grunt.MainAttack.damageBonus);
    }

    [Fact]
    public void A_moult_that_was_bought_costs_nothing_more()
    {
        var grunt = ground.Place("Grunt", 2, 2);
        Buy(grunt, "Moult");
        ground.Use(grunt, "Moult");
        Assert.Equal((0, At(2, 2), 0), (All("Grunt").Count, All("Striker").Single().CurrentTile, Biomass));
    }

    [Theory]
    [InlineData("Grunt")]
    [InlineData("Husk")]
    public void A_lure_leaves_with_the_throw_of_whoever_has_it(string type)
    {
        var thrower = ground.Place(type, 2, 2);
        var isThrown = false;
        thrower.AniController!.onAniEvent.Add(name => isThrown |= name == "Cast");
        ground.Use(thrower, "Lure", At(4, 2));
        Assert.True(isThrown);
    }
}
