using Game;
using QUON.Utils;
using Tarnwick.Saving;
using static Script;
using static Sneak;

public sealed class CablewayMissionTests : IDisposable
{
    /// <summary>With it every blow lands. When the rules draw their luck otherwise, look for another.</summary>
    const int luck = 5;

    TestRun run = Raid.Begin("Level_Cableway");

    public void Dispose() => run.Dispose();

    static int Heads => Named<CountTrigger>("Heads").CurrentValue;
    static int Clock => Named<CountTrigger>("Clock").CurrentValue;

    [Fact]
    public void Two_false_counts_clear_the_way_to_the_car_and_it_goes_on_from_its_checkpoint()
    {
        Chance.Seed(luck);
        CablewayWay.ToTheKey(run);
        var (heads, clock) = (Heads, Clock);

        run = run.Reloaded();
        run.Graduate();
        Assert.Equal((heads, clock, false), (Heads, Clock, At(15, 7).linkedDoor!.isLocked));
        CablewayWay.ToTheCar(run);

        var stats = Raid.Mission.recentMissionStats;
        Assert.Equal((GameState.Victory, 1), (Raid.State, stats.optionalObjectivesComplete));
        Assert.InRange(stats.turnsTaken, Raid.Mission.parTurns - 3, Raid.Mission.parTurns);
        Assert.False(Named<HidingSpot>("Car").ui!.uiCanvas!.IsActiveAndEnabled, "Her portrait stays where the car was.");
    }

    [Fact]
    public void Who_comes_into_the_canteen_from_the_hall_hears_the_cooks_first_words_too()
    {
        run.MakeHumansDummies();
        var grunt = On(2, 1);
        grunt.canBeSeen = false;
        Outpost.Put(grunt, 8, 6);

        run.Walk(grunt, 8, 5);

        run.Until(() => Menus.Shows("Eight plates out"), seconds: 10);
    }

    [Fact]
    public void The_way_into_a_vent_leaves_the_floor_when_the_player_points_at_a_door_instead()
    {
        var grunt = On(3, 2);
        run.PointAt(grunt.Object);
        // To any other it could go.
        Nearest<Door>().Lock();
        foreach (var (thing, ends) in new (Component, int)[] { (Nearest<HidingSpot>(), 1), (Nearest<Door>(), 0) })
        {
            run.PointAt(thing.Object);
            Assert.Equal((thing.Name, ends), (thing.Name, DefaultPrefabs.Instance.TileEndMark!.Object.CountSpawned()));
        }

        T Nearest<T>() where T : Component =>
            Scenes.All<T>().MinBy(thing => Vector3.DistanceSquared(thing.Transform.Position, grunt.Transform.Position))!;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_cook_goes_on_with_his_work_when_his_guest_is_killed_before_their_talk_or_in_the_middle(bool hasBegun)
    {
        var (matriarch, cook) = (On(1, 2), On(6, 4));
        matriarch.canBeSeen = false;
        if (hasBegun)
        {
            Outpost.Put(matriarch, 8, 2);
            run.Until(() => Named<DialogueAction>("Talk").dialogueStarted);
        }
        On(9, 2).Kill();
        Outpost.Put(matriarch, 1, 2);
        var turns = cook.events.onAIStart.Counted();

        run.EndTurn();

        Assert.Equal(1, turns());
    }

    [Fact]
    public void A_verdict_that_was_mended_while_it_was_spoken_is_not_spoken_again_after_a_load()
    {
        run.MakeHumansDummies();
        On(9, 2).Kill();
        while (Clock > 1)
            run.EndTurn();
        run.Seconds(10);
        run.EndTurn();
        var grunt = On(2, 1);
        Outpost.Put(grunt, 8, 11);
        run.Hide(grunt, 8, 12);
        run.Seconds(25);
        grunt.SetActionPoints(9);
        run.Walk(grunt, 8, 11);

        run = run.Reloaded();
        var said = Make<Ear>().Lines;
        run.Seconds(10);

        Assert.Empty(said);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_short_count_is_taken_again_and_only_a_second_one_loses(bool isMended)
    {
        run.MakeHumansDummies();
        On(9, 2).Kill();
        while (Clock > 1)
            run.EndTurn();
        run.Seconds(10);
        var said = Make<Ear>().Lines;
        run.EndTurn();
        Assert.Equal((GameState.InProgress, 7, 1), (Raid.State, Heads, Clock));
        run.Seconds(15);
        Assert.Equal(["short", "soon"], said);

        if (isMended)
        {
            var grunt = On(2, 1);
            grunt.SetActionPoints(99);
            run.Hide(grunt, 8, 12);
        }
        run.EndTurn();

        Assert.Equal(isMended ? GameState.InProgress : GameState.Loss, Raid.State);
        run.Seconds(6);
        Assert.Equal(isMended ? "right" : "lost", said[2]);
        Assert.Equal(ObjectiveStatus.Failed, Named<Objective>("NoRecount").CurrentStatus);
        if (isMended)
            return;
        run.Until(() => LoseScreen.Instance.ui!.Active);
        Assert.False(Announcements.Instance!.IsAnnouncementShowing, "The panel cuts the last word off.");
        Assert.Contains("short twice in a row", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void Whoever_ends_his_turns_in_haste_hears_by_what_he_has_lost_and_no_older_news()
    {
        run.MakeHumansDummies();
        On(9, 2).Kill();
        while (!Raid.IsOver)
            run.EndTurn();
        var said = Make<Ear>().Lines;
        run.Until(() => LoseScreen.Instance.ui!.Active, seconds: 9);

        // What was being said is said to its end.
        Assert.Equal(["lost"], said.Skip(1));
    }

    [Fact]
    public void Lesser_news_after_the_end_doesnt_take_the_place_of_what_the_mission_was_lost_by()
    {
        run.MakeHumansDummies();
        On(9, 2).Kill();
        while (!Raid.IsOver)
            run.EndTurn();
        var said = Make<Ear>().Lines;
        GlobalEventsManager.Instance.onPAEventTrigger.Raise(DialogueSystem.TriggerEvents.MiscMessage, 100);
        run.Seconds(20);

        Assert.Equal("lost", said[1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_count_is_announced_also_to_who_continues_from_the_start_of_its_turn_and_when_a_guard_still_speaks(bool speaks)
    {
        run.MakeHumansDummies();
        var porter = On(6, 7);
        porter.CurrentTile!.tileFOW.RevealTile();
        if (speaks)
            Bus.onEndTurn.Add(_ => porter.uiInfo!.SayMessage("AlertedStateTriggerQuote"));
        while (Clock > 1)
            run.EndTurn();
        run = run.Load(Assert.Single(SaveManager.GetSlotNames()));
        var said = Make<Ear>().Lines;
        run.Seconds(15);
        Assert.Equal(["soon"], said);
    }

    [Fact]
    public void What_the_humans_call_out_before_a_count_is_heard_in_their_own_turn()
    {
        var porter = On(6, 7);
        while (Clock > 2)
            run.EndTurn();
        porter.CurrentTile!.tileFOW.RevealTile();
        TurnManager.Instance.OnButtonPress();
        run.Until(() => !TurnManager.IsPlayersTurn && Clock == 1);

        porter.uiInfo!.SayMessage("AlertedStateTriggerQuote");
        run.Frames(3);

        Assert.Equal((true, false), (DialogueSystem.Instance!.IsMessagePoolActive(), TurnManager.IsPlayersTurn));
    }

    [Fact]
    public void The_registrar_comes_out_for_each_false_count_and_locks_himself_in_again()
    {
        var (registrar, door) = (On(1, 11), At(4, 10).linkedDoor!);
        Named<CountTrigger>("Heads").Increase();
        for (var count = 0; count < 2; count++)
        {
            Assert.True(door.isLocked);
            while (Clock > 1)
                run.EndTurn();
            run.EndTurn();
            Assert.Equal(("Berths", false), (registrar.CurrentRoom!.Name, door.isLocked));
            run.EndTurn();
            Assert.Equal("Registry", registrar.CurrentRoom!.Name);
        }
    }

    [Fact]
    public void The_way_to_the_car_stands_above_the_optional_goal_at_once_and_not_only_after_a_load()
    {
        On(1, 11).Kill();
        run.Seconds(5);
        var live = Rows();
        run = run.Reloaded();

        Assert.Equal(["Winch", "Board", "NoRecount"], live[^3..]);
        Assert.Equal(live, Rows());

        static List<string> Rows() => Scenes.All<ObjectiveUI>().FindAll(row => row.connectedObjective!.IsSubObjective)
            .ConvertAll(row => row.connectedObjective!.Name);
    }

    [Fact]
    public void With_every_cabin_taken_a_right_count_brings_the_registrar_out_too()
    {
        run.MakeHumansDummies();
        foreach (var (x, y) in new[] { (6, 4), (14, 3), (9, 2), (6, 7), (6, 10), (13, 7) })
            On(x, y).Kill();
        var matriarch = On(1, 2);
        matriarch.SetActionPoints(99);
        ProvingGround.Biomass = 99;
        run.Hatch(matriarch, 2, 2);
        run.EndTurn();
        run.Hatch(matriarch, 2, 3);
        foreach (var (alien, cabin) in Raid.Swarm.Zip(Scenes.All<HidingSpot>().FindAll(static spot => spot.Name == "Cabin")))
        {
            alien.SetActionPoints(99);
            run.Orders.Hide(alien, cabin);
        }

        while (Clock > 1)
            run.EndTurn();
        Assert.Equal((8, true), (Heads, At(4, 10).linkedDoor!.isLocked));
        run.EndTurn();

        Assert.False(At(4, 10).linkedDoor!.isLocked);
    }

    [Fact]
    public void It_is_lost_at_once_and_says_why_when_too_few_are_left_for_eight_heads()
    {
        run.MakeHumansDummies();
        foreach (var (x, y) in new[] { (6, 4), (14, 3), (9, 2), (6, 7), (6, 10), (13, 7) })
            On(x, y).Kill();
        // Two humans and a cabin for each of the others are eight.
        Assert.Equal((GameState.InProgress, 8), (Raid.State, 2 + Scenes.All<HidingSpot>().Count(spot => spot.Name == "Cabin")));

        On(16, 10).Kill();

        Assert.Equal(GameState.Loss, Raid.State);
        run.Until(() => LoseScreen.Instance.ui!.Active);
        Assert.Contains("Too few humans", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void A_winchman_who_gets_away_has_let_go_of_the_brake_and_is_said_to_be_off_the_list()
    {
        run.MakeHumansDummies();
        var said = Make<Ear>().Lines;

        On(13, 10).Escape();
        On(6, 4).Escape();

        run.Until(() => Named<Objective>("Winch").CurrentStatus == ObjectiveStatus.Completed);
        Assert.Equal((6, 6), (Heads, Named<CountTrigger>("People").CurrentValue));
        run.Until(() => said.Contains("gone"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_possessed_winchman_lets_go_of_the_brake_and_is_one_head_until_he_dies_or_melts_away_also_in_a_cabin(bool melts)
    {
        run.MakeHumansDummies();
        var (matriarch, winchman) = (On(1, 2), On(13, 10));
        matriarch.SetActionPoints(99);
        run.Walk(matriarch, 12, 9);

        run.Orders.Use(matriarch.abilities!.GetFirstAbilityInstance("Possess")!, winchman.Object);
        run.Until(() => Named<Objective>("Winch").CurrentStatus == ObjectiveStatus.Completed);
        Assert.Equal(8, Heads);

        var husk = Raid.Swarm.Single(alien => alien.HasLabel("Husk"));
        husk.SetActionPoints(99);
        run.Hide(husk, 8, 12);
        Assert.Equal(8, Heads);
        run.Walk(husk, 8, 11);
        Assert.Equal(8, Heads);

        if (melts)
            run.Orders.Use(husk.abilities!.GetFirstAbilityInstance("Slough")!, husk.Object);
        else
            husk.Kill();
        Assert.Equal(7, Heads);
        run.Until(() => !husk.Alive());
        Assert.Equal(7, Heads);
    }

    [Fact]
    public void A_husk_that_melts_in_a_cabin_leaves_an_empty_bed()
    {
        run.MakeHumansDummies();
        var matriarch = On(1, 2);
        matriarch.SetActionPoints(99);
        run.Walk(matriarch, 12, 9);
        run.Orders.Use(matriarch.abilities!.GetFirstAbilityInstance("Possess")!, On(13, 10).Object);
        run.UntilOrdersAreTaken();
        var husk = Raid.Swarm.Single(alien => alien.HasLabel("Husk"));
        husk.SetActionPoints(99);
        run.Hide(husk, 8, 12);
        var (cabin, beds) = (husk.hidingSpot!, Named<CountTrigger>("Full"));
        Assert.Equal((8, 1, true), (Heads, beds.CurrentValue, cabin.ui!.uiCanvas!.IsActiveAndEnabled));

        run.Orders.Use(husk.abilities!.GetFirstAbilityInstance("Slough")!, husk.Object);
        run.Seconds(1);

        Assert.Equal((7, 0, false), (Heads, beds.CurrentValue, cabin.ui.uiCanvas.IsActiveAndEnabled));
        Assert.False(cabin.Object.Find("Lamp")!.Active);
    }

    [Fact]
    public void Who_kills_the_registrar_behind_his_own_door_gets_out_again()
    {
        run.MakeHumansDummies();
        var (matriarch, registrar, door, told) = (On(1, 2), On(1, 11), At(4, 10).linkedDoor!, new List<string>());
        _ = new Turnkey(told.Add);
        door.Unlock();
        matriarch.SetActionPoints(99);
        run.Walk(matriarch, 2, 11);
        door.Close();
        door.Lock();

        registrar.Kill();
        run.EndTurn();

        Assert.Empty(told);
        run.Walk(matriarch, 4, 10);
    }

    [Fact]
    public void Nobody_counts_heads_once_the_car_has_left()
    {
        run.MakeHumansDummies();
        On(1, 11).Kill();
        On(13, 10).Kill();
        var (matriarch, grunt) = (On(1, 2), On(2, 1));
        matriarch.SetActionPoints(99);
        grunt.SetActionPoints(99);
        run.Hide(grunt, 8, 12);
        while (Clock > 1)
            run.EndTurn();
        matriarch.SetActionPoints(99);
        run.Hide(matriarch, 19, 10);
        run.Seconds(10);
        var said = Make<Ear>().Lines;

        run.EndTurn();
        run.Seconds(30);

        Assert.Equal((GameState.Victory, 8), (Raid.State, Heads));
        Assert.Equal(["on_time"], said);
    }

    /// <summary>Notes which of the mission's lines come over the loudspeakers.</summary>
    sealed class Ear : Component
    {
        MessageCommand? latest;

        public List<string> Lines { get; } = [];

        protected internal override void OnStep()
        {
            var line = Announcements.Instance!.PAMessageList.FirstOrDefault();
            if (line is not null && line != latest && !Announcements.Instance.IsHeld)
                Lines.Add(line.data.Split('/')[2]);
            latest = Announcements.Instance.IsHeld ? null : line;
        }
    }
}
