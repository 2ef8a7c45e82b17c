using QUON.Utils;

namespace ZORV_HORDE;

/// <summary>What the device does for the game outside of it: messages from afar, and reminders at a set time.</summary>
public interface INotifications
{
    /// <summary>The name under which this device gets messages; a credential.</summary>
    EventList<string> TokenReceived { get; }

    /// <summary>Who sent a message.</summary>
    EventList<string> MessageReceived { get; }

    /// <summary>Answers the id by which the reminder can be cancelled.</summary>
    int Schedule(string title, string text, string icon, DateTime at);

    void Cancel(int id);
}

/// <summary>A device that gets no messages and only notes reminders in the log.</summary>
public sealed class NoNotifications : INotifications
{
    int lastId;

    public EventList<string> TokenReceived { get; } = new();
    public EventList<string> MessageReceived { get; } = new();

    public int Schedule(string title, string text, string icon, DateTime at)
    {
        Log.Info($"Reminder {++lastId} for {at:s}: {title}: {text}");
        return lastId;
    }

    public void Cancel(int id) => Log.Info($"Reminder {id} is off.");
}

/// <summary>
/// Tells the backend where the player's messages go. It needs both the device's token and the player's id.
/// </summary>
public sealed class PushNotificationManager : Singleton<PushNotificationManager>
{
    static readonly Preference<int> scheduled = new("ScavengingPush", 0);

    string pushToken = "";

    /// <summary>Replaced before the first scene on a device that has them.</summary>
    public static INotifications Device { get; set; } = new NoNotifications();

    protected override void OnFirstStep()
    {
        if (FbAnalytics.Instance.IsReady)
            Initialize();
        else
            FbAnalytics.Instance.OnDoneCheckDependency.Add(Initialize);
    }

    protected override void OnDestroy()
    {
        if (FbAnalytics.Instance.Alive())
            FbAnalytics.Instance.OnDoneCheckDependency.Remove(Initialize);
        Device.TokenReceived.Remove(OnTokenReceived);
        Device.MessageReceived.Remove(OnMessageReceived);
    }

    void Initialize()
    {
        Device.TokenReceived.Add(OnTokenReceived);
        Device.MessageReceived.Add(OnMessageReceived);
    }

    void OnTokenReceived(string token)
    {
        Log.Info("This device can get messages.");
        pushToken = token;
        RegisterForPush(PlayerState.Instance.USER_ID);
    }

    void OnMessageReceived(string from) => Log.Info("PlayFab: Received a new message from: " + from);

    public void RegisterForPush(string playFabId)
    {
        if (pushToken.Length > 0 && playFabId.Length > 0)
            Backend.Client.AndroidDevicePushNotificationRegistration(pushToken, true,
                "Push notifications registered successfully",
                () => Log.Info("PlayFab: Push Registration Successful"),
                error => Log.Error("PlayFab: api error: " + error.GenerateErrorReport()));
    }

    public void ConfigureLocalPushNotification(string title, string text, DateTime at) =>
        scheduled.Value = Device.Schedule(title, text, "custom_icon", at);

    public void CancelPushNotification(int id) => Device.Cancel(id);
}
