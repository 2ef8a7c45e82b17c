public class StartMenuTests
{
    [Theory]
    [InlineData("BothSides", 0, true)]
    [InlineData("Practice", 12, false)]
    public void A_battle_starts_although_the_players_data_is_still_on_its_way(string choice, int frames, bool humansObey)
    {
        using var run = new TestRun(LoadLevel.MenuScene, bothSides: !humansObey);
        run.Frames(frames);
        Assert.False(PlayerState.Instance.IsInitialized);

        Choose(run, choice);
        run.Until(() => TurnManager.Instance.Alive() && TurnManager.Instance.waitsForPlayer, seconds: 60);

        Assert.Equal(humansObey, Scenes.All<EntityCommands>().First(unit => unit.Name == "LowGuard").isControllable);
    }

    [Fact]
    public void The_data_arrives_meanwhile_and_a_halted_stage_leads_back_to_a_menu_that_runs()
    {
        using var run = new TestRun(LoadLevel.MenuScene);
        run.UntilBack(() => PlayerState.Instance.IsInitialized);

        Choose(run, "Stage");
        Choose(run, "Halt");
        Assert.Equal(0, Time.Scale);
        Choose(run, "Leave");
        Assert.Equal(1, Time.Scale);
        Choose(run, "Quit");
        Assert.True(Loop.IsQuitting);
    }

    static void Choose(TestRun run, string button)
    {
        run.Frames(1);
        run.Click(Scenes.All<Button>().First(one => one.Name == button));
    }
}
