/// <summary>What the player gets for a unit that died.</summary>
static class DeathRewards
{
    public static void Pay(Entity dead) => NetworkManager.Report(_ =>
    {
        var owed = (Mutagen: 0, Experience: 0);
        owed = PlayerState.Instance.PayInBattle(dead.mutagenWorth, dead.xpWorth, [],
            () => Tell("ui/battle/gained_mutagen", owed.Mutagen), reason => Log.Error($"{dead.Name} wasn't paid for: {reason}"));
        Tell("ui/battle/gained_experience", owed.Experience);
    });

    static void Tell(string term, int gain)
    {
        if (gain > 0)
            InfoNotificationManager.TellGain(term, gain);
    }
}
