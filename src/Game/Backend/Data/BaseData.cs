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
}
