using Game.Mutagen;
using Tarnwick;
using static Menus;

/// <summary>From the front menu to the last victory, in two sittings. A mission that goes wrong is begun anew.</summary>
static class CampaignWay
{
    const int mostTries = 10;

    static MutagenManager Tree => Singleton.GetSingletonOfType<MutagenManager>()!;
    static string[] Taken => [.. Tree.slots.Where(slot => slot.active).Select(slot => slot.Name)];

    /// <returns>The mutagen that is left.</returns>
    public static int UpToTheFirstMutations(TestRun run)
    {
        WinTheTraining(run);
        Assert.Equal((false, 0), (Shows("Mission won"), Tree.TotalMutagen));

        Deploy(run, "Level_1_Mission01");
        Arrive(run);
        Win(run, BarracksWay.Play);
        Leave(run, "Ways/Leave");
        CloseEvaluation(run, "the Barracks");

        run.Choose("Computer/Tree");
        run.Reach("MutagenMenu");
        run.Choose("IronWomb");
        run.Choose("Scuttle");
        run.Choose("Keep");
        run.Reach("CampaignMenu");
        Assert.Equal(Campaign.Of("Level_1_Mission01").recentMissionStats.totalMutagen - 160, Tree.AvailableMutagen);
        return Tree.AvailableMutagen;
    }

    public static void WinTheTraining(TestRun run)
    {
        run.Choose("Ways/New");
        run.Choose("Answers/Yes");
        run.UntilBack(() => Shows("out of the ice") && !IsIn("Loading"));
        run.Choose("Intro/Skip");
        Arrive(run);
        Win(run, TrainingWay.Play);
        Leave(run, "Ways/Leave");
    }

    public static void ContinueToTheEnd(TestRun run, int mutagenLeft)
    {
        run.Choose("Continue");
        run.UntilBack(() => IsIn("CampaignMenu") && !IsIn("Loading") && !Transitions.IsTransitioning);
        Assert.Equal(["IronWomb", "Scuttle"], Taken);
        Assert.Equal(mutagenLeft, Tree.AvailableMutagen);

        Deploy(run, "Level_Outpost");
        run.Choose("Panel/Deploy");
        Arrive(run);
        Assert.Equal((18, 7), (Sneak.On(3, 2).health.max.Value, Sneak.On(1, 2).ap.max.Value));
        Win(run, OutpostWay.Play);
        Leave(run, "Ways/Leave");
        CloseEvaluation(run, "the Outpost");

        Deploy(run, "Level_Cableway");
        run.Choose("Panel/Deploy");
        Arrive(run);
        Win(run, CablewayWay.Play);
        Leave(run, "Ways/Leave");
        CloseEvaluation(run, "the Cableway");

        Deploy(run, "Level_Archive");
        run.Choose("Panel/Deploy");
        Arrive(run);
        Win(run, ArchiveWay.Play);
        Leave(run, "Ways/Leave");
        CloseEvaluation(run, "the Archive");
        // He plays faster than most, and still has to choose.
        Assert.InRange(Tree.TotalMutagen / (float)Tree.slots.Sum(slot => slot.Price), 0.55f, 0.9f);

        Deploy(run, "Level_3_Reactor");
        foreach (var mutation in (string[])["Thirst", "Blur", "Carapace"])
            run.Choose(mutation);
        Assert.Equal(ReactorWay.Mutations, Taken);
        run.Choose("Panel/Deploy");
        Arrive(run);
        Win(run, ReactorWay.Play);
        Assert.True(Shows(LocaliseUtil.GetTerm("campaign/epilogue")));
        Leave(run, "Finish");
        CloseEvaluation(run, "the Reactor");
        Assert.All(Campaign.Progress.missions, mission => Assert.True(mission.completed));
    }

    static void Deploy(TestRun run, string level)
    {
        run.Seconds(1);
        run.Choose(level);
        run.Choose("Details/Deploy");
        run.UntilBack(() => !IsIn("CampaignMenu") && !Transitions.IsTransitioning);
    }

    /// <summary>He watches the opening to its end.</summary>
    static void Arrive(TestRun run)
    {
        run.UntilBack(() => IsIn("Master") && !IsIn("Loading") && !InitialisationManager.initialising);
        // Who has come by the hub has earned it.
        if (!PlayerState.Instance.isTutorialComplete)
            run.Graduate();
        run.UntilOrdersAreTaken();
    }

    static void Win(TestRun run, Action<TestRun> way)
    {
        for (var tries = 1; ; tries++)
        {
            // How long the loading took is up to the machine.
            Chance.Seed(run.Seed * mostTries + tries);
            try
            {
                way(run);
                Setback.Unless(Raid.State != GameState.Loss, "The mission is lost.");
                run.Until(() => WinScreen.Instance.ui!.Active, seconds: 90);
                return;
            }
            catch (Setback) when (tries < mostTries)
            {
                BeginAnew(run);
            }
        }
    }

    static void BeginAnew(TestRun run)
    {
        run.UntilOrdersAreTaken();
        var (isLost, turns) = (WavePlayer.IsDecided, TurnManager.Instance);
        if (isLost)
            run.Until(() => LoseScreen.Instance.ui!.Active, seconds: 30);
        else
            run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose("Panel/Restart");
        if (!isLost)
            run.Choose("Answers/Yes");
        run.UntilBack(() => !turns.Alive());
        Arrive(run);
    }

    static void Leave(TestRun run, string button)
    {
        // Enter answers only what he has had time to read.
        run.Seconds(3.5f);
        run.Choose($"Cover/Panel/{button}");
        run.Reach("CampaignMenu");
        run.Seconds(2);
    }

    static void CloseEvaluation(TestRun run, string mission)
    {
        Assert.True(Shows("Mission won"));
        Assert.Equal(mission, Scenes.First<DisplayMissionEvaluation>()!.missionTitleOverflowText!.Text);
        run.Choose("Evaluation/Panel/Continue");
    }
}
