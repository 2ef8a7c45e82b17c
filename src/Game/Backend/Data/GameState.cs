namespace ZORV_HORDE.Data;

/// <summary>
/// All parts of the player's data by their keys. Building it syncs them and counts them as they arrive.
/// </summary>
public sealed class GameState
{
    /// <summary>What the backend sets anew each day, besides the design tables.</summary>
    static readonly string[] daily =
    [
        UserPromotionsData.USER_PROMOTION_KEY, UserItemStoreData.USER_ITEM_STORE, UserRodurazivadData.USER_RODURAZIVAD_DATA,
        UserSubscriptionsData.USER_SUBSCRIPTIONS, UserActiveSubscriptions.USER_ACTIVE_SUBSCRIPTIONS,
        UserChallengesData.USER_CHALLENGES_DATA,
    ];

    // A minute short of the period: the reset itself may come a little early.
    const long day = 86_340_000;
    const long month = 2_591_940_000;

    readonly OrderedDictionary<string, BaseData> data = [];

    /// <summary>A request of an earlier build may still be answered, and no part may count twice.</summary>
    readonly HashSet<BaseData> counted = [];
    int progress;
    int totalCallsCompleted;

    /// <summary>Every part has arrived.</summary>
    public bool isInitialized;
    public readonly EventList OnGameStateBuild = new();

    /// <summary>How much of the player's data has arrived, from 0 to 1.</summary>
    public readonly EventList<float> OnProgress = new();

    public int Progress
    {
        get => progress;
        set
        {
            progress = value;
            Log.Info($"GameState progress ... {progress} End Count : {data.Count}");
            OnProgress.Raise(progressPercentage);
            if (progress < data.Count)
                return;
            ResetBuyLimits();
            isInitialized = true;
            OnGameStateBuild.Raise();
        }
    }

    /// <summary>How many parts have answered, also those that failed.</summary>
    public int TotalCallCompletions
    {
        get => totalCallsCompleted;
        set
        {
            totalCallsCompleted = value;
            Log.Info($"{totalCallsCompleted}   {progress}");
        }
    }

    public float progressPercentage => data.Count == 0 ? 0 : (float)progress / data.Count;

    /// <summary>Registers a part. A key keeps the first one it got.</summary>
    public void AddUserData(string key, BaseData part) => data.TryAdd(key, part);

    public T? GetUserData<T>(string key) where T : BaseData => data.GetValueOrDefault(key) as T;

    /// <summary>
    /// Asks for each part in its turn, one a frame. A part that fails holds the build until it arrives after all, so
    /// whoever waits for the build sets a limit; another build asks for what is still missing.
    /// </summary>
    public async Task BuildGameState()
    {
        await Wait.RealSeconds(0.01f);
        counted.Clear();
        Progress = 0;
        TotalCallCompletions = 0;
        foreach (var (key, part) in data)
        {
            if (part.IsInitialized)
            {
                Count(part);
                continue;
            }
            Log.Info("Request Sent for: " + key);
            MainThreadDispatcher.Instance.Add(() => Request(key, part));
        }
    }

    /// <summary>
    /// Asks again for what changes with the day. The design tables, which tell the day, come last: one that came only in
    /// part is still to be asked for.
    /// </summary>
    public void BeginDay(Action? onSuccess, Action<string>? onError)
    {
        var missing = daily.Length;
        foreach (var key in daily)
            data[key].SyncDataFromServer(() =>
            {
                if (--missing == 0)
                    data[ZORV_Metadata.METADATA_KEY].SyncDataFromServer(End, onError);
            }, onError);

        void End()
        {
            ResetBuyLimits();
            OnGameStateBuild.Raise();
            onSuccess?.Invoke();
        }
    }

    void Request(string key, BaseData part)
    {
        part.OnInitialized ??= () =>
        {
            Log.Info($"Progress Called by {part}");
            part.OnInitialized = null;
            Count(part);
        };
        part.SyncDataFromServer(() => Log.Info($"Data Completed : {part}"), message =>
        {
            Log.Error($"{message}  {key}");
            TotalCallCompletions++;
        });
    }

    void Count(BaseData part)
    {
        if (!counted.Add(part))
            return;
        TotalCallCompletions++;
        Progress++;
    }

    /// <summary>Purchases count against a limit for one period of the promotions.</summary>
    void ResetBuyLimits()
    {
        if (GetUserData<UserPromotionsData>(UserPromotionsData.USER_PROMOTION_KEY)?.shopPromotions is not { } now)
            return;
        var service = NetworkManager.Instance.NetworkService;
        // Forgotten at once: the screens refill before the backend has answered.
        if (GetUserData<UserShopBuyLimit>(UserShopBuyLimit.USER_BUY_LIMIT) is { } daily &&
            IsOver(daily.userBuyLimit.buyTime, now.dailyTime, day))
        {
            var bought = daily.userBuyLimit;
            daily.userBuyLimit = new();
            service.ResetUserBuyLimit(_ => service.GetBuyLimit(result =>
                daily.userBuyLimit = new PlayerBuyLimitResponse(result).userBuyLimit, null),
                _ => daily.userBuyLimit = bought);
        }
        if (GetUserData<UserMonthlyShopBuyLimit>(UserMonthlyShopBuyLimit.USER_BUY_LIMIT) is { } monthly &&
            IsOver(monthly.monthlyBuyLimit.buyTime, now.monthlyTime, month))
        {
            var bought = monthly.monthlyBuyLimit;
            monthly.monthlyBuyLimit = new();
            service.ResetMonthlyUserBuyLimit(_ => service.GetMonthlyLimit(result =>
                monthly.monthlyBuyLimit = new PlayerMonthlyLimitResponse(result).monthlyBuyLimit, null),
                _ => monthly.monthlyBuyLimit = bought);
        }

        static bool IsOver(long boughtIn, long now, long period) => boughtIn > 0 && now - boughtIn > period;
    }
}
