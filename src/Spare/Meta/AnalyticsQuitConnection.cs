/// <summary>Lets a level hear that the player quits, though the button lies in another scene.</summary>
public sealed class AnalyticsQuitConnection : Component
{
    /// <summary>The player quits.</summary>
    public readonly EventList onQuit = new();

    readonly Listening listening = new();

    protected override void OnFirstStep() => listening.GameStart(Connect);
    protected override void OnDestroy() => listening.End();

    void Connect()
    {
        if (AnalyticsOnQuit.Instance.OrNone() is { } source)
            listening.Add(source.onQuit, onQuit.Raise);
    }
}
