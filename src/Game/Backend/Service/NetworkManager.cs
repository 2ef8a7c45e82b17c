using QUON.Utils;
using ZORV_HORDE.Purchase;

/// <summary>Chooses the backend for the whole run, and tells when the connection to it comes and goes.</summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    const float INTERNET_TEST_PING_TIME_MAX = 5;
    const float pause = 5;

    /// <summary>The first connection of the run.</summary>
    public static readonly EventList OnConnection = new();
    public static readonly EventList<string> OnConnectionInterrupted = new();
    public static readonly EventList OnConnectionRestored = new();

    /// <summary>Answers from two files that come with the game, in place of a backend.</summary>
    public bool TestLocal;

    /// <summary>Names the game on a backend whose own settings don't.</summary>
    public string fallbackTitleId = "HIVE";

    bool isFirstConnection = true;
    bool isConnected;

    public BaseNetworkService NetworkService { get; set; } = null!;
    public BasePurchaseHandler? PurchaseHandler { get; set; }

    public bool IsConnected
    {
        get => isConnected;
        set
        {
            if (isConnected == value)
                return;
            isConnected = value;
            if (isFirstConnection)
            {
                isFirstConnection = false;
                OnConnection.Raise();
            }
            else if (value)
                OnConnectionRestored.Raise();
            else
                OnConnectionInterrupted.Raise(LocaliseUtil.GetTerm("loading/trouble/offline"));
        }
    }

    /// <summary>For news from a battle: the offline service keeps none, and that must not break off a blow.</summary>
    public static void Report(Action<BaseNetworkService> request)
    {
        try
        {
            request(Instance.NetworkService);
        }
        catch (NotImplementedException missing)
        {
            Log.Warning($"The service doesn't keep this: {missing.Message}");
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Instance != this || !Object.Active)
            return;
        if (TestLocal)
            NetworkService = new LocalTestingService();
        else
        {
            NetworkService = new PlayFabNetworkService(Backend.Client, new NoPlatformAccount(), fallbackTitleId);
            PurchaseHandler = new PlayFabPurchaseHandler(Backend.Client);
        }
        Run(KeepCheckingInternet());
    }

    protected override void OnDestroy() => NetworkService?.UnInitialize();

    public void StartPurchase(CatalogItem item, Dictionary<string, uint> prices, string storeId,
        Action<List<ItemInstance>>? onSuccess) => NetworkService.StartPurchase(item, prices, storeId, onSuccess);

    IEnumerator KeepCheckingInternet()
    {
        while (true)
        {
            yield return CheckInternet(hasReplied => IsConnected = hasReplied);
            yield return Wait.Seconds(pause);
        }
    }

    IEnumerator CheckInternet(Action<bool> onChecked)
    {
        var hasReplied = false;
        NetworkService.Ping(() => hasReplied = true);
        for (var elapsed = 0f; !hasReplied && elapsed <= INTERNET_TEST_PING_TIME_MAX; elapsed += Time.Step)
            yield return null;
        if (!hasReplied)
            Log.Info("CheckInternet: internet unavailable");
        onChecked(hasReplied);
    }
}
