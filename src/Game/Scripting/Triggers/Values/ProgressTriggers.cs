/// <summary>Goes off at a victory that came within the mission's par.</summary>
public sealed class ParTurnsTrigger : Trigger
{
    /// <summary>Rounds that are allowed beyond the par.</summary>
    public int turnsOffset;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onVictory, TestTurns);
    }

    public void TestTurns()
    {
        var mission = CampaignProgress.Instance.OrNone()?.LoadedMission;
        if (Has(mission, "mission") && mission.parTurns + turnsOffset >= TurnManager.Instance.playerTurnsTaken)
            SetOffTrigger();
    }
}
