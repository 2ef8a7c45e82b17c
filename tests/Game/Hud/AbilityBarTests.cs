using Game.Abilities;

public sealed class AbilityBarTests : HudTest
{
    static List<EntityAbilityButton> Buttons => Hud.abilityBar!.Buttons.FindAll(button => button.Object.Active);

    int Spent => grunt.ap.max.Value - grunt.ap.data.Value;

    [Fact]
    public void The_first_ten_abilities_by_their_order_get_a_button_and_a_number_and_the_buttons_serve_the_next_unit()
    {
        Give("Unlisted", ability => ability.displayOnAbilityBar = false);
        Give("Evolve", ability => (ability.sortOrder, ability.abilityGroup) = (2, "Transform"));
        foreach (var name in "ABCDEFGHIJK")
            Give($"{name}", ability => ability.sortOrder = name == 'C' ? 1 : 3);
        Select(grunt);

        Assert.Equal("1C 2Evolve 3A 4B 5D 6E 7F 8G 9H 0I",
            string.Join(' ',
                Buttons.Select(button => button.abilityNumberText.Text + button.Ability!.Name.Replace("(Clone)", ""))));
        Assert.Equal([Buttons[1].Object], Hud.abilityBar!.upgradeslayoutGroup.Object.Children);
        run.Press(Key.Zero);
        run.Until(() => Spent == 1);

        Select(guard);
        Assert.Equal((true, 0), (Hud.unitCard!.Object.Active, Buttons.Count));
        Select(matriarch);
        Assert.Equal(10, Hud.abilityBar.Buttons.Count);
        Assert.All(Buttons, button => Assert.Equal(matriarch, button.Ability!.User));
        Taps.Deselect(matriarch.Object);
        Assert.False(Hud.unitCard.Object.Active);
    }

    [Fact]
    public void An_instant_ability_needs_a_long_hold_and_then_cools_down_in_grey()
    {
        Give("Roar", ability => ability.cooldown = 2);
        Select(grunt);
        var button = Buttons.Single();

        Hold(button, 1);
        Assert.Equal((0, false), (Spent, Hud.abilityBar!.turnSlider.Object.Active));
        Assert.EndsWith("Hold its button until the bar is full", Notes());
        Hold(button, 1.7f);
        run.Seconds(4);
        run.Press(Key.One);
        run.Frames(2);
        Assert.EndsWith("It isn't ready for that again yet", Notes());
        Assert.Equal((1, false, 1, "2|1"), (Spent, button.Button.Interactable, button.abilityImage.Grey, Words(button.Object)));

        EndTurn();
        EndTurn();
        Assert.Equal((true, 0, "1"), (button.Button.Interactable, button.abilityImage.Grey, Words(button.Object)));

        static string Notes() => Words(InfoNotificationManager.Instance!.notificationAreaParent!);
    }

    [Fact]
    public void A_key_starts_a_pick_which_locks_all_else_until_a_click_on_its_button_cancels_it()
    {
        var spit = Give("Spit", picks: true);
        Give("Roar");
        Select(grunt);

        run.Press(Key.One);
        run.Frames(2);
        Assert.True(spit.isPicking);
        Assert.Equal([true, false], Buttons.Select(button => button.Button.Interactable));
        Assert.False(Shown("EndTurn").Active);

        run.Click(Buttons[0]);
        run.Seconds(0.5f);
        Assert.Equal((false, 0, true), (spit.isPicking, Spent, Shown("EndTurn").Active));
        Assert.Equal([true, true], Buttons.Select(button => button.Button.Interactable));
    }

    [Theory]
    [InlineData("paused")]
    [InlineData("spent")]
    [InlineData("locked by a lesson")]
    public void A_key_does_nothing_while_the_ability_is_out_of_reach(string why)
    {
        var spit = Give("Spit", picks: true);
        Select(grunt);
        if (why == "paused")
            TimeManager.Instance.Pause();
        else if (why == "spent")
            grunt.ap.data.Value = 0;
        else
            Hud.tutorialInstantiatedButtonHandler!.EnableTutorialEntityAbilityButtons(false);
        run.Frames(1);

        run.Press(Key.One);
        Assert.Equal((false, false), (Buttons[0].Button.Interactable, spit.isPicking));
    }

    [Fact]
    public void The_tooltip_names_every_cost_and_reddens_the_one_that_is_lacking()
    {
        Give("Spit", ability => (ability.apCost, ability.attackActionCost, ability.biomassCost, ability.cooldown) =
            (2, 1, 500, 3));
        Select(grunt);
        run.Point(Hand.MiddleOf(Buttons[0]));

        Assert.EndsWith($"<b>Cost: </b>2 AP, 1 attack, <color={HudText.Bad}>500 biomass</color>|Cooldown in turns|3",
            Words(Tooltips.Instance!.Panel!.Object), StringComparison.Ordinal);
    }

    [Fact]
    public void A_controller_enters_the_bar_at_the_first_usable_ability_and_leaves_it_by_using_that()
    {
        Give("Dear", ability => ability.apCost = 99);
        Give("Roar");
        Select(grunt);
        var bar = Hud.abilityBar!;
        bar.ControllerUseAbilityBar(true);
        Assert.False(bar.AbilityBarActive);

        run.Press(Key.PadWest);
        Assert.Equal(Buttons[1].Object, Interface.Selected);
        run.Press(Key.PadSouth);
        run.Until(() => Spent == 1);
        Assert.Equal((false, null), (bar.AbilityBarActive, Interface.Selected));
    }

    [Fact]
    public void Whoever_aims_by_controller_has_the_pointer_until_he_calls_it_off()
    {
        var spit = Give("Spit", picks: true);
        Give("Claws", ability => ability.abilityType = AbilityType.Passive);
        Select(grunt);
        run.Press(Key.PadWest);
        run.Press(Key.PadSouth);
        run.Frames(2);
        // Neither leads away from what he does.
        run.Press(Key.PadWest);
        run.Press(Key.PadUp);
        Assert.Equal((true, true, null), (spit.isPicking, TarnwickCursor.isVisible, Interface.Selected));

        var before = Input.Pointer;
        run.Hold(Key.RightStickUp, 0.2f);
        Assert.True(Input.Pointer.Y > before.Y);
        run.Press(Key.PadEast);
        run.Frames(2);
        Assert.Equal((false, true), (spit.isPicking, TarnwickCursor.isVisible));
    }

    [Fact]
    public void What_a_controller_has_come_to_is_framed_and_read_until_its_way_back_gives_it_the_pointer()
    {
        Give("Spit", ability => ability.description = "Wet.", picks: true);
        Give("Claws", ability => (ability.abilityType, ability.passiveDescription) = (AbilityType.Passive, "Sharp."));
        Select(grunt);
        var frame = Scenes.First<ChosenFrame>()!.Get<Picture>()!;
        run.Press(Key.PadWest);
        AssertShown(Buttons[0], "Wet.");
        run.Press(Key.PadEast);
        run.Frames(2);
        Assert.Equal((false, true, false), (frame.enabled, TarnwickCursor.isVisible, TimeManager.Instance.paused));

        run.Press(Key.PadUp);
        AssertShown(PassiveAbilityGrid.Instance!.ActiveNodes[0], "Sharp.");
        run.Press(Key.PadWest);
        Assert.Equal((true, false), (Hud.abilityBar!.AbilityBarActive, PassiveAbilityGrid.Instance.IsGridActive));

        void AssertShown(Component chosen, string words)
        {
            run.Seconds(0.5f);
            Assert.Equal((true, Hand.MiddleOf(chosen)), (frame.enabled, Hand.MiddleOf(frame)));
            Assert.Contains(words, Words(Tooltips.Instance!.Panel!.Object));
        }
    }

    /// <summary>Else Enter would use the ability, and not end the turn.</summary>
    [Theory]
    [InlineData(Key.W)]
    [InlineData(Key.MouseRight)]
    public void Whoever_lays_the_controller_down_has_left_the_bar(Key next)
    {
        Give("Spit", picks: true);
        Select(grunt);
        run.Press(Key.PadWest);
        run.Press(next);
        Assert.Equal((false, null), (Hud.abilityBar!.AbilityBarActive, Interface.Selected));
    }

    [Fact]
    public void Down_on_a_controller_switches_the_group_attack_and_nothing_else_unless_it_steps_over_the_screen()
    {
        Give("Roar");
        Give("Claws", ability => ability.abilityType = AbilityType.Passive);
        Select(grunt);
        var passives = PassiveAbilityGrid.Instance!;

        Assert.Equal((true, false), AfterDown());
        run.Press(Key.PadWest);
        Assert.Equal((true, false), AfterDown());
        run.Press(Key.PadWest);
        run.Press(Key.PadUp);
        Assert.Equal((true, true), AfterDown());

        (bool InGroup, bool AmongPassives) AfterDown()
        {
            run.Press(Key.PadDown);
            return (GroupAttack.Instance.globalGroupAttack, passives.IsGridActive);
        }
    }

    [Fact]
    public void Passives_stand_by_kind_and_from_Z_to_A_and_go_with_the_selection()
    {
        foreach (var name in new[] { "Harm", "Armour", "Help", "Claws" })
            Give(name, ability => (ability.abilityType, ability.isBuff, ability.isDebuff) =
                (AbilityType.Triggered, name == "Help", name == "Harm"));
        Select(grunt);
        var nodes = PassiveAbilityGrid.Instance!.ActiveNodes;
        Assert.Equal(["Claws", "Armour", "Help", "Harm"], nodes.Select(node => node.Ability!.displayName));
        Assert.Equal((nodes[0].Button, nodes[2].Button), (nodes[3].Button.Up, nodes[3].Button.Down));

        // Neither has an effect that lasts.
        EndTurn();
        Assert.Equal(["Claws", "Armour"], nodes.Select(node => node.Ability!.displayName));
        Taps.Deselect(grunt.Object);
        Assert.Empty(Shown("Campaign/Passives").AllBelow<PassiveAbilityNode>());
    }

    [Fact]
    public void A_pointer_that_leaves_a_passive_takes_no_outline_from_a_pick_that_has_begun_meanwhile()
    {
        Give("Spit", ability => ability.activatedAbilityConfig.pickEffectSettings.showRange = true, picks: true);
        Give("Claws", ability => ability.abilityType = AbilityType.Passive);
        Select(grunt);
        run.Point(Hand.MiddleOf(PassiveAbilityGrid.Instance!.ActiveNodes[0]));
        run.Press(Key.One);
        run.Frames(2);
        Assert.True(TileHighlightPlayer.Instance!.isRangeAreaActive);
        run.Point(new(640, 360));
        Assert.True(TileHighlightPlayer.Instance.isRangeAreaActive);
    }
}
