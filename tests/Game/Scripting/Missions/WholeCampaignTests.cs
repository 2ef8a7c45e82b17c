using Game.Mutagen;
using Tarnwick;
using static Menus;

/// <summary>From the front menu to the last victory, with critical hits and dodges, and a new start of the program between.</summary>
public sealed class WholeCampaignTests
{
    static MutagenManager Tree => Singleton.GetSingletonOfType<MutagenManager>()!;
    static string[] Taken => [.. Tree.slots.Where(slot => slot.active).Select(slot => slot.Name)];

    [Fact]
    public void The_swarm_gets_from_the_glass_to_the_lift()
    {
        var (folder, left) = UpToTheFirstMutations();

        using var run = new TestRun("MainMenu", userFolder: folder);
        run.Choose("Continue");
        run.UntilBack(() => IsIn("CampaignMenu") && !IsIn("Loading") && !Transitions.IsTransitioning);
        Assert.Equal(["IronWomb", "Scuttle"], Taken);
        Assert.Equal(left, Tree.AvailableMutagen);

        Deploy(run, "Level_Outpost");
        run.Choose("Panel/Deploy");
        Arrive(run);
        Assert.Equal((18, 7), (Sneak.On(3, 2).health.max.Value, Sneak.On(1, 2).ap.max.Value));
        OutpostWay.Play(run);
        Leave(run, "Leave");
        CloseEvaluation(run, "the Outpost");
        Assert.InRange(Tree.TotalMutagen / (float)Tree.slots.Sum(slot => slot.Price), 0.45f, 0.65f);

        Deploy(run, "Level_3_Reactor");
        foreach (var mutation in (string[])["Thirst", "Blur", "Carapace"])
            run.Choose(mutation);
        Assert.Equal(ReactorWay.Mutations, Taken);
        run.Choose("Panel/Deploy");
        Arrive(run);
        ReactorWay.Play(run);
        Leave(run, "Finish");
        CloseEvaluation(run, "the Reactor");
        Assert.All(Campaign.Progress.missions, mission => Assert.True(mission.completed));
    }

    static (string UserFolder, int MutagenLeft) UpToTheFirstMutations()
    {
        using var run = new TestRun("MainMenu");
        run.Choose("Ways/New");
        run.Choose("Answers/Yes");
        run.UntilBack(() => Shows("out of the ice") && !IsIn("Loading"));
        run.Choose("Intro/Skip");
        Arrive(run);
        TrainingWay.Play(run);
        Leave(run, "Leave");
        Assert.Equal((false, 0), (Shows("Mission won"), Tree.TotalMutagen));

        Deploy(run, "Level_1_Mission01");
        Arrive(run);
        BarracksWay.Play(run);
        Leave(run, "Leave");
        CloseEvaluation(run, "the Barracks");

        run.Choose("Computer/Tree");
        run.Reach("MutagenMenu");
        run.Choose("IronWomb");
        run.Choose("Scuttle");
        run.Choose("Keep");
        run.Reach("CampaignMenu");
        Assert.Equal(Campaign.Of("Level_1_Mission01").recentMissionStats.totalMutagen - 160, Tree.AvailableMutagen);
        return (UserFolder.Path, Tree.AvailableMutagen);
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
        // How long the loading took is up to the machine.
        Chance.Seed(1);
        run.Graduate();
    }

    static void Leave(TestRun run, string button)
    {
        run.Until(() => WinScreen.Instance.ui!.Active, seconds: 90);
        run.Seconds(1);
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
