using System.Text.Json.Nodes;
using ZORV_HORDE.Data.ShopDataModels;

public sealed class StoreTests
{
    static PlayerState Player => PlayerState.Instance;

    static CatalogItemData Entry(StoreItem offer, string store) => new(
        Player.userCatalogItems.totalCatalogItems.Single(item => item.ItemId == offer.ItemId),
        offer.VirtualCurrencyPrices, store, offer);

    [Theory]
    [InlineData(80, 100, null, 20)]
    [InlineData(100, 100, null, 0)]
    [InlineData(150, 100, null, -50)]
    [InlineData(5, 0, null, 100)]
    [InlineData(80, 100, 35, 35)]
    public void The_discount_is_what_the_store_says_or_its_price_shows(int price, int listPrice,
        int? said, float discount)
    {
        var item = new CatalogItem
        {
            VirtualCurrencyPrices = { ["GC"] = (uint)listPrice },
            CustomData = """{"rarity": "legendary"}""",
        };
        var offer = new StoreItem { CustomData = said == null ? null : new JsonObject { ["disc"] = said } };
        var entry = new CatalogItemData(item, new() { ["GC"] = (uint)price }, "AccessoryStore", offer);
        Assert.Equal((discount, Rarity.Legendary, PurchaseType.Regular),
            (entry.discount, entry.rarity, entry.purchaseType));
    }

    [Fact]
    public void Entries_sort_the_rarest_first_and_what_names_no_rarity_last()
    {
        var entries = ((string[])["3", "rare", "COMMON", "legendary"]).Select(rarity =>
            new CatalogItemData(new() { CustomData = $$"""{"rarity": "{{rarity}}"}""" }, [], "", null));
        Assert.Equal([Rarity.Legendary, Rarity.Rare, Rarity.Common, Rarity.None], entries.Order().Select(one => one.rarity));
    }

    [Fact]
    public void The_free_pack_is_gone_from_the_store_when_its_buyer_hears_of_it()
    {
        using var run = new PlayerRun().SignedIn();
        var (store, coins) = (Player.userRodurazivadData.gcbundles, Player.GlactoCoin.data.Value);
        Assert.True(store.freeEnabled);
        bool? isStillFree = null;
        Player.StartPurchaseRequest(Entry(store.gcpacks[0], "GCbundle"), _ => isStillFree = store.freeEnabled, null);
        run.Settle();
        Assert.False(isStillFree);
        Assert.True(Player.GlactoCoin.data.Value > coins);
        Assert.Contains("UpdateUserRodurazivadStoreTime", run.Line.Asked);
    }

    [Fact]
    public void A_subscription_that_is_not_recorded_is_told_as_a_failure_and_paid_back()
    {
        using var run = new PlayerRun().SignedIn();
        var entry = Entry(Player.userSubscriptions.subscriptions.subscriptions[0], "SubscriptionStore");
        var (coins, price) = (Player.GlactoCoin.data.Value, (int)entry.prices["GC"]);
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("GC", 2 * price);
        var told = new List<string>();
        foreach (var refusal in new[] { new BackendError(BackendError.UnknownError, "The disk is full."), null })
        {
            run.Line.Answer("UpdateUserData", refusal);
            Player.StartPurchaseRequest(entry,
                _ => told.Add(Player.userActiveSubscriptions.activeSubscriptions.activeSubscriptions.Single().itemId),
                told.Add);
            run.Settle();
        }
        Assert.Equal(["The disk is full.", entry.itemData.ItemId], told);
        run.TakeErrors();

        run.Restart();
        run.SignedIn();
        Assert.Equal(coins + price, Player.GlactoCoin.data.Value);
    }

    [Fact]
    public void The_service_buys_in_the_last_currency_that_the_prices_name()
    {
        using var run = new PlayerRun().SignedIn();
        var entry = Entry(Player.userRodurazivadData.gcbundles.gcpacks[0], "GCbundle");
        var received = new List<ItemInstance>();
        NetworkManager.Instance.StartPurchase(entry.itemData, new() { ["MT"] = 5, ["GC"] = 0 }, "GCbundle",
            received.AddRange);
        run.Settle();
        Assert.Equal(entry.itemData.ItemId, Assert.Single(received).ItemId);
    }

    [Fact]
    public void Purchases_that_are_counted_at_the_same_time_all_count()
    {
        using var run = new PlayerRun().SignedIn();
        for (var i = 0; i < 3; i++)
            Player.UpdatePlayerBuyLimit("BoosterStore", 1234);
        run.Settle();
        Player.BuyLimit.SyncDataFromServer();
        run.Settle();
        Assert.Equal(3, Player.BuyLimit.userBuyLimit.boosterLimit);
    }

    [Fact]
    public void A_purchase_takes_the_price_and_brings_the_item_or_neither()
    {
        using var run = new PlayerRun().SignedIn();
        var offer = Player.userItemStore.itemStoreItems.ItemStoreAccessories[0];
        var price = (int)offer.VirtualCurrencyPrices["GC"];
        var entry = Entry(offer, "AccessoryStore");
        var balance = Player.GlactoCoin.data.Value;
        NetworkManager.Instance.NetworkService.SubtractVirtualCurrency("GC", balance);
        run.Settle();

        var told = new List<string>();
        Player.StartPurchaseRequest(entry, received => told.Add(received.Single().ItemId), told.Add);
        run.Settle();
        Assert.Single(told);
        Assert.NotEqual(offer.ItemId, told[0]);
        run.TakeErrors();

        NetworkManager.Instance.NetworkService.AddVirtualCurrency("GC", price + 3);
        run.Settle();
        Player.StartPurchaseRequest(entry, received => told.Add(received.Single().ItemId), told.Add);
        run.Settle();
        Assert.Equal(offer.ItemId, told[1]);
        Assert.Equal(3, Player.GlactoCoin.data.Value);
        Assert.Contains(Player.userInventory.data.inventory!.Inventory, item => item.ItemId == offer.ItemId);
    }

    [Fact]
    public void A_subscription_pays_its_first_day_once_and_grows_when_bought_again()
    {
        using var run = new PlayerRun().SignedIn();
        var service = NetworkManager.Instance.NetworkService;
        var (balance, done) = (Player.Mutagen.data.Value, 0);
        for (var i = 0; i < 2; i++)
        {
            service.AddSubscriptionsToServer(new() { itemId = "daily", totalDays = 30, perDayValue = 50 },
                () => done++);
            run.Until(() => done == i + 1);
        }
        Player.UserWallet.UpdateVirtualCurrency();
        run.Settle();
        Assert.Equal(balance + 50, Player.Mutagen.data.Value);
        var kept = new List<SubscriptionsCustomData>();
        service.GetUserData(["userSubscriptions"],
            data => kept = Json.Read<List<SubscriptionsCustomData>>(data["userSubscriptions"]), null);
        run.Settle();
        Assert.Equal((2, 60), kept.Select(one => (one.totalSubs, one.totalSubDays)).Single());

        run.Line.Answer("UpdateUserData", new BackendError(BackendError.UnknownError, "The disk is full."));
        var error = "";
        service.AddSubscriptionsToServer(new() { itemId = "weekly" }, () => done++,
            refusal => error = refusal.ErrorMessage);
        run.Settle();
        Assert.Equal((2, "The disk is full."), (done, error));
        run.TakeErrors();
    }

    [Theory]
    [InlineData("MonthlyPackages", "0 0 0 0 0 0 | 1")]
    [InlineData("BlackMarket", "1 0 0 0 0 0 | 0")]
    [InlineData("SpecialPromos", "0 1 0 0 0 0 | 0")]
    [InlineData("DailyPackage", "0 0 0 1 0 0 | 0")]
    [InlineData("AccessoryStore", "0 0 0 0 1 0 | 0")]
    [InlineData("BoosterStore", "0 0 0 0 0 1 | 0")]
    [InlineData("GCbundle", "0 0 0 0 0 0 | 0")]
    public void A_purchase_counts_against_the_limit_of_its_store(string store, string counts)
    {
        using var run = new PlayerRun().SignedIn();
        Player.UpdatePlayerBuyLimit(store, 1234);
        run.Settle();
        Player.BuyLimit.SyncDataFromServer();
        Player.MonthlyBuyLimit.SyncDataFromServer();
        run.Settle();
        var (day, month) = (Player.buyLimit.userBuyLimit, Player.monthlyLimit.monthlyBuyLimit);
        Assert.Equal(counts, $"{day.blackMarketLimit} {day.specialPromoLimit} {day.monthlyPackageLimit} " +
            $"{day.dailyPackagelimit} {day.accessoryLimit} {day.boosterLimit} | {month.monthlyPackageLimit}");
        Assert.Equal(1234, day.buyTime + month.buyTime);
    }

    [Theory]
    [InlineData(86_340_000, 2_591_940_000, "")]
    [InlineData(86_340_001, 2_591_940_000, "ResetDailyTime")]
    [InlineData(0, 2_591_940_001, "ResetMonthlyTime")]
    public void Purchases_are_forgotten_with_the_next_period(long sinceDay, long sinceMonth, string reset)
    {
        using var run = new PlayerRun();
        const long now = 10_000_000_000;
        run.Line.Answer("GetPromotions", $$"""{"dailyTime": {{now}}, "monthlyTime": {{now}}}""");
        run.Line.Answer("GetBuyLimit", $$"""{"boosterLimit": 2, "buyTime": {{now - sinceDay}}}""");
        run.Line.Answer("GetMonthlyLimit", $$"""{"monthlyPackageLimit": 2, "buyTime": {{now - sinceMonth}}}""");
        run.SignedIn();
        var resets = run.Line.Asked.Where(name => name.StartsWith("Reset", StringComparison.Ordinal));
        Assert.Equal(reset, string.Join(' ', resets));
    }

    [Fact]
    public void What_the_backend_refuses_is_reported_as_a_failure()
    {
        using var run = new PlayerRun().SignedIn();
        var told = new List<string>();
        Player.UnlockChestItems("no such chest", _ => told.Add("opened"), _ => told.Add("chest refused"));
        run.Settle();
        var booster = new ItemInstance { ItemInstanceId = "none", ItemClass = "booster" };
        Player.EquipItemsToPlayer(new() { item = booster, consumable = true },
            () => told.Add("equipped"), _ => told.Add("item refused"));
        run.Settle();
        run.Line.Answer("GetBuyLimit", new BackendError(BackendError.UnknownError, ""));
        Player.UpdatePlayerBuyLimit("BlackMarket", 1, () => told.Add("counted"), _ => told.Add("limit refused"));
        run.Settle();
        run.Line.Answer("GetBuyLimit", "garbled");
        Player.UpdatePlayerBuyLimit("BlackMarket", 1, () => told.Add("counted"), _ => told.Add("limit unread"));
        run.Settle();
        Assert.Equal(["chest refused", "item refused", "limit refused", "limit unread"], told);
        run.TakeErrors();
    }
}
