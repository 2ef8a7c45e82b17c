/*
 * Times a returning player's sign-in and a purchase against the local backend. Connect starts the
 * loop and waits for the connection, and SignIn needs that done. EarnCoins runs both, then leaves
 * an affordable offer in a static field for BuyAfterKills.
 */
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>How long the backend keeps someone waiting who has played before.</summary>
static class PlayerFigures
{
    /// <summary>
    /// Shared by all runs, so a later sign-in finds the player data an earlier one left.
    /// </summary>
    static readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    public static IEnumerable<Figure> Figures =>
    [
        new("player data: sign in and fetch its 25 parts", TimeSpan.FromMilliseconds(50), SignIn, Connect),
        new("player data: a purchase behind 30 challenge events", TimeSpan.FromMilliseconds(150), BuyAfterKills, EarnCoins),
    ];

    static CatalogItemData offer = null!;

    static void EarnCoins()
    {
        Connect();
        SignIn();
        var item = PlayerState.Instance.userItemStore.itemStoreItems.ItemStoreBooster[0];
        offer = new(Catalog.Find(item.ItemId)!, item.VirtualCurrencyPrices, "BoosterStore", item);
        // Grants the price anew before a purchase, so that earlier purchases can't leave the
        // player short.
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("GC", (int)offer.prices["GC"]);
    }

    /// <summary>A campaign challenge counts every kill, so each of them changes the profile.</summary>
    static void BuyAfterKills()
    {
        for (var i = 0; i < 30; i++)
            ChallengeEventManager.LogChallengeEvent(ChallengeEventName.KILL_ENEMY, "1");
        var (isBought, refusal) = (false, "");
        PlayerState.Instance.StartPurchaseRequest(offer, _ => isBought = true, reason => refusal = reason);
        // Either callback ends the wait; a refusal then throws, so it can't pass for a quick
        // purchase.
        while (!isBought && refusal == "")
            Loop.Frame(1 / 60f);
        if (!isBought)
            throw new InvalidOperationException(refusal);
    }

    static void Connect()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        while (!NetworkManager.Instance.IsConnected)
            Loop.Frame(1 / 60f);
    }

    static void SignIn()
    {
        var player = PlayerState.Instance;
        // Added before Initialize, which could otherwise raise the event with nobody listening.
        player.OnPSInit.Add(() => player.PlayerLogin());
        player.Initialize();
        while (!player.IsInitialized)
            Loop.Frame(1 / 60f);
    }
}
