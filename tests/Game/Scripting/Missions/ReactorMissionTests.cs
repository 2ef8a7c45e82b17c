using Game;
using Tarnwick;
using static Raid;
using static ReactorWay;
using static Script;

/// <summary>The campaign's last mission, played against the computer.</summary>
public sealed class ReactorMissionTests : IDisposable
{
    TestRun run = Raid.Begin("Level_3_Reactor", Mutations);

    public void Dispose() => run.Dispose();

    static Entity Matriarch => LifeformManager.Instance.Matriarch!;
    static Entity Mech => Named<Entity>("Boss");

    /// <summary>Over whom a flame stands.</summary>
    static List<Entity> Doomed => Raid.Swarm.FindAll(alien => alien.Below<ObjectiveHighlight>().Alive());
    static bool IsCalledFor => Announcements.Instance!.PAMessageList.Exists(line => line.data == "dialogue/reactor/last_call");

    [Fact]
    public void The_swarm_silences_the_doctor_shuts_the_reactor_down_and_leaves_by_the_lift_within_par()
    {
        Assert.All(Raid.Garrison, human => Assert.DoesNotContain(Raid.Swarm, alien => human.vision!.CanSeeTile(alien.CurrentTile!)));
        // Force wins one time in three; here it is to come to the end.
        Raid.Swarm.ForEach(alien => alien.SetHealth(99));
        ToTheValves(run);
        ToTheLever(run);

        run = run.Reloaded();
        run.Graduate();
        Assert.Equal(("4", true), (Named<Objective>("Evacuate").ui!.statusText.Text, Scenes.Object("Alarm").Alive()));
        ToTheLift(run);

        Assert.Equal((GameState.Victory, true), (State, Raid.Mission.missionEvaluationFlag));
        Assert.Equal(2, Raid.Mission.recentMissionStats.optionalObjectivesComplete);
        Assert.InRange(Raid.Mission.recentMissionStats.turnsTaken, 1, Raid.Mission.parTurns);
        run.Until(() => WinScreen.Instance.endGameContinue!.Active, seconds: 90);
    }

    /// <summary>The unit shuts both valves and pulls the lever, with nobody in its way.</summary>
    void StartThePurge(Entity runner)
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        runner.SetActionPoints(99);
        foreach (var station in (Tile[])[WestValve, EastValve, Lever])
            run.Advance(runner, station);
        // Whoever only reads of the fire waits at the lift meanwhile, and the mech finds her there.
        Assert.Equal((ObjectiveStatus.Revealed, ObjectiveStatus.Revealed), (Status("Evacuate"), Status("Board")));
    }

    [Fact]
    public void A_grunt_left_in_the_wing_is_locked_in_and_burns_while_the_warned_mech_waits_at_the_lift()
    {
        var grunt = Named<Entity>("Grunt");
        Raid.Garrison.Find(human => human.CurrentRoom!.Name == "Pumps")!.unit!.ConvertToRemains();
        StartThePurge(grunt);
        run.Until(() => Mech.CurrentTile == At(20, 8));
        Assert.Contains("has warned the mech", Named<Objective>("Silence").FinalUIText);
        Matriarch.SetActionPoints(99);
        run.Advance(Matriarch, At(21, 9));
        run.Advance(Matriarch, Lift);
        Assert.Equal(At(21, 9), Matriarch.CurrentTile);
        var signs = Array.ConvertAll((Tile[])[At(2, 14), At(12, 6)], tile => InstantiateWrapper.Instantiate(
            Templates.Get("PlayerUnits/BiomassPileLvl1")!, tile.Transform.Position, Quaternion.Identity).Find("Edible")!);

        var turns = int.Parse(Named<Objective>("Evacuate").ui!.statusText.Text);
        Assert.Contains($"{turns} turns to get out", Named<Objective>("Shutdown").FinalUIText);
        Assert.Equal([grunt], Doomed);
        for (var turn = 1; turn < turns; turn++)
            run.EndTurn();
        Assert.Equal((true, true), (grunt.IsAlive, IsCalledFor));
        run.EndTurn();
        run.Until(() => Status("Evacuate") == ObjectiveStatus.Completed);

        Assert.Equal((false, true), (grunt.IsAlive, Mech.IsAlive));
        Assert.Equal(TileVisibilityState.Purge, Lever.tileFOW.fowState);
        Assert.All((Tile[])[At(8, 8), At(18, 10)], outside => Assert.True(outside.linkedDoor!.isLocked));
        Assert.Equal([false, true], signs.Select(sign => sign.Active));
        run = run.Reloaded();
        Assert.All(Scenes.All<HiddenByPurge>(), sign => Assert.NotEqual("Control", sign.Above<Entity>()!.CurrentRoom!.Name));
        WaitForTheLift(run);
        run.Advance(Matriarch, Lift);
        Assert.Equal(GameState.Victory, State);
    }

    /// <summary>Its lever can be pulled once, and does nothing before the valves are shut: the mission could never be won.</summary>
    [Fact]
    public void Nobody_is_hatched_through_the_window_of_the_locked_control_room()
    {
        Matriarch.movement.TeleportUnit(At(4, 13).Transform);
        Assert.True(At(4, 14).linkedDoor!.isLocked);

        Assert.DoesNotContain(At(3, 13).Object, ProvingGround.Pickable(Matriarch, "abl_active_spawnGrunt"));
    }

    [Fact]
    public void The_lift_is_shown_when_the_order_that_is_under_way_has_been_carried_out()
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        var (striker, goal) = (Named<Entity>("Striker"), At(1, 2));
        striker.Run(striker.actions!.DoAction(DefaultActions.Instance.move, goal.Object, overrideGA: false));
        run.Frames(5);

        Named<LiftControl>("Lift").CallLift();
        run.Until(() => CutsceneManager.CutscenePlaying, seconds: 20);

        Assert.Equal(goal, striker.CurrentTile);
    }

    [Fact]
    public void After_the_lifts_scene_the_player_finds_his_view_again_also_when_it_came_right_after_a_blow()
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        var (striker, guard, view) = (Named<Entity>("Striker"), Raid.Garrison[0], LookAtPointCam.Instance);
        guard.SetHealth(99);
        striker.movement.TeleportUnit(guard.CurrentTile!.pathNode.movementConnections.First().tile.Transform);
        run.LookRound();
        run.PointAt(striker.Object);
        run.Seconds(1);
        view.LookAtPoint = CameraBoundsLimiter.ToShow(guard.Transform.Position + new Vector3(2, 0, 2));
        run.Seconds(1);
        var (point, zoom) = (view.LookAtPoint, view.CurrentZoom);

        striker.commands!.OnCommand(guard.Object);
        Named<LiftControl>("Lift").CallLift();
        run.Until(() => CutsceneManager.CutscenePlaying, seconds: 20);
        run.UntilOrdersAreTaken();
        run.Seconds(3);

        Assert.Equal(zoom, view.CurrentZoom, 0.01f);
        Assert.Equal(0, Vector3.Distance(point, view.LookAtPoint), 0.01f);
    }

    [Fact]
    public void Nobody_is_sent_onto_the_mechs_new_tile_while_the_camera_is_still_on_its_way_there()
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        var striker = Named<Entity>("Striker");
        Outpost.Put(striker, 20, 6);

        Named<TeleportUnitAction>("ToTheLift").DoAction();
        run.Frames(2);

        Assert.Contains("stands in the way", Order.For(striker, At(20, 8).Object).Refusal);
    }

    [Fact]
    public void A_mech_that_fell_before_the_lever_was_pulled_is_ticked_off_and_neither_warned_nor_sent_anywhere()
    {
        Mech.Kill();
        run.Seconds(5);

        StartThePurge(Named<Entity>("Grunt"));
        run.Seconds(5);
        Named<Entity>("Zavizevuz").Kill();

        Assert.Equal((ObjectiveStatus.Completed, ObjectiveStatus.Completed), (Status("Wreck"), Status("Silence")));
    }

    [Fact]
    public void The_mech_comes_to_a_halt_beside_the_alien_that_stands_where_it_is_sent()
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        Matriarch.SetActionPoints(99);
        run.Advance(Matriarch, At(20, 8));

        StartThePurge(Named<Entity>("Grunt"));
        run.Seconds(8);

        Assert.Equal(1, Vector3.Distance(Mech.Transform.Position, Matriarch.Transform.Position), tolerance: 0.5f);
        Assert.NotEqual(Matriarch.CurrentTile, Mech.CurrentTile);
    }

    [Fact]
    public void Behind_the_back_of_the_warned_mech_she_gets_by_the_locker_to_the_lift()
    {
        var (mech, grunt, doctor) = (Mech, Named<Entity>("Grunt"), Named<Entity>("Zavizevuz"));
        foreach (var human in Garrison.Where(human => human != mech && human != doctor).ToList())
            human.Kill();
        grunt.SetActionPoints(99);
        foreach (var station in (Tile[])[WestValve, EastValve, Lever, At(12, 7)])
            run.Advance(grunt, station);
        Matriarch.SetActionPoints(99);
        run.Walk(Matriarch, 17, 6);
        Matriarch.SetActionPoints(6);
        Assert.Empty(Doomed);
        while (Status("Evacuate") != ObjectiveStatus.Completed)
        {
            run.EndTurn();
            Assert.False(IsCalledFor);
        }
        WaitForTheLift(run);

        PassWhileItLooksIntoTheAirlock(() => run.Hide(Matriarch, 23, 6));
        PassWhileItLooksIntoTheAirlock(() => run.Walk(Matriarch, 22, 10));

        Assert.Equal((GameState.Victory, Unit.AlertState.Calm, mech.health.max.Value), (State, mech.unit!.alertState, mech.health.data.Value));

        void PassWhileItLooksIntoTheAirlock(Action pass)
        {
            do
                run.EndTurn();
            while (mech.CurrentTile != At(18, 10));
            pass();
        }
    }

    [Fact]
    public void The_guard_of_the_pumps_finds_what_is_left_of_a_man_in_his_doorway()
    {
        var (guard, doorway, hasPassed) = (Sneak.On(1, 10), At(3, 11), false);
        guard.events.onReachTile.Add((_, tile) => hasPassed |= tile == doorway);
        InstantiateWrapper.Instantiate(Templates.Get("units/Remains")!, doorway.Transform.Position, Quaternion.Identity);

        for (var turn = 0; turn < 5 && !hasPassed; turn++)
            run.EndTurn();

        Assert.Equal((true, Unit.AlertState.Alert), (hasPassed, guard.unit!.alertState));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_mission_is_lost_with_a_matriarch_who_stays_in_the_wing(bool hides)
    {
        StartThePurge(Matriarch);
        if (hides)
        {
            Matriarch.SetActionPoints(99);
            run.Hide(Matriarch, 11, 15);
        }
        run.Frames(2);
        Assert.Equal([Matriarch], Doomed);

        for (var turn = 0; turn < 4; turn++)
            run.EndTurn();
        run.Until(() => LoseScreen.Instance.ui!.Active);

        Assert.Equal(ObjectiveStatus.Failed, Status("Goal"));
        Assert.Contains("She burnt", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void All_that_will_burn_is_hatched_until_it_does_also_after_a_load()
    {
        Named<Objective>("Evacuate").Reveal();
        run.Frames(2);
        run = run.Reloaded();
        run.Frames(2);
        var hatched = Hatched();

        Named<PurgeAction>("Purge").DoAction();
        run.Until(() => !Named<PurgeAction>("Purge").enabled);

        Assert.Equal(Scenes.All<Tile>().Where(tile => tile.tileFOW.fowState == TileVisibilityState.Purge).ToHashSet(), hatched);
        Assert.Empty(Hatched());

        static HashSet<Tile> Hatched() => [.. Scenes.Object("Wang type - Purge Area")!.Children.Where(piece => piece.Active)
            .Select(piece => Grid.Instance.GetGridObject<Tile>(piece.Transform.Position)!)];
    }

    [Theory]
    [InlineData("WestValve")]
    [InlineData("EastValve")]
    [InlineData("Lever")]
    public void A_click_on_a_valve_or_the_lever_or_on_the_pin_before_it_means_the_place_below_the_pin(string name)
    {
        var station = Named<TileReachedTrigger>(name);
        station.Below<ObjectiveHighlight>()!.TurnOnHighLighting();
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        var place = Grid.Instance.GetGridObject<Tile>(station.Transform.Position)!;
        var machine = place.gridObject.GetRelativeGridObjectWithComponent<PathRemoveConnections>(new(0, 1))!.Below<MeshRenderer>()!;
        var eye = Camera.Main!;
        CameraManager.Instance!.enabled = false;
        eye.Transform.Position += place.Transform.Position - eye.RayAt(new Vector2(Screen.Width, Screen.Height) / 2).AtHeight(0)!.Value;
        run.Seconds(1);

        var pin = station.AllBelow<FloorSign>().Single();
        Assert.All([pin.Transform.Position, machine.Bounds.Centre with { Y = 0.7f }],
            point => Assert.Equal(place.Object, WorldTaps.Under(eye.ToScreen(point).AsVector2())));
    }

    [Fact]
    public void The_defeat_names_the_mech_as_the_goals_do()
    {
        run.UntilOrdersAreTaken();
        Mech.unit!.IsAnActor = false;
        Matriarch.movement.TeleportUnit(At(19, 13).Transform);
        Matriarch.SetHealth(1);

        run.EndTurn();
        run.Until(() => LoseScreen.Instance.ui!.Active);

        Assert.Contains("Mech", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }
}
