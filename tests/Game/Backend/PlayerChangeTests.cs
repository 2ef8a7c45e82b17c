using ZORV_HORDE.Data;

public sealed class PlayerChangeTests
{
    static PlayerState Player => PlayerState.Instance;

    [Theory]
    [InlineData(10, -1, "", true, 0, 0)]
    [InlineData(9, -1, "", false, -1, 9)]
    [InlineData(30, 0, "", true, 1, 10)]
    [InlineData(30, 1, "", false, 1, 30)]
    [InlineData(30, -1, "UpdateUserData", false, -1, 30)]
    [InlineData(30, 0, "SubVirtualCurrency", false, 0, 30)]
    public void An_upgrade_is_bought_and_paid_or_neither(int mutagen, int level, string refused, bool isBought,
        int levelAfter, int mutagenAfter)
    {
        using var run = new PlayerRun().SignedIn();
        var service = NetworkManager.Instance.NetworkService;
        service.SubtractVirtualCurrency("MT", Player.Mutagen.data.Value);
        run.Settle();
        service.AddVirtualCurrency("MT", mutagen, () => Player.UserWallet.UpdateVirtualCurrency());
        run.Settle();
        if (level >= 0)
            Player.UserMutagenUpgrades.Add(new() { id = "bite", isActive = true, currentLevel = level });
        if (refused != "")
            run.Line.Answer(refused, new BackendError(BackendError.UnknownError, "No."));

        var told = new List<bool>();
        Player.UpdateUserMutagenUpgrade(new() { id = "bite", effects = [new() { cost = 10 }, new() { cost = 20 }] },
            () => told.Add(true), () => told.Add(false));
        run.Settle();
        Assert.Equal([isBought], told);
        Assert.Equal(levelAfter, Player.UserMutagenUpgrades.Find(one => one.id == "bite")?.currentLevel ?? -1);
        Assert.Equal(mutagenAfter, Player.Mutagen.data.Value);
        run.TakeErrors();
    }

    [Theory]
    [InlineData("", "A B C", "A B C")]
    [InlineData("A+ X", "A B C", "C B A+")]
    [InlineData("X Y A", "A", "A")]
    [InlineData("", "", "")]
    public void Mail_follows_the_news_and_remembers_what_was_read(string stored, string news, string expected)
    {
        using var run = new PlayerRun().SignedIn();
        var kept = Words(stored).Select(id => new PlayerDataMailbox { NewsId = id[..1], read = id.EndsWith('+') });
        NetworkManager.Instance.NetworkService.UpdateUserData(
            new() { ["mailbox"] = stored == "" ? "" : Json.Write(kept) });
        run.Line.Answer("GetTitleNews", new TitleNewsResult
        {
            News = [.. Words(news).Select(id => new TitleNewsItem { NewsId = id, Body = "{}" })],
        });
        Player.userMailboxData.SyncDataFromServer();
        run.Settle();
        Assert.Equal(expected, Told(Player.userMailboxData.playerDataMailbox));
        var written = "";
        NetworkManager.Instance.NetworkService.GetUserData(["mailbox"], data => written = data["mailbox"], null);
        run.Settle();
        Assert.Equal(expected, Told(Json.Read<List<PlayerDataMailbox>>(written)));

        static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        static string Told(List<PlayerDataMailbox> mail) =>
            string.Join(' ', mail.Select(one => one.NewsId + (one.read ? "+" : "")));
    }

    [Fact]
    public void Only_a_better_wave_and_a_new_tutorial_are_sent()
    {
        using var run = new PlayerRun().SignedIn();
        Player.UpdateUserWaves(3);
        Player.UpdateUserTutorials("doors");
        run.Line.Asked.Clear();
        Player.UpdateUserWaves(3);
        Player.UpdateUserTutorials("doors");
        Assert.Empty(run.Line.Asked);
        run.Settle();
        Player.wavesClearedData.SyncDataFromServer();
        Player.userTutorialsData.SyncDataFromServer();
        run.Settle();
        Assert.Equal(3, Player.wavesClearedData.userWavesCleared.wavesCleared);
        Assert.Equal(["doors"], Player.userTutorialsData.userTutorials.tutorials);
    }

    [Fact]
    public void A_save_that_is_gone_from_this_device_is_no_save()
    {
        using var run = new PlayerRun().SignedIn();
        foreach (var (name, isThere) in new[] { ("battle", true), ("gone", false), ("../battle", false) })
        {
            SafeFile.Write(UserFolder.File("Slots", "battle.txt"), "{}");
            Player.UpdateLevelSaveData(name);
            run.Settle();
            Player.UserSavedLevel.SyncDataFromServer();
            run.Settle();
            Assert.Equal(isThere ? name : "", Player.UserSavedLevel.SaveFileName);
        }
    }
}
