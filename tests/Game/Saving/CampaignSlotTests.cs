using Tarnwick;
using Tarnwick.Saving;

/// <summary>What the campaign saves by itself, what that may replace, and where its player goes on.</summary>
public sealed class CampaignSlotTests
{
    /// <summary>Between the end of a scene that is skipped and what it leads to, nobody acts.</summary>
    [Theory]
    [InlineData("Level_0_Training")]
    [InlineData("Level_Cableway")]
    public void A_mission_whose_opening_is_skipped_is_saved_only_once_it_has_its_goals(string level)
    {
        using var run = new TestRun();
        run.Open(level, watches: true);
        run.Until(() => Cutscene.current.OrNone()?.Below<ClipPlayer>().OrNone() is { IsPlaying: true }, seconds: 20);
        Cutscene.current!.SkipStart();
        run.Until(() => SaveManager.IsSavingAllowed, seconds: 20);
        Assert.Contains(Objective.objectives, goal => goal.CurrentStatus == ObjectiveStatus.Revealed);
    }
}
