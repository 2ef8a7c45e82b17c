using static Sneak;

public sealed class TrainingMissionTests : IDisposable
{
    readonly TestRun run = Raid.Begin("Level_0_Training");

    public void Dispose() => run.Dispose();

    [Fact]
    public void By_the_duct_and_a_lure_she_meets_every_goal_unhurt_and_nothing_waits_for_an_evaluation()
    {
        var matriarch = On(3, 1);

        TrainingWay.Play(run);

        run.Until(() => Raid.Mission.completed);
        Assert.Equal(["Keys", "Hide", "Lure"], Tutorial.Instance!.allTutorials.Select(prompt => prompt.Name));
        Assert.All(Objective.objectives, goal => Assert.Equal(ObjectiveStatus.Completed, goal.CurrentStatus));
        Assert.Equal((matriarch.health.max.Value, false), (matriarch.health.data.Value, Raid.Mission.missionEvaluationFlag));
        Assert.Equal(1, Raid.Mission.recentMissionStats.unitsKilled);
    }

    [Fact]
    public void The_keepers_card_opens_a_second_way_on_which_a_locker_lets_the_watchman_pass()
    {
        var (matriarch, watchman) = (On(3, 1), On(9, 1));
        Assert.True(At(5, 1).linkedDoor!.isLocked);
        run.Slay(matriarch, On(3, 3));
        run.Walk(matriarch, 4, 1);
        run.EndTurn();

        run.Walk(matriarch, 8, 1);
        run.Hide(matriarch, 8, 2);
        run.EndTurn();
        run.Slay(matriarch, watchman);
        run.Walk(matriarch, 6, 2);
        run.EndTurn();
        run.Walk(matriarch, 6, 6);
        var grunt = run.Hatch(matriarch, 7, 6);
        run.EndTurn();
        TrainingWay.PastTheSentry(run, matriarch, grunt);

        Assert.Equal((GameState.Victory, matriarch.health.max.Value), (Raid.State, matriarch.health.data.Value));
    }

    [Fact]
    public void The_alarmed_keeper_is_locked_in_with_her()
    {
        var keeper = On(3, 3);
        keeper.unit!.BecomeAlert();
        run.EndTurn();
        Assert.Equal((true, "Vault"), (keeper.IsAlive, keeper.CurrentRoom!.Name));
    }
}
