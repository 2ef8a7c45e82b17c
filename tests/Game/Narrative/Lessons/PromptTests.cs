/// <summary>The queue of prompts, in a mission, worked by clicks.</summary>
public sealed class PromptTests : IDisposable
{
    const string Level = """
        extends: scenes/Level_Outpost
        children:
          - First: { extends: lessons/prompts/Prompt, components: [TutorialAction: { text: "One, two. Three, four. Five, six." }] }
          - Second: { extends: lessons/prompts/Prompt, components: [TutorialAction: { text: Seven, promptTemplatePath: Tutorials/A number }] }
          - Third: { extends: lessons/prompts/Prompt, components: [TutorialAction: { text: Eight }] }
          - Known: { extends: lessons/prompts/Prompt, components: [TutorialAction: { text: training/hide }] }
          - Locking:
              extends: lessons/prompts/Note
              components:
                - TutorialStep: { selectablesToDeactivate: [HUD_ENDTURN, HIVEMENU_SKINS], selectablesToIgnore: [HUD_DRAWERBUTTON] }
                - TutorialAction: { text: Nine, tutorialStep: /Locking }
        """;

    readonly TestContent content = TestContent.Over(("scenes/Level_Prompts", Level));
    TestRun run;

    public PromptTests()
    {
        run = new("Level_Prompts");
        run.Until(() => TurnManager.Instance.waitsForPlayer && !CutsceneManager.IsCutsceneActive, seconds: 60);
        run.Seconds(1);
    }

    public void Dispose()
    {
        using (content)
            run.Dispose();
    }

    static string? Shown => Tutorial.Instance!.Current.OrNone()?.Name;
    static PromptButtons Buttons => Tutorial.Instance!.lastTut!.Below<PromptButtons>()!;
    static TutorialAction Prompt(string name) => Script.Named<TutorialAction>(name);

    void Add(params string[] names)
    {
        Tutorial.Instance!.BeginPrompts();
        Array.ForEach(names, name => Prompt(name).DoAction());
        run.Frames(2);
    }

    void Dismiss()
    {
        run.Seconds(2);
        run.Click(Buttons.DismissButton!);
        run.Frames(2);
    }

    [Fact]
    public void An_open_prompt_names_the_keys_of_the_device_that_is_taken_up()
    {
        Prompt("First").text = "lessons/go_on";
        Add("First");
        run.Seconds(3);
        Assert.True(Menus.Shows("Click to go on"));
        run.Press(Key.PadUp);
        Assert.True(Menus.Shows("Go on with"));
    }

    [Fact]
    public void Prompts_wait_for_their_turn_and_come_only_once()
    {
        var (closed, allClosed) = (Prompt("First").onPanelClosed.Counted(), Prompt("First").onAllPromptsCloseOnce.Counted());
        Prompt("First").DoAction();
        run.Frames(2);
        Assert.Single(Sounds.Playing("interface/Prompt"));
        run.Seconds(1);
        Assert.Null(Shown);

        Add("Second");
        Assert.Equal("First", Shown);
        Dismiss();
        Assert.Equal(("Second", 1, 0), (Shown, closed(), allClosed()));
        Dismiss();
        Add("First");
        Assert.Equal((null, 1, 1), (Shown, closed(), allClosed()));

        Prompt("First").OnAction(scrollView: true);
        Dismiss();
        Assert.Equal((null, 2, 1), (Shown, closed(), allClosed()));

        run.Press(Key.H);
        run.Frames(2);
        Assert.Equal("Second", Shown);
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, "First")]
    public void Nothing_covers_what_the_humans_do_unless_the_player_asks_for_it(bool asks, string? shown)
    {
        TurnManager.Instance.OnButtonPress();
        run.Until(() => !TurnManager.IsPlayersTurn);
        Tutorial.Instance!.BeginPrompts();
        if (asks)
            Prompt("First").OnAction(scrollView: true);
        else
            Prompt("First").DoAction();
        run.Frames(2);
        Assert.Equal(shown, Shown);

        run.Until(() => TurnManager.IsPlayersTurn, seconds: 60);
        run.Frames(2);
        Assert.Equal("First", Shown);
    }

    [Fact]
    public void What_the_player_asks_for_comes_before_a_lesson_that_waits_for_his_turn()
    {
        TurnManager.Instance.OnButtonPress();
        run.Until(() => !TurnManager.IsPlayersTurn);
        Tutorial.Instance!.BeginPrompts();
        Prompt("First").DoAction();

        Prompt("Second").OnAction(scrollView: true);

        Assert.Equal("Second", Shown);
    }

    [Fact]
    public void The_first_press_ends_the_typing_and_the_second_the_prompt_but_not_the_turn()
    {
        Add("First");
        run.Seconds(0.5f);
        Assert.False(LooksReady());
        run.Press(Key.Enter);
        run.Frames(1);
        Assert.Equal(("First", true), (Shown, LooksReady()));
        Assert.EndsWith("Five, six.", Tutorial.Instance!.lastTut!.Below<TypeWriterEffect>()!.Get<Label>()!.Text);

        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.Equal((null, true), (Shown, TurnManager.IsPlayersTurn));

        static bool LooksReady() => Buttons.DismissButton!.Get<CanvasGroup>()!.Alpha == 1;
    }

    [Fact]
    public void Paging_back_shows_the_old_panel_and_later_prompts_still_come()
    {
        Add("First", "Second");
        Dismiss();
        Assert.Equal((true, false), (Buttons.PreviousButton!.IsUsable, Buttons.NextButton!.IsUsable));
        run.Click(Buttons.PreviousButton);
        run.Frames(2);
        Assert.Equal(("First", false, true), (Shown, Buttons.PreviousButton!.IsUsable, Buttons.NextButton!.IsUsable));

        Dismiss();
        Add("Third");
        Assert.Equal("Third", Shown);
    }

    [Fact]
    public void A_later_prompt_replaces_the_one_shown_and_a_closing_may_bring_the_next()
    {
        Add("First");
        Prompt("Second").onPanelClosed.Add(Prompt("Third").DoAction);
        var allClosed = Prompt("Second").onAllPromptsCloseOnce.Counted();
        Add("Second");
        Assert.Equal("Second", Shown);
        Dismiss();
        Assert.Equal(("Third", 0), (Shown, allClosed()));
    }

    [Fact]
    public void A_row_of_the_list_opens_its_prompt_again_and_the_key_for_going_back_closes_it()
    {
        Add("Second");
        Dismiss();
        var (view, closed) = (Script.Make<Button>(), Prompt("Second").onPanelClosed.Counted());
        var row = Script.Make<TutorialListEntry>(made => made.viewTutorial = view);
        row.Data = Prompt("First");
        row.Data = Prompt("Second");

        view.Click();
        run.Seconds(2);
        Assert.Equal("Second", Shown);
        Buttons.DismissButton!.Object.Add<UICancelHotkey>();
        run.Press(Key.PadEast);
        run.Seconds(1);

        Assert.Equal((null, 1), (Shown, closed()));
    }

    [Fact]
    public void The_menu_lists_the_prompts_that_have_come_and_shows_one_again()
    {
        run.Press(Key.Escape);
        Assert.False(Menus.Shows("Lessons"));
        run.Press(Key.Escape);
        Add("Second");
        Dismiss();
        Add("Known");
        Dismiss();

        run.Press(Key.Escape);
        run.Choose("Panel/Lessons");
        run.Press(Key.Escape);
        Assert.True(PauseMenu.IsPauseMenuActive && !Scenes.First<TutorialListUpdated>().Alive());
        run.Choose("Panel/Lessons");
        var rows = Scenes.First<TutorialListUpdated>()!.Icons<TutorialListEntry>();
        Assert.Equal(["A number", "Lockers and ducts"], rows.Select(row => row.tutorialName!.Text));
        run.Click(rows[0].viewTutorial!);
        run.Seconds(1);

        Assert.Equal(("Second", false), (Shown, TimeManager.Instance.paused));
    }

    [Fact]
    public void What_is_asked_at_the_windows_cross_lies_over_the_list_of_prompts()
    {
        Add("Second");
        Dismiss();
        run.Orders.EndTurn();
        run.Press(Key.Escape);
        run.Choose("Panel/Lessons");
        Assert.False(run.CloseWindow());
        run.Seconds(1);
        var yes = Menus.Named("Leaving/Panel/Answers/Yes");
        Assert.Equal(yes, Interface.At(yes.Rect.Pixel).OrNone()?.Above<Control>());
    }

    [Fact]
    public void A_step_locks_its_controls_until_it_gives_them_back()
    {
        var endTurn = TutorialUIElementsManager.Instance.GetUIElement(TutButtonNames.HUD_ENDTURN)!;
        var shimmer = TutorialUIElementsManager.Instance.GetUIElement(TutButtonNames.HUD_DRAWERBUTTON)!.Get<TutButton>()!.highlightObject!;
        Add("Locking");
        Assert.Equal((false, true, 1), (endTurn.IsUsable, shimmer.Active, TutorialManager.Instance.stepCount));

        Prompt("Locking").ReleaseSelectables();
        Assert.Equal((true, false), (endTurn.IsUsable, shimmer.Active));
    }

    [Fact]
    public void A_save_keeps_the_prompt_that_is_shown_and_those_that_wait()
    {
        Add("First", "Second");
        run = run.Reloaded();
        run.Seconds(2);
        Assert.Equal("First", Shown);
        Dismiss();
        Assert.Equal("Second", Shown);
    }
}
