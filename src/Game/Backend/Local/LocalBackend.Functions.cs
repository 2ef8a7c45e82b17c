using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

public sealed partial class LocalBackend
{
    static readonly object Done = new();

    public void ExecuteCloudScript(string functionName, Dictionary<string, object>? functionParameter,
        Action<string>? onSuccess, Action<BackendError>? onFailed) => Answer(() =>
    {
        if (!functions.TryGetValue(functionName, out var function))
            throw new Refusal($"There is no function '{functionName}'.");
        var result = function(new(functionParameter));
        return result as string ?? Json.Write(result);
    }, onSuccess, onFailed);

    /// <summary>What can be asked for. What serves the player alone means whoever is signed in, whatever id is given.</summary>
    Dictionary<string, Func<Arguments, object>> Functions() => new()
    {
        ["GetInventory"] = _ => new UserInventory
        {
            inventory = new() { Inventory = Me.Items, VirtualCurrency = Me.Balances },
        },
        ["AddVirtualCurrency"] = with => Do(() => Goods.Add(Me, with.Text("VC"), with.Amount("amountToAdd"))),
        ["SubVirtualCurrency"] = with => Do(() =>
        {
            Goods.Pay(Me, with.Text("VC"), with.Amount("amountToSub"));
            Me.HalfPurchase.AfterPaying();
        }),
        ["GrantItemToUser"] = with => with.Texts("ItemIds").SelectMany(id => Goods.Give(Me, id, Now)).ToList(),
        ["GetEquipedItems"] = _ => Equipped(Me),

        ["GetItemStore"] = _ => Shop.ItemStore(Now),
        ["GetPromotions"] = _ => Shop.Promotions(Now),
        ["GetRodurazivadStore"] = _ => Shop.CoinStore(Me, Now),
        ["UpdateUserRodurazivadStoreTime"] = _ => Do(() => Me.FreePackTaken = Period.Moment(Now)),
        ["GetSubscriptions"] = _ => Shop.SubscriptionsOnSale(Now),
        ["GetUserActiveSubscriptions"] = _ =>
            new ActiveSubscriptionsData { activeSubscriptions = Subscribing.Running(Me, clock.GetLocalNow().DateTime) },
        ["ApplySubscriptions"] = _ => Subscribing.Pay(Me, clock.GetLocalNow().DateTime, Now),
        ["GetBuyLimit"] = _ => Me.DailyPurchases,
        ["GetMonthlyLimit"] = _ => Me.MonthlyPurchases,
        ["UpdateBuyLimit"] = with => Me.DailyPurchases = Json.Read<PlayerDailyBuyLimit>(with.Text("UserBuyLimit")),
        ["UpdateMonthlyBuyLimit"] = with =>
            Me.MonthlyPurchases = Json.Read<PlayerMonthlyBuyLimit>(with.Text("UserBuyLimit")),
        ["ResetDailyTime"] = _ => Me.DailyPurchases = new(),
        ["ResetMonthlyTime"] = _ => Me.MonthlyPurchases = new(),

        ["GetPlayerUnitLevels"] = _ => Me.Read<Dictionary<string, int>>("UnitLevels") ?? [],
        ["GetCurrentUserXP"] = _ => Me.Experience,
        // Totals that were counted before the last one was known come late; experience never falls.
        ["UpdatePlayerXP"] = with => Me.Experience = Math.Max(Me.Experience, with.Number("CurrentXP")),
        ["PayInBattle"] = with => Do(() =>
        {
            Me.Write(BattleLedger.Key, with.Text(BattleLedger.Key), Now);
            Goods.Add(Me, Goods.Mutagen, with.Amount("amountToAdd"));
            Me.Experience = Math.Max(Me.Experience, with.Number("CurrentXP"));
            _ = int.TryParse(Me.Data.GetValueOrDefault(PlayerState.WaveProgressKey)?.Value, out var levels);
            Me.Write(PlayerState.WaveProgressKey, $"{Math.Max(levels, with.Amount(PlayerState.WaveProgressKey))}", Now);
            with.Texts("ItemIds").ForEach(id => Goods.Give(Me, id, Now));
        }),
        ["GetTutorials"] = _ => new UserTutorials { tutorials = Me.Read<List<string>>("userTutorials") ?? [] },
        ["GetUserWaves"] = _ => new WavesCleared
        {
            wavesCleared = Me.Data.TryGetValue("userWavesCleared", out var best) ? Json.Read<int>(best.Value) : 0,
        },
        ["UpdatePlayerStats"] = with => Do(() =>
        {
            var best = Me.Statistics.GetValueOrDefault(with.Text("StatName"));
            Me.Statistics[with.Text("StatName")] = Math.Max(best, with.Amount("StatValue"));
        }),
        ["GetChallenges"] = _ => Challenges.Of(Me, TitleId, Now),
        ["MarkCompletionsTold"] = _ => Do(() => Me.Campaign.ForEach(campaign => campaign.completed = campaign.tierUpgraded = false)),
        ["UpdateDailyRewards"] = with => Me.DailyRewards = with.Amount("completeCount"),
        ["UpdateWeeklyRewards"] = with => Me.WeeklyRewards = with.Amount("completeCount"),
        ["UpdateMutagenGathered"] = _ => Hunt(Me),
        ["ClaimGatheredMutagen"] = with => Claim(Me, with.Amount("MutagenGathered")),

        ["GetGiftingFriendsData"] = _ => Me.GiftsSent,
        ["UpdateGiftingFriendsData"] = with =>
            Me.GiftsSent = Json.Read<List<GiftedMutugen>>(with.Text("GiftedMutgenData")),
        ["GetGiftingPlayerMailbox"] = with => MailboxOf(FriendNamed(with)),
        ["GiftMutgenToPlayer"] = with => Do(() =>
        {
            var mails = Json.Read<List<PlayerDataMailbox>>(with.Text("GiftedMutgen"));
            FriendNamed(with).Write("mailbox", Json.Write(mails), Now);
        }),
        ["Update_LoginTime"] = _ => Me.LastLogin = Period.Moment(Now),
        ["Get_LoginTime"] = with => Player(with.Text("PlayFabId")).LastLogin,
        ["RegainAccount"] = with => Regain(with.Text("DeviceId")),
        ["DeletePlayer"] = _ => Do(() => Players.Delete(Me.Id)),
    };

    static object Do(Action action)
    {
        action();
        return Done;
    }

    /// <summary>Nobody reads or writes the mail of a stranger.</summary>
    Profile FriendNamed(Arguments with) => Player(Friend(with.Text("PlayFabId")).FriendPlayFabId);

    Dictionary<string, long> Hunt(Profile player)
    {
        if (player.HuntStart == 0)
            player.HuntStart = Period.Moment(Now);
        return new() { ["timeDifference"] = player.HuntStart };
    }

    Dictionary<string, long> Claim(Profile player, int amount)
    {
        var elapsed = Period.Moment(Now) - Hunt(player)["timeDifference"];
        var hunters = (player.Read<List<UserHuntingGrounds>>(UserHuntingGroundsData.USER_HUNTINGGROUNDS_DATA) ?? [])
            .Count(hunter => hunter.unlocked);
        // The game counts by its own clock, and asks for the share without the hunters.
        Goods.Add(player, Goods.Mutagen, Scavenging.Paid(Math.Min(amount, Scavenging.Gathered(elapsed)), hunters));
        player.HuntStart = 0;
        return Hunt(player);
    }

    static UserDataResult MailboxOf(Profile player) => DataOf(player,
        [new("mailbox", player.Data.GetValueOrDefault("mailbox") ?? new() { Value = "[]" })]);

    /// <summary>
    /// The game writes "equippedGruntskin" and reads "equippedGruntSkin"; it calls the striker's skin a stalker's.
    /// </summary>
    static EquippedItems Equipped(Profile player)
    {
        string In(string slot) =>
            player.Data.FirstOrDefault(entry => IsSame(entry.Key, "equipped" + slot)).Value?.Value ?? "";
        return new()
        {
            equippedAccessory = In("accessory"),
            equippedBooster = In("booster"),
            equippedMatriarchSkin = In("matriarchskin"),
            equippedGoliathSkin = In("goliathskin"),
            equippedGruntSkin = In("gruntskin"),
            equippedDisruptorSkin = In("disruptorskin"),
            equippedStalkerSkin = In("strikerskin"),
            equippedSkin = In("skin"),
        };
    }
}
