public sealed class EndScreenTests
{
    /// <summary>On a slow machine both can happen in one frame.</summary>
    [Theory]
    [InlineData("Level_Outpost")]
    [InlineData("Level_ZORV_HordeMap")]
    public void A_menu_that_opens_as_the_Matriarch_falls_makes_way_for_the_end(string level)
    {
        using var run = new TestRun(level);
        run.UntilOrdersAreTaken();
        PauseMenuButton.pmb!.Get<Button>()!.Click();
        if (GameResultScreen.Instance.OrNone() is { } result)
        {
            result.Object.SetActive(true);
            result.ShowLevelLose();
        }
        else
            LoseScreen.Instance.Do();
        run.Seconds(1);

        var wayOn = Scenes.All<EndScreen>().Find(screen => screen.ui!.Active)!.AllBelow<Button>().First(button => button.IsUsable);
        Assert.Equal(wayOn, Interface.At(Hand.MiddleOf(wayOn)).OrNone()?.Above<Button>());
        Assert.False(TimeManager.Instance.paused);
    }
}
