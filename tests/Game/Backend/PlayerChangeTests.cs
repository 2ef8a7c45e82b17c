/*
 * Changes a signed-in player's data against a local backend and checks that the player's state
 * agrees with what the backend accepted. Each test signs in through PlayerRun first, then calls
 * PlayerState and lets frames pass with Settle or Until, since answers arrive only as the run goes
 * on. Through run.Line a test can refuse a request by name, give it another answer or see what was
 * asked. Tests that provoke errors take them with run.TakeErrors, or they would fail the test.
 */
using ZORV_HORDE.Data;

public sealed class PlayerChangeTests
{
    static PlayerState Player => PlayerState.Instance;

    /// <summary>
    /// Level -1 stands for an upgrade the player doesn't have, and the next level costs
    /// effects[level + 1]. With 30 mutagen at level 0 the price is effects[1] = 20, which leaves
    /// level 1 and 10 mutagen. At level 1 both effects are used up, so nothing is bought although
    /// 30 would pay for it. The last two rows refuse one of the two requests a purchase needs;
    /// level and balance must then both stay as they were.
    /// </summary>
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
        // Empties the balance first, so that the player ends up with exactly the row's mutagen and
        // not that much on top of what a new player starts with. Only the later addition refreshes
        // the wallet.
        service.SubtractVirtualCurrency("MT", Player.Mutagen.data.Value);
        run.Settle();
        service.AddVirtualCurrency("MT", mutagen, () => Player.UserWallet.UpdateVirtualCurrency());
        run.Settle();
        if (level >= 0)
            Player.UserMutagenUpgrades.Add(new() { id = "bite", isActive = true, currentLevel = level });
        // Set only after the setup, whose own subtraction has to succeed.
        if (refused != "")
            run.Line.Answer(refused, new BackendError(BackendError.UnknownError, "No."));

        // Both callbacks write to one list, so comparing it with a single entry shows that exactly
        // one of them ran, and only once.
        var told = new List<bool>();
        Player.UpdateUserMutagenUpgrade(new() { id = "bite", effects = [new() { cost = 10 }, new() { cost = 20 }] },
            () => told.Add(true), () => told.Add(false));
        run.Settle();
        Assert.Equal([isBought], told);
        Assert.Equal(levelAfter, Player.UserMutagenUpgrades.Find(one => one.id == "bite")?.currentLevel ?? -1);
        Assert.Equal(mutagenAfter, Player.Mutagen.data.Value);
        run.TakeErrors();
    }

    [Fact]
    public void Of_two_levels_asked_for_at_once_the_player_keeps_only_what_was_paid()
    {
        using var run = new PlayerRun().SignedIn();
        var all = Player.Mutagen.data.Value;
        // Each level costs the whole balance, so only one of the two can be paid for.
        var bite = new MutagenUpgrade { id = "bite", effects = [new() { cost = all }, new() { cost = all }] };
        var told = new List<bool>();
        // No frame passes between the clicks, so the second is made before the first has settled.
        for (var click = 0; click < 2; click++)
            Player.UpdateUserMutagenUpgrade(bite, () => told.Add(true), () => told.Add(false));
        run.Settle();
        // Order puts false before true, so it doesn't matter which of the two clicks won.
        Assert.Equal([false, true], told.Order());
        run.TakeErrors();

        // The restart reads everything back from the disk, so this checks what the backend kept
        // and not just what the player's state showed. The first level is 1 in CurrentLevel, but 0
        // in currentLevel, which the test above compares.
        run.Restart();
        run.SignedIn();
        Assert.Equal((1, 0), (Player.UserMutagenUpgrades.Single().CurrentLevel, Player.Mutagen.data.Value));
    }

    [Fact]
    public void A_booster_that_is_put_on_leaves_the_inventory_for_its_slot()
    {
        using var run = new PlayerRun().SignedIn();
        // Single also requires that a new player owns exactly one booster; with two, the last
        // check couldn't tell that the right one had left.
        var booster = Player.userInventory.data.inventory!.Inventory.Single(item => item.ItemClass == "booster");
        var isOn = false;
        Player.EquipItemsToPlayer(new() { item = booster, consumable = true }, () => isOn = true, null);
        run.Until(() => isOn);
        Assert.Equal(booster.ItemId, Player.userEquippedItems.equippedItems.equippedBooster);
        Assert.DoesNotContain(Player.userInventory.data.inventory!.Inventory, item => item.ItemClass == "booster");
    }

    /// <summary>
    /// The second answer has MT but no GC: the 1200 must not be taken alone, so the wallet stays at
    /// 50 and 100 and the callback isn't called. A refused request, the null row, ends the same
    /// way.
    /// </summary>
    [Theory]
    [InlineData("""{"inventory": {"VirtualCurrency": {"MT": 1200, "GC": 7}}}""", 1200, 7, 1)]
    [InlineData("""{"inventory": {"VirtualCurrency": {"MT": 1200}}}""", 50, 100, 0)]
    [InlineData(null, 50, 100, 0)]
    public void The_wallet_takes_both_balances_or_neither(string? answer, int mutagen, int coins, int answers)
    {
        using var run = new PlayerRun().SignedIn();
        Player.UserWallet.Init(new() { mutagen = 50, glactocoin = 100 });
        run.Line.Answer("GetInventory", answer ?? (object)new BackendError(BackendError.UnknownError, "No."));
        var told = 0;
        Player.UserWallet.UpdateVirtualCurrency(() => told++);
        run.Settle();
        Assert.Equal((mutagen, coins, answers), (Player.Mutagen.data.Value, Player.GlactoCoin.data.Value, told));
        run.TakeErrors();
    }

    [Fact]
    public void Four_parts_tell_of_success_before_and_after_their_reading_and_the_others_once()
    {
        using var run = new PlayerRun().SignedIn();
        // The order matters: the counts expected at the end are matched by position, the first
        // four parts with 2 and the other five with 1.
        BaseData[] parts =
        [
            Player.userTutorialsData, Player.wavesClearedData, Player.upgradesData, Player.huntingGroundsData,
            Player.userXP, Player.playerUnitLevels, Player.UserSavedLevel, Player.userMailboxData, Player.MetaData!,
        ];
        var told = new int[parts.Length];
        foreach (var (index, part) in parts.Index())
            part.SyncDataFromServer(() => told[index]++);
        run.Settle();
        Assert.Equal([2, 2, 2, 2, 1, 1, 1, 1, 1], told);
    }

    /// <summary>
    /// A letter is a NewsId and "+" marks it as read. For "A+ X" with the news "A B C", X is
    /// dropped because the news no longer has it, A keeps its mark, and the new B and C go in
    /// front, which gives "C B A+". With nothing stored, the order of the news stays.
    /// </summary>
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
        // The merged mail must also have been sent back, so it is read from the backend again and
        // compared with the same expectation.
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
        // From here on only the repeated calls are listed. 3 is no better than 3 and "doors" is
        // already known, so neither may send a request.
        run.Line.Asked.Clear();
        Player.UpdateUserWaves(3);
        Player.UpdateUserTutorials("doors");
        Assert.Empty(run.Line.Asked);
        run.Settle();
        // Reads both parts back from the backend, which shows that the first calls did arrive
        // there.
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
        // Only "battle" has a file in Slots; "../battle" points outside that folder, where nothing
        // was written. As the valid name comes first, the other two also show that an earlier
        // save's name doesn't linger.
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
