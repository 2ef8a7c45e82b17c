using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

public sealed class LocalBackendTests : IDisposable
{
    readonly BackendRun run = new();

    public LocalBackendTests() => run.SignIn();

    public void Dispose() => run.Dispose();

    InventoryResult Owned => Json.Read<UserInventory>(run.Call("GetInventory")).inventory!;
    int Mutagen => Owned.VirtualCurrency["MT"];
    int Coins => Owned.VirtualCurrency["GC"];
    UserChallenges Challenges => Json.Read<UserChallenges>(run.Call("GetChallenges"));

    void Write(string key, string value) => run.Ask<UpdateUserDataResult>((done, failed) =>
        run.Backend.UpdateUserData(new() { [key] = value }, null, done, failed));

    string? Read(string key) => run.Ask<UserDataResult>((done, failed) =>
        run.Backend.GetUserData([key], null, done, failed)).Data.GetValueOrDefault(key)?.Value;

    void Happen(string name, int value)
    {
        var body = new Dictionary<string, string> { ["Name"] = name, ["EventValue"] = $"{value}", [BattleLedger.Key] = "{}" };
        run.Ask<string>((done, failed) => run.Backend.WritePlayerEvent("ChallengesEvent", body, done, failed));
    }

    sealed class Asker : Component
    {
        public readonly List<string> Heard = [];

        protected internal override void OnStep() => Ask("step");

        protected internal override void OnLateStep() => Ask("late step");

        void Ask(string stage)
        {
            var asked = Time.Frame;
            Backend.Client.GetTitleNews(_ => Heard.Add($"{stage} {Time.Frame - asked}"), null);
        }
    }

    [Fact]
    public void An_answer_comes_in_the_next_frame_and_in_the_order_of_the_requests()
    {
        using var game = new TestRun();
        var asker = new SceneObject("Asker").Add<Asker>();
        game.Frames(3);
        Assert.Equal(["step 1", "late step 1", "step 1", "late step 1"], asker.Heard);
    }

    [Fact]
    public void Progress_is_there_after_a_new_start_and_belongs_to_the_device()
    {
        var (me, before) = (run.Me, Mutagen);
        run.Call("AddVirtualCurrency", ("VC", "MT"), ("amountToAdd", 30));
        Write("UserSavedLevel", "saved");
        run.Start();
        Assert.Equal(me, run.SignIn());
        Assert.Equal((before + 30, "saved"), (Mutagen, Read("UserSavedLevel")));
        Assert.NotEqual(me, run.SignIn("another device"));
        Assert.Null(Read("UserSavedLevel"));
    }

    [Theory]
    [InlineData("{ \"Id\": \"")]
    [InlineData("{}")]
    public void A_damaged_profile_costs_the_last_change_and_no_more(string damaged)
    {
        Write("first", "1");
        Write("second", "2");
        File.WriteAllText(Path.Combine(run.Folder, run.Me + ".json"), damaged);
        run.Start();
        run.SignIn();
        Assert.Equal(("1", null), (Read("first"), Read("second")));
        Assert.Single(Directory.GetFiles(run.Folder, "*.damaged-*"));
    }

    [Theory]
    [InlineData(1, "before")]
    [InlineData(2, "before")]
    [InlineData(3, "after")]
    public void A_write_that_stops_after_any_step_loses_at_most_its_own_change(int steps, string found)
    {
        Write("note", "before");
        var path = Path.Combine(run.Folder, run.Me + ".json");
        foreach (var _ in SafeFile.Steps(path, File.ReadAllText(path).Replace("before", "after"), true).Take(steps)) { }
        var me = run.Me;
        run.Start();
        Assert.Equal((me, found), (run.SignIn(), Read("note")));
    }

    [Fact]
    public void What_the_disk_does_not_take_is_told_as_a_failure_and_taken_back()
    {
        var before = Mutagen;
        Directory.CreateDirectory(Path.Combine(run.Folder, run.Me + ".json.new"));
        var refusal = run.RefusedCall("AddVirtualCurrency", ("VC", "MT"), ("amountToAdd", 30));
        Assert.Contains("can't be saved", refusal.ErrorMessage);
        Directory.Delete(Path.Combine(run.Folder, run.Me + ".json.new"));
        Assert.Equal(before, Mutagen);
    }

    [Theory]
    [InlineData("GCbundle", "CoinsDaily", 0, null)]
    [InlineData("SubscriptionStore", "SubscriptionWeek", 100, null)]
    [InlineData("SubscriptionStore", "SubscriptionWeek", 1, "The price has changed.")]
    [InlineData("SubscriptionStore", "SubscriptionMonth", 400, "You don't have enough for this.")]
    [InlineData("SubscriptionStore", "BossChestLegendary", 400, "This isn't on sale any more.")]
    [InlineData("NoStore", "CoinsDaily", 0, "There is no store 'NoStore'.")]
    public void A_purchase_takes_the_price_and_gives_the_goods_or_does_neither(
        string store, string item, int price, string? refusal)
    {
        void Buy(Action<PurchaseResult> done, Action<BackendError> failed) =>
            run.Backend.PurchaseItem("Zorv_Store", item, store, "GC", price, done, failed);

        var before = Coins;
        if (refusal != null)
            Assert.Equal(refusal, run.Refused<PurchaseResult>(Buy).ErrorMessage);
        else
            Assert.Equal(item, run.Ask<PurchaseResult>(Buy).Items[0].ItemId);
        Assert.Equal(refusal != null ? before : item == "CoinsDaily" ? before + 40 : before - price, Coins);
    }

    [Fact]
    public void A_purchase_that_the_end_of_the_program_cut_in_half_is_taken_back()
    {
        const string upgrades = "UserMutagenUpgrade", levels = "UnitLevels", evolutions = "UserUnitUpgrades",
            hunters = "UserHuntingGroundsUnits";
        void Store(string upgrade, string unit, string evolution, string hunter) => run.Ask<UpdateUserDataResult>((done, failed) =>
            run.Backend.UpdateUserData(new()
            {
                [upgrades] = $"[{upgrade}]", [evolutions] = $"[{evolution}]", [levels] = $"{{{unit}}}", [hunters] = $"[{hunter}]",
            }, null, done, failed));
        (string?, string?, string?, string?, int, int) All() =>
            (Read(upgrades), Read(levels), Read(evolutions), Read(hunters), Mutagen, Coins);

        Store("""{"id":"bite"}""", "\"Grunt\":1", """{"unitName":"Grunt"}""", """{"unitName":"Grunt"}""");
        run.Call("SubVirtualCurrency", ("VC", "MT"), ("amountToSub", 10));
        var paid = All();
        Store("""{"id":"bite","currentLevel":1}""", "\"Grunt\":1,\"Goliath\":1", """{"unitName":"Grunt"},{"unitName":"Goliath"}""",
            """{"unitName":"Grunt"},{"unitName":"Goliath"}""");
        run.Ask<PurchaseResult>((done, failed) => run.Backend.PurchaseItem(
            "Zorv_Store", "SubscriptionWeek", "SubscriptionStore", "GC", 100, done, failed));
        run.Start();
        run.SignIn();
        Assert.Equal(paid, All());
    }

    [Fact]
    public void A_claimed_challenge_counts_as_a_step_also_if_the_game_never_told_the_step()
    {
        var daily = Challenges.userDailyEvents;
        daily[0].rewardClaimed = true;
        Write("userDailyEvents", Json.Write(daily));
        Assert.Equal([true, false], Challenges.userDailyRewards.Take(2).Select(step => step.acheived));
    }

    [Fact]
    public void The_free_pack_can_be_taken_once_a_day()
    {
        void Take(Action<PurchaseResult> done, Action<BackendError> failed) =>
            run.Backend.PurchaseItem("Zorv_Store", "CoinsDaily", "GCbundle", "GC", 0, done, failed);

        run.Ask<PurchaseResult>(Take);
        run.Refused<PurchaseResult>(Take);
        Assert.False(Json.Read<RodurazivadStore>(run.Call("GetRodurazivadStore")).freeEnabled);
        run.Pass(TimeSpan.FromDays(1));
        run.Ask<PurchaseResult>(Take);
    }

    [Fact]
    public void A_gift_of_which_one_item_does_not_exist_gives_nothing()
    {
        var before = Json.Write(Owned);
        var ids = new List<string> { "MutagenBoosterRare", "BoosterAPRare", "Nothing" };
        run.RefusedCall("GrantItemToUser", ("ItemIds", ids));
        Assert.Equal(before, Json.Write(Owned));
        run.RefusedCall("SubVirtualCurrency", ("VC", "MT"), ("amountToSub", 1_000_000));
        run.RefusedCall("AddVirtualCurrency", ("VC", "MT"), ("amountToAdd", -5));
        Assert.Equal(before, Json.Write(Owned));
    }

    [Fact]
    public void A_chest_opens_once_and_its_contents_are_kept()
    {
        run.Call("GrantItemToUser", ("ItemIds", new List<string> { "BossChestRare" }));
        void Open(Action<UnlockContainerResult> done, Action<BackendError> failed) =>
            run.Backend.UnlockContainerItem("BossChestRare", done, failed);

        var found = run.Ask<UnlockContainerResult>(Open).GrantedItems;
        Assert.Equal(found.Skip(1).Select(item => item.ItemId), found[0].BundleContents);
        Assert.All(found.Skip(1).Where(item => item.ItemClass != "mutagen"),
            item => Assert.Contains(Owned.Inventory, owned => owned.ItemId == item.ItemId));
        Assert.Equal("You don't own this any more.", run.Refused<UnlockContainerResult>(Open).ErrorMessage);
    }

    [Fact]
    public void A_booster_is_used_up_by_its_last_use()
    {
        run.Call("GrantItemToUser", ("ItemIds", new List<string> { "BoosterHealthRare", "BoosterHealthRare" }));
        ItemInstance? Booster() => Owned.Inventory.Find(item => item.ItemId == "BoosterHealthRare");
        var id = Booster()!.ItemInstanceId;
        void Use(Action<ConsumeResult> done, Action<BackendError> failed) =>
            run.Backend.ConsumeItem(id, 1, done, failed);

        Assert.Equal(1, run.Ask<ConsumeResult>(Use).RemainingUses);
        run.Ask<ConsumeResult>(Use);
        Assert.Null(Booster());
        run.Refused<ConsumeResult>(Use);
    }

    [Theory]
    [InlineData("equippedbooster", "equippedBooster")]
    [InlineData("equippedGruntskin", "equippedGruntSkin")]
    [InlineData("equippedStrikerskin", "equippedStalkerSkin")]
    public void What_is_equipped_under_one_key_is_read_under_the_other(string written, string read)
    {
        Write(written, "worn");
        var slots = Json.Read<Dictionary<string, string>>(run.Call("GetEquipedItems"));
        Assert.Equal(8, slots.Count);
        Assert.Equal([read], slots.Where(slot => slot.Value == "worn").Select(slot => slot.Key));
    }

    [Fact]
    public void Challenges_count_what_happens_and_begin_anew_with_the_day()
    {
        var first = Challenges.userDailyEvents[0];
        var name = first.id.Split('.')[^1];
        Happen(name, 2);
        Happen(name, 1);
        Assert.Equal($"title.{run.Backend.TitleId}.{name}", first.id);
        Assert.Equal(3, Challenges.userDailyEvents[0].progress);
        run.Call("UpdateDailyRewards", ("completeCount", 2));
        Assert.Equal(2, Challenges.userDailyRewards.Count(step => step.acheived));

        run.Pass(TimeSpan.FromDays(1));
        Assert.All(Challenges.userDailyEvents, challenge => Assert.Equal(0, challenge.progress));
        Assert.DoesNotContain(Challenges.userDailyRewards, step => step.acheived);
        Assert.Equal(5, Challenges.userDailyEvents.Count);
    }

    [Fact]
    public void A_completed_campaign_challenge_pays_and_is_told_until_the_player_has_heard_of_it()
    {
        Happen("WaveNumber", 4);
        Assert.DoesNotContain(Challenges.userCampaignEvents, campaign => campaign.completed);
        Happen("WaveNumber", 5);
        Assert.Contains(Owned.Inventory, item => item.ItemId == "BossChestCommon");
        Assert.Equal((true, true), (Challenges.userCampaignEvents[0].completed, Challenges.userCampaignEvents[0].completed));
        run.Call("MarkCompletionsTold");
        Assert.False(Challenges.userCampaignEvents[0].completed);
    }

    [Fact]
    public void A_hunt_pays_no_more_than_it_has_brought()
    {
        var start = Json.Read<Dictionary<string, long>>(run.Call("UpdateMutagenGathered"))["timeDifference"];
        run.Pass(TimeSpan.FromHours(1));
        var before = Mutagen;
        var next = Json.Read<Dictionary<string, long>>(run.Call("ClaimGatheredMutagen", ("MutagenGathered", 800)));
        Assert.Equal(before + 100, Mutagen);
        Assert.Equal(start + 3_600_000, next["timeDifference"]);
    }

    [Fact]
    public void A_subscription_pays_each_day_that_has_begun_and_then_ends()
    {
        var bought = (run.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds;
        var week = new SubscriptionsCustomData { totalSubDays = 7, perDayValue = 20, daysPassed = 1 };
        week.currentTimeStamp = bought;
        Write("userSubscriptions", Json.Write(new[] { week }));
        var before = Mutagen;
        foreach (var (days, paid) in new[] { (0, 0), (1, 20), (0, 20), (2, 60), (10, 120) })
        {
            run.Pass(TimeSpan.FromDays(days));
            run.Call("ApplySubscriptions");
            Assert.Equal(before + paid, Mutagen);
        }
        Assert.Equal("""{"activeSubscriptions":[]}""", run.Call("GetUserActiveSubscriptions"));
    }

    [Fact]
    public void A_friend_is_found_by_name_is_never_oneself_and_gets_a_mail()
    {
        run.Ask<bool>((done, failed) => run.Backend.UpdateUserTitleDisplayName("Queen", () => done(true), failed));
        var queen = run.Me;
        void Befriend(Action<bool> done, Action<BackendError> failed) =>
            run.Backend.AddFriend(FriendIdType.DisplayName, "queen", () => done(true), failed);
        Assert.Equal("This player is you.", run.Refused<bool>(Befriend).ErrorMessage);
        run.SignIn("the other device");
        run.Ask<bool>(Befriend);
        Assert.Equal("Queen", run.Ask<List<FriendInfo>>(run.Backend.GetFriendsList).Single().TitleDisplayName);

        Assert.Contains("\"Value\":\"[]\"", run.Call("GetGiftingPlayerMailbox", ("PlayFabId", queen)));
        run.Call("GiftMutgenToPlayer", ("PlayFabId", queen), ("GiftedMutgen", """[{"Title":"Gift Recieved"}]"""));
        run.SignIn();
        Assert.Equal("Gift Recieved", Json.Read<List<PlayerDataMailbox>>(Read("mailbox")!).Single().Title);
    }

    [Fact]
    public void A_stranger_gets_at_no_mail_and_no_private_entry()
    {
        Write("mailbox", "[]");
        var queen = run.Me;
        run.SignIn("the other device");
        run.RefusedCall("GetGiftingPlayerMailbox", ("PlayFabId", queen));
        run.RefusedCall("GiftMutgenToPlayer", ("PlayFabId", queen), ("GiftedMutgen", "[]"));
        Assert.Empty(run.Ask<UserDataResult>((done, failed) =>
            run.Backend.GetUserData(["mailbox"], queen, done, failed)).Data);
        var detour = $"../{Path.GetFileName(run.Folder)}/{queen}";
        Assert.Equal(BackendError.AccountNotFound, run.RefusedCall("Get_LoginTime", ("PlayFabId", detour)).Error);
    }

    [Fact]
    public void The_leaderboard_has_the_best_of_each_player_and_the_best_player_first()
    {
        void Clear(int waves) => run.Call("UpdatePlayerStats", ("StatName", "WavesCleared"), ("StatValue", waves));
        var first = run.Me;
        Clear(4);
        Clear(2);
        var second = run.SignIn("the other device");
        Clear(7);
        var board = run.Ask<LeaderboardResult>((done, failed) =>
            run.Backend.GetLeaderboard("WavesCleared", 0, 100, done, failed)).Leaderboard;
        Assert.Equal([(0, second, 7), (1, first, 4)], board.Select(one => (one.Position, one.PlayFabId, one.StatValue)));
    }

    [Fact]
    public void A_balance_stops_at_the_largest_number()
    {
        run.Call("AddVirtualCurrency", ("VC", "MT"), ("amountToAdd", int.MaxValue));
        Assert.Equal(int.MaxValue, Mutagen);
    }

    [Fact]
    public void A_player_whose_profile_and_backup_are_both_damaged_is_told_once_that_he_begins_anew()
    {
        Write("note", "kept");
        foreach (var file in Directory.GetFiles(run.Folder))
            File.WriteAllText(file, "{");
        using var said = new LogLines();

        for (var i = 0; i < 2; i++)
        {
            run.Start();
            run.SignIn();
        }

        Assert.Single(said, line => line.Contains("begins anew"));
    }

    [Fact]
    public void A_password_opens_the_account_and_stands_nowhere_in_clear()
    {
        run.Ask<bool>((done, failed) =>
            run.Backend.AddUsernamePassword("queen", "queen@hive", "royal jelly", () => done(true), failed));
        LoginResult? Enter(string password, bool refused)
        {
            void Ask(Action<LoginResult> done, Action<BackendError> failed) =>
                run.Backend.LoginWithEmailAddress("Queen@hive", password, done, failed);
            if (!refused)
                return run.Ask<LoginResult>(Ask);
            Assert.Equal(BackendError.InvalidEmailOrPassword, run.Refused<LoginResult>(Ask).Error);
            return null;
        }

        Enter("royal jam", refused: true);
        Assert.Equal(run.Me, Enter("royal jelly", refused: false)!.PlayFabId);
        Assert.DoesNotContain(Directory.GetFiles(run.Folder), file => File.ReadAllText(file).Contains("royal"));
    }
}
