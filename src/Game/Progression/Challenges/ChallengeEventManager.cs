/// <summary>Counts what the player does toward the challenges.</summary>
public static class ChallengeEventManager
{
    /// <summary>Tells the backend, which keeps the count; the player's own copy follows. Who isn't signed in plays for nothing.</summary>
    public static void LogChallengeEvent(string _event, string _value)
    {
        var service = NetworkManager.Instance.NetworkService;
        if (service is { IsLoggedIn: true })
            service.WriteChallengeEvent(_event, _value, () => Apply(_event, _value), error => Log.Error(error.GenerateErrorReport()));
        else
            Log.Warning($"LogChallengeEvent failed: NetworkService object status, {service}, Player login status, False");
    }

    static void Apply(string _event, string _value)
    {
        if (PlayerState.Instance.OrNone() is not { IsInitialized: true } player || !int.TryParse(_value, out var value))
            return;
        if (Challenges.Advance(player.userChallengesData.challenges, Challenges.Id(Backend.Client.TitleId, _event), value) is null)
            return;
        // The backend has paid for a completed campaign challenge.
        player.userInventory.SyncDataFromServer();
        player.UserWallet.UpdateVirtualCurrency();
    }
}
