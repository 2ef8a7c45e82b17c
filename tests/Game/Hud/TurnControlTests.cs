using Game;
using Game.Abilities.Effects;
using Tarnwick;
using UI.General;

public sealed class TurnControlTests : HudTest
{
    static HandleScreenOverlays Overlays => HandleScreenOverlays.Instance!;
    static int Rounds => TurnManager.Instance.turnsPassed;

    static string Notes => Words(InfoNotificationManager.Instance!.notificationAreaParent!);

    static string Banners => string.Join(' ', Hud.AllBelow<FadeInOutCanvasGroup>()
        .Where(group => group.canvasGroupAlpha > 0.5f && group.Object.Parent!.Name != "Notes").Select(group => group.Name));

    [Fact]
    public void A_touch_does_nothing_a_short_hold_says_what_comes_and_a_long_one_ends_the_turn()
    {
        var (button, heard) = (Shown("EndTurn").Get<Button>()!, new List<string>());
        GlobalEventsManager.Instance.onEndTurnButtonPressed.Add(() => heard.Add("held"));
        GlobalEventsManager.Instance.onEndTurn.Add(turn => heard.Add($"{turn} over"));

        Hold(button, 0.1f);
        Assert.Empty(heard);
        Hold(button, 1);
        Assert.Equal("EndTurn", Banners);
        run.Seconds(1);
        Assert.Equal(("", 0), (Banners, TurnManager.Instance.endTurnProgressFill!.Fill));

        Hold(button, 1.8f);
        run.Until(() => Rounds == 1);
        Assert.Equal(["held", "held", "Alien over", "Human over"], heard);
    }

    [Fact]
    public void Held_while_an_order_is_carried_out_the_button_fills_as_soon_as_it_is_back()
    {
        run.Point(Hand.MiddleOf(Shown("EndTurn").Get<Button>()!));
        Strike();
        Signals.Press(Key.MouseLeft);
        run.Until(() => Rounds == 1, seconds: 20);
        run.Seconds(4);
        Assert.Equal(1, Rounds);
        Signals.Release(Key.MouseLeft);
    }

    [Fact]
    public void G_pressed_while_an_order_is_carried_out_turns_the_switch_once_it_is_back()
    {
        Strike();
        run.Press(Key.G);
        run.Until(() => EndTurnButton.CanEndTurn, seconds: 20);
        run.Frames(2);
        Assert.True(GroupAttack.Instance.globalGroupAttack);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.One)]
    [InlineData(Key.MouseLeft)]
    public void What_does_nothing_while_an_order_is_carried_out_says_when_it_will(Key key)
    {
        Give("Spit");
        Strike();
        if (key == Key.MouseLeft)
            run.PointAt(matriarch.CurrentTile!.pathNode.movementConnections.First().tile.Object);
        run.Press(key);
        run.Frames(1);
        Assert.EndsWith("|Press again when this is over", Notes);
    }

    [Fact]
    public void A_second_press_for_an_ability_that_has_begun_is_promised_nothing()
    {
        var ability = Give("Spit", static ability => ability.Object.Add<HealEffect>().delay = 1);
        Select(grunt);
        run.Press(Key.One);
        run.Until(() => ability.InUse);
        run.Press(Key.One);
        run.Frames(1);
        Assert.DoesNotContain("Press again", Notes);
    }

    [Fact]
    public void Who_looks_at_a_guard_while_an_order_is_carried_out_is_promised_nothing()
    {
        Strike();
        Select(guard);
        run.PointAt(matriarch.CurrentTile!.pathNode.movementConnections.First().tile.Object);
        run.Press(Key.MouseLeft);
        run.Frames(1);
        Assert.DoesNotContain("Press again", Notes);
    }

    [Fact]
    public void The_menu_over_an_order_says_when_the_battle_can_be_saved_again()
    {
        Strike();
        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal("Save|Only at rest", Words(PauseMenu.Instance!.saveButton!.Object));

        run.Press(Key.Escape);
        run.Until(() => EndTurnButton.CanEndTurn, seconds: 20);
        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal(("Save|", true), (Words(PauseMenu.Instance.saveButton.Object), PauseMenu.Instance.saveButton.Interactable));
    }

    /// <summary>The orders of a plan are taken back before a save. An ability would be paid for, and never act.</summary>
    [Fact]
    public void A_plan_for_the_group_lets_nobody_save_while_an_ability_is_used()
    {
        GroupAttack.Instance.ToggleGroupAttack(true);
        Taps.GACommand(matriarch.Object, matriarch.CurrentTile!.pathNode.movementConnections.First().tile.Object);
        var ability = Give("Spit", static ability => ability.Object.Add<HealEffect>().delay = 1);
        run.Frames(2);
        Assert.True(matriarch.actions!.IsOrderPrepared);
        AbilityUse.Begin(ability);
        run.Frames(2);
        Assert.True(ability.InUse);

        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal("Save|Only at rest", Words(PauseMenu.Instance!.saveButton!.Object));
        run.Press(Key.Escape);
        run.Until(() => !ability.InUse);
        run.Press(Key.Escape);
        run.Frames(2);
        Assert.True(PauseMenu.Instance.saveButton.Interactable && matriarch.actions.IsOrderPrepared);
    }

    void Strike()
    {
        guard.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(grunt.Transform.Position + Vector3.UnitX)!.Transform);
        Select(grunt);
        Taps.Command(grunt.Object, guard.Object);
        run.Until(() => !Overlays.IsEndTurnButtonActive);
    }

    [Fact]
    public void Enter_that_was_held_on_as_a_battle_was_loaded_doesnt_end_its_turn()
    {
        Signals.Press(Key.Enter);
        run.Frames(1);
        run.Open("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 20);
        run.Seconds(4);
        Assert.Equal((0, true), (Rounds, TurnManager.Instance.waitsForPlayer));
        Signals.Release(Key.Enter);
        run.Frames(2);
        run.Press(Key.Enter);
        run.Until(() => !TurnManager.Instance.waitsForPlayer);
    }

    [Fact]
    public void A_double_click_on_what_closes_the_menu_touches_nothing_behind_it()
    {
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Point(Hand.MiddleOf(Scenes.All<Button>().First(static button => button.OrNone() is { Name: "Resume", IsUsable: true })));
        Click();
        Assert.False(PauseMenuButton.IsMenuOpen);
        Click();
        Assert.Null(Taps.Interactable);
        run.Seconds(1);
        Click();
        Assert.NotNull(Taps.Interactable);

        void Click()
        {
            run.Press(Key.MouseLeft);
            run.Seconds(0.1f);
        }
    }

    [Fact]
    public void While_the_button_is_held_the_swarm_braces_itself()
    {
        run.Point(Hand.MiddleOf(Shown("EndTurn").Get<Button>()!));
        Signals.Press(Key.MouseLeft);
        run.Seconds(0.6f);
        Assert.Equal(("Brace", "Brace"), (Pose(grunt), Pose(matriarch)));
        Signals.Release(Key.MouseLeft);
        run.Seconds(0.6f);
        Assert.Equal(("Idle", "Idle"), (Pose(grunt), Pose(matriarch)));

        static string Pose(Entity unit) => unit.AniController!.AnimatorComponent!.StateOf().Name;
    }

    [Fact]
    public void Enter_ends_one_turn_however_long_it_is_held_and_none_when_it_closes_the_menu()
    {
        Hold(Key.Enter, 8);
        Assert.Equal(1, Rounds);

        run.Press(Key.Escape);
        run.Seconds(0.5f);
        Hold(Key.Enter, 3);
        Assert.Equal((1, false), (Rounds, TimeManager.Instance.paused));

        run.Press(Key.Enter);
        run.Until(() => Rounds == 2);
    }

    [Fact]
    public void Enter_that_leads_on_from_a_remark_doesnt_end_the_turn()
    {
        var lesson = new SceneObject("Lesson").Add<BattleTutorial>();
        lesson.raycastBlocker = new("Remark");
        Signals.Press(Key.Enter);
        run.Frames(2);
        lesson.raycastBlocker.SetActive(false);
        run.Seconds(3);
        Assert.Equal((0, true), (Rounds, TurnManager.Instance.waitsForPlayer));
    }

    [Theory]
    [InlineData(Key.Escape, Key.Escape)]
    [InlineData(Key.PadStart, Key.PadEast)]
    public void The_way_back_closes_one_thing_at_a_time_a_pick_the_page_for_sound_and_the_menu(Key menu, Key back)
    {
        var spit = Give("Spit", picks: true);
        Select(grunt);
        run.Press(Key.One);
        Assert.Equal((false, false), (After(back), spit.isPicking));

        Assert.True(After(menu));
        run.Click(PauseMenu.Instance!.audioButton!);
        Assert.NotNull(Scenes.First<AudioSettingsPanel>());
        Assert.Equal((true, null), (After(back), Scenes.First<AudioSettingsPanel>()));
        Assert.False(After(back));
        Assert.True(Hud.abilityBar!.Buttons[0].Button.Interactable);

        bool After(Key key)
        {
            run.Press(key);
            run.Frames(2);
            return TimeManager.Instance.paused;
        }
    }

    [Fact]
    public void Escape_calls_off_what_is_shown_then_opens_the_menu_and_the_orders_of_the_group_wait_there()
    {
        guard.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(grunt.Transform.Position + Vector3.UnitX)!.Transform);
        GroupAttack.Instance.groupAttackToggle!.IsOn = true;
        run.Frames(2);
        Select(grunt);
        Taps.GACommand(grunt.Object, guard.Object);
        run.Until(() => GroupAttack.Instance.IsSomeOneGroupAttacking);
        Select(matriarch);
        Taps.HoverEnter(guard.Object);

        foreach (var isOpen in (bool[])[false, true])
        {
            run.Press(Key.Escape);
            run.Frames(2);
            Assert.Equal((isOpen, null), (PauseMenu.IsPauseMenuActive, Taps.Interactable));
            Assert.Equal([grunt], GroupAttack.Instance.commandedEntities);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void With_what_Escape_calls_off_the_way_there_goes_from_the_floor(bool inGroup)
    {
        GroupAttack.Instance.groupAttackToggle!.IsOn = inGroup;
        Select(grunt);
        Taps.HoverEnter(PlaceBeside(grunt));
        Assert.True(IsWayShown());

        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal((false, false), (IsWayShown(), PauseMenu.IsPauseMenuActive));

        static bool IsWayShown() => PathPrediction.Instance.predictionPathTiles.Exists(static tile =>
            tile.prediction.AllBelow<Renderer>().Exists(static mark => mark.IsRunning));
    }

    [Fact]
    public void Escape_also_calls_off_a_crawl()
    {
        var vent = Vent.allVents[0];
        grunt.movement.TeleportUnit(vent.hidingSpot.ExternalTile!.Transform);
        run.Orders.Hide(grunt, vent.hidingSpot);
        grunt.SetActionPoints(9);
        Select(grunt);
        Taps.HoverEnter(vent.connections.ConvertAll(static way => way.otherHidingSpot!).Find(other => other != vent.hidingSpot)!.Object);

        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal((null, false), (Taps.Interactable, PauseMenu.IsPauseMenuActive));
    }

    /// <summary>A second click would do nothing there.</summary>
    [Theory]
    [InlineData("nobody is chosen")]
    [InlineData("the humans move")]
    [InlineData("no way leads there")]
    public void Where_a_click_has_shown_no_order_Escape_opens_the_menu_at_once(string why)
    {
        Select(grunt);
        if (why == "nobody is chosen")
            Taps.DeselecAll();
        else if (why == "the humans move")
            Arena.Turn(TurnManager.TurnType.Human);
        Taps.HoverEnter(why == "no way leads there" ? guard.CurrentRoom!.Below<Tile>()!.Object : PlaceBeside(grunt));

        run.Press(Key.Escape);
        run.Frames(2);
        Assert.True(PauseMenu.IsPauseMenuActive);
    }

    static SceneObject PlaceBeside(Entity unit) => unit.CurrentTile!.pathNode.movementConnections
        .First(next => next.tile != unit.CurrentTile && !LifeformManager.Instance.AllEntities.Exists(other => other.CurrentTile == next.tile)).tile.Object;

    [Fact]
    public void A_controller_fills_a_bar_from_nothing_each_time_unless_another_has_the_bar()
    {
        var (bar, key) = (Scenes.First<HoldInputUI>()!, Key.PadNorth);
        Hold(key, 0.5f);
        Hold(key, 0.5f);
        Assert.False(bar.Enabled);
        bar.Enable(grunt, "ZORV/ui/ending_turn");
        Hold(key, 2);
        Assert.Equal((0, "Ending the turn"), (Rounds, bar.Text));

        bar.Disable();
        Hold(key, 0.9f);
        run.Until(() => Rounds == 1);
    }

    [Fact]
    public void The_controls_leave_for_a_killing_blow_and_return_when_the_victim_is_gone_and_the_zoom_stays()
    {
        LookAtPointCam.Instance.TargetZoom = 0.5f;
        guard.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(grunt.Transform.Position + Vector3.UnitX)!.Transform);
        (guard.dodge, guard.health.data.Value) = (0, 1);
        Select(grunt);

        Taps.Command(grunt.Object, guard.Object);
        run.Until(() => !Overlays.IsEndTurnButtonActive);
        run.Until(() => !guard.Alive() || !guard.IsAlive);
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 20);
        run.Frames(2);
        Assert.Equal((true, 0.5f), (EndTurnButton.CanEndTurn, LookAtPointCam.Instance.TargetZoom));
    }

    [Fact]
    public void While_a_blow_is_shown_Tab_chooses_the_next_alien_and_Enter_does_nothing_unless_it_is_held_on()
    {
        Strike();
        run.Press(Key.Tab);
        Assert.NotEqual(grunt, FindInteractableObjects.SelectedUnit);
        run.Press(Key.Enter);
        run.Until(() => EndTurnButton.CanEndTurn, seconds: 20);
        run.Seconds(4);
        Assert.True(TurnManager.Instance.waitsForPlayer);

        grunt.attackActions.data.Value = 1;
        Strike();
        Signals.Press(Key.Enter);
        run.Frames(2);
        Assert.True(TurnManager.Instance.waitsForPlayer);
        Assert.DoesNotContain("Press again", Notes);
        run.Until(() => Rounds == 1, seconds: 20);
    }

    [Fact]
    public void After_the_blow_that_wins_the_turn_can_no_longer_be_ended()
    {
        guard.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(grunt.Transform.Position + Vector3.UnitX)!.Transform);
        (guard.dodge, guard.health.data.Value) = (0, 1);
        GlobalEventsManager.Instance.onEntityDeath.Add(_ => WinScreen.Instance.Enable());
        var turnsEnded = 0;
        GlobalEventsManager.Instance.onEndTurn.Add(_ => turnsEnded++);
        Select(grunt);
        Taps.Command(grunt.Object, guard.Object);
        run.Until(() => WinScreen.Instance.ui!.ActiveSelf && !TurnManager.IsSomeoneDoingSomething, seconds: 20);
        run.Frames(2);

        Hold(Key.Enter, 1);
        Assert.Equal((false, 0), (Overlays.IsEndTurnButtonActive, turnsEnded));
    }

    [Fact]
    public void A_scene_that_ends_in_victory_does_not_bring_the_menu_back()
    {
        CutsceneManager.Instance.onCutsceneStart.Raise();
        WinScreen.Instance.Enable();
        CutsceneManager.Instance.onCutsceneFinish.Raise();
        run.Press(Key.Escape);
        run.Frames(2);
        Assert.Equal((false, false), (PauseMenuButton.pmb!.Object.Active, TimeManager.Instance.paused));
    }

    [Fact]
    public void The_humans_turn_has_its_banner_its_shade_and_a_button_that_hurries_it_and_a_boss_sweeps_them_away()
    {
        PlayerState.Instance.isTutorialComplete = true;
        guard.tutorialPause = true;
        Assert.Equal("", Banners);
        run.Press(Key.Enter);
        run.Seconds(1.1f);
        Assert.Equal(("Vignette Humans", false), (Banners, Overlays.IsEndTurnButtonActive));

        Overlays.OnBossSpawnTurn();
        run.Seconds(0.9f);
        Assert.Equal("Boss", Banners);

        var speeds = Enumerable.Range(0, 4).Select(_ =>
        {
            run.Click(Shown("SpeedUp").Get<Button>()!);
            return (TimeManager.Instance.currentTime, Arrows: Shown("SpeedUp/Arrows").AllBelow<Picture>().Count);
        });
        Assert.Equal([(3, 2), (10, 3), (1, 1), (3, 2)], speeds.ToList());
        guard.tutorialPause = false;
        run.Until(() => Banners == "Aliens");
        Assert.Equal((1, false, true),
            (TimeManager.Instance.currentTime, Shown("SpeedUp").Active, Overlays.IsEndTurnButtonActive));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_controller_hurries_the_humans_by_the_button_that_ends_the_turn_and_ends_no_other_by_it(bool hasEndedIt)
    {
        PlayerState.Instance.isTutorialComplete = guard.tutorialPause = true;
        if (hasEndedIt)
            Hold(Key.PadNorth, 1.5f);
        else
            TurnManager.Instance.OnButtonPress();
        run.Seconds(1);
        Assert.Equal((false, 1), (TurnManager.Instance.waitsForPlayer, TimeManager.Instance.currentTime));

        Signals.Press(Key.PadNorth);
        run.Frames(1);
        Assert.Equal(3, TimeManager.Instance.currentTime);
        guard.tutorialPause = false;
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        var turns = TurnManager.Instance.turnCount;
        run.Seconds(3);
        Assert.Equal((turns, 1), (TurnManager.Instance.turnCount, TimeManager.Instance.currentTime));
        Signals.Release(Key.PadNorth);
    }

    [Fact]
    public void Two_buttons_turn_the_view_like_the_keys_and_are_gone_in_the_humans_turn()
    {
        Assert.Equal((-90, 90), (TurnBy(() => run.Press(Key.Q)), TurnBy(() => run.Press(Key.E))));
        Assert.Equal((-90, 90), (TurnBy(() => Click("TurnLeft")), TurnBy(() => Click("TurnRight"))));

        guard.tutorialPause = true;
        run.Press(Key.Enter);
        run.Seconds(1.1f);
        Assert.Equal((false, false), (Shown("TurnLeft").Active, Shown("TurnRight").Active));

        void Click(string button) => run.Click(Shown(button).Get<Button>()!);

        float TurnBy(Action press)
        {
            var before = LookAtPointCam.Instance.TargetAngle;
            press();
            run.Seconds(0.8f);
            return LookAtPointCam.Instance.TargetAngle - before;
        }
    }

    [Fact]
    public void The_black_panel_takes_clicks_only_while_it_covers_and_goes_by_real_time()
    {
        var (panel, told) = (Scenes.First<FadePanel>()!, 0);
        panel.onPanelFadedIn.Add(() => told++);
        TimeManager.Instance.Pause();
        panel.FadeIn(0.5f);
        run.Seconds(0.6f);
        panel.FadeIn(5);
        Assert.Equal((2, false, panel.Object), (told, panel.IsFading, Interface.At(new(640, 360))!.Parent));

        panel.FadeOut(0);
        run.Frames(1);
        Assert.Null(Interface.At(new(640, 360)));
    }
}
