using Tarnwick;
using Brisko.Widget;
using static Menus;

public class LaunchTests
{
    [Fact]
    public void The_first_launch_asks_for_the_sign_in_and_the_second_for_nothing()
    {
        var folder = FirstLaunch();

        using var run = new TestRun(LoadLevel.FirstScene, userFolder: folder);
        run.Reach(LoadLevel.MenuScene);
        run.Frames(2);
        Assert.True(Shows("Lv.1") && Shows("Unlocks at Lvl.2"));
        Assert.Single(Scenes.All<PlayerBindings>(inactive: true));
        Assert.Single(Scenes.All<Transitions>(inactive: true));
    }

    [Fact]
    public void Each_launch_counts_for_a_challenge()
    {
        using var content = TestContent.Over(("tables/Challenges", """
            dailyShown: 1
            daily: [{ id: Login, title: Start the game 2 times, condition: 2, points: 10, type: daily }]
            dailyRewards: [{ points: 10, quantity: 1, reward: [CoinsPouch], description: 25 galactocoin }]
            """));
        using var run = new TestRun(LoadLevel.FirstScene, userFolder: FirstLaunch());
        run.Reach(LoadLevel.MenuScene);

        run.UntilBack(() => PlayerState.Instance.userChallengesData.challenges.userDailyEvents.Single().progress == 2);
    }

    [Fact]
    public void Where_there_is_a_second_language_the_first_launch_asks()
    {
        using var content = TestContent.Over(("terms/Korean/All", "language/code: ko"));
        using var run = new TestRun(LoadLevel.FirstScene);
        run.Until(() => Shows("English") && Shows("Korean"));
        run.Choose("Language(Clone)");
        run.UntilBack(() => Shows("Play as a guest"));
    }

    [Fact]
    public void Control_alt_and_L_bring_the_languages_back()
    {
        using var run = new TestRun(LoadLevel.FirstScene, userFolder: FirstLaunch());
        foreach (var key in (Key[])[Key.LeftControl, Key.LeftAlt, Key.L])
            Signals.Press(key);
        run.Seconds(2);
        Assert.True(Shows("English"));
        Assert.False(LanguageScreenDetect.HasShownSplashBefore);
    }

    [Fact]
    public void Data_that_never_comes_ends_in_a_message_with_a_way_out()
    {
        using var run = new TestRun();
        // A way to sign in that the panel doesn't know: nothing runs.
        new Preference<string>("Login", "").Value = "Facebook";
        run.Open("GameState");
        run.Until(() => Shows("Your account isn't loading"), seconds: 32);
        run.Choose("Retry");
        run.Reach(LoadLevel.MenuScene);
    }

    [Theory]
    [InlineData(Device.Keyboard, Key.Up, Key.Right, Key.Left, Key.Enter, Key.F)]
    [InlineData(Device.Controller, Key.PadUp, Key.PadRight, Key.PadLeft, Key.PadSouth, Key.PadSouth)]
    public void A_player_without_a_mouse_gets_from_the_launch_to_a_blow(Device device, Key up, Key right, Key left, Key submit, Key click)
    {
        using var run = new TestRun(LoadLevel.FirstScene);
        var grip = Grip.Of(device, run);
        run.Press(up);
        Confirm(() => Shows("Play as a guest") && !Transitions.IsTransitioning);
        run.Reach(LoadLevel.MenuScene);
        run.Frames(5);
        Assert.False(Scenes.First<CampaignGate>()!.Get<Button>()!.Interactable);
        // The first battle is another test's matter.
        TutorialFlags.Store(TutorialFlags.FirstBattle);
        TutorialFlags.Store(TutorialFlags.Account);
        run.Open(LoadLevel.MenuScene);
        run.Seconds(1);
        run.Press(right);
        Confirm(() => Interface.Selected.OrNone()?.Name == "Campaign");
        Confirm(() => IsIn("MainMenu") && !Transitions.IsTransitioning);
        Confirm(() => Shows("Begin with the training?") && Interface.Selected.OrNone()?.Name == "Yes");
        run.UntilBack(() => IsIn("Loading"));
        Campaign.SkipTo(Campaign.OutpostScene);
        Confirm(() => IsIn("CampaignMenu") && !IsIn("Loading"));
        run.Frames(5);
        for (var steps = 0; steps < 5 && Interface.Selected.OrNone()?.Name != Campaign.OutpostScene; steps++)
            run.Press(left);
        Confirm(() => Interface.Selected.OrNone()?.Name == Campaign.OutpostScene);
        Confirm(() => Shows("Mutate and deploy"));
        run.Reach("MutagenMenu");
        Confirm(() => Interface.Selected.OrNone()?.Name == "Deploy");
        run.ReachBattle();
        run.Seconds(3);

        var alien = Scenes.All<Entity>().First(unit => unit.Name == "Grunt");
        Tap(alien);
        Assert.Equal(alien.Object, FindInteractableObjects.Instance.Selectable);
        // The view has glided to it, and the pointer came along.
        run.Seconds(1);
        Assert.InRange(Vector2.Distance(PlaceOf(alien), TarnwickCursor.CursorPos), 0, 30);

        // The long way through the outpost is another test's matter.
        run.MakeHumansDummies();
        var guard = Scenes.All<Entity>().First(unit => unit.Name == "LowGuard");
        var nearby = new SceneObject("Nearby").Transform;
        nearby.Position = new(0, 0, 0);
        guard.movement.TeleportUnit(nearby);
        List<(Entity, Entity)> blows = [];
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, defender) => blows.Add((attacker, defender)));

        Tap(guard);
        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active);
        Assert.Empty(blows);
        run.Press(click);
        run.Until(() => blows.Count > 0, seconds: 10);
        Assert.Equal((alien, guard), blows[0]);
        Assert.Equal(device, Input.LastDevice);

        void Tap(Entity unit)
        {
            grip.Press(PlaceOf(unit));
            run.Seconds(0.4f);
        }

        static Vector2 PlaceOf(Entity unit) => Camera.Main!.ToScreen(unit.Transform.Position + Vector3.UnitY * 0.3f).AsVector2();

        void Confirm(Func<bool> isThere)
        {
            run.UntilBack(isThere);
            run.Seconds(0.5f);
            run.Press(submit);
        }
    }

    [Fact]
    public void A_halted_stage_leads_back_to_a_hub_that_runs_and_can_be_quit()
    {
        using var run = Hub();
        run.Open("Stage");
        run.Choose("Halt");
        Assert.Equal(0, Time.Scale);
        run.Choose("Leave");
        Assert.Equal(1, Time.Scale);

        run.Press(Key.Escape);
        run.Seconds(0.5f);
        Assert.Equal(WidgetName.QUIT, WidgetManager.Instance!.ActiveWidgetId);
        run.Click(Scenes.All<MultiOptionBoxButton>()[1]);
        Assert.True(Loop.IsQuitting);
    }

    static string FirstLaunch()
    {
        using var run = new TestRun(LoadLevel.FirstScene);
        run.UntilBack(() => Shows("Play as a guest"));
        // Who thinks it over is not told that the data is late.
        run.Seconds(40);
        run.Choose("Guest");
        run.Reach(LoadLevel.MenuScene);
        return UserFolder.Path;
    }
}
