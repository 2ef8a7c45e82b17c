using Game;

/// <summary>The outpost as it is meant to be played, with the health and the points that the swarm really has.</summary>
public sealed class UnseenBattleTests : IDisposable
{
    readonly TestRun run = Raid.Begin("Level_Outpost");

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_swarm_that_only_ends_its_first_turn_is_not_noticed()
    {
        run.EndTurn();

        Assert.All(Raid.Garrison, human => Assert.Equal(Unit.AlertState.Calm, human.unit!.alertState));
    }

    [Fact]
    public void By_the_ducts_and_a_lure_the_outpost_falls_within_par_without_an_alarm_or_a_wound()
    {
        var (swarm, alarmed) = (Raid.Swarm, new List<string>());
        Script.Bus.onAlertStateChange.Add((human, _, now) =>
        {
            if (now == Unit.AlertState.Alert && human.faction == Faction.Human && human.health.data.Value > 0)
                alarmed.Add(Post.StateOf(human));
        });

        OutpostWay.Play(run);

        var stats = Raid.Mission.recentMissionStats;
        Assert.Empty(alarmed);
        Assert.All(swarm, alien => Assert.Equal(alien.health.max.Value, alien.health.data.Value));
        Assert.Equal((GameState.Victory, 1), (Raid.State, stats.optionalObjectivesComplete));
        Assert.InRange(stats.turnsTaken, Raid.Mission.parTurns - 3, Raid.Mission.parTurns);
    }
}
