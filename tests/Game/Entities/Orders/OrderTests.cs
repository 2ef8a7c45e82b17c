using Game;
using static Outpost;

/// <summary>What the first tap promises the second one does, and what can't be done is told in words.</summary>
public sealed class OrderTests
{
    static List<string> Notes =>
        InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>().ConvertAll(note => note.Text);

    static string Told(string term, params object[] names) => LocaliseUtil.Format(term, names);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_Goliath_in_his_shell_is_promised_no_blow_and_says_why(bool inGroup)
    {
        using var run = Raid.Begin("Level_3_Reactor");
        var goliath = Raid.Swarm.Find(alien => alien.Name == "Goliath")!;
        var guard = Raid.Garrison.Find(human => human.Name == "LowGuard")!;
        Put(goliath, "5 2");
        Put(guard, "6 2 90");
        run.LookRound();
        run.Orders.Use(goliath.abilities!.GetFirstAbilityInstance("Shell")!, goliath.Object);
        GroupAttack.Instance.ToggleGroupAttack(inGroup);

        run.PointAt(goliath.Object);
        run.PointAt(guard.Object);
        Assert.Equal((false, true), (HUD.Instance!.damagePreview!.uiParent!.Active, Notes.Contains(Told("ui/battle/held"))));
        run.Seconds(4);
        run.Confirm(guard.Object);
        Assert.Contains(Told("ui/battle/held"), Notes);
    }

    /// <summary>The alien is selected, by clicks as all that follows.</summary>
    static (TestRun Run, Entity Alien, Entity Guard) Face(string type)
    {
        var run = Raid.Begin("Level_3_Reactor");
        run.Orders = new PointerOrders(run);
        var (alien, guard) = (Raid.Swarm.Find(one => one.Name == type)!, Raid.Garrison.Find(human => human.Name == "LowGuard")!);
        Put(alien, "5 2");
        Put(guard, "7 2 90");
        guard.SetHealth(60);
        run.LookRound();
        run.PointAt(alien.Object);
        return (run, alien, guard);
    }

    [Theory]
    [InlineData("Striker", "abl_active_swmOverwatch")]
    [InlineData("Goliath", "Shell")]
    [InlineData("Goliath", "Roar")]
    [InlineData("Striker", "Razor")]
    public void What_a_blow_would_do_is_shown_anew_after_anything_else_that_the_alien_does(string type, string deed)
    {
        var (run, alien, guard) = Face(type);
        using var _ = run;
        ProvingGround.Biomass = 99;
        run.PointAt(guard.Object);
        var number = HUD.Instance!.damagePreview!.uiParent!;
        Assert.True(number.Active);

        if (alien.abilities!.GetFirstAbilityInstance(deed).OrNone() is { } ability)
            run.Orders.Use(ability, alien.Object);
        else
            run.Grip.Press(Hand.MiddleOf(HUD.Instance.unitCard!.UpgradeButtons[0]), until: () => alien.upgrades!.unlockedUpgrades.Count > 0, 3);
        run.Frames(2);
        Assert.False(number.Active);

        run.PointAt(guard.Object);
        Assert.Equal((guard.Object, 60), (Tarnwick.FindInteractableObjects.Instance.Interactable, guard.health.data.Value));
    }

    [Fact]
    public void Who_is_called_back_from_lying_in_wait_strikes_only_once_the_blow_has_been_shown()
    {
        var (run, striker, guard) = Face("Striker");
        using var _ = run;
        var wait = striker.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!;
        run.Orders.Use(wait, striker.Object);
        run.PointAt(guard.Object);

        run.Grip.Press(Scenes.All<EntityAbilityButton>().Find(button => button.Ability == wait)!);
        run.Until(() => striker.HasAA);
        run.PointAt(guard.Object);

        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active);
    }

    [Theory]
    [InlineData("somebody stands between", "ui/battle/in_the_way")]
    [InlineData("it is far off", "tips/hiding/too_far")]
    [InlineData("no alien has seen it", "ui/battle/unseen")]
    [InlineData("another's order ends there", "ui/battle/place_taken")]
    [InlineData("the group doesn't hide", "ui/battle/not_with_the_group")]
    [InlineData("it hides, and the group is to walk", "ui/battle/only_out_to_strike")]
    public void A_refusal_names_the_true_reason(string why, string term)
    {
        using var ground = new ProvingGround();
        Entity grunt = ground.Place("Grunt", 2, 2), other = ground.Place("Grunt", 5, 0);
        Component target = why == "the group doesn't hide" ? Scenes.All<HidingSpot>().Single() : At(4, 2);
        if (why.StartsWith("it hides", StringComparison.Ordinal))
            ground.Do(grunt, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());
        switch (why)
        {
            case "somebody stands between":
                for (var y = 0; y < 5; y++)
                    ground.Place("Striker", 3, y);
                break;
            case "it is far off":
                grunt.SetActionPoints(1);
                break;
            case "no alien has seen it":
                At(4, 2).tileFOW.fowState = TileVisibilityState.Blackout;
                break;
            default:
                FogOfWarManager.Instance!.Recalculate(revealAll: true);
                GroupAttack.Instance.ToggleGroupAttack(true);
                break;
        }
        if (why == "another's order ends there")
            ground.Do(other, DefaultActions.Instance.move, target);

        var order = Order.For(grunt, target.Object);
        var told = Told(term, why == "another's order ends there" ? "Grunt" : "Striker");
        Assert.Equal((false, told), (order.IsPossible, LocaliseUtil.TextOrTerm(order.Refusal!)));
        Tarnwick.FindInteractableObjects.Instance.Select(grunt.Object);
        grunt.commands!.OnCommand(target.Object);
        Assert.Contains(told, Notes);

        Tarnwick.FindInteractableObjects.Instance.HoverEnter(target.Object);
        Assert.Equal(why == "somebody stands between" ? 1 : 0, ProvingGround.All("Alien").Count(IsMarked));

        Tarnwick.FindInteractableObjects.Instance.ResetSelections();
        Assert.DoesNotContain(ProvingGround.All("Alien"), IsMarked);

        static bool IsMarked(Entity unit) => unit.Name == "Striker"
            && unit.uiInfo!.highlight.OrNone() is { GlowColor.A: > 0, Selected: false, Hovered: false };
    }

    [Fact]
    public void Who_is_shut_into_a_locker_learns_which_of_two_friends_has_to_go()
    {
        using var ground = new ProvingGround();
        Entity striker = ground.Place("Striker", 1, 0), guard = ground.Place("LowGuard", 5, 2);
        ground.Do(striker, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());
        var grunt = ground.Place("Grunt", 1, 0);
        ground.Place("Disruptor", 1, 1);

        foreach (var target in new[] { guard.Object, At(4, 2).Object })
        {
            var order = Order.For(striker, target);
            Assert.Equal(("Grunt stands in the way", grunt), (order.Refusal, order.Barrier));
        }
    }
}
