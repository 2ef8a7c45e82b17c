using Brisko.Widget;
using static HubRun;

public sealed class WrongClockTests : IDisposable
{
    readonly HubRun hub = new(xp: 7000, coins: 4900);

    public void Dispose() => hub.Dispose();

    static (bool HasFreePack, int Bought) Store =>
        (Player.userRodurazivadData.gcbundles.freeEnabled, Player.BuyLimit.userBuyLimit.blackMarketLimit);

    [Fact]
    public void A_clock_that_was_a_month_ahead_closes_neither_hunt_nor_store()
    {
        hub.Pass(TimeSpan.FromDays(30));
        hub.Restart();
        BuyAll();
        hub.Pass(TimeSpan.FromHours(9));
        hub.Run.Choose("Buildings/HuntingGrounds/Open", seconds: 1);
        hub.Choose("Panel/Claim");

        hub.Pass(TimeSpan.FromDays(-29));
        hub.Restart();
        hub.Pass(TimeSpan.FromDays(1));
        hub.Restart();

        Assert.Equal((true, 0), Store);
        Assert.Equal(Scavenging.Most, Scavenging.Gathered(Backend.Moment - Player.userScavengingData.scavengingData["timeDifference"]));
    }

    [Fact]
    public void A_clock_set_back_renews_nothing()
    {
        ChallengeEventManager.LogChallengeEvent(Player.userChallengesData.challenges.userDailyEvents[0].id.Split('.')[^1], "1");
        BuyAll();
        hub.Pass(TimeSpan.FromDays(-2));
        hub.Restart();

        Assert.Equal((false, 1), Store);
        Assert.Equal(1, Player.userChallengesData.challenges.userDailyEvents[0].progress);
    }

    /// <summary>What can be had once a day.</summary>
    void BuyAll()
    {
        Handler.ShowShopUIWidget();
        hub.Settle();
        foreach (var (tab, store) in ((string, string)[])[("Coins", "GCbundle"), ("Promotions", "BlackMarket")])
        {
            hub.Choose("Tabs/" + tab);
            hub.Run.Click(Scenes.First<InShopView>()!.AllBelow<ShopTile>().First(tile => tile.itemData!.storeId == store).BuyBtn!);
            hub.Settle();
            hub.Choose("Panel/Confirm");
            hub.Run.Seconds(2.2f);
        }
        hub.Escape();
    }
}
