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
        run.Until(() => SaveManager.GetSlotNames().Count == 1);
        var (heads, clock) = (Heads, Clock);

        run = run.Reloaded();
        run.Graduate();
        Assert.Equal((heads, clock, false), (Heads, Clock, At(15, 7).linkedDoor!.isLocked));
        CablewayWay.ToTheCar(run);

        var stats = Raid.Mission.recentMissionStats;
        Assert.Equal((GameState.Victory, 1), (Raid.State, stats.optionalObjectivesComplete));
        Assert.InRange(stats.turnsTaken, Raid.Mission.parTurns - 3, Raid.Mission.parTurns);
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
        run.EndTurn();
        Assert.Equal((GameState.InProgress, 7, 1), (Raid.State, Heads, Clock));

        if (isMended)
        {
            var grunt = On(2, 1);
            grunt.SetActionPoints(99);
            run.Hide(grunt, 8, 12);
        }
        run.EndTurn();

        Assert.Equal(isMended ? GameState.InProgress : GameState.Loss, Raid.State);
        Assert.Equal(ObjectiveStatus.Failed, Named<Objective>("NoRecount").CurrentStatus);
    }
}
