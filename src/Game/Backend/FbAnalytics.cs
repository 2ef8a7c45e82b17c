using QUON.Utils;
using ZORV_HORDE;

/// <summary>
/// Reports what players do, under the names of <see cref="Tracking.InAppEvents"/>. The log takes it all.
/// </summary>
public sealed class FbAnalytics : Singleton<FbAnalytics>
{
    /// <summary>Reports can be sent from now on.</summary>
    public readonly EventList OnDoneCheckDependency = new();
    public bool IsReady { get; private set; }

    public void LogEvent(string name, params (string Name, object Value)[] parameters) =>
        Log.Info($"[Analytics] {name} {string.Join(", ", parameters.Select(one => $"{one.Name}={one.Value}"))}");

    public void LogEvent(string name, string parameterName, object value) => LogEvent(name, (parameterName, value));

    protected override void OnFirstStep()
    {
        IsReady = true;
        OnDoneCheckDependency.Raise();
        LogEvent("firebase_ready_event", "firebase_event", "ok");
    }
}
