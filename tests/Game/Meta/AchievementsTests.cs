using static Script;

public sealed class AchievementsTests
{
    static Achievements Figures(params string[] stats) => Make<Achievements>(it =>
    {
        it.intStatSetup = [.. stats.Select(name => new Achievements.IntStat { identifier = name })];
        it.achievementSetup = [new() { identifier = "GHOST" }];
        it.Object.Add<Singleton>().singletonType = it;
    });

    [Fact]
    public void Figures_and_achievements_are_there_again_in_the_next_run()
    {
        string folder;
        using (new TestRun())
        {
            var figures = Figures("KILLS");
            figures.UpdateStat("KILLS", 5);
            figures.AddValueToStat("KILLS", 2);
            figures.UpdateBoolStat("KILLS", false);
            figures.AddValueToStat("kills", 9);
            Make<AchievementCompleteAction>(it => it.achievementKey = "GHOST").DoAction();
            folder = UserFolder.Path;
        }

        using var next = new TestRun(userFolder: folder);
        var again = Figures("KILLS");

        Assert.Equal((7, -1, true),
            (again.GetIntStat("KILLS"), again.GetIntStat("kills"), again.GetAchievementData("GHOST")!.completed));
    }

    [Theory]
    [InlineData(null, 0)]
    [InlineData(20, 1)]
    [InlineData(25, 0)]
    public void A_return_within_a_day_is_noted(int? hoursAway, int expected)
    {
        using var run = new TestRun();
        var figures = Figures("LAST_PLAYED_TIME", "DAILY");
        if (hoursAway != null)
            figures.UpdateStat("LAST_PLAYED_TIME", (int)(DateTime.Now.Ticks / TimeSpan.TicksPerHour) - hoursAway.Value);

        Make<AnalyticsRecentlyPlayed>(it => it.hoursToCheck = [new() { hours = 24, apiKey = "DAILY" }]);
        run.Frames(1);

        Assert.Equal(expected, figures.GetIntStat("DAILY"));
    }
}
