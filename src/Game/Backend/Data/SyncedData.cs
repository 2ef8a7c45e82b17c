namespace ZORV_HORDE.Data;

/// <summary>One request to the backend; it ends in one of the two callbacks.</summary>
public delegate void Fetch<out TPayload>(BaseNetworkService service, Action<TPayload> onSuccess,
    Action<BackendError> onFailed);

/// <summary>
/// A part that fetches itself with one request, and again when the connection is back after a failure.
/// </summary>
public abstract class SyncedData<TPayload>(Fetch<TPayload> fetch, string? starting = null) : BaseData
{
    Action? OnCallSuccess;
    Action<string>? OnCallFailure;

    public override void SyncDataFromServer(Action? onSuccess = null, Action<string>? onError = null)
    {
        if (starting != null)
            Log.Info(starting);
        var network = NetworkManager.Instance;
        if (network.IsConnected)
            fetch(network.NetworkService, payload => OnMainThread(() => Apply(payload, onSuccess)), Fail);
        else
            ScheduleCallForLater(onSuccess, onError);

        void Fail(BackendError error)
        {
            Log.Error($"{GetType().Name}: error code: {error.ErrorName}");
            if (error.Error is BackendError.ConnectionError or BackendError.ServiceUnavailable)
                ScheduleCallForLater(onSuccess, onError);
            onError?.Invoke(error.ErrorMessage);
        }
    }

    /// <summary>Takes over what the backend answered, and says so.</summary>
    protected abstract void Apply(TPayload payload, Action? onSuccess);

    protected static void OnMainThread(Action call) => MainThreadDispatcher.Instance.Add(call);

    /// <summary>
    /// However often this is called while the connection is away, one request follows, for the last caller.
    /// </summary>
    void ScheduleCallForLater(Action? onSuccess, Action<string>? onError)
    {
        (OnCallSuccess, OnCallFailure) = (onSuccess, onError);
        NetworkManager.OnConnectionRestored -= WaitForConnectionToRestore;
        NetworkManager.OnConnectionRestored += WaitForConnectionToRestore;
    }

    void WaitForConnectionToRestore()
    {
        NetworkManager.OnConnectionRestored -= WaitForConnectionToRestore;
        SyncDataFromServer(OnCallSuccess, OnCallFailure);
    }
}

/// <summary>A part whose answer is a text, read into a new record, which then replaces the old one.</summary>
public abstract class RecordData<TRecord>(Fetch<string?> fetch, Func<string, TRecord> read, string? starting = null)
    : SyncedData<string?>(fetch, starting) where TRecord : class, new()
{
    public TRecord Record { get; set; } = new();

    /// <summary>One entry of the player's data; none when the player has no such entry.</summary>
    protected static Fetch<string?> Entry(string key) => (service, onSuccess, onFailed) =>
        service.GetUserData([key], data => onSuccess(data.GetValueOrDefault(key)), onFailed);

    protected virtual void Store(TRecord record) => Record = record;

    protected sealed override void Apply(string? payload, Action? onSuccess) => Take(payload, onSuccess).Forget();

    /// <summary>Takes over an answer there and then.</summary>
    protected void Initialize(string payload, Action? onSuccess) => Take(payload, onSuccess, atOnce: true).Forget();

    protected Task Take(string? payload, Action? onSuccess, bool atOnce = false, bool isSync = true)
    {
        Log.Info($"{GetType().Name}: {payload}");
        TRecord? record = null;
        return Take(() => record = payload == null ? null : read(payload), () =>
        {
            if (record != null)
                Store(record);
        }, onSuccess, atOnce, isSync);
    }
}
