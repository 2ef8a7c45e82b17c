using Tarnwick;
using Game.Abilities;
using UI.Battle;

public sealed class WavePanelTests() : HudTest(waves: true)
{
    static List<ActiveAbilityButton> Buttons => Hud.AllBelow<ActiveAbilityButton>();
    static string Offered => string.Join(", ", Buttons.Select(button => button.abilityInstance!.displayName));

    int Spent => grunt.ap.max.Value - grunt.ap.data.Value;

    [Fact]
    public void A_wave_battle_has_none_of_the_missions_pieces_and_its_own_menu_halts_it()
    {
        Assert.False(Hud.unitCard.Alive() || Hud.abilityBar.Alive() || Hud.pauseMenu.Alive() || WinScreen.Instance.Alive());
        run.Press(Key.Escape);
        run.Seconds(0.3f);
        Assert.Equal((true, true), (InGameMenu.IsMenuActive, TimeManager.Instance.paused));
        run.Press(Key.Escape);
        run.Seconds(0.3f);
        Assert.Equal((false, false), (InGameMenu.IsMenuActive, TimeManager.Instance.paused));
    }

    [Fact]
    public void The_panel_tells_the_numbers_of_the_chosen_unit_and_goes_with_the_choice()
    {
        (grunt.ap.max.Value, grunt.attackActions.max.Value, grunt.health.max.Value, grunt.dodge) = (41, 3, 32, 17);
        Select(grunt);
        var panel = Hud.Below<SelectedUnitPanel>()!;
        panel.ToggleStats();
        var stats = panel.statsPanel;
        Assert.Equal(("Grunt", "41", "3", "32", "17"), (stats.unitNameText!.Text, stats.apText!.Text, stats.aaText!.Text,
            stats.hpText!.Text, stats.dodgeChanceText!.Text));
        Taps.Deselect(grunt.Object);
        Assert.False(panel.Object.Active);
    }

    [Fact]
    public void A_tap_uses_an_ability_a_hold_describes_it_and_sliding_off_does_neither()
    {
        Give("Roar", ability => (ability.description, ability.cooldown) = ("Loud.", 2));
        Select(grunt);
        var button = Buttons.Single();
        run.Point(Hand.MiddleOf(button));

        Signals.Press(Key.MouseLeft);
        run.Seconds(0.5f);
        Assert.True(Hud.abilityCancelButton!.Object.Active);
        run.Seconds(0.8f);
        Assert.Equal(("1|Roar|Loud.|Cooldown in turns|2", false), (Words(button.Object), Hud.abilityCancelButton.Object.Active));
        Signals.Release(Key.MouseLeft);
        run.Seconds(0.5f);

        Signals.Press(Key.MouseLeft);
        run.Frames(2);
        run.Point(new(640, 8));
        Signals.Release(Key.MouseLeft);
        run.Seconds(0.5f);
        Assert.Equal((0, "1"), (Spent, Words(button.Object)));

        Hold(button, 0.5f);
        run.Seconds(0.5f);
        Assert.Equal((1, "2|1", false), (Spent, Words(button.Object), button.mainButton.Interactable));
    }

    [Fact]
    public void What_leads_a_controller_to_the_abilities_brings_its_pointer_to_the_first_that_can_be_used()
    {
        Give("Dear", ability => ability.apCost = 99);
        Give("Roar");
        // The view glides to whom the controller has chosen, and would take the pointer along.
        while (Taps.Selectable != grunt.Object)
            run.Press(Key.PadRight);
        run.Frames(3);
        run.Press(Key.PadWest);
        run.Frames(5);
        Assert.Equal(Hand.MiddleOf(Buttons[1]), Input.Pointer);
        run.Press(Key.PadSouth);
        run.Until(() => Spent == 1);
    }

    [Fact]
    public void A_mouse_that_rests_on_an_ability_reads_what_a_hold_tells_and_a_tap_still_uses_it()
    {
        Give("Roar", ability => ability.description = "Loud.");
        Select(grunt);
        var button = Buttons.Single();
        run.Point(Hand.MiddleOf(button));
        run.Seconds(0.3f);
        Assert.Equal("1", Words(button.Object));
        run.Seconds(0.3f);
        Assert.Equal("1|Roar|Loud.", Words(button.Object));

        run.Point(new(640, 8));
        run.Seconds(0.6f);
        Assert.Equal("1", Words(button.Object));

        run.Point(Hand.MiddleOf(button));
        run.Seconds(0.6f);
        run.Press(Key.MouseLeft);
        run.Seconds(0.6f);
        Assert.Equal((1, "1"), (Spent, Words(button.Object)));
    }

    /// <summary>The selected Grunt's, with two shapes to choose from.</summary>
    BuiltInAbilityButton EvolveButton()
    {
        foreach (var shape in new[] { "Disruptor", "Striker" })
            Give($"Transform To {shape}", ability => ability.description = $"Becomes a {shape}.");
        Select(grunt);
        return Hud.AllBelow<BuiltInAbilityButton>().Single(button => button.Object.Active);
    }

    [Fact]
    public void The_next_shape_to_evolve_into_tells_of_itself_when_the_mouse_comes_from_the_arrow_above_it()
    {
        var evolve = EvolveButton();
        run.Click(evolve.cycleAbilityButton!.Get<Button>()!);
        run.Point(Hand.MiddleOf(evolve));
        run.Seconds(1);
        Assert.Contains("Becomes a Striker.", Words(evolve.Object));
    }

    [Fact]
    public void An_ability_says_nothing_when_the_mouse_has_left_it_while_it_was_hidden()
    {
        var evolve = EvolveButton();
        run.Point(Hand.MiddleOf(evolve));
        Taps.Deselect(grunt.Object);
        run.Point(Vector2.Zero);
        run.Frames(2);

        Select(grunt);
        evolve.cycleAbilityButton!.Get<Button>()!.Click();
        run.Seconds(1);
        Assert.DoesNotContain("Becomes", Words(evolve.Object));
    }

    [Fact]
    public void What_an_ability_tells_goes_also_when_the_mouse_leaves_it_and_presses_another_in_one_frame()
    {
        Give("Roar", ability => ability.description = "Loud.");
        Give("Spit", ability => ability.sortOrder = 5, picks: true);
        Select(grunt);
        run.Point(Hand.MiddleOf(Buttons[0]));
        run.Seconds(0.8f);

        Signals.Point(Hand.MiddleOf(Buttons[1]));
        run.Press(Key.MouseLeft);
        run.Seconds(0.6f);

        Assert.Equal("1", Words(Buttons[0].Object));
    }

    [Fact]
    public void A_tap_on_an_ability_that_is_too_dear_says_what_it_costs()
    {
        Give("Roar", ability => ability.biomassCost = 9);
        Biomass.Value = 8;
        Select(grunt);
        run.Click(Buttons.Single());
        Assert.EndsWith($"|<b>Cost: </b>1 AP, <color={HudText.Bad}>9 biomass</color>",
            Words(InfoNotificationManager.Instance!.notificationAreaParent!), StringComparison.Ordinal);
    }

    [Fact]
    public void An_attack_that_is_promised_to_the_group_cannot_pay_for_an_ability()
    {
        Give("Roar", ability => ability.attackActionCost = 1);
        guard.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(grunt.Transform.Position + Vector3.UnitX)!.Transform);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Select(grunt);
        Taps.GACommand(grunt.Object, guard.Object);
        Taps.ResetSelections();
        Select(grunt);
        Assert.True(GroupAttack.Instance.IsSomeOneGroupAttacking);
        run.Click(Buttons.Single());
        Assert.EndsWith($"|<b>Cost: </b>1 AP, <color={HudText.Bad}>1 attack</color>",
            Words(InfoNotificationManager.Instance!.notificationAreaParent!), StringComparison.Ordinal);
    }

    [Fact]
    public void A_second_tap_cancels_a_pick()
    {
        var spit = Give("Spit", picks: true);
        Select(grunt);
        run.Click(Buttons[0]);
        run.Frames(2);
        Assert.Equal((true, true), (spit.isPicking, Buttons[0].cancelUI.Active));
        run.Click(Buttons[0]);
        run.Seconds(0.3f);
        Assert.Equal((false, false, 0), (spit.isPicking, Buttons[0].cancelUI.Active, Spent));
    }

    [Fact]
    public void The_number_keys_use_the_abilities_from_left_to_right()
    {
        var spit = Give("Spit", ability => ability.sortOrder = 5, picks: true);
        Give("Roar");
        Select(grunt);

        run.Press(Key.Two);
        run.Frames(2);
        Assert.Equal(("1", "2", true), (Words(Buttons[0].Object), Words(Buttons[1].Object), spit.isPicking));
        run.Press(Key.Two);
        run.Seconds(0.3f);
        Assert.Equal((false, 0), (spit.isPicking, Spent));

        run.Press(Key.One);
        run.Seconds(0.3f);
        Assert.Equal(1, Spent);
    }

    [Fact]
    public void Named_abilities_share_a_built_in_button_and_the_others_come_and_go_in_their_order()
    {
        var late = Give("Late", ability => ability.sortOrder = 5);
        foreach (var name in new[] { "Transform To Striker", "Transform To Disruptor", "abl_active_unlockDoor", "Early" })
            Give(name);
        Give("Tough", ability => ability.abilityType = AbilityType.Passive);
        Select(grunt);
        Assert.Equal("Early, Late, Transform To Disruptor", Offered);

        var other = Hud.Below<BuiltInAbilityButton>()!.cycleAbilityButton!.Get<Button>()!;
        run.Click(other);
        grunt.abilities!.RemoveAbilityInstance(late);
        grunt.ap.data.Subtract(1);
        run.Frames(2);
        Assert.Equal("Early, Transform To Striker", Offered);
        run.Click(other);
        Assert.Equal("Early, Transform To Disruptor", Offered);

        run.Click(Shown("Waves/Panel/Plate").Get<Button>()!);
        var passive = Hud.AllBelow<PassiveAbilityButton>().Single();
        run.Point(Hand.MiddleOf(passive));
        Assert.StartsWith("Tough|", Words(passive.Object), StringComparison.Ordinal);
        Select(guard);
        Assert.Equal(("", false), (Offered, Shown("Waves/Sheet").Active));
    }

    /// <summary>There the bar goes by the number that each ability has for its place.</summary>
    [Fact]
    public void Abilities_stand_in_the_same_order_as_in_a_mission()
    {
        foreach (var name in (string[])["Transform To Disruptor", "Lure", "matriarch/Mend", "abl_active_spawnGrunt",
                     "striker/Pounce", "abl_active_swmOverwatch"])
            grunt.abilities!.AddAbility(Templates.Get("abilities/" + name)!.Get<Ability>()!);
        Select(grunt);
        var places = Buttons.ConvertAll(button => button.abilityInstance!.sortOrder);
        Assert.Equal(6, places.Count);
        Assert.Equal(places.Order(), places);
    }

    [Fact]
    public void The_counters_show_wave_enemies_and_aliens_and_a_second_of_a_kind_removes_itself()
    {
        var (waves, heard) = (WaveCountManager.Instance!, "");
        waves.onWaveCountChange.Add((old, now) => heard = $"{old} {now} {waves.WaveCounterText!.Text}");
        var second = new SceneObject("Second").Add<WaveCountManager>();
        waves.CurrentWaveCount.Value = 3;
        EnemyCountManager.Instance!.CurrentEnemyCount.Add(12);
        matriarch.Get<Game.SpawnConfig>()!.SpawnLimit = 5;
        run.Frames(1);

        Assert.Equal(("0 3 Wave 1", false), (heard, second.Alive()));
        Assert.Equal($"Wave 3|12|{LifeformManager.Instance.AlienCharacterEntities.Count}|/|6", Words(Shown("Waves/Counters")));
    }

    [Theory]
    [InlineData("Yes", 50, 0, false)]
    [InlineData("No", 50, 50, true)]
    [InlineData("Yes", 49, 49, true)]
    public void A_door_opens_for_its_price_only_if_that_is_still_there(string answer, int biomass, int left, bool isLocked)
    {
        var (door, prompt) = (Door.doors.First(door => door.isLocked), Hud.doorUnlockPanel!);
        prompt.ShowUnlockUI(grunt, door, 50);
        Biomass.Value = biomass;
        run.Seconds(0.6f);
        Assert.Contains("Unlock this door for 50 <sprite name=\"biomass\">?", Words(prompt.Object), StringComparison.Ordinal);

        run.Click(prompt.Object.FindDescendant(answer)!.Get<Button>()!);
        prompt.OnYesPressed();
        Assert.Equal((left, isLocked), (Biomass.Value, door.isLocked));
        Assert.True(!Taps.Interactable.Alive(), "The click went on to the floor behind its button.");
    }

    [Fact]
    public void The_notice_of_a_door_too_dear_goes_by_itself_and_takes_no_later_question_along()
    {
        var prompt = Hud.doorUnlockPanel!;
        prompt.ShowPovertyPromptUI(50);
        run.Seconds(prompt.noticeTime + 0.5f);
        Assert.False(prompt.Object.Active);

        prompt.ShowPovertyPromptUI(50);
        prompt.ShowUnlockUI(grunt, Door.doors.First(door => door.isLocked), 50);
        run.Seconds(prompt.noticeTime + 0.5f);
        Assert.Equal((true, false), (prompt.unlockPrompt.Active, prompt.povertyPrompt.Active));
    }

    [Fact]
    public void A_button_shows_the_key_that_uses_its_ability()
    {
        Give("Roar");
        Select(grunt);
        PlayerBindings.Instance.playerActions.useAbilities[1].Bindings[0] = new(Key.T);
        BattlePulse.Instance.Stir();
        run.Frames(2);
        Assert.Equal("T", Hud.AllBelow<UI.Battle.ActiveAbilityButton>().First().keyText.Text);
    }

    [Fact]
    public void No_key_gives_an_order_behind_the_question_at_a_door()
    {
        Give("Roar");
        Select(grunt);
        Hud.doorUnlockPanel!.ShowUnlockUI(grunt, Door.doors.First(door => door.isLocked), 50);
        foreach (var key in new[] { Key.Tab, Key.G, Key.One })
        {
            run.Press(key);
            run.Frames(3);
        }
        Assert.Equal((grunt.Object, 0, false), (Taps.Selectable, Spent, GroupAttack.Instance.groupAttackToggle!.IsOn));
    }

    [Fact]
    public void Enter_ends_no_turn_behind_the_question_at_a_door()
    {
        var (prompt, turns) = (Hud.doorUnlockPanel!, TurnManager.Instance.turnsPassed);
        prompt.ShowUnlockUI(grunt, Door.doors.First(door => door.isLocked), 50);
        Hold(Key.Enter, 0.1f);
        run.Seconds(5);
        Assert.Equal(turns, TurnManager.Instance.turnsPassed);

        prompt.OnNoPressed();
        Hold(Key.Enter, 0.1f);
        run.Until(() => TurnManager.Instance.turnsPassed > turns, seconds: 5);
    }
}
