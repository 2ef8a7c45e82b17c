using Tarnwick;
using Tarnwick.Saving;

public sealed class EndScreenTests
{
    /// <summary>On a slow machine the player opens the menu in the very frame in which she falls.</summary>
    [Theory]
    [InlineData("Level_Outpost")]
    [InlineData("Level_ZORV_HordeMap")]
    public void The_end_that_comes_under_an_open_menu_can_be_used_when_that_is_closed(string level)
    {
        using var run = new TestRun(level);
        run.UntilOrdersAreTaken();
        PauseMenuButton.pmb!.Get<Button>()!.Click();
        if (WaveLoseScreen.Instance.OrNone() is { } screen)
            screen.Enable(0);
        else
            LoseScreen.Instance.Do();
        run.Seconds(1);

        run.Click(Menus.Named("Panel/Resume"));
        run.Seconds(1);

        var wayOn = Scenes.All<EndScreen>().Find(screen => screen.ui!.Active)!.AllBelow<Button>().First(button => button.IsUsable);
        Assert.Equal(wayOn, Interface.At(Hand.MiddleOf(wayOn)).OrNone()?.Above<Button>());
        Assert.False(TimeManager.Instance.paused);
    }

    [Fact]
    public void Who_has_lost_a_mission_can_go_back_to_what_he_has_saved_himself()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.EndTurn();
        run.Save();
        var lost = TurnManager.Instance;
        LifeformManager.Instance.Matriarch!.Kill();
        run.Until(() => EndScreen.IsAnyOpen, seconds: 30);
        run.Choose("Panel/Load");
        run.Choose($"Rows/{Saves.Slot}");
        run.Choose("Panel/Do");
        run.Choose("Answers/Yes");
        run.UntilBack(() => !lost.Alive());
        run.ReachBattle();
        Assert.Equal(1, TurnManager.Instance.turnsPassed);
    }

    [Fact]
    public void Who_deletes_the_last_checkpoint_after_a_defeat_is_no_longer_offered_it()
    {
        using var run = Raid.Begin("Level_Outpost");
        CheckpointAction.PerformSave("Hall");
        LifeformManager.Instance.Matriarch!.Kill();
        run.Until(() => EndScreen.IsAnyOpen, seconds: 30);
        var checkpoint = Menus.Named("Panel/Checkpoint");
        Assert.True(checkpoint.IsUsable);
        run.Choose("Panel/Load");
        run.Choose($"Rows/{Assert.Single(Saves.Checkpoints)}");
        run.Choose("Panel/Delete");
        run.Choose("DeleteQuestion/Panel/Answers/Yes");
        run.Choose("LoadScreen/Panel/Back");
        Assert.False(checkpoint.IsUsable);
    }

    [Fact]
    public void Who_deletes_the_only_save_of_his_campaign_after_a_defeat_is_told()
    {
        using var run = Raid.Begin("Level_Outpost");
        Campaign.Progress.ResetData();
        LifeformManager.Instance.Matriarch!.Kill();
        run.Until(() => EndScreen.IsAnyOpen, seconds: 30);
        run.Choose("Panel/Load");
        run.Choose($"Rows/{SaveManager.ownSlot}");
        run.Choose("Panel/Delete");
        Assert.True(Menus.Shows("No other holds how far you have come"));
    }

    [Theory]
    [InlineData("Level_Outpost")]
    [InlineData("Level_ZORV_HordeMap")]
    public void Who_still_presses_Enter_for_the_next_turn_reads_why_he_has_lost(string level)
    {
        using var run = new TestRun(level);
        run.UntilOrdersAreTaken();
        LifeformManager.Instance.Matriarch!.Kill();
        run.Until(() => EndScreen.IsAnyOpen, seconds: 30);
        for (var presses = 0; presses < 3; presses++)
        {
            run.Seconds(0.8f);
            run.Press(Key.Enter);
        }
        Assert.False(Transitions.IsTransitioning);

        run.Seconds(1);
        run.Press(Key.Enter);
        Assert.True(Transitions.IsTransitioning);
    }
}
