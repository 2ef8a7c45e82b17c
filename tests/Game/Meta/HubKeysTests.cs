using Brisko.Widget;
using static Brood;
using static HubRun;

/// <summary>The hub worked by keys alone: the next Enter neither closes what is yet to be read nor buys anything.</summary>
public sealed class HubKeysTests : IDisposable
{
    readonly HubRun hub = new(Third, mutagen: 5000, coins: 5000);

    /// <summary>The chosen control and what holds it, as "Panel/Cancel".</summary>
    static string? Chosen => Interface.Selected.OrNone() is { } chosen ? $"{chosen.Parent!.Name}/{chosen.Name}" : null;

    public void Dispose() => hub.Dispose();

    void TypeFriend(string name)
    {
        Choose("Ways/Friends");
        Choose("Find/Name");
        hub.Run.Type(name);
    }

    [Theory]
    [InlineData("Buildings/Battle/Open", "Saved/New")]
    [InlineData("Buildings/Hive/Open", "Bar/Units")]
    [InlineData("Buildings/HuntingGrounds/Open", "Panel/Claim")]
    [InlineData("Buildings/Store/Open", "Tabs/Promotions")]
    [InlineData("Ways/Mail", "Row(Clone)/Sheet")]
    public void A_screen_opens_on_what_leads_on(string way, string first)
    {
        Choose(way);
        Assert.Equal(first, Chosen);
    }

    [Fact]
    public void A_look_at_the_later_starts_is_forgotten_when_the_battle_is_opened_again()
    {
        Player.wavesClearedData.userWavesCleared.wavesCleared = 12;
        Choose("Buildings/Battle/Open");
        Choose("Tabs/Later");
        hub.Escape();
        Choose("Buildings/Battle/Open");
        Assert.Equal("Saved/New", Chosen);
    }

    [Fact]
    public void A_purchase_keeps_the_keys_where_they_were_even_if_it_was_the_last()
    {
        Choose("Hive/Open");
        Choose("Bar/Abilities");
        do
        {
            Choose("Levels/Panel/Buy");
            Assert.Equal((WidgetName.HIVE, "Panel/Buy"), (TopScreen, Chosen));
        }
        while (LevelPanel.upgradeButton.Interactable);
    }

    [Fact]
    public void Who_buys_an_ability_has_the_keys_on_its_next_level()
    {
        Choose("Hive/Open");
        Choose("Bar/Abilities");
        Choose("Tiles/First");
        Choose("Ability/Buy");
        Assert.Equal("Ability/Buy", Chosen);
    }

    [Fact]
    public void Who_claims_a_challenge_keeps_the_keys_where_they_can_be_seen()
    {
        var tasks = Player.userChallengesData.challenges.userDailyEvents;
        tasks[2].progress = tasks[2].condition;
        Choose("Challenges/Open");
        Choose("Claim");
        Assert.True(Scenes.First<ChosenFrame>()!.Get<Picture>()!.enabled);
    }

    [Fact]
    public void The_store_asks_with_its_harmless_answer_chosen()
    {
        Choose("Store/Open");
        Choose("Tabs/Items");
        Choose("Item(Clone)/Buy");
        Assert.Equal("Panel/Cancel", Chosen);
        Choose("Panel/Confirm");
        hub.Run.Seconds(2.2f);
        Assert.Equal((WidgetName.INSHOP, "Item(Clone)/Buy"), (TopScreen, Chosen));
    }

    [Fact]
    public void Enter_searches_for_a_friend_and_then_closes_the_answer()
    {
        TypeFriend("Nobody");
        hub.Run.Press(Key.Enter);
        hub.Settle();
        Assert.True(Menus.Shows("Nobody called Nobody plays") && Chosen == "Answers/OK");
        hub.Run.Press(Key.Enter);
        hub.Settle();
        Assert.False(Menus.Shows("Nobody called Nobody plays"));
    }

    [Theory]
    [InlineData(WidgetName.BATTLE)]
    [InlineData(WidgetName.FRIENDS)]
    [InlineData(WidgetName.HIVE)]
    [InlineData(WidgetName.MAILBOX)]
    [InlineData(WidgetName.OPTION)]
    public void A_box_over_a_screen_holds_the_keys(WidgetName name)
    {
        Widgets.Push(name);
        hub.Settle();
        var screen = Widgets.GetWidget(name)!;
        screen.Get<SocialFeatureViewController>().OrNone()?.ShowMessage("Found");
        var boxes = screen.AllBelow<FirstChoice>(inactive: true).FindAll(box => box.Object != screen.Object);
        Assert.NotEmpty(boxes);
        foreach (var box in boxes)
        {
            box.Object.SetActive(true);
            hub.Settle();
            foreach (var control in box.AllBelow<Control>())
                foreach (var arrow in (Key[])[Key.Up, Key.Down, Key.Left, Key.Right])
                {
                    control.Select();
                    hub.Run.Press(arrow);
                    Assert.Equal(box, Interface.Selected!.Above<FirstChoice>());
                }
            box.Object.SetActive(false);
        }
    }

    [Fact]
    public void Enter_pressed_once_more_leaves_the_player_who_was_found()
    {
        var first = Player.USER_NAME!;
        hub.Restart("second");
        TypeFriend(first);
        for (var presses = 0; presses < 2; presses++)
        {
            hub.Run.Press(Key.Enter);
            hub.Settle();
            Assert.Single(Scenes.All<SearchedFriends>());
        }
    }

    [Fact]
    public void A_screen_that_was_closed_before_its_answer_came_opens_without_it()
    {
        TypeFriend("Nobody");
        hub.Run.Press(Key.Enter);
        Widgets.Pop();
        hub.Settle();
        Assert.Null(TopScreen);
        Choose("Ways/Friends");
        Assert.False(Menus.Shows("Nobody called Nobody plays"));
    }

    void Choose(string path)
    {
        Grip.Of(Device.Keyboard, hub.Run).Choose(Menus.Named(path));
        hub.Settle();
    }
}
