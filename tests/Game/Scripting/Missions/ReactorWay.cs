using static Script;

/// <summary>
/// The reactor by force: the doctor, both valves, the lever, out of the wing, and to the lift. It wins about one time in three.
/// </summary>
static class ReactorWay
{
    /// <summary>What the two missions before have paid for.</summary>
    public static readonly string[] Mutations = ["IronWomb", "Thirst", "Scuttle", "Blur", "Carapace"];

    public static Tile WestValve => At(1, 11);
    public static Tile EastValve => At(17, 14);
    public static Tile Lever => At(1, 14);
    public static Tile Lift => At(21, 11);

    public static ObjectiveStatus Status(string goal) => Named<Objective>(goal).CurrentStatus;

    static bool IsWorked(string station) => Named<Trigger>(station).triggered;

    public static void Play(TestRun run)
    {
        ToTheValves(run);
        ToTheLever(run);
        ToTheLift(run);
    }

    public static void ToTheValves(TestRun run)
    {
        run.UntilOrdersAreTaken();
        run.Advance(Named<Entity>("Striker"), At(4, 1));
        run.Until(() => Named<Trigger>("AfterTalk").triggered, seconds: 20);
        // The two speakers go their ways, the dangerous one to the hangar.
        run.EndTurn();
        run.EndTurn();

        March(run, () => Named<Entity>("Zavizevuz").CurrentTile!, until: () => Status("Silence") == ObjectiveStatus.Completed);
        March(run, () => EastValve, until: () => IsWorked("EastValve"));
        Assert.True(At(4, 14).linkedDoor!.isLocked);
        March(run, () => WestValve, until: () => IsWorked("WestValve"));
    }

    public static void ToTheLever(TestRun run)
    {
        var mech = Named<Entity>("Boss");
        March(run, () => Lever, until: () => IsWorked("Lever"));
        run.Until(() => mech.CurrentTile!.CurrentRoom!.Name == "Turbines");
        run.Until(() => mech.uiInfo!.Speech.OrNone() is { child.Active: true });
        Setback.Unless(mech.unit!.alertState == Game.Unit.AlertState.Calm, "One of the swarm stands where he arrives, or a body lies there, and he calls out about that instead.");
        run.Seconds(2.5f);
        Assert.True(mech.uiInfo!.Speech.OrNone() is { child.Active: true }, "His line was gone before anybody could read it.");
        run.Until(() => !mech.unit!.IsAnActor);
    }

    public static void ToTheLift(TestRun run)
    {
        run.UntilOrdersAreTaken();
        March(run, () => At(12, 6), until: () => !Named<PurgeAction>("Purge").enabled, fights: false);
        run.Until(() => Status("Evacuate") == ObjectiveStatus.Completed);
        WaitForTheLift(run);
        March(run, () => Lift, until: () => Raid.IsOver);
    }

    public static void WaitForTheLift(TestRun run)
    {
        run.Until(() => Named<Cutscene>("Arrival").sceneCompleted, seconds: 20);
        run.Seconds(1);
    }

    /// <summary>Into the wing by the airlock: the shorter way leads past the director.</summary>
    static void Advance(TestRun run, Entity alien, Tile goal)
    {
        // The brood would fill the car, and leave her standing before it.
        if (goal == Lift && !alien.HasLabel("Matriarch"))
            goal = At(19, 8);
        if (IsInWing(goal) && !IsInWing(alien.CurrentTile!))
            run.Advance(alien, At(8, 10));
        if (!IsInWing(goal) || alien.Alive() && IsInWing(alien.CurrentTile!))
            run.Advance(alien, goal);
    }

    static bool IsInWing(Tile tile) => tile.Transform.Position is { X: < 17.5f, Z: > 8.5f };

    /// <summary>The Disruptor would leave the others for any target in its long reach.</summary>
    static List<Entity> Prey(Entity alien) => Raid.Garrison.FindAll(human => !alien.HasLabel("Disruptor")
        || human.CurrentRoom == alien.CurrentRoom);

    /// <summary>All go for the tile, and strike whom they meet; the Matriarch comes last.</summary>
    static void March(TestRun run, Func<Tile> goal, Func<bool> until, bool fights = true)
    {
        while (!until())
        {
            Setback.Unless(!WavePlayer.IsDecided && TurnManager.Instance.turnsPassed <= 40, "The march has come to grief.");
            foreach (var alien in Raid.Swarm.OrderBy(alien => alien.HasLabel("Matriarch")))
            {
                if (until())
                    return;
                if (!fights || !run.Strike(alien, Prey(alien)))
                    Advance(run, alien, goal());
                if (fights && !until())
                    run.Strike(alien, Prey(alien));
            }
            if (!until())
                run.EndTurn();
        }
    }
}
