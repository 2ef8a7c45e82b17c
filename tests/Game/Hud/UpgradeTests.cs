using Game;
using Game.Abilities;
using Game.Abilities.Effects;

public sealed class UpgradeTests : HudTest
{
    readonly BiomassUpgradeTree tree = Template("Tree").Add<BiomassUpgradeTree>();

    public UpgradeTests()
    {
        tree.SetSize(4, 1);
        for (var x = 0; x < 4; x++)
        {
            var upgrade = Template($"Upgrade {x}").Add<BiomassUpgrade>();
            upgrade.biomassCost = 10 * (x + 1);
            tree.SetUpgrade(x, 0, upgrade);
        }
        grunt.upgrades!.AddUpgradeTree(tree);
        Biomass.Value = 20;
        Select(grunt);
    }

    static List<BiomassUpgradeButton> Buttons => Hud.unitCard!.UpgradeButtons;
    static string States => string.Join(' ', Buttons.Where(button => button.Object.Active).Select(button => button.upgradeState));

    [Fact]
    public void Two_seconds_buy_one_upgrade_and_no_hold_buys_a_locked_one()
    {
        Assert.Equal("Unlocked Unlocked Locked", States);
        Hold(Buttons[0], 1.9f);
        Assert.Equal(20, Biomass.Value);
        Hold(Buttons[0], 5);
        Assert.Equal((10, "Purchased Locked Locked"), (Biomass.Value, States));

        Biomass.Value = 100;
        Hold(Buttons[1], 2.5f);
        Assert.Equal([tree.GetUpgrade(0, 0)!], grunt.upgrades!.unlockedUpgrades);
    }

    [Fact]
    public void A_controller_reads_an_upgrade_before_its_one_press_buys_it()
    {
        Give("Roar");
        Hud.unitCard!.RefreshUI();
        run.Press(Key.PadWest);
        run.Press(Key.PadUp);
        run.Press(Key.PadRight);
        Assert.Equal(Buttons[1].Object, Interface.Selected);
        Assert.Contains("Press to buy, or hold with the pointer", Words(Tooltips.Instance!.Panel!.Object));
        run.Seconds(0.5f);
        run.Press(Key.PadSouth);
        Assert.Equal("Locked Purchased Locked", States);
    }

    [Fact]
    public void Whoever_presses_in_vain_is_told_why()
    {
        Hold(Buttons[2], 0.2f);
        Assert.True(Menus.Shows("Too little biomass"));

        grunt.hidingSpot = Scenes.First<HidingSpot>();
        Buttons[0].UpdateSprite();
        Hold(Buttons[0], 0.2f);
        Assert.True(Menus.Shows("It has to come out of hiding first"));

        grunt.hidingSpot = null;
        Buttons[0].UpdateSprite();
        Hold(Buttons[0], 2.5f);
        Hold(Buttons[1], 0.2f);
        Assert.True(Menus.Shows("It takes only one of these"));
    }

    [Fact]
    public void A_hold_outlasts_news_of_the_battle_but_not_the_loss_of_its_biomass()
    {
        run.Point(Hand.MiddleOf(Buttons[1]));
        Signals.Press(Key.MouseLeft);
        run.Seconds(1);
        matriarch.ap.data.Subtract(1);
        run.Seconds(0.5f);
        Assert.Equal(0.75f, Hud.abilityBar!.turnSlider.Value, 0.03f);

        Biomass.Value = 19;
        run.Frames(2);
        Assert.False(Hud.abilityBar.turnSlider.Object.Active);
    }

    [Fact]
    public void A_level_bans_upgrades_and_whole_trees_and_makes_one_shimmer()
    {
        tree.GetUpgrade(1, 0)!.Ban();
        tree.GetUpgrade(2, 0)!.StartShimmer();
        Assert.Equal(("Unlocked Locked", true), (States, Buttons[2].shimmerEffect!.Active));
        tree.Ban();
        Assert.False(Hud.unitCard!.upgradesUI.Active);
        tree.Unban();
        tree.GetUpgrade(1, 0)!.Unban();
        Assert.Equal("Unlocked Unlocked Locked", States);
    }

    [Fact]
    public void Every_upgrade_in_the_game_tells_its_figures()
    {
        var told = Content.In("abilities").Where(address => address.EndsWith("/Upgrades", StringComparison.Ordinal))
            .SelectMany(address => Templates.Get(address)!.AllBelow<BiomassUpgrade>(inactive: true))
            .Select(upgrade => UpgradeTooltip.Of(upgrade, grunt)).ToList();
        Assert.Contains(told, text => text.Contains("Heals 1 whenever"));
        Assert.All(told, text => Assert.DoesNotMatch(@"\w\.[a-z]", text));
    }

    [Fact]
    public void The_tooltip_of_a_transformation_compares_the_new_unit_with_its_passives_counted_in()
    {
        var target = Template("Brute");
        var (brute, boost) = (target.Add<Entity>(), Template("Boost").Add<Ability>());
        (brute.health.max.baseValue, brute.ap.max.baseValue) = (grunt.health.max.Value, 1);
        target.Add<Game.AttackConfig>().damage = 4;
        target.Add<EntityAbilities>().startingAbilities.Add(boost);
        boost.abilityType = AbilityType.Passive;
        foreach (var (stat, value) in new[] { (StatModEffect.Stat.DamageBase, 2), (StatModEffect.Stat.DamageMultiplier, 50) })
        {
            var effect = boost.Object.Add<StatModEffect>();
            (effect.stat, effect.value) = (stat, value);
        }
        var change = Template("Change").Add<Ability>();
        change.Object.Add<TransformEffect>().transformConfig.Add(new() { toEntity = brute });
        tree.GetUpgrade(2, 0)!.unlockAbilities.Add(change);

        var text = Buttons[2].Tooltip;
        foreach (var part in new[] { $"{HudText.Bad}>30<", $"Health: {grunt.health.max.Value}<", "Armour: -",
            $"Damage: <color={HudText.Good}>9<", $"AP: <color={HudText.Bad}>1<" })
            Assert.Contains(part, text, StringComparison.Ordinal);
    }

    [Fact]
    public void It_tells_the_new_unit_as_it_is_at_the_players_level()
    {
        PlayerState.Instance.playerUnitLevels.unitLevels["Goliath"] = 5;
        var goliath = Templates.Get("units/Goliath")!.Get<Entity>()!;
        var change = Template("Change").Add<Ability>();
        change.Object.Add<TransformEffect>().transformConfig.Add(new() { toEntity = goliath });
        tree.GetUpgrade(2, 0)!.unlockAbilities.Add(change);

        Assert.Contains($"Health: <color={HudText.Good}>28<", Buttons[2].Tooltip, StringComparison.Ordinal);
    }
}

public sealed class UpgradeNavigationTests
{
    [Theory]
    [InlineData(1, 2, 5, 3)]
    [InlineData(2, 3, 1, 0)]
    [InlineData(2, 3, 2, 1)]
    [InlineData(0, 3, 0, -1)]
    public void Down_from_an_upgrade_never_leads_beyond_the_bar(int from, int upgrades, int abilities, int to) =>
        Assert.Equal(to, UnitCardTemplate.NavigateDownIndex(from, upgrades, abilities));
}

public sealed class MissionUpgradeTests
{
    [Fact]
    public void What_the_outpost_bans_and_points_out_outlasts_a_save()
    {
        using var run = new TestRun("Level_Outpost").Reloaded();
        run.Until(() => TurnManager.Instance.waitsForPlayer);
        Scenes.Object("Disruptor")!.Get<UIInfo>()!.Select();

        Assert.Equal([("Jinx", false), ("Leech", true)],
            HUD.Instance!.AllBelow<BiomassUpgradeButton>().Select(button => (button.upgrade!.Name, button.IsShimmering)));
    }
}
