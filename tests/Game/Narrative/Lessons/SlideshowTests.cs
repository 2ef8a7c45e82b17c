public sealed class SlideshowTests : IDisposable
{
    const string Scene = """
        children:
          - Shell: { extends: shell/Shell }
          - Prompts: { extends: lessons/prompts/Queue }
          - Keys:
              extends: lessons/prompts/Slides
              children:
                - Cover:
                    children:
                      - Panel:
                          children:
                            - Slides:
                                children:
                                  - Show:
                                      components:
                                        - Slideshow:
                                            displayTime: 1
                                            slides:
                                              - { slideSprite: pictures/icons/play, bindingFields: [actionName: End Turn] }
                                              - { slideSprite: pictures/icons/next, bindingFields: [actionName: Pause], displayTime: 3 }
                                              - { slideSprite: pictures/icons/tick }
        """;

    readonly TestContent content = TestContent.Over(("scenes/Slides", Scene));
    readonly TestRun run = new("Slides");
    readonly Slideshow show = Scenes.First<Slideshow>(inactive: true)!;

    public SlideshowTests()
    {
        Tutorial.Instance!.BeginPrompts();
        Scenes.First<TutorialAction>()!.DoAction();
        run.Until(() => Tutorial.IsTutorialDisplaying);
        run.Frames(2);
    }

    public void Dispose()
    {
        using (content)
            run.Dispose();
    }

    SlideshowButtons Buttons => show.Get<SlideshowButtons>()!;
    Picture Top => show.Object.Find("topImage")!.Get<Picture>()!;
    static string Counter => Script.Named<Label>("SLIDETEXT").Text;
    string Glyphs => string.Join(' ', show.AllBelow<Picture>().Select(picture => picture.Name).Where(name => name.EndsWith("(Sprite)")));

    [Fact]
    public void It_goes_round_by_each_slide_s_own_time_unless_it_is_paused()
    {
        var seen = new List<string>();
        foreach (var seconds in new[] { 0.5f, 1, 2.5f, 0.8f, 1.3f })
        {
            run.Seconds(seconds);
            seen.Add(Counter);
        }
        Assert.Equal(["1/3", "2/3", "2/3", "3/3", "1/3"], seen);

        run.Click(Buttons.PlayButton!);
        run.Seconds(5);
        Assert.Equal(("1/3", Content.Get<Sprite>("pictures/icons/play")), (Counter, ((Picture)Buttons.PlayButton!.Face!).Sprite));
    }

    [Fact]
    public void Only_the_current_slide_shows_its_keys_and_they_follow_the_device()
    {
        Assert.Equal("Enter (Sprite)", Glyphs);
        run.Click(Buttons.NextButton!);
        Assert.Equal("Escape (Sprite)", Glyphs);
        run.Press(Key.PadWest);
        Assert.Equal("PadStart (Sprite)", Glyphs);
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void Before_the_first_slide_lies_the_last_or_a_refusal(bool loops, int reached)
    {
        show.loopSlideshow = loops;
        run.Click(Buttons.PreviousButton!);
        run.Seconds(0.5f);
        Assert.Equal(show.slides[reached].slideSprite, show.CurrentImage.Sprite);
        Assert.Equal(loops ? [] : ["-1 is not a valid slide for this slideshow."], run.TakeErrors());
    }

    [Fact]
    public void A_fade_stands_still_in_a_pause_and_a_second_one_begins_anew()
    {
        show.transitionMethod = Slideshow.TransitionTypeEnum.Fade;
        show.NextSlide();
        run.Seconds(0.5f);
        show.Pause();
        run.Seconds(2);
        Assert.Equal(0.5f, Top.Tint.A, 0.04f);

        show.NextSlide();
        run.Seconds(0.25f);
        Assert.Equal(0.25f, Top.Tint.A, 0.04f);
        run.Seconds(1);
        Assert.Equal((Colour.White, show.slides[2].slideSprite), (Top.Tint, show.CurrentImage.Sprite));
    }

    [Fact]
    public void A_controller_is_led_past_the_prompt_s_locked_buttons()
    {
        var prompt = Scenes.First<PromptButtons>()!;
        Assert.Equal<Control?>([prompt.DismissButton, prompt.DismissButton, Buttons.NextButton],
            [Buttons.PreviousButton!.Down, prompt.DismissButton!.Left, prompt.DismissButton.Up]);

        Tutorial.Instance!.AddPrompt(new SceneObject("Later").Add<TutorialAction>(), fromList: false);
        Assert.Equal<Control?>([prompt.NextButton, prompt.NextButton], [Buttons.PlayButton!.Down, prompt.DismissButton.Left]);
    }
}
