using Brisko.Widget;
using static HubRun;

public sealed class ShopTests : IDisposable
{
    readonly HubRun hub = new(xp: 3000, coins: 4900);

    static List<ShopTile> Tiles => Scenes.First<InShopView>()!.AllBelow<ShopTile>();
    static ShopConfirmationView Question => Scenes.First<ShopConfirmationView>()!;

    public void Dispose() => hub.Dispose();

    static ShopTile TileOf(string store, int place = 0) => Tiles.Where(tile => tile.itemData!.storeId == store).ElementAt(place);
    static string Discount(ShopTile tile) => tile.look.discountImage!.Active ? tile.look.discountText!.Text : "";

    static StoreItem Offer(string id, string currency, uint price) =>
        new() { ItemId = id, VirtualCurrencyPrices = new() { [currency] = price } };

    void Open(string tab)
    {
        Handler.ShowShopUIWidget();
        hub.Settle();
        hub.Choose("Tabs/" + tab);
    }

    void Ask(string store, int place = 0)
    {
        hub.Run.Click(TileOf(store, place).BuyBtn!);
        hub.Settle();
    }

    void Buy(string store, int place = 0)
    {
        Ask(store, place);
        hub.Choose("Panel/Confirm");
        Assert.True(Menus.Shows("Purchase Complete"));
        hub.Run.Seconds(2.2f);
        Assert.Equal(WidgetName.INSHOP, TopScreen);
    }

    [Theory]
    [InlineData("Promotions", "SpecialPromos", 1, "Special Promos StoreType=Promotions, ItemClass=chest")]
    [InlineData("Promotions", "BlackMarket", 1, "Black Market StoreType=Promotions")]
    [InlineData("Promotions", "DailyPackage", 3, "Monthly Deals StoreType=Promotions")]
    [InlineData("Promotions", "MonthlyPackages", 2, "Daily Deals item=Pack")]
    [InlineData("Items", "AccessoryStore", 3, "AccessoryStore StoreType=AccessoryStore")]
    [InlineData("Items", "BoosterStore", 10, "BoosterStore StoreType=BoosterStore")]
    [InlineData("Subscriptions", "SubscriptionStore", 1, "BoosterStore StoreType=SubscriptionStore")]
    public void A_store_sells_at_the_price_on_its_tile_until_its_limit(string tab, string store, int limit, string report)
    {
        var reports = 0;
        Log.Written += Count;
        Open(tab);
        var spent = 0;
        for (var i = 0; i < limit; i++)
        {
            var place = store == "AccessoryStore" ? i : 0;
            spent += int.Parse(TileOf(store, place).look.costText!.Text);
            Buy(store, place);
        }
        Log.Written -= Count;
        Assert.Equal((5000 - spent, limit), (Coins, reports));
        var sold = TileOf(store);
        Assert.DoesNotContain(sold.look.costText!.Text, char.IsDigit);
        if (sold.BuyBtn!.Interactable)
        {
            Assert.InRange(sold.BuyBtn.Get<CanvasGroup>()!.Alpha, 0, 0.6f);
            Ask(store);
            Assert.False(Question.confirmBtn.Interactable);
        }

        void Count(LogKind _, string line) => reports += line.Contains("[Analytics] " + report) ? 1 : 0;
    }

    [Fact]
    public void A_refused_purchase_says_why_and_can_be_tried_again_and_one_that_is_not_counted_is_complete()
    {
        Open("Items");
        Ask("BoosterStore");
        hub.Line.RefuseOnce("PurchaseItem");
        hub.Choose("Panel/Confirm");
        Assert.True(Menus.Shows("No connection."));
        hub.Run.TakeErrors();
        hub.Escape();
        Assert.Equal((WidgetName.SHOPCONFIRMATION, 5000), (TopScreen, Coins));

        hub.Line.RefuseOnce("UpdateBuyLimit");
        hub.Choose("Panel/Confirm");
        Assert.True(Menus.Shows("Purchase Complete") && Coins < 5000);
    }

    [Fact]
    public void What_is_never_used_up_is_not_sold_twice()
    {
        Open("Items");
        Assert.True(TileOf("AccessoryStore").BuyBtn!.Interactable);
        Assert.Equal(1, TileOf("AccessoryStore").BuyBtn!.Get<CanvasGroup>()!.Alpha);
        Buy("AccessoryStore");
        var tile = TileOf("AccessoryStore");
        Assert.Equal((false, "Yours"), (tile.BuyBtn!.Interactable, tile.look.costText!.Text));
        Assert.True(TileOf("AccessoryStore", 1).BuyBtn!.Interactable);
    }

    [Fact]
    public void The_question_buys_only_what_it_showed_last()
    {
        Open("Items");
        Ask("AccessoryStore");
        hub.Choose("Panel/Cancel");
        Buy("BoosterStore");
        Assert.Equal(5000 - (int)TileOf("BoosterStore").itemData!.prices["GC"], Coins);
    }

    [Fact]
    public void The_free_pack_is_taken_once_a_day()
    {
        Open("Coins");
        Ask("GCbundle");
        Assert.Equal(("Free", "Take it"), (Question.look.costText!.Text, Question.confirmBtn.Below<Label>()!.Text));
        hub.Escape();
        Buy("GCbundle");
        Assert.Equal(5040, Coins);
        Ask("GCbundle");
        Assert.True(TopScreen == WidgetName.INSHOP && Menus.Shows("Taken today"));

        hub.Pass(TimeSpan.FromDays(1));
        hub.Restart();
        Open("Coins");
        Buy("GCbundle");
        Assert.Equal(5080, Coins);
    }

    [Fact]
    public void Midnight_brings_the_next_offers_and_limits_to_whoever_looks_at_the_store_and_to_the_sign_in_the_room()
    {
        var (sign, yesterday) = (Scenes.First<ShopDisplayView>()!, Player.UserPromotions.shopPromotions.blackMarketItem!.ItemId);
        Open("Promotions");
        Buy("BlackMarket");
        Assert.DoesNotContain(sign.blackMarket.look.costText!.Text, char.IsDigit);
        hub.Choose("Tabs/Items");
        var offered = Offered();
        hub.Pass(Countdown.Left(Player.userItemStore.itemStoreItems.TimeResetItemStore, Countdown.Day) - TimeSpan.FromSeconds(1));
        hub.Run.Until(() => !Offered().SequenceEqual(offered));
        hub.Settle();
        Assert.True(Menus.Shows("23:59:"));
        Assert.Matches("^[0-9]+$", sign.blackMarket.look.costText!.Text);
        Buy("BoosterStore");

        hub.Choose("Tabs/Promotions");
        Buy("BlackMarket");
        Assert.NotEqual(yesterday, sign.blackMarket.itemData!.itemData.ItemId);

        static List<string> Offered() => Tiles.ConvertAll(tile => tile.itemData!.itemData.ItemId);
    }

    [Fact]
    public void The_sign_in_the_room_knows_a_skin_that_came_out_of_a_chest()
    {
        var sign = Scenes.First<ShopDisplayView>()!.blackMarket;
        hub.Choose("HUD/Inventory");
        hub.Give(items: [sign.itemData!.itemData.ItemId]);
        hub.Escape();
        Assert.Equal("Yours", sign.look.costText!.Text);
    }

    [Fact]
    public void A_price_in_money_has_its_three_forms_and_is_refused()
    {
        Catalog.Find("CoinsDaily")!.VirtualCurrencyPrices["RM"] = 499;
        Player.userItemStore.itemStoreItems.ItemStoreBooster = [Offer("CoinsDaily", "RM", 499)];
        Open("Items");
        Assert.Equal(("4", false),
            (TileOf("BoosterStore").look.costText!.Text, TileOf("BoosterStore").look.currencyImage!.Active));
        hub.Choose("Tabs/Coins");
        Assert.Equal("$4.99", TileOf("GCbundle").look.costText!.Text);
        Ask("GCbundle");
        Assert.Equal("$4.99", Question.look.costText!.Text);
        hub.Choose("Panel/Confirm");
        Assert.True(Menus.Shows("no store of its own") && Coins == 5000);
    }

    [Fact]
    public void The_item_store_sorts_skips_what_it_cannot_sell_and_leaves_nothing_on_a_reused_tile()
    {
        var store = Player.userItemStore.itemStoreItems;
        store.ItemStoreAccessories = [];
        store.ItemStoreBooster =
            [Offer("BoosterAPUncommon", "GC", 40), Offer("Relic", "GC", 1),
                Offer("BoosterAPRare", "MT", 1), Offer("BoosterAPLegendary", "GC", 100)];
        Open("Items");
        Assert.Equal([("Royal adrenaline", "-50%"), ("Strong adrenaline", "-33%")],
            Tiles.Select(tile => (tile.look.itemName!.Text, Discount(tile))));

        hub.Escape();
        store.ItemStoreBooster = [Offer("BoosterAPCommon", "GC", 30)];
        Handler.ShowShopUIWidget();
        hub.Settle();
        Assert.Equal("", Discount(Assert.Single(Tiles)));
    }

    [Fact]
    public void Promotions_count_down_and_show_the_discounts_of_packs_and_of_the_catalog()
    {
        var deals = Player.UserPromotions.shopPromotions;
        deals.monthlyTime = Backend.Moment - (long)TimeSpan.FromDays(1.5).TotalMilliseconds;
        Catalog.Find(deals.blackMarketItem!.ItemId)!.CustomData = """{ "disc": "12" }""";
        Open("Promotions");
        Assert.Equal(["", "-15%"], Tiles.Where(tile => tile.itemData!.storeId == "MonthlyPackages").Select(Discount).Order());
        Assert.Equal(("-12%", "-30%"), (Discount(TileOf("BlackMarket")), Discount(TileOf("SpecialPromos"))));
        Assert.All(Tiles, tile => Assert.True(Menus.Shows(tile.itemData!.itemData.DisplayName)));
        Assert.True(Menus.Shows("28 days") && Menus.Shows("11:59:5"));
    }

    [Fact]
    public void A_subscription_shows_what_runs_and_one_without_its_numbers_is_left_out()
    {
        Catalog.Find("SubscriptionWeek")!.CustomData = """{ "totalDays": "7" }""";
        Player.userActiveSubscriptions.activeSubscriptions.activeSubscriptions =
        [
            new() { itemId = "SubscriptionMonth", totalSubs = 1, totalDays = 30, daysPassed = 28, totalSubDays = 30 },
            new() { itemId = "SubscriptionMonth", totalSubs = 2, totalDays = 30, daysPassed = 12, totalSubDays = 60 },
        ];
        Open("Subscriptions");
        var tile = (SubscriptionsItemTile)Assert.Single(Tiles);
        Assert.Equal(("30 Days", "2x", "Days Left: 50/60"), (tile.totalDays.Text, tile.activeAmount.Text, tile.daysLeft.Text));
    }

    [Fact]
    public void A_subscription_counts_the_days_that_its_owner_was_away_and_is_sold_again_once_it_has_run_out()
    {
        Open("Subscriptions");
        Buy("SubscriptionStore");
        foreach (var (days, left) in ((int, string?)[])[(3, "3/7"), (5, null)])
        {
            hub.Pass(TimeSpan.FromDays(days));
            hub.Restart();
            Open("Subscriptions");
            var label = ((SubscriptionsItemTile)TileOf("SubscriptionStore")).daysLeft;
            Assert.Equal(left, label.Object.Active ? label.Text.Split(' ')[^1] : null);
        }
        Buy("SubscriptionStore");
        Assert.Equal(50 + 8 * 80, Mutagen);
    }

    [Fact]
    public void A_subscription_pays_on_the_next_day_also_to_whoever_comes_earlier_than_he_bought_it()
    {
        Open("Subscriptions");
        Buy("SubscriptionStore");
        foreach (var (hours, days) in ((int, int)[])[(11, 1), (9, 2), (16, 3)])
        {
            hub.Pass(TimeSpan.FromHours(hours));
            hub.Restart();
            Assert.Equal(50 + days * 80, Mutagen);
        }
    }

    [Fact]
    public void A_click_on_the_display_opens_the_store_or_says_when_it_opens()
    {
        var account = Player.userXP.userXP;
        (var xp, account.playerXP) = (account.playerXP, 0);
        hub.Choose("Ways/Display");
        Assert.True(Menus.Shows("The store opens at level 3."));
        hub.Run.Seconds(3);
        account.playerXP = xp;
        hub.Choose("Ways/Display");
        Assert.Equal(WidgetName.INSHOP, TopScreen);
    }

    [Fact]
    public void The_display_shows_both_single_offers_in_turn_for_ever_also_after_the_room_was_hidden()
    {
        var display = Scenes.First<ShopDisplayView>()!;
        Assert.Equal(Player.UserPromotions.shopPromotions.blackMarketItem!.ItemId, display.blackMarket.itemData!.itemData.ItemId);
        hub.Choose("HUD/Inventory");
        hub.Escape();
        for (var round = 0; round < 2; round++)
            foreach (var tile in (ShopTile[])[display.blackMarket, display.specialPromo])
                hub.Run.Until(() => ((RectTransform)tile.Transform).Place.X == 0, seconds: 5);
    }
}
