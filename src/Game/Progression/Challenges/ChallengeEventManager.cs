/// <summary>Counts what the player does toward the challenges.</summary>
public static class ChallengeEventManager
{
    /// <summary>
    /// Tells the backend, which keeps the count; the player's own copy follows. Who isn't signed in plays for nothing, and what a
    /// battle has counted before its load counts no more.
    /// </summary>
    public static void LogChallengeEvent(string name, string text)
    {
        var service = NetworkManager.Instance.NetworkService;
        if (service is not { IsLoggedIn: true })
            Log.Warning($"LogChallengeEvent failed: NetworkService object status, {service}, Player login status, False");
        else if (int.TryParse(text, out var value) && PlayerState.Instance.paidInBattles.Claim(name, value) is > 0 and var owed)
            service.WriteChallengeEvent(name, $"{owed}", () => Apply(name, owed), error => Log.Error(error.GenerateErrorReport()));
    }

    static void Apply(string deed, int value)
    {
        if (PlayerState.Instance.OrNone() is not { IsInitialized: true } player
            || Challenges.Advance(player.userChallengesData.challenges, Challenges.Id(Backend.Client.TitleId, deed), value) is null)
            return;
        // The backend has paid for a completed campaign challenge.
        player.userInventory.SyncDataFromServer();
        player.UserWallet.UpdateVirtualCurrency();
    }
}
