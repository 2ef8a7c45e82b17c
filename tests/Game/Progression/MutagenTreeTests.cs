using Game;
using Game.Abilities.Effects;
using Game.Mutagen;
using static Campaign;
using static Menus;

public class MutagenTreeTests
{
    static MutagenManager Manager => Singleton.GetSingletonOfType<MutagenManager>()!;
    static string[] Taken => [.. Manager.slots.Where(slot => slot.active).Select(slot => slot.Name)];

    [Fact]
    public void Slots_are_bought_in_order_while_mutagen_lasts_released_together_and_charged_once()
    {
        using var run = Tree(mutagen: 240);
        Assert.True(Shows("220"), "A free slot shows what it will cost.");
        foreach (var name in (string[])["Thirst", "IronWomb", "Thirst", "Scuttle"])
            run.Choose(name, seconds: 0.1f);
        Assert.Equal(["IronWomb", "Thirst"], Taken);
        Assert.Equal(10, Manager.AvailableMutagen);
        Assert.Single(Scenes.All<MutagenUpgradeConnection>(), link => link.unlockedConnection.enabled);

        run.Choose("IronWomb");
        Assert.Equal(240, Manager.AvailableMutagen);
        run.Choose("IronWomb");
        Assert.Equal(150, Manager.AvailableMutagen);
    }

    [Theory]
    [InlineData(100, "IronWomb")]
    [InlineData(80, "Scuttle")]
    [InlineData(0, "Keep")]
    public void Keys_begin_at_the_first_thing_that_can_be_done(int mutagen, string first)
    {
        using var run = Tree(mutagen);
        run.Press(Key.Down);
        run.Frames(3);
        Assert.Equal(first, Interface.Selected.OrNone()?.Name);
    }

    [Fact]
    public void Revert_goes_back_to_what_was_kept_and_that_is_on_the_disk()
    {
        string folder;
        using (var run = Tree(mutagen: 240))
        {
            run.Choose("Scuttle");
            run.Choose("Keep");
            run.Reach("CampaignMenu");
            run.Choose("Computer/Tree");
            run.Reach("MutagenMenu");
            Assert.False(Shows("Deploy"));
            run.Choose("Scuttle");
            run.Choose("Blur");
            run.Choose("Revert");
            Assert.Equal(["Scuttle"], Taken);
            folder = UserFolder.Path;
        }
        using var next = new TestRun("MainMenu", userFolder: folder);
        next.Choose("Continue");
        next.UntilBack(() => IsIn("CampaignMenu") && !IsIn("Loading"));
        Assert.Equal(["Scuttle"], Taken);
    }

    [Fact]
    public void A_mission_gives_each_kind_what_was_bought_for_it_and_other_battles_do_not()
    {
        using var run = Tree(mutagen: 0);
        Manager.slots.ForEach(slot => Assert.True(slot.TryActivate()));
        run.Open(OutpostScene);
        Assert.Equal((18, 7, 6), (Unit("Matriarch").health.data.Value, Unit("Grunt").ap.data.Value, Unit("Grunt").health.data.Value));

        Progress.missions.Clear();
        run.Open(OutpostScene);
        Assert.Equal(14, Unit("Matriarch").health.data.Value);

        static Entity Unit(string kind) => Scenes.All<Entity>().First(unit => unit.identifier == kind);
    }

    [Theory]
    [InlineData("Disruptor")]
    [InlineData("Striker")]
    [InlineData("Goliath")]
    public void A_new_shape_is_as_strong_as_tooltip_and_card_promise(string shape)
    {
        using var run = Tree(mutagen: 0);
        Manager.slots.ForEach(slot => Assert.True(slot.TryActivate()));
        run.Open(LoadLevel.MenuScene);
        run.UntilBack(() => PlayerState.Instance.IsInitialized);
        foreach (var learned in new[] { "ThickHide", "LongStride" })
            PlayerState.Instance.UserMutagenUpgrades.Add(new() { id = shape + learned, currentLevel = 1 });
        run.Open(OutpostScene);
        var grunt = Scenes.All<Entity>().First(unit => unit.identifier == "Grunt");
        GlobalEventsManager.Instance.onBoosterApply.Raise(ProvingGround.Template("abilities/boosters/BoosterHealth"),
            new() { stat = StatModEffect.Stat.Health, value = 3, turnDuration = 3 });
        run.Seconds(1);
        var upgrade = new SceneObject("Evolve", new Transform()).Add<BiomassUpgrade>();
        upgrade.unlockAbilities.Add(ProvingGround.Template($"abilities/Transform To {shape}"));
        var promise = UpgradeTooltip.Of(upgrade, grunt);
        Entity? heir = null;
        GlobalEventsManager.Instance.onEntityTransformed.Add((_, born) => heir = born);

        ProvingGround.Biomass = 30;
        grunt.abilities!.AddAbility(upgrade.unlockAbilities[0]);
        var change = grunt.abilities.GetAbility(upgrade.unlockAbilities[0])[0];
        var card = change.Description;
        ProvingGround.Aim(change, grunt);
        run.Until(() => heir.Alive());
        run.Seconds(2);

        Assert.Matches($@"Health: (<[^>]+>)?{heir!.health.max.Value}<", promise);
        Assert.Matches($@"AP: (<[^>]+>)?{heir.ap.max.Value}<", promise);
        Assert.Contains($"<b>{heir.health.max.Value}</b> health, <b>{heir.MainAttack!.Damage}</b> damage", card, StringComparison.Ordinal);
    }

    [Fact]
    public void Levels_add_up_and_a_revert_brings_a_released_slot_back_with_its_level()
    {
        using var run = Tree(mutagen: 1000);
        var slot = Manager.slots[0];
        slot.upgrade!.effects.Add(new() { cost = 35 });
        Assert.Equal((0, 90, 0), (slot.cost, slot.peekCost, slot.CurrentLevel));
        for (var i = 0; i < 3; i++)
            Assert.True(slot.TryActivate());
        Manager.SaveSlotConfiguration();
        slot.TryDeactivate(withDependents: true);
        Manager.RevertSlotConfiguration();
        Assert.Equal((2, true, 875), (slot.CurrentLevel, slot.FullyUpgraded, Manager.AvailableMutagen));
    }

    [Fact]
    public void Links_are_followed_sixteen_deep()
    {
        using var run = Tree(mutagen: 0);
        var chain = Manager.slots = [.. Enumerable.Range(0, 18).Select(i => new SceneObject($"{i}").Add<MutagenUpgradeSlot>())];
        foreach (var (i, slot) in chain.Index())
            (slot.active, slot.prerequisites) = (true, i == 0 ? [] : [chain[i - 1]]);
        Assert.Equal((true, false), (chain[16].ArePrerequistitesMet(), chain[17].ArePrerequistitesMet()));
        chain[0].TryDeactivate(withDependents: true);
        Assert.Equal(["17"], Taken);
    }

    [Fact]
    public void The_tooltip_names_what_is_missing_in_red()
    {
        using var run = Tree(mutagen: 100);
        var tooltip = Scenes.All<MutagenUpgradeTooltip>().First(tip => tip.Name == "Thirst");
        run.Point(Hand.MiddleOf(tooltip));
        run.Frames(2);
        Assert.True(Shows("Any wound will do") && Shows($"<color={HudText.Bad}>Requires: Iron Womb</color>"));
        run.Choose("IronWomb");
        Assert.Contains("<tooltip=requirements>Requires: Iron Womb\n<", tooltip.GetTooltip());
    }

    static TestRun Tree(int mutagen) => Board(() =>
        (Of(OutpostScene).completed, Of(OutpostScene).recentMissionStats.totalMutagen) = (true, mutagen), "MutagenMenu");
}
