/// <summary>What the player gets for a unit that died.</summary>
static class DeathRewards
{
    public static void Pay(Entity dead)
    {
        var (mutagen, experience) = (dead.mutagenWorth, dead.xpWorth);
        if (mutagen > 0)
            NetworkManager.Report(service => service.AddVirtualCurrency("MT", mutagen,
                () => Tell($"Gained {mutagen} mutagen"), error => Log.Error(error.GenerateErrorReport())));
        if (experience > 0)
        {
            // The backend gets the sum, so the next kill must start from this one.
            var known = PlayerState.Instance.userXP.userXP;
            known.playerXP += experience;
            NetworkManager.Report(_ => PlayerState.Instance.UpdatePlayerXP(known.playerXP));
            Tell($"Gained {experience} XP");
        }
    }

    static void Tell(string message)
    {
        if (InfoNotificationManager.Instance.Alive())
            InfoNotificationManager.Instance.DisplayNotificationToPlayer(message);
    }
}
