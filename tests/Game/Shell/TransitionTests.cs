using Tarnwick;
using static Menus;

public sealed class TransitionTests : IDisposable
{
    readonly TestRun run = new();

    public TransitionTests() => Templates.Get("shell/Shell")!.Copy();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(Transitions.defaultTransition)]
    [InlineData("Deploy")]
    public void It_counts_from_its_creation_and_the_scene_changes_only_under_the_cover(string type)
    {
        Time.Scale = 0;
        List<string> seen = [];
        var transition = Transitions.LoadSceneWithTransition(type, "Controls", _ =>
            seen.Add("start"), () => seen.Add("process"))!;
        Assert.True(Transitions.IsTransitioning);
        Assert.False(Transitions.AllowNewTransition);
        transition.onInFinished.Add(() => seen.Add($"covered {IsIn("Controls")}"));
        transition.onProcessingFinished.Add(() => seen.Add($"done {IsIn("Controls")} {Transitions.AllowNewTransition}"));
        transition.onOutFinished.Add(() => seen.Add($"out {Transitions.IsTransitioning}"));
        run.Until(() => !transition.Alive());

        Assert.Equal(["process", "start", "covered False", "done True True", "out False"], seen);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_click_counts_as_soon_as_the_button_can_be_made_out()
    {
        var (clicks, button) = (0, new SceneObject("Button", new SceneObject("Screen").Add<Canvas>().Object).Add<Picture>().Object.Add<Button>());
        button.OnClick.Add(() => clicks++);
        var transition = Transitions.LoadSceneWithTransition(Transitions.defaultTransition, Task.CompletedTask)!;
        var cover = transition.Below<Picture>(inactive: true)!;
        run.Until(() => transition.HasTransitionedIn);
        run.Click(button);
        Assert.Equal(0, clicks);
        run.Until(() => cover.Tint.A < 0.9f);
        run.Click(button);
        Assert.Equal((1, true), (clicks, transition.Alive()));
        run.Until(() => !transition.Alive());

        var panel = Templates.Get("shell/FadePanel")!.Copy().Get<FadePanel>()!;
        panel.FadeIn(0.1f);
        run.Seconds(0.2f);
        run.Click(button);
        panel.FadeOut(1);
        run.Seconds(0.2f);
        run.Click(button);
        Assert.Equal((2, true), (clicks, panel.IsFading));
    }

    /// <summary>Nor does one long frame uncover it at a blow.</summary>
    [Fact]
    public void A_new_screen_is_uncovered_soon_also_on_a_slow_machine()
    {
        var usual = TestRun.FrameTime;
        TestRun.FrameTime = 0.25f;
        try
        {
            var transition = Transitions.LoadSceneWithTransition(Transitions.defaultTransition, Task.CompletedTask)!;
            var cover = transition.Below<Picture>(inactive: true)!;
            run.Until(() => transition.HasProcessed, seconds: 3);
            HashSet<float> shades = [];
            run.Until(() =>
            {
                shades.Add(cover.Tint.A);
                return !transition.Alive();
            }, seconds: 2.5f);
            Assert.True(shades.Count > 4);
        }
        finally
        {
            TestRun.FrameTime = usual;
        }
    }

    [Fact]
    public void A_load_that_fails_is_logged_and_the_cover_lifts()
    {
        var transition = Transitions.LoadSceneWithTransition(Transitions.defaultTransition, "Nowhere")!;
        run.Until(() => !transition.Alive());
        Assert.Contains("no scene 'Nowhere'", Assert.Single(run.TakeErrors()));
        Assert.True(Transitions.AllowNewTransition);
    }

    [Fact]
    public void A_look_that_fails_before_its_first_wait_holds_up_no_later_one()
    {
        var torn = new SceneObject("Torn").Add<TornCurtain>();
        torn.type = "Torn";
        Singleton.GetSingletonOfType<Transitions>()!.transitionTypes.Add(torn);
        var transition = Transitions.LoadSceneWithTransition("Torn", "Controls")!;
        run.Reach("Controls");
        run.Until(() => !transition.Alive());
        Assert.Equal(2, run.TakeErrors().Count);
        Assert.True(Transitions.AllowNewTransition);
    }

    [Fact]
    public void An_unknown_look_loads_plainly()
    {
        Assert.Null(Transitions.LoadSceneWithTransition("Curtain", "Controls"));
        run.Until(() => IsIn("Controls"));
    }

    [Fact]
    public void A_button_remembers_where_it_led_from_but_not_a_click_that_was_refused()
    {
        run.Open("Controls");
        var way = new SceneObject("Way").Add<LoadSceneByName>();
        way.sceneName = "Stage";
        way.LoadScene();
        way.SetSceneName("Nowhere");
        way.LoadScene();
        run.Reach("Stage");

        var entered = 0;
        foreach (var from in (string[])["Controls", "Stage", ""])
        {
            var arrival = new SceneObject("Arrival").Add<SceneEnterEvent>();
            arrival.previousScene = from;
            arrival.onEnter.Add(() => entered++);
        }
        new SceneObject("Back").Add<LoadSceneByName>().LoadLastScene();
        run.Reach("Controls");
        // The way back was taken before the arrivals' first step, so they came "from" the stage.
        Assert.Equal(2, entered);
    }

    [Fact]
    public void A_scene_that_may_come_at_once_still_waits_for_the_cover()
    {
        var load = new SceneObject("Load").Add<AsynchronousLoad>();
        (load.sceneToLoad, load.activateEndOfLoad) = ("Controls", true);
        run.Until(() => IsIn("Controls"));
        Assert.True(Transitions.First!.HasTransitionedIn);
        run.Reach("Controls");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_plain_load_opens_its_scene_unless_it_is_called_off(bool isCalledOff)
    {
        using var source = new System.Threading.CancellationTokenSource();
        var load = AsyncSceneLoading.LoadNewScene(source, "Controls", additive: false, null);
        if (isCalledOff)
            source.Cancel();
        run.Seconds(1);
        Assert.True(load is { IsCompletedSuccessfully: true, Result: var isOpen } && isOpen != isCalledOff);
        Assert.Equal(!isCalledOff, IsIn("Controls"));
    }

    [Fact]
    public void A_scene_that_is_held_back_comes_when_it_is_let()
    {
        var load = new SceneObject("Load").Add<AsynchronousLoad>();
        var told = 0;
        load.sceneToLoad = "Controls";
        load.onAssetsLoaded.Add(() => told++);
        run.Seconds(2);
        Assert.Equal((1, false), (told, IsIn("Controls")));
        load.ActivateSceneLoad(true);
        run.Reach("Controls");
    }

    sealed class TornCurtain : SceneTransition
    {
        protected override IEnumerator TransitionIn() => throw new InvalidOperationException("It doesn't fall.");
        protected override IEnumerator TransitionOut() => throw new InvalidOperationException("It doesn't rise.");
    }
}
