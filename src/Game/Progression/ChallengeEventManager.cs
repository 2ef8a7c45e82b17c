/// <summary>Counts what the player does toward the challenges.</summary>
public static class ChallengeEventManager
{
    /// <summary>Tells the backend, which keeps the count. Who isn't signed in plays for nothing.</summary>
    public static void LogChallengeEvent(string _event, string _value)
    {
        if (NetworkManager.Instance.NetworkService is { IsLoggedIn: true } service)
            service.WriteChallengeEvent(_event, _value, null, error => Log.Error(error.GenerateErrorReport()));
        else
            Log.Warning($"LogChallengeEvent failed: nobody is signed in for '{_event}'");
    }
}
