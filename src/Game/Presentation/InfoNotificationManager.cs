/// <summary>Short notes for the player.</summary>
public sealed class InfoNotificationManager : Component
{
    /// <summary>None where there is no screen for them.</summary>
    public static InfoNotificationManager? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void DisplayNotificationToPlayer(string _message) { }
}
