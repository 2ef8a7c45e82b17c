using System.Threading;
using Game.Abilities.Effects;
using Tarnwick.Saving;
using Tarnwick;
using static MissionDependantTriggerV2.EvaluationEnum;
using static Script;

/// <summary>The outpost as the second of two missions.</summary>
public sealed class MissionCheckTests : IDisposable
{
    const MissionDependantTriggerV2.EvaluationEnum Nothing = 0;

    readonly TestRun run = new("Level_Outpost");
    readonly SynchronizationContext? gamesContext = SynchronizationContext.Current;
    readonly Mission training, outpost;

    public MissionCheckTests()
    {
        outpost = Make<Mission>(it => (it.missionIndex, it.sceneName, it.parTurns, it.maxKillUnits, it.optionalObjectiveValue) =
            (2, "Level_Outpost", 10, 3, 50));
        training = Make<Mission>(it =>
            (it.missionIndex, it.completed, it.played, it.unlockedMissions) = (13, true, true, [outpost]));
        CampaignProgress.Instance!.missions = [training, outpost];
    }

    public void Dispose() => run.Dispose();

    /// <summary>The test runner has put its own context in place, and would wait for ever for the transition's end.</summary>
    void LeaveLevel(Action call)
    {
        SynchronizationContext.SetSynchronizationContext(gamesContext);
        call();
    }

    static bool? Answer(MissionCheck check)
    {
        var (yes, no) = (check.onPassed.Counted(), check.onFailed.Counted());
        check.DoCheck();
        return yes() + no() == 0 ? null : yes() == 1;
    }

    [Theory]
    [InlineData(Nothing, Nothing, 0, true)]
    [InlineData(CurrentIsThis | MissionNotComplete, Nothing, 0, true)]
    [InlineData(CurrentIsThis | MissionIsComplete, Nothing, 0, false)]
    [InlineData(Nothing, CurrentNotThis | MissionStarted, 0, true)]
    [InlineData(Nothing, CurrentNotThis | MissionNotComplete, 0, false)]
    [InlineData(FirstTimeLoaded, FirstTimeLoaded, 0, true)]
    [InlineData(FirstTimeLoaded, FirstTimeLoaded, 1, false)]
    [InlineData(FirstTimeLoaded, Nothing, 2, false)]
    public void All_requirements_must_hold_and_no_reason_to_fail(
        MissionDependantTriggerV2.EvaluationEnum required, MissionDependantTriggerV2.EvaluationEnum failing, int loads,
            bool expected)
    {
        outpost.TimesMissionLoaded = loads;

        Assert.Equal(expected, Answer(Make<MissionDependantTriggerV2>(it =>
            (it.missionToEvaluate, it.requirements, it.failConditions) = (outpost, required, failing))));
    }

    [Fact]
    public void The_plain_checks_know_the_training_is_done_and_keep_silent_outside_a_mission()
    {
        var checks = Enum.GetValues<MissionDependantTrigger.EvaluationEnum>()
            .Select(asked =>
                Make<MissionDependantTrigger>(it => (it.missionToEvaluate, it.checkParameter) = (training, asked))).ToList();
        var (open, done) =
            (Make<MissionStateTrigger>(it => it.mission = outpost), Make<MissionStateTrigger>(it => it.mission = training));
        var lesson = Make<TutorialDependantTrigger>();
        var trained = lesson.tutorialCompleted.Counted();
        run.Frames(1);
        lesson.TriggerEvent();

        Assert.Equal((true, false, 1), (open.triggered, done.triggered, trained()));
        Assert.Equal([false, true, true], checks.Select(Answer));
        outpost.sceneName = "Level_Elsewhere";
        Assert.Null(Answer(checks[2]));
    }

    [Fact]
    public void A_won_mission_is_paid_for_its_turns_kills_losses_and_optional_goal()
    {
        var (grunt, humans) = (Named<Entity>("Grunt"), LifeformManager.Instance.HumanEntities.ToList());
        TurnManager.Instance.turnsPassed = 11;
        var pars = Enumerable.Range(1, 2).Select(offset => Make<ParTurnsTrigger>(it => it.turnsOffset = offset)).ToList();
        run.Frames(1);

        Named<Entity>("Striker").Kill(humans[0]);
        humans[0].Kill();
        humans.Skip(1).ToList().ForEach(human => human.Kill(grunt));
        run.Until(() => outpost.missionEvaluationFlag);

        Assert.Equal((4, 1), (outpost.recentMissionStats.unitsKilled, outpost.recentMissionStats.unitsLost));
        Assert.Equal(100 - 2 * 20 + 3 * 20 + 50 - 10, outpost.recentMissionStats.totalMutagen);
        Assert.Equal([false, true], pars.Select(par => par.triggered));
    }

    [Fact]
    public void Who_is_eaten_or_dies_of_acid_counts_as_killed_and_whom_the_level_kills_does_not()
    {
        var humans = LifeformManager.Instance.HumanEntities.ToList();
        run.MakeHumansDummies();
        humans[0].health.data.Value = 1;
        humans[0].abilities!.AddAbility(ProvingGround.Template("abilities/disruptor/Corroding"));

        ProvingGround.Cast<ConsumeEffect>(Named<Entity>("Grunt"), humans[1]);
        humans[2].Kill();
        TurnManager.Instance.OnButtonPress();
        run.Until(() => !humans[0].Alive(), seconds: 20);

        Assert.Equal((2, 0), (outpost.recentMissionStats.unitsKilled, outpost.recentMissionStats.unitsLost));
    }

    [Fact]
    public void Lifetime_figures_and_spent_mutagen_are_compared()
    {
        var veteran = Make<AchievementStatTrigger>(it =>
            (it.valueType, it.operation, it.targetValue) =
                (AchievementStatTrigger.AchievementValueType.Kills, StatTrigger.Operator.Equal, 1));
        var thrifty = Make<MutagenSpentTrigger>(it => it.operation = HealthValueTrigger.Operator.Equal);
        var lavish = Make<MutagenSpentTrigger>();
        run.Frames(1);

        Named<Entity>("Civilian").Kill();
        var gained = Achievements.Instance!.GetIntStat("TOTAL_BIOMASS") + 9;
        var glutton = Make<AchievementStatTrigger>(it => it.targetValue = gained);
        foreach (var amount in (int[])[5, -5, 4])
            Make<BiomassAction>(it => it.amount = amount).DoAction();
        Achievements.Instance!.LoadUserData();

        Assert.Equal((true, false, true, false), (veteran.triggered, glutton.triggered, thrifty.triggered, lavish.triggered));
        Assert.Equal(gained, Achievements.Instance.GetIntStat("TOTAL_BIOMASS"));
    }

    [Fact]
    public void A_mission_that_is_played_again_begins_with_fresh_counts_and_keeps_its_old_reward()
    {
        var (stats, matriarch) = (outpost.recentMissionStats, LifeformManager.Instance.Matriarch);
        (outpost.completed, stats.unitsKilled, stats.totalMutagen, LoadLevelManager.slotToLoad) = (true, 4, 160, "old");

        LeaveLevel(CampaignProgress.Instance!.RestartLastCompleted);
        run.Until(() => !matriarch.Alive(), seconds: 10);

        Assert.Equal((0, 160, ""), (stats.unitsKilled, stats.totalMutagen, LoadLevelManager.slotToLoad));
    }

    [Fact]
    public void The_last_checkpoint_of_the_mission_in_this_campaign_is_loaded_and_not_a_newer_save()
    {
        run.Until(() => SaveManager.IsSavingAllowed);
        var load = Make<LoadLastSaveAction>(it => it.saveType = LoadLastSaveAction.SaveType.Checkpoint);
        outpost.missionIndex = 1;
        CheckpointAction.PerformSave("Of another mission");
        outpost.missionIndex = 2;
        CheckpointAction.PerformSave("Of the campaign before");
        CampaignProgress.Instance!.ResetData();
        load.DoAction();
        Assert.False(Transitions.IsTransitioning);
        outpost.missionSaveID = "M2";
        CheckpointAction.PerformSave("Hall of %MissionNumber%");
        run.Save();

        LeaveLevel(load.DoAction);

        Assert.True(Transitions.IsTransitioning);
        Assert.EndsWith("Hall of M2", SaveManager.GetSlotInfo(LoadLevelManager.slotToLoad).saveName);
    }
}
