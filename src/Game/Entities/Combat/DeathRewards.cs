/// <summary>What the player gets for a unit that died.</summary>
static class DeathRewards
{
    static PlayerState Player => PlayerState.Instance;

    public static void Pay(Entity dead)
    {
        var (mutagen, experience) = (dead.mutagenWorth, dead.xpWorth);
        if (mutagen <= 0 && experience <= 0 || !Player.paidInBattles.Claim(dead))
            return;
        NetworkManager.Report(_ => Player.PayInBattle(mutagen, experience, [], () =>
        {
            if (mutagen > 0)
                InfoNotificationManager.TellGain("ui/battle/gained_mutagen", mutagen);
        }, reason => Log.Error($"{dead.Name} wasn't paid for: {reason}")));
        if (experience > 0)
            InfoNotificationManager.TellGain("ui/battle/gained_experience", experience);
    }
}
