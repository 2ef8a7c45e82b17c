using Tarnwick;
using Tarnwick.Saving;
using static Menus;

public class FrontMenuTests
{
    static ZORV_HORDE.Data.WavesCleared Record => PlayerState.Instance.wavesClearedData.userWavesCleared;

    [Theory]
    [InlineData(4, 0, 0)]
    [InlineData(5, 1, 5)]
    [InlineData(12, 2, 10)]
    public void Every_five_cleared_waves_give_a_later_start(int cleared, int pages, int lastStart)
    {
        using var run = Hub();
        Record.wavesCleared = cleared;
        run.Choose("Battle/Open");
        run.Choose("Tabs/Later");
        Assert.Equal(pages, Scenes.All<WaveSelectPrefab>().Count);
        Assert.Equal(pages > 0, Shows("WAVE 6"));
        run.Choose("Next");
        run.Choose("Next");
        Assert.Equal(lastStart, Record.overrideWave);

        run.Choose("Start", seconds: 0);
        Assert.Equal((pages > 0 ? SaveManager.HordeScene : "", lastStart), (LoadLevelManager.sceneToLoad, Record.overrideWave));
    }

    [Theory]
    [InlineData("New", "", true)]
    [InlineData("Continue", "me_ZORV_HORDE_SAVE", false)]
    public void The_plain_ways_into_the_waves_forget_a_chosen_start(string button, string slot, bool isNew)
    {
        using var run = Hub();
        (Record.wavesCleared, LoadLevelManager.slotToLoad) = (5, "an earlier slot");
        HaveWaves("me_ZORV_HORDE_SAVE");
        run.Choose("Battle/Open");
        run.Choose("Tabs/Later");
        Assert.Equal(5, Record.overrideWave);
        run.Choose("Tabs/Saved");
        run.Choose($"Saved/{button}", seconds: 0.1f);
        if (isNew)
        {
            run.Seconds(0.5f);
            run.Choose("Answers/Yes", seconds: 0.1f);
        }
        Assert.Equal((0, slot, isNew), (Record.overrideWave, LoadLevelManager.slotToLoad, PlayerState.Instance.isClickedNewGame));
    }

    [Fact]
    public void A_double_click_on_what_asks_answers_nothing_that_costs_the_saved_battle()
    {
        using var run = Hub();
        HaveWaves("me_ZORV_HORDE_SAVE");
        run.Choose("Battle/Open");
        var pointer = Hand.MiddleOf(Named("Saved/New"));
        for (var clicks = 0; clicks < 4; clicks++)
        {
            run.Click(pointer);
            run.Seconds(0.12f);
        }
        // Nor does one that comes late, as long as the pointer rests.
        run.Seconds(1);
        run.Click(pointer);
        run.Seconds(0.5f);
        Assert.Equal((true, true), (Named("Replace/Panel/Answers/No").IsUsable, Transitions.AllowNewTransition));
        run.Choose("Replace/Panel/Answers/Yes");
        Assert.False(Transitions.AllowNewTransition);
    }

    [Fact]
    public void Nor_does_a_key_that_is_pressed_twice()
    {
        using var run = new TestRun("MainMenu");
        run.Seconds(0.5f);
        Named("Ways/New").Select();
        run.Press(Key.Enter);
        run.Seconds(0.1f);
        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.Equal((true, true), (Shows("Begin with the training?"), Transitions.AllowNewTransition));
        run.Press(Key.Enter);
        Assert.False(Transitions.AllowNewTransition);
    }

    [Theory]
    [InlineData("", true, "Your first battle")]
    [InlineData("", false, "Start a new game")]
    [InlineData("me_ZORV_HORDE_SAVE", true, "Go on")]
    [InlineData("me_ZORV_HORDE_SAVE", false, "Go on")]
    public void The_battle_screen_greets_by_what_is_saved_and_has_no_later_start_for_who_has_cleared_nothing(
        string slot, bool isFirst, string greeting)
    {
        using var run = Hub();
        HaveWaves(slot);
        PlayerState.Instance.FirstEverBattle = isFirst;
        run.Choose("Battle/Open");
        run.Choose("Tabs/Later");

        var screen = Scenes.First<BattleView>()!;
        Assert.StartsWith(greeting, screen.NewGameText!.Text);
        Assert.Equal((true, false), (screen.SavedGameContaner.Active, screen.WaveSelectContainer.Active));
        Assert.Equal(slot != "", screen.continueBtn.IsUsable);
        Assert.Equal(4, TutorialUIElementsManager.Instance.GetElements(TutorialUIRef.NEW_GAME).Count);
        run.Choose("Panel/Back");
        Assert.False(screen.IsActive);
    }

    [Fact]
    public void Continue_goes_with_the_last_save()
    {
        using var run = new TestRun("MainMenu");
        _ = SaveManager.SaveGameToSlot("a", "", isAutosave: false, pretty: true);
        run.Open("MainMenu");
        run.Choose("Ways/Load");
        Assert.True(Shows("Continue"));
        run.Choose("Rows/a");
        run.Choose("Panel/Delete");
        run.Choose("DeleteQuestion/Panel/Answers/Yes");
        Assert.False(Shows("Continue"));
    }

    [Fact]
    public void The_help_pages_are_a_ring()
    {
        using var run = new TestRun("MainMenu");
        run.Choose("Help");
        run.Choose("Previous");
        Assert.True(Shows("4 / 4") && Shows("Feed and grow") && !Shows("Keep her alive"));
        run.Choose("Next");
        Assert.True(Shows("Keep her alive") && !Shows("Feed and grow"));
    }

    [Fact]
    public void The_credits_begin_anew_each_time_and_end_by_themselves()
    {
        using var run = new TestRun("MainMenu");
        run.Choose("Ways/Credits", seconds: 8);
        var credits = Scenes.First<Credits>()!;
        Assert.True(credits.nameScroll.Offset > 100);
        run.Press(Key.Escape);
        run.Choose("Ways/Credits");
        Assert.Equal((0, 0), (credits.nameScroll.Offset, credits.endMessage.canvasGroupAlpha));

        run.Until(() => credits.endMessage.canvasGroupAlpha == 1, seconds: 30);
        run.Until(() => !credits.Object.ActiveSelf);
        run.Press(Key.Escape);
        run.Reach(LoadLevel.MenuScene);
    }
}
