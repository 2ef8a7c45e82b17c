using System.Text.Json.Nodes;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>What the stores offer at a given time, and buying it.</summary>
static class Shop
{
    public const string Accessories = "AccessoryStore";
    public const string Boosters = "BoosterStore";
    const string BlackMarket = "BlackMarket";
    const string Specials = "SpecialPromos";
    const string Daily = "DailyPackage";
    const string Monthly = "MonthlyPackages";
    public const string FreePacks = "GCbundle";
    const string Feeding = "SubscriptionStore";

    /// <summary>The game asks for all of them at its start.</summary>
    public static readonly string[] Stores =
        [Accessories, Boosters, BlackMarket, Specials, Daily, Monthly, FreePacks, Feeding];

    public static ItemStoreItems ItemStore(DateTime now) => new()
    {
        TimeResetItemStore = Period.Day.Start(now),
        ItemStoreAccessories = Offers(Accessories, now),
        ItemStoreBooster = Offers(Boosters, now),
    };

    public static ShopPromotions Promotions(DateTime now) => new()
    {
        dailyTime = Period.Day.Start(now),
        monthlyTime = Period.Month.Start(now),
        blackMarketItem = Offers(BlackMarket, now).FirstOrDefault(),
        specialPromoItem = Offers(Specials, now).FirstOrDefault(),
        dailyDeals = Offers(Daily, now),
        monthlyDeals = Offers(Monthly, now),
    };

    public static RodurazivadStore CoinStore(Profile player, DateTime now) =>
        new() { gcpacks = Offers(FreePacks, now), freeEnabled = HasFreePack(player, now) };

    public static Subscriptions SubscriptionsOnSale(DateTime now) =>
        new() { subscriptions = Offers(Feeding, now) };

    /// <summary>Takes the money and gives the goods.</summary>
    public static List<ItemInstance> Buy(
        Profile player, string store, string item, string currency, int price, DateTime now)
    {
        var offer = Offers(store, now).Find(offer => offer.ItemId == item)
            ?? throw Refusal.Told("off_sale");
        if (!offer.VirtualCurrencyPrices.TryGetValue(currency, out var asked))
            throw new Refusal($"This can't be bought with {currency}.");
        if (asked != price)
            throw Refusal.Told("price");
        if (Goods.WouldBeSpare(player, Goods.Find(item)))
            throw Refusal.Told("owned");
        if (store == FreePacks)
        {
            if (!HasFreePack(player, now))
                throw Refusal.Told("free_pack");
            player.FreePackTaken = Period.Moment(now);
        }
        Goods.Pay(player, currency, price);
        if (Goods.Find(item).kind == "subscriptions")
            player.HalfPurchase.payments.Add(new(item, currency, price));
        return Goods.Give(player, item, now);
    }

    static bool HasFreePack(Profile player, DateTime now) => player.FreePackTaken < Period.Day.Start(now);

    /// <summary>Percent off an item that comes up as a single offer; 0 for any other.</summary>
    public static int DiscountOf(string item) => DesignTable.Get<Dictionary<string, StoreDesign>>("Stores")
        .Where(store => store.Key is BlackMarket or Specials).SelectMany(store => store.Value.offers)
        .FirstOrDefault(offer => offer.item == item)?.discount ?? 0;

    static List<StoreItem> Offers(string name, DateTime now)
    {
        var store = DesignTable.Get<Dictionary<string, StoreDesign>>("Stores").GetValueOrDefault(name)
            ?? throw new Refusal($"There is no store '{name}'.");
        var count = store.offers.Count;
        var shown = store.show > 0 ? Math.Min(store.show, count) : count;
        var first = new Period(store.days).Number(now) * shown;
        return [.. Enumerable.Range(0, shown).Select(i => OnSale(store.offers[(int)((first + i) % count)]))];
    }

    static StoreItem OnSale(OfferDesign offer) => new()
    {
        ItemId = offer.item,
        VirtualCurrencyPrices = Goods.Find(offer.item).price
            .ToDictionary(price => price.Key, price => (uint)(price.Value * (100 - offer.discount) / 100)),
        CustomData = offer.discount > 0 ? new JsonObject { ["disc"] = offer.discount } : null,
    };
}
