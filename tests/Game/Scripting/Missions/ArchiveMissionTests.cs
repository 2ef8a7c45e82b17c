using static Script;
using static Sneak;

public sealed class ArchiveMissionTests : IDisposable
{
    TestRun run = Raid.Begin("Level_Archive");

    public void Dispose() => run.Dispose();

    static ObjectiveStatus Follow => Named<Objective>("Follow").CurrentStatus;

    [Fact]
    public void The_courier_leads_the_swarm_to_the_gate_within_par_also_when_a_save_comes_between()
    {
        ArchiveWay.ToTheStacks(run);
        run.Until(() => Tarnwick.Saving.SaveManager.GetSlotNames().Count == 1);

        run = run.Reloaded();
        run.Graduate();
        ArchiveWay.ToTheGate(run);

        Assert.Equal((GameState.Victory, ObjectiveStatus.Completed), (Raid.State, Follow));
        Assert.InRange(Raid.Mission.recentMissionStats.turnsTaken, Raid.Mission.parTurns - 3, Raid.Mission.parTurns);
    }

    [Fact]
    public void Until_the_stacks_nobody_in_the_swarm_can_bite()
    {
        var (matriarch, courier) = (On(1, 1), On(5, 2));
        run.Walk(matriarch, 4, 2);
        Assert.Throws<Setback>(() => run.Slay(matriarch, courier));
        Assert.Equal(5, courier.health.data.Value);
    }

    [Fact]
    public void A_courier_who_looks_round_withdraws_the_word()
    {
        run.Walk(On(1, 1), 4, 3);

        run.EndTurn();

        run.Until(() => LoseScreen.Instance.ui!.Active);
        Assert.Equal(ObjectiveStatus.Failed, Follow);
    }
}
