/// <summary>All that one component listens to, so that it can leave it all at once: some sources outlive the level.</summary>
public sealed class Listening
{
    readonly List<Action> waysOut = [];

    public void Add<T>(EventListBase<T> source, T handler) where T : Delegate
    {
        source.Add(handler);
        waysOut.Add(() => source.Remove(handler));
    }

    public void End()
    {
        foreach (var leave in waysOut)
            leave();
        waysOut.Clear();
    }
}

/// <summary>The news that many ask for.</summary>
public static class ListeningExtensions
{
    public static void Change(this Listening on, IntWrapper number, Action<int, int> handler) =>
        on.Add(number.onValueChanged, handler);

    /// <summary>Listens to a stat, to its value and to the most that it can be.</summary>
    public static void Change(this Listening on, ClampedInt stat, Action handler)
    {
        on.Change(stat.data, (_, _) => handler());
        on.Change(stat.max, (_, _) => handler());
    }

    public static void TurnStart(this Listening on, Action<TurnManager.TurnType> handler) =>
        on.Add(GlobalEventsManager.Instance.onStartTurn, handler);

    public static void TurnEnd(this Listening on, Action<TurnManager.TurnType> handler) =>
        on.Add(GlobalEventsManager.Instance.onEndTurn, handler);

    public static void FogChange(this Listening on, Action handler) =>
        on.Add(GlobalEventsManager.Instance.onTileVisibilityChange, handler);

    public static void DeviceChange(this Listening on, Action<Device> handler) =>
        on.Add(Input.WhenDeviceChanged, handler);

    public static void GameStart(this Listening on, Action handler)
    {
        if (InitialisationManager.Instance.OrNone() is { } start)
            on.Add(start.onGameStartEvery, handler);
    }

    public static void Pause(this Listening on, Action handler)
    {
        if (TimeManager.Instance.Alive())
            on.Add(TimeManager.Instance.onPause, handler);
    }

    public static void Resume(this Listening on, Action handler)
    {
        if (TimeManager.Instance.Alive())
            on.Add(TimeManager.Instance.onResume, handler);
    }
}
