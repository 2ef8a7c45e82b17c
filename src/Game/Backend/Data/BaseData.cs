namespace ZORV_HORDE.Data;

/// <summary>One part of what the backend keeps for the player, which can fetch itself.</summary>
public abstract class BaseData
{
    bool isInitialized;

    /// <summary>For whoever counts the parts; hears of every time the data has arrived.</summary>
    internal Action? OnInitialized;

    public bool IsInitialized
    {
        get => isInitialized;
        set
        {
            isInitialized = value;
            if (value)
                OnInitialized?.Invoke();
        }
    }

    /// <summary>Fetches the data. The outcome comes later; without a connection, once that is back.</summary>
    public abstract void SyncDataFromServer(Action? onSuccess = null, Action<string>? onError = null);

    /// <summary>
    /// Reads an answer off the main thread, then takes it over. What can't be read changes nothing and is still counted
    /// as arrived: one damaged part must not hold up the game.
    /// </summary>
    /// <param name="atOnce">Reads on the calling thread, before this returns.</param>
    /// <param name="isSync">Counts the part as arrived.</param>
    protected async Task Take(Action read, Action store, Action? onSuccess, bool atOnce = false, bool isSync = true)
    {
        try
        {
            if (atOnce)
                read();
            else
                await Worker.Run(read);
            store();
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} can't be read: {exception.Message}");
            onSuccess = null;
        }
        if (isSync)
            IsInitialized = true;
        onSuccess?.Invoke();
    }
}
