namespace ZORV_HORDE.Data;

/// <summary>One request to the backend; it ends in one of the two callbacks.</summary>
public delegate void Fetch<out TPayload>(BaseNetworkService service, Action<TPayload> onSuccess,
    Action<BackendError> onFailed);

/// <summary>How the lines begin that a part writes to the log.</summary>
/// <param name="Asking">The whole line for each sync; none writes no line.</param>
/// <param name="Answer">Stands before the answer's text; none keeps the answer out of the log.</param>
/// <param name="Failure">Stands before the name of the error.</param>
public readonly record struct LogLines(string? Asking = null, string? Answer = null, string? Failure = null);

/// <summary>
/// A part that fetches itself with one request, and again when the connection is back after a failure.
/// </summary>
public abstract class SyncedData<TPayload>(Fetch<TPayload> fetch, LogLines lines = default) : BaseData
{
    Action? OnCallSuccess;
    Action<string>? OnCallFailure;

    protected LogLines Lines => lines;

    /// <summary>Whoever still waits for a sync that was put off hears no more of it once another is asked for.</summary>
    protected virtual bool DropsWaitingCaller => false;

    public override void SyncDataFromServer(Action? onSuccess = null, Action<string>? onError = null)
    {
        if (DropsWaitingCaller)
            (OnCallSuccess, OnCallFailure) = (null, null);
        if (lines.Asking != null)
            Log.Info(lines.Asking);
        var network = NetworkManager.Instance;
        if (network.IsConnected)
            fetch(network.NetworkService, payload => OnMainThread(() => Apply(payload, onSuccess)), Fail);
        else
            ScheduleCallForLater(onSuccess, onError);

        void Fail(BackendError error)
        {
            Log.Error((lines.Failure ?? $"{GetType().Name}: error code: ") + error.ErrorName);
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
        NetworkManager.OnConnectionRestored.Remove(WaitForConnectionToRestore);
        NetworkManager.OnConnectionRestored.Add(WaitForConnectionToRestore);
    }

    void WaitForConnectionToRestore()
    {
        NetworkManager.OnConnectionRestored.Remove(WaitForConnectionToRestore);
        SyncDataFromServer(OnCallSuccess, OnCallFailure);
    }
}

/// <summary>A part whose answer is a text, read into a new record, which then replaces the old one.</summary>
public abstract class RecordData<TRecord>(Fetch<string?> fetch, Func<string, TRecord> read, LogLines lines = default)
    : SyncedData<string?>(fetch, lines) where TRecord : class, new()
{
    public TRecord Record { get; set; } = new();

    /// <summary>Tells of success twice: when the answer is here, and again when it has been read.</summary>
    protected virtual bool AnswersEarly => false;

    /// <summary>One entry of the player's data; none when the player has no such entry.</summary>
    protected static Fetch<string?> Entry(string key) => (service, onSuccess, onFailed) =>
        service.GetUserData([key], data => onSuccess(data.GetValueOrDefault(key)), onFailed);

    protected virtual void Store(TRecord record) => Record = record;

    protected override void Apply(string? payload, Action? onSuccess)
    {
        Take(payload, onSuccess, atOnce: payload == null).Forget();
        if (AnswersEarly)
            onSuccess?.Invoke();
    }

    /// <summary>Takes over an answer there and then.</summary>
    protected void Initialize(string payload, Action? onSuccess) => Take(payload, onSuccess, atOnce: true).Forget();

    protected Task Take(string? payload, Action? onSuccess, bool atOnce = false, bool isSync = true)
    {
        if (Lines.Answer != null)
            Log.Info(Lines.Answer + payload);
        TRecord? record = null;
        return Take(() => record = payload == null ? null : read(payload), () =>
        {
            if (record != null)
                Store(record);
        }, onSuccess, atOnce, isSync);
    }
}
