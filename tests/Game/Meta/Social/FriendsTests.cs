using Brisko.Widget;
using CustomFriendSystem;
using Tarnwick.Saving;
using ZORV_HORDE.Data;
using static HubRun;
using static Menus;

/// <summary>The second player of a computer, who finds the first.</summary>
public sealed class FriendsTests : IDisposable
{
    readonly HubRun hub = new();
    readonly string first;

    public FriendsTests()
    {
        first = Player.USER_NAME!;
        Player.UpdatePlayerWavesStats(9);
        hub.Pass(TimeSpan.FromHours(30));
        hub.Restart("second");
    }

    static FriendObject Row => Assert.Single(Scenes.All<FriendObject>());

    public void Dispose() => hub.Dispose();

    [Fact]
    public void A_friend_is_found_by_name_added_and_removed_after_a_question()
    {
        hub.Choose("Ways/Friends");
        Search("Nobody");
        Assert.True(Shows("Nobody called Nobody plays"));
        hub.Escape();
        Search(first);
        Assert.True(Shows("Last Online: 1 day ago"));
        hub.Choose("Add");
        Assert.True(Shows($"successfully added {first} to"));
        hub.Choose("OK");
        hub.Run.Seconds(2);
        Assert.Equal("Username: " + first, Row.userNameText.Text);
        Assert.Empty(Scenes.All<SearchedFriends>());

        hub.Choose("Remove");
        Assert.True(Shows($"Are you sure you want to remove {first} from"));
        hub.Choose("Yes");
        hub.Run.Seconds(2);
        Assert.True(Shows("Nobody yet") && !Shows("Are you sure") && !Shows(first));
        hub.Escape();
        Assert.Null(TopScreen);
    }

    [Fact]
    public void A_gift_goes_once_a_day_counts_only_when_it_is_written_and_arrives_at_the_next_start()
    {
        OpenWithFriend();
        hub.Line.RefuseOnce("GiftMutgenToPlayer");
        hub.Choose("Gift");
        Assert.Single(hub.Run.TakeErrors());
        Assert.True(Row.giftBtn.Interactable && !Shows("on its way"));
        hub.Choose("OK");
        Row.giftBtn.Click();
        Assert.False(Row.giftBtn.Interactable, "A second gift can be sent before the first is written.");
        hub.Settle();
        Assert.True(!Row.giftBtn.Interactable && Shows($"Your mutagen is on its way to {first}."));

        foreach (var (hours, mayGift) in ((int, bool)[])[(23, false), (1, true)])
        {
            hub.Pass(TimeSpan.FromHours(hours));
            hub.Restart("second");
            OpenFriends();
            Assert.Equal(mayGift, Row.giftBtn.Interactable);
        }
        hub.Choose("Gift");
        Assert.Single(Player.sentMutugen.giftedMutugen);
        var words = $"{Player.USER_NAME} has sent you 10 mutagen.";

        hub.Restart();
        Assert.Equal(2, Player.userMailboxData.playerDataMailbox.Count(mail => mail.Body?.itemDescription.description == words));
        hub.Choose("Mail");
        hub.Choose("Ways/Collect");
        Assert.Equal(50 + 3 * 10, Mutagen);
    }

    [Fact]
    public void A_message_waits_in_the_channel_of_the_friend()
    {
        OpenWithFriend();
        hub.Run.Click(Row.chatBtn);
        hub.Choose("Chat/Line");
        hub.Run.Type("<b>Hello</b");
        Signals.Type('>');
        hub.Run.Press(Key.Enter);
        hub.Run.Type("Next");
        Assert.Equal("Next", Scenes.First<ChatGui>()!.input.Text);

        hub.Restart();
        hub.Choose("Ways/Friends");
        hub.Choose("Tabs/Chat");
        Assert.Equal("<b>Hello</b>", Assert.Single(Scenes.All<ChatLine>()).text.Text);

        hub.Escape();
        hub.Choose("Ways/Friends");
        Assert.Empty(Scenes.All<ChatGui>());
        hub.Choose("Tabs/Chat");
        Assert.Single(Scenes.All<ChatGui>());
    }

    [Fact]
    public void A_deleted_account_leaves_the_leaderboard_and_all_friend_lists_and_takes_its_own_files_only()
    {
        var (second, save) = (Player.USER_NAME!, SaveManager.GetSlotPath(SaveManager.HordeSlotOf(Player.USER_ID)));
        var volume = new Preference<int>("Audio/mute", 0);
        SafeFile.Write(save, "{}");
        volume.Value = 1;
        Player.UpdatePlayerWavesStats(3);
        hub.Choose("Ways/Leaderboard");
        Assert.Equal([first, second], Scenes.All<LeaderboardItemTile>().Select(row => row.playerName.Text));

        hub.Restart();
        volume.Value = 1;
        FriendSystemManager.Instance.AddFriend(FriendIdType.DisplayName, second);
        hub.Settle();
        hub.Restart("second");
        Handler.ShowOption();
        hub.Settle();
        hub.Choose("Tabs/Account");
        hub.Choose("Account/Delete");
        hub.Line.RefuseOnce("DeletePlayer");
        hub.Choose("Yes");
        Assert.True(File.Exists(save) && TopScreen == WidgetName.OPTION && !Loop.IsQuitting);
        hub.Choose("Yes");
        Assert.True(!File.Exists(save) && !volume.Exists && Loop.IsQuitting);

        hub.Restart();
        Assert.True(volume.Exists);
        OpenFriends();
        Assert.True(Shows("Nobody yet"));
        hub.Escape();
        hub.Choose("Ways/Leaderboard");
        Assert.Equal(first, Assert.Single(Scenes.All<LeaderboardItemTile>()).playerName.Text);
    }

    void Search(string name)
    {
        hub.Choose("Find/Name");
        hub.Run.Type(name);
        hub.Choose("Find/Search");
    }

    void OpenWithFriend()
    {
        FriendSystemManager.Instance.AddFriend(FriendIdType.DisplayName, first);
        OpenFriends();
    }

    void OpenFriends()
    {
        hub.Choose("Ways/Friends");
        hub.Run.Seconds(2);
    }
}

public sealed class SecondGameTests
{
    [Fact]
    public void While_another_game_has_the_players_this_one_says_so_at_once_and_signs_in_when_that_has_ended()
    {
        using var run = new PlayerRun();
        var (player, told) = (PlayerRun.Player, "");
        Directory.CreateDirectory(UserFolder.Path);
        using (File.Open(Path.Combine(UserFolder.Path, "players.lock"), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            player.OnLoginFailed.Add(reason => told = reason);
            player.OnPSInit.Add(() => player.PlayerLogin());
            player.Initialize();
            run.Settle();
            Assert.Contains("running already", told);
            Assert.Equal("", player.USER_ID);
            run.TakeErrors();
        }
        player.TryAgain();
        run.Until(() => player.IsInitialized);
        Assert.Throws<IOException>(() => File.OpenWrite(Path.Combine(UserFolder.Path, "players.lock")));
    }
}

public sealed class TimeUtlityTests
{
    [Theory]
    [InlineData(1, "st")]
    [InlineData(12, "th")]
    [InlineData(22, "nd")]
    [InlineData(23, "rd")]
    [InlineData(30, "th")]
    public void A_day_has_its_ending(int day, string ending) => Assert.Equal(ending, TimeUtlity.ConvertDays(new(2025, 1, day)));
}
