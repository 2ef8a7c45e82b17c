using Tarnwick.Saving;
using static Script;

/// <summary>The campaign's last mission, played against the computer.</summary>
public sealed class ReactorMissionTests : IDisposable
{
    TestRun run = new("Level_3_Reactor");

    public void Dispose() => run.Dispose();

    static Entity Matriarch => LifeformManager.Instance.Matriarch!;
    static Entity Mech => Named<Entity>("Boss");
    static Tile WestValve => At(1, 11);
    static Tile EastValve => At(17, 14);
    static Tile Lever => At(1, 14);
    static Tile Gallery => At(12, 6);
    static Tile Lift => At(21, 11);
    static Mission Mission => CampaignProgress.Instance!.LoadedMission!;
    static GameState State => GameStateManager.Instance.currentGameState;

    static ObjectiveStatus Status(string goal) => Named<Objective>(goal).CurrentStatus;
    static bool IsWorked(string station) => Named<Trigger>(station).triggered;

    /// <summary>All go for the tile, and strike whom they meet; the Matriarch comes last.</summary>
    void March(Func<Tile> goal, Func<bool> until, bool fights = true)
    {
        while (!until() && !Raid.IsOver)
        {
            Assert.InRange(TurnManager.Instance.turnsPassed, 0, 40);
            foreach (var alien in Raid.Swarm.OrderBy(alien => alien == Matriarch))
            {
                if (until())
                    return;
                if (!fights || !run.Strike(alien, Raid.Garrison))
                    run.Advance(alien, goal());
                if (fights)
                    run.Strike(alien, Raid.Garrison);
            }
            if (!until())
                run.EndTurn();
        }
    }

    [Fact]
    public void The_swarm_silences_the_doctor_shuts_the_reactor_down_and_leaves_by_the_lift_within_par()
    {
        run.UntilOrdersAreTaken();
        Assert.All(Raid.Garrison, human => Assert.DoesNotContain(Raid.Swarm, alien => human.vision!.CanSeeTile(alien.CurrentTile!)));
        run.Advance(Named<Entity>("Striker"), At(4, 1));
        run.Until(() => Named<Trigger>("AfterTalk").triggered, seconds: 20);
        // The two speakers go their ways, the dangerous one to the hangar.
        run.EndTurn();
        run.EndTurn();

        March(() => Named<Entity>("Zavizevuz").CurrentTile!, until: () => Status("Silence") == ObjectiveStatus.Completed);
        March(() => EastValve, until: () => IsWorked("EastValve"));
        Assert.True(Door.doors.Single(door => door.Transform.Position == At(4, 14).Transform.Position).isLocked);
        March(() => WestValve, until: () => IsWorked("WestValve"));
        run.Until(() => SaveManager.GetSlotNames().Count == 1);
        March(() => Lever, until: () => IsWorked("Lever"));
        run.Until(() => Mech.CurrentTile!.CurrentRoom!.Name == "Turbines");
        run.Until(() => !Mech.unit!.IsAnActor);

        run = run.Reloaded();
        run.UntilOrdersAreTaken();
        Assert.Equal(("4", true), (Named<Objective>("Evacuate").ui!.statusText.Text, Scenes.Object("Alarm").Alive()));
        March(() => Gallery, until: () => !Named<PurgeAction>("Purge").enabled, fights: false);
        run.Until(() => Status("Board") == ObjectiveStatus.Revealed);
        March(() => Lift, until: () => Raid.IsOver);

        Assert.Equal((GameState.Victory, true), (State, Mission.missionEvaluationFlag));
        Assert.Equal(2, Mission.recentMissionStats.optionalObjectivesComplete);
        Assert.InRange(Mission.recentMissionStats.turnsTaken, 1, Mission.parTurns);
        run.Until(() => WinScreen.Instance.endGameContinue!.Active);
    }

    /// <summary>The unit shuts both valves and pulls the lever, with nobody in its way.</summary>
    void StartThePurge(Entity runner)
    {
        run.MakeHumansDummies();
        run.UntilOrdersAreTaken();
        runner.SetActionPoints(99);
        foreach (var station in (Tile[])[WestValve, EastValve, Lever])
            run.Advance(runner, station);
        Assert.Equal(ObjectiveStatus.Revealed, Status("Evacuate"));
    }

    [Fact]
    public void A_grunt_left_in_the_wing_is_locked_in_and_burns_while_the_warned_mech_waits_at_the_lift()
    {
        var grunt = Named<Entity>("Grunt");
        StartThePurge(grunt);
        run.Until(() => Mech.CurrentTile == At(20, 8));
        Assert.Equal(ObjectiveStatus.Failed, Status("Silence"));
        Matriarch.SetActionPoints(99);
        run.Advance(Matriarch, At(21, 9));
        run.Advance(Matriarch, Lift);
        Assert.Equal(At(21, 9), Matriarch.CurrentTile);

        for (var turn = 0; turn < 3; turn++)
            run.EndTurn();
        Assert.True(grunt.IsAlive);
        run.EndTurn();
        run.Until(() => Status("Board") == ObjectiveStatus.Revealed);

        Assert.Equal((false, true), (grunt.IsAlive, Mech.IsAlive));
        Assert.Equal(TileVisibilityState.Purge, Lever.tileFOW.fowState);
        Assert.All((Tile[])[At(8, 8), At(18, 10)], outside => Assert.True(outside.linkedDoor!.isLocked));
        run = run.Reloaded();
        run.Seconds(1);
        run.Advance(Matriarch, Lift);
        Assert.Equal(GameState.Victory, State);
    }

    [Fact]
    public void The_mission_is_lost_with_a_matriarch_who_stays_in_the_wing()
    {
        StartThePurge(Matriarch);

        for (var turn = 0; turn < 4; turn++)
            run.EndTurn();
        run.Until(() => LoseScreen.Instance.ui!.Active);

        Assert.Equal((ObjectiveStatus.Failed, ObjectiveStatus.Hidden), (Status("Goal"), Status("Board")));
    }
}
