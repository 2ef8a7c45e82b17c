using Tarnwick;
using ZORV_HORDE.Waves;

/// <summary>To hunt for more ways of derailing it: <c>BATTLES=100 ./test --filter FirstBattle</c></summary>
public sealed class FirstBattleTests
{
    const string Map = "Level_ZORV_HordeMap";

    public static TheoryData<int> Seeds() => [.. Setting.Seeds("BATTLES", 3, first: 4)];

    [Fact]
    public void A_new_player_is_led_from_the_first_launch_to_his_first_waves_and_is_taught_nothing_twice()
    {
        string folder;
        using (var run = new TestRun("Language"))
        {
            var pupil = new Pupil(run);
            pupil.SignIn();
            Assert.True(Menus.Shows("Begin here"));
            pupil.StartBattle();
            pupil.FollowUntil(() => Pupil.Step == "Group");
            Assert.False(Menus.Shows("Hold out"));
            Assert.Equal([GroupAttack.Instance.groupAttackToggle!], BattleTutorial.Instance!.activeSelectableUIs);
            Assert.Equal(1, GroupAttack.Instance.groupAttackToggleCanvasGroup!.Alpha);
            var hand = BattleTutorial.Instance.uiPrompter!.Object;
            var pointedMeanwhile = new List<bool>();
            GlobalEventsManager.Instance.onEntityDeath.Add(_ => pointedMeanwhile.Add(hand.ActiveSelf));
            pupil.FollowUntil(() => Pupil.Step == "Won");
            Assert.Equal([false, false], pointedMeanwhile);
            CheckOutcome();
            Assert.False(PlayerState.Instance.isTutorialComplete);
            pupil.FinishBattle();

            run.UntilBack(() => Menus.Shows("The hive is open"));
            Assert.False(Menus.Shows("Begin here"));
            run.Follow("HiveLesson/Welcome", "DISMISS");
            folder = UserFolder.Path;
        }

        using var later = Menus.Hub(folder);
        later.Seconds(2);
        Assert.False(Menus.Shows("Begin here") || Menus.Shows("The hive is open"));
        Assert.True(string.IsNullOrEmpty(PlayerState.Instance.UserSavedLevel.SaveFileName));
        new Pupil(later).StartBattle();
        later.Seconds(2);
        later.Press(Key.Enter);
        Assert.True(Menus.Shows("Hold out to the end of wave 10"));
        later.Until(() => WaveManager.Instance!.AllBelow<Entity>().Count > 0, seconds: 60);
        Assert.Null(Pupil.Step);
    }

    [Fact]
    public void Who_has_learnt_it_is_taught_nothing_either_when_the_program_begins_with_the_map()
    {
        string folder;
        using (new WaveRun())
            folder = UserFolder.Path;

        using var run = new TestRun(Map, userFolder: folder);

        Assert.True(PlayerState.Instance.isTutorialComplete);
        Assert.False(BattleTutorial.Instance!.firstBattleTutorialTrigger!.Object.Active);
    }

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Controller)]
    public void It_is_learnt_from_the_launch_on_without_a_mouse(Device device)
    {
        using var run = new TestRun(LoadLevel.FirstScene);
        var pupil = new Pupil(run, device);
        pupil.SignIn();
        pupil.StartBattle();
        pupil.FinishBattle();
        Assert.Equal(device, Input.LastDevice);
    }

    [Fact]
    public void Its_open_prompt_names_the_keys_of_the_language_and_the_device_to_which_the_player_turns()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Camera");
        run.Seconds(5);
        Assert.True(Menus.Shows("right mouse button"));
        KeyNames.Hear("qbcdefghijkl,noparstuvzxyw;:)=!*mù²\0$");
        Assert.True(Menus.Shows("name=\"Z\""));
        run.Press(Key.PadUp);
        Assert.True(Menus.Shows("The left stick"));
    }

    [Fact]
    public void Its_view_is_turned_by_the_buttons_on_the_screen_as_by_the_keys_it_teaches()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Camera");
        run.Click(Menus.Named("TurnLeft"));
        Assert.Equal(-90, LookAtPointCam.Instance.TargetAngle);
    }

    [Fact]
    public void What_is_told_of_the_veteran_leaves_it_to_be_read_that_the_bite_will_surprise_him()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => HUD.Instance!.damagePreview!.surpriseSign!.Active && Pupil.Step == "FirstOrder");
        run.Seconds(0.5f);
        var sign = FreePlace.Of((RectTransform)HUD.Instance!.damagePreview!.surpriseSign!.Transform);
        Assert.False(sign.Overlaps(FreePlace.Of(Tooltips.Instance!.Panel!)));
    }

    [Fact]
    public void Tab_chooses_whom_it_asks_for()
    {
        using var run = new TestRun(Map);
        var pupil = new Pupil(run);
        pupil.FollowUntil(() => Pupil.Step == "Camera");
        run.Press(Key.Tab);
        Assert.Null(FindInteractableObjects.Instance.Selectable);
        pupil.FollowUntil(() => Pupil.Step == "Select");
        run.Press(Key.Tab);
        run.Until(() => Pupil.Step == "Move");
    }

    [Fact]
    public void Whoever_loses_it_can_begin_again()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Camera");
        WaveRun.Matriarch.Kill();
        run.Until(() => EndScreen.IsAnyOpen, seconds: 20);
        run.Seconds(1);
        Assert.True(Menus.Named("Cover/Panel/Restart").IsUsable);
    }

    [Fact]
    public void Whoever_begins_it_again_is_not_paid_for_its_captain_again()
    {
        using var run = new TestRun(Map);
        var before = Experience();
        KillCaptain();
        Assert.Equal(before + 30, Experience());
        run.Open(Map);
        KillCaptain();
        Assert.Equal(before + 30, Experience());

        static long Experience() => PlayerState.Instance.userXP.userXP.playerXP;

        void KillCaptain()
        {
            new Pupil(run).FollowUntil(() => Pupil.Step == "Camera");
            InstantiateWrapper.Instantiate(Templates.Get("lessons/battle/Captain")!, new(2, 0, 2), default).Get<Entity>()!.Kill();
            run.Seconds(2);
        }
    }

    [Fact]
    public void Whoever_leaves_it_is_told_that_it_begins_anew_unless_he_closes_the_window_a_second_time()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Camera");
        Assert.False(run.CloseWindow());
        run.Seconds(1);
        Assert.True(Menus.Shows("Leave the lesson?"));
        Assert.True(run.CloseWindow());
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_click_and_no_key_derails_it(int seed)
    {
        using var run = new TestRun(Map, seed);
        var (pupil, vandal, dice) = (new Pupil(run), new ImpatientPlayer(seed, Map), new Random(seed));
        // Leaving is his right, but no fault of the lesson's.
        foreach (var way in InGameMenu.Instance!.AllBelow<Button>(inactive: true).Where(way => way.Name is "Leave" or "Restart"))
            way.Object.SetActive(false);

        // From the last blow on, any click may end it as it should.
        for (var round = 0; round < 400 && !IsWon(); round++)
        {
            if (dice.Next(3) > 0)
                vandal.Act();
            else if (HUD.Instance!.AllBelow<Control>() is var controls)
                run.Click(controls[dice.Next(controls.Count)]);
            if (!IsWon())
                pupil.Follow();
        }
        pupil.FollowUntil(() => Pupil.Step == "Leave");
        CheckOutcome();
        pupil.FinishBattle();

        static bool IsWon() => Pupil.Step is "Won" or "Leave";
    }

    /// <summary>What the texts have promised.</summary>
    static void CheckOutcome()
    {
        var units = LifeformManager.Instance;
        Assert.Equal(["Matriarch", "Disruptor"], units.AlienCharacterEntities.Where(alien => alien.IsAlive).Select(alien => alien.Name));
        Assert.Equal(units.Matriarch!.health.max.Value, units.Matriarch.health.data.Value);
        Assert.DoesNotContain(units.HumanEntities.Living(), human => human.IsAlive && human.Object.Active);
        Assert.Equal(4, TurnManager.Instance.turnsPassed);
    }

    [Fact]
    public void No_alien_is_ever_in_a_cone_but_the_one_who_bites_from_it()
    {
        using var run = new TestRun(Map);
        var seen = new List<(Entity By, string What)>();
        GlobalEventsManager.Instance.onEntitySpawned.Add(unit => unit.events.onEnterVision.Add(other =>
        {
            if (unit.faction == Faction.Human && other.IsAlive && other.faction == Faction.Alien)
                seen.Add((unit, $"{unit.Name} at {unit.Transform.Position} sees {other.Name} at {other.Transform.Position}"));
        }));
        GlobalEventsManager.Instance.onEntityDeath.Add(dead =>
        {
            if (!TurnManager.IsPlayersTurn)
                seen.RemoveAll(sight => sight.By == dead);
        });
        new Pupil(run).FollowUntil(() => Pupil.Step == "Leave");
        Assert.Empty(seen.Select(sight => sight.What));
    }

    [Fact]
    public void Each_who_falls_in_it_leaves_a_pile_that_no_other_finds()
    {
        using var run = new TestRun(Map);
        var (seenByAliens, seenByHumans) = (new HashSet<Entity>(), new HashSet<Entity>());
        GlobalEventsManager.Instance.onEnterVision.Add((by, seen) =>
        {
            if (seen.HasLabel("Pile"))
                (by.faction == Faction.Human ? seenByHumans : seenByAliens).Add(seen);
        });
        new Pupil(run).FollowUntil(() => Pupil.Step == "Won");
        Assert.Equal((4, 0), (seenByAliens.Count, seenByHumans.Count));
    }

    [Fact]
    public void Its_claw_makes_way_for_the_description_of_the_button_at_which_it_points()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Hatch");
        var claw = BattleTutorial.Instance!.uiPrompter!;
        Assert.Equal(1, claw.Get<CanvasGroup>()!.Alpha);

        run.Point(claw.Transform.Position.AsVector2());
        run.Seconds(2);

        Assert.Equal(0, claw.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void Its_box_makes_way_for_the_description_that_is_read()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Retreat");
        run.Seconds(1);
        var button = Scenes.All<UI.Battle.ActiveAbilityButton>()[0];
        run.Point(Hand.MiddleOf(button));
        run.Seconds(2);
        Assert.Equal(1, button.descriptionFade.canvasGroupAlpha);
        Assert.DoesNotContain(MakesWay.Boxes, FreePlace.Of((RectTransform)button.descriptionFade.Transform).Overlaps);
    }

    [Fact]
    public void Neither_its_box_nor_the_loudspeakers_cover_the_guard_of_whom_it_warns()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "Patrol");
        run.Seconds(1);
        var guard = Assert.Single(SignSpacing.PlacesOf(static unit => unit.faction == Faction.Human));
        Assert.DoesNotContain(MakesWay.Boxes, guard.Overlaps);
        Assert.False(Announcements.Instance!.IsPAOnScreen);
        // The one before him is dead.
        Assert.Equal(1, EnemyCountManager.Instance!.CurrentEnemyCount.Value);
    }

    [Fact]
    public void A_tip_lies_beside_its_box()
    {
        using var run = new TestRun(Map);
        new Pupil(run).FollowUntil(() => Pupil.Step == "FromHiding");
        run.Seconds(1);
        // He suspects nothing, so he must have found nothing.
        Assert.DoesNotContain(LifeformManager.Instance.AllEntities.Living(), unit => unit.HasLabel("Pile") && unit.Object.Active);
        var captain = BattleTutorial.Instance!.activeSelectableObject!;
        run.Point(Camera.Main!.ToScreen(captain.Transform.Position + Vector3.UnitY).AsVector2());
        run.Frames(1);

        captain.Get<Tooltip>()!.ShowToolip();

        Assert.DoesNotContain(MakesWay.Boxes, FreePlace.Of(Tooltips.Instance!.Panel!).Overlaps);
    }

    [Theory]
    [InlineData("RunDodgeTutorial", "Dodged")]
    [InlineData("RunCritTutorial", "A critical hit")]
    [InlineData("RunLevelUnlockTutorial", "Room to grow")]
    public void A_remark_in_a_later_battle_holds_the_humans_until_it_is_read(string lesson, string heading)
    {
        using var run = Menus.Hub();
        TutorialFlags.Store(TutorialFlags.FirstBattle);
        new Pupil(run).StartBattle();
        run.Seconds(2);
        BattleTutorial.Instance!.Object.Send(lesson);
        TurnManager.Instance.OnButtonPress();
        run.Seconds(20);
        Assert.Equal((true, 0), (Menus.Shows(heading), TurnManager.Instance.turnsPassed));

        run.Click(BattleTutorial.Instance.promptObject!.Transform);
        run.Until(() => TurnManager.Instance.turnsPassed == 1, seconds: 120);
        Assert.False(Menus.Shows(heading));
    }

    [Fact]
    public void Of_two_first_remarks_in_one_exchange_the_second_waits_until_the_first_is_read()
    {
        using var battle = BeginToRemark();
        BattleTutorial.Instance!.ExplainCrit();
        battle.Run.Seconds(0.5f);
        BattleTutorial.Instance.ExplainDodge();
        battle.Run.Seconds(10);
        Assert.Equal((true, false), (Menus.Shows("A critical hit"), Menus.Shows("That blow missed")));

        battle.Run.Press(Key.Space);
        battle.Run.Seconds(10);
        Assert.Equal((false, true), (Menus.Shows("A critical hit"), Menus.Shows("That blow missed")));
        battle.Run.Press(Key.Space);
        battle.Run.Seconds(1);
        Assert.False(BattleTutorial.IsToBeRead);
    }

    [Fact]
    public void The_key_that_closes_the_menu_leaves_the_remark_below_it()
    {
        using var battle = BeginToRemark();
        BattleTutorial.Instance!.ExplainCrit();
        battle.Run.Seconds(10);
        battle.Run.Press(Key.Escape);
        battle.Run.Seconds(1);
        battle.Run.Press(Key.Enter);
        battle.Run.Seconds(1);
        Assert.Equal((false, true), (InGameMenu.IsMenuActive, Menus.Shows("A critical hit")));
    }

    static WaveRun BeginToRemark()
    {
        var battle = new WaveRun().Enter("Saved/New");
        PlayerState.Instance.firstTimeCritDone = PlayerState.Instance.firstTimeDodgeDone = false;
        return battle;
    }
}
