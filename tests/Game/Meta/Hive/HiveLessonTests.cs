using Brisko.Widget;
using static Brood;
using static HubRun;

public sealed class HiveLessonTests
{
    static bool Glows(string control) => Scenes.Object(control)!.Children.Any(part => part.Name is "Glow" or "Shimmer" && part.Active);

    [Fact]
    public void A_player_is_led_through_a_level_an_ability_and_a_hunt_once()
    {
        using var hub = AfterFirstBattle(Second, mutagen: 30);
        hub.Pass(TimeSpan.FromHours(1));
        hub.Run.Follow("HiveLesson/Welcome", "DISMISS");
        Assert.True(Glows("Hub/Menu/Ways/Buildings/Hive/Open"));
        hub.OpenHive();
        Assert.True(Player.isHiveTutorialComplete);
        hub.Run.Read("HiveLesson/Choose");
        hub.Run.Tap("Grunt");
        hub.Choose("Bar/Abilities");
        var buy = Scenes.First<PlayerUnitUpgradeView>()!.upgradeButton;
        hub.Run.Seconds(0.1f);
        Assert.Equal((true, 1), (buy.Get<ButtonUIContainer>()!.glowImage!.Active, buy.Get<Picture>()!.Tint.A));
        hub.Run.Follow("HiveLesson/Level", "Levels/Panel/Buy");
        hub.Run.Follow("HiveLesson/Ability", "Tiles/First");
        hub.Choose("Ability/Buy");
        hub.Run.Follow("HiveLesson/Done", "Bar/Close");
        Assert.Equal((2, "GruntQuickReflexes", 0), (Levels["Grunt"], Player.UserMutagenUpgrades.Single().id, Mutagen));

        hub.Run.Follow("HuntLesson/Welcome", "DISMISS");
        Assert.Equal((false, true), (Glows("Hub/Menu/Ways/Buildings/Hive/Open"), Glows("Hub/Menu/Ways/Buildings/HuntingGrounds/Open")));
        hub.OpenHunt();
        Assert.False(HuntScreen.claimBtn.Object.Active);
        hub.Run.Follow("HuntLesson/Start", "Panel/Start");
        hub.Run.Follow("HuntLesson/Claim", "Panel/Claim");
        Assert.InRange(Mutagen, 100, 103);
        hub.Run.Follow("HuntLesson/Hunters", "Bar/Close");
        Assert.Equal((null, null), (Step, TopScreen));

        hub.Restart();
        hub.Run.Seconds(2);
        Assert.Equal((null, true), (Step, Player.isHuntingGroundTutorialCompleted));
    }

    [Fact]
    public void Who_leaves_each_screen_at_once_is_kept_nowhere_and_finds_both_as_usual_later()
    {
        using var hub = BeforeFirstHunt();
        hub.Grow("Grunt");
        Assert.Equal((null, WidgetName.HIVE), (Step, TopScreen));
        hub.Escape();
        hub.OpenHunt();
        hub.Escape();
        Assert.Equal((null, null), (Step, TopScreen));
        hub.OpenHunt();
        Assert.True(HuntScreen.claimBtn.Object.Active && !HuntScreen.StartHuntButton.Object.Active);
    }

    /// <summary>Whoever presses Enter twice buys one level, and the abilities that are spoken of next have the keys.</summary>
    [Fact]
    public void By_keys_Enter_does_what_each_step_points_at_and_once_too_often_does_nothing()
    {
        using var hub = AfterFirstBattle(Second, mutagen: 300);
        hub.Run.Read("HiveLesson/Welcome");
        hub.Run.Press(Key.Enter);
        hub.Settle();
        foreach (var control in (string[])["Hive/Open", "Bar/Abilities", "Panel/Buy", "Tiles/First", "Ability/Buy"])
        {
            Assert.Equal(Menus.Named(control).Object, Interface.Selected);
            hub.Run.Press(Key.Enter);
            hub.Run.Seconds(0.3f);
            if (control != "Ability/Buy")
                hub.Run.Press(Key.Enter);
            hub.Run.Seconds(1);
        }
        Assert.Equal((2, 1), (Levels["Matriarch"], Player.UserMutagenUpgrades.Single().CurrentLevel));
    }

    [Fact]
    public void Keys_lead_from_the_first_hunt_to_the_hunters_and_not_out()
    {
        using var hub = BeforeFirstHunt();
        hub.OpenHunt();
        hub.Run.Press(Key.Up);
        hub.Settle();
        Assert.Equal("Start", Interface.Selected!.Name);
        hub.Run.Press(Key.Up);
        Assert.True(Interface.Selected!.Above<UnitSlot>().Alive(), $"The key has led to {Interface.Selected!.Name}.");
    }

    [Fact]
    public void That_the_hive_is_open_is_told_once_and_the_lesson_waits_inside()
    {
        using var hub = AfterFirstBattle(Second);
        hub.Run.Follow("HiveLesson/Welcome", "DISMISS");
        hub.Restart();
        hub.Run.Seconds(2);
        Assert.Null(Step);

        hub.OpenHive();
        hub.Run.Until(() => Step == "HiveLesson/Choose");
        // Who knows already what it says needn't wait until it is typed.
        hub.Run.Choose("Bar/Abilities");
        hub.Run.Read("HiveLesson/Level");
    }

    [Fact]
    public void Who_quits_between_the_halves_gets_the_second_until_he_has_read_of_it()
    {
        using var hub = AfterFirstBattle(Second);
        hub.Run.Follow("HiveLesson/Welcome", "DISMISS");
        hub.OpenHive();
        hub.Restart();

        hub.Run.Follow("HuntLesson/Welcome", "DISMISS");
        Assert.True(Glows("Hub/Menu/Ways/Buildings/HuntingGrounds/Open"));
        hub.Restart();
        hub.Run.Seconds(2);
        Assert.Null(Step);
    }

    /// <summary>It would ask him for a claim while there is nothing to claim.</summary>
    [Fact]
    public void Who_has_claimed_a_hunt_by_himself_is_not_led_to_it()
    {
        using var hub = AfterFirstBattle(Second);
        hub.Pass(TimeSpan.FromHours(1));
        hub.Run.Follow("HiveLesson/Welcome", "DISMISS");
        hub.OpenHunt();
        hub.Choose("Panel/Claim");
        hub.Escape();
        hub.OpenHive();
        hub.Escape();
        hub.Run.Seconds(2);
        Assert.Equal((null, null), (Step, TopScreen));
    }

    [Fact]
    public void Escape_puts_a_tip_away_and_only_the_next_one_asks_whether_to_quit()
    {
        using var hub = AfterFirstBattle(Second);
        hub.Run.Read("HiveLesson/Welcome");
        hub.Escape();
        Assert.Equal((null, null), (Step, TopScreen));
        hub.Escape();
        Assert.Equal(WidgetName.QUIT, TopScreen);
    }

    [Fact]
    public void Escape_closes_the_screen_over_a_note_then_the_note_and_then_asks_whether_to_quit()
    {
        using var hub = AfterFirstBattle(Second - 1, hasAccountNote: true);
        hub.Run.Until(() => Menus.Shows("The brood remembers"));
        Widgets.Push(WidgetName.BATTLE);
        hub.Settle();
        foreach (var (isNoted, screen) in ((bool, WidgetName?)[])[(true, null), (false, null), (false, WidgetName.QUIT)])
        {
            hub.Escape();
            Assert.Equal((isNoted, screen), (Menus.Shows("The brood remembers"), TopScreen));
        }
    }

    [Fact]
    public void It_waits_for_the_level_that_opens_the_hive()
    {
        using var hub = AfterFirstBattle(Second - 1);
        hub.Run.Seconds(2);
        Assert.Null(Step);
    }

    /// <summary>The hive was left at once, and the hunt is told of.</summary>
    static HubRun BeforeFirstHunt()
    {
        var hub = AfterFirstBattle(Second);
        hub.Run.Follow("HiveLesson/Welcome", "DISMISS");
        hub.OpenHive();
        hub.Escape();
        hub.Run.Follow("HuntLesson/Welcome", "DISMISS");
        return hub;
    }

    static HubRun AfterFirstBattle(long xp, int mutagen = 0, bool hasAccountNote = false)
    {
        var hub = new HubRun(xp, mutagen);
        TutorialFlags.Store(TutorialFlags.FirstBattle);
        if (!hasAccountNote)
            TutorialFlags.Store(TutorialFlags.Account);
        hub.Settle();
        hub.Restart();
        return hub;
    }
}
