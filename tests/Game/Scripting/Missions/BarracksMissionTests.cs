using static Script;
using static Sneak;

public sealed class BarracksMissionTests : IDisposable
{
    TestRun run = Raid.Begin("Level_1_Mission01");

    public void Dispose() => run.Dispose();

    static Door Gate => At(15, 13).linkedDoor!;
    static Door Dormitory => At(8, 12).linkedDoor!;

    [Fact]
    public void The_northern_way_meets_the_par_without_a_shot_and_goes_on_from_its_checkpoint()
    {
        Assert.True(Gate.isLocked);
        BarracksWay.ToTheKey(run);

        run = run.Reloaded();
        run.Graduate();
        BarracksWay.ToTheGate(run);

        var stats = Raid.Mission.recentMissionStats;
        Assert.Equal((GameState.Victory, true), (Raid.State, Dormitory.isLocked));
        Assert.Equal((1, 4, 0), (stats.optionalObjectivesComplete, stats.unitsKilled, stats.unitsLost));
        Assert.InRange(stats.turnsTaken, Raid.Mission.parTurns - 3, Raid.Mission.parTurns);
    }

    [Fact]
    public void The_southern_way_waits_for_him_in_his_study()
    {
        var (matriarch, first, second, commandant) = (On(2, 1), On(3, 0), On(1, 2), On(16, 6));
        run.Walk(matriarch, 7, 1);
        run.Slay(matriarch, On(8, 1));
        run.Walk(first, 6, 0);
        run.Walk(second, 5, 1);
        run.EndTurn();
        run.Walk(matriarch, 12, 1);
        run.Slay(matriarch, On(13, 1));
        run.Walk(first, 11, 1);
        run.Walk(second, 9, 1);
        run.EndTurn();

        foreach (var (alien, x, y) in new[] { (matriarch, 16, 4), (first, 14, 3), (second, 16, 3) })
        {
            run.Walk(alien, 14, 1);
            run.Hide(alien, 15, 1);
            run.EndTurn();
            run.Crawl(alien, 16, 2);
            if (alien != second)
                run.Walk(alien, x, y);
        }
        run.Hide(matriarch, 14, 7);
        run.EndTurn();
        run.EndTurn();
        run.Overwhelm(commandant, matriarch, first, second);

        Assert.Equal(("Study", false, true), (first.CurrentRoom!.Name, Gate.isLocked, Dormitory.isLocked));
    }

    /// <summary>Who follows his gaze is never met by it.</summary>
    [Fact]
    public void The_watchman_looks_back_on_no_step_of_his_round()
    {
        var watchman = On(8, 7);
        var looks = new List<Vector3>();
        watchman.events.onUpdateVision.Add(() => looks.Add(watchman.Transform.Forward));
        for (var round = 0; round < 4; round++)
        {
            var before = watchman.Transform.Forward;
            looks.Clear();
            run.EndTurn();
            Assert.Equal(90, Maths.FloorAngle(before, watchman.Transform.Forward), 1f);
            Assert.All(looks, look => Assert.InRange(Maths.FloorAngle(before, look), -1, 91));
        }
    }

    /// <summary>An error in the log would fail it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_talk_whose_speaker_died_before_the_save_is_no_trouble(bool hasBegun)
    {
        var talk = Named<DialogueAction>("Talk");
        if (hasBegun)
        {
            talk.DoAction();
            run.Until(() => talk.dialogueStarted);
        }
        talk.entities[0].Kill();
        run.Seconds(8);
        run = run.Reloaded();
        Saves.AssertNothingIsLost();
    }

    [Fact]
    public void Who_stands_in_the_beam_is_shot_at_and_that_lets_the_night_shift_out()
    {
        var sergeant = On(10, 13);
        Outpost.Put(On(2, 1), 10, 3);

        for (var looks = 0; looks < 5 && sergeant.CurrentRoom!.Name == "Dormitory"; looks++)
            run.EndTurn();

        Assert.Equal(ObjectiveStatus.Failed, Named<Objective>("Quiet").CurrentStatus);
        Assert.NotEqual("Dormitory", sergeant.CurrentRoom!.Name);
        run = run.Reloaded();
        Assert.Equal((true, false), (Scenes.Object("Lighting/Alarm").Alive(), Scenes.Object("Lighting/Moon").Alive()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_talk_in_the_lounge_runs_to_its_end_unless_a_speaker_is_killed(bool kills)
    {
        var matriarch = On(2, 1);
        run.Walk(matriarch, 2, 5);
        run.Until(() => Menus.Shows("locks the night shift in"), seconds: 20);
        if (kills)
            run.Slay(matriarch, On(2, 6));

        var isHeard = false;
        for (var seconds = 0; seconds < 25; seconds++, run.Seconds(1))
            isHeard |= Menus.Shows("Since April");

        Assert.Equal(!kills, isHeard);
    }

    /// <summary>Another door leads there too, but by too long a way for this turn.</summary>
    [Fact]
    public void Who_is_kept_from_the_lounge_by_a_friend_in_its_doorway_is_told_so()
    {
        run.Walk(On(1, 2), 2, 4);
        run.UntilOrdersAreTaken();

        Assert.Equal("Grunt stands in the way", Game.Actions.Attack.FindWay(On(2, 1), On(2, 6), []).Refusal);
    }
}
