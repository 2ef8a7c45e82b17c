/// <summary>Passes on that the player quits, for a button to call.</summary>
public sealed class AnalyticsOnQuit : Component
{
    static AnalyticsOnQuit? instance;

    /// <summary>The player quits.</summary>
    public readonly EventList onQuit = new();

    public static AnalyticsOnQuit? Instance
    {
        get
        {
            if (!instance.Alive())
                Log.Info("Null instance for Analytics Quit");
            return instance.OrNone();
        }
    }

    protected override void OnCreate()
    {
        if (!TheOne.FirstWinsOthersRest(ref instance, this))
            Destroy();
    }

    public void TriggerEvent() => onQuit.Raise();
}
