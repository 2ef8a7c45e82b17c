using Game;

public sealed class VerdictTests
{
    [Fact]
    public void A_victory_is_told_by_what_was_remarkable_in_it()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (stats, queen, par) = (Raid.Mission.recentMissionStats, LifeformManager.Instance.Matriarch!, Raid.Mission.parTurns);
        var watchman = Raid.Garrison[0].unit!;
        string[] told =
        [
            Tell(kills: 0), Tell(kills: 5), Tell(kills: 5, losses: 3), Tell(kills: 5, losses: 1), Tell(kills: 5, turns: par + 1),
            Tell(kills: 5, turns: par, alarm: Unit.AlertState.Suspicious), Tell(kills: 5, turns: par), Tell(kills: 5, health: 1),
            Tell(kills: 5, turns: 2),
        ];
        Assert.Equal(told.Length - 1, told.Distinct().Count());
        Assert.Equal(told[3], told[6]);
        Assert.Contains("3 of the brood", told[2]);
        Assert.Contains($"{par + 1} turns", told[4]);
        Assert.StartsWith("1 health left", told[7]);
        Assert.DoesNotContain("1 turns", told[1]);

        string Tell(int kills, int losses = 0, int turns = 1, int? health = null, Unit.AlertState alarm = Unit.AlertState.Calm)
        {
            (stats.unitsKilled, stats.unitsLost, TurnManager.Instance.turnsPassed) = (kills, losses, (losses == 1 ? par : turns) - 1);
            (queen.health.data.Value, watchman.alertState) = (health ?? queen.health.max.Value, alarm);
            WinScreen.Instance.Disable();
            WinScreen.Instance.Enable();
            return WinScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text;
        }
    }
}
