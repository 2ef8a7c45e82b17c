/// <summary>The figures of a mission's latest run, and the mutagen that they earn. It may be less than none.</summary>
public sealed record MissionStatsData
{
    /// <summary>What a turn less than the par earns, and one more costs.</summary>
    public const int PerTurn = 20;
    const int PerKill = 20, PerLoss = -10;

    /// <summary>Of turns from the par and of losses, no more than so many count.</summary>
    public const int Most = 10;

    [GameSave] public int turnsTaken;
    [GameSave] public int unitsKilled;
    [GameSave] public int unitsLost;
    [GameSave] public int optionalObjectivesComplete;

    /// <summary>What the latest finished run earned; it stays while the next is under way.</summary>
    [GameSave] public int totalMutagen;

    public int UnitsLostMutagen => PerLoss * Math.Clamp(unitsLost, 0, Most);

    public int TurnsMutagen(Mission mission) => PerTurn * Math.Clamp(mission.parTurns - turnsTaken, -Most, Most);

    /// <summary>The kills that earn something.</summary>
    public int UnitsKilledClamped(Mission mission) => Math.Max(0, Math.Min(unitsKilled, mission.maxKillUnits));
    public string KillsOfMost(Mission mission) => $"{UnitsKilledClamped(mission)}/{mission.maxKillUnits}";
    public int UnitsKilledMutagen(Mission mission) => PerKill * UnitsKilledClamped(mission);
    public int OptionalObjectivesMutagen(Mission mission) => optionalObjectivesComplete > 0 ? mission.optionalObjectiveValue : 0;

    public int TotalMutagenReward(Mission? mission) => !mission.Alive() ? 0
        : mission.baseScore + TurnsMutagen(mission) + UnitsKilledMutagen(mission) + OptionalObjectivesMutagen(mission)
            + UnitsLostMutagen;

    public void SetMutagenScore(Mission? mission)
    {
        if (mission.Alive())
            totalMutagen = TotalMutagenReward(mission);
    }

    public void ResetStats() => turnsTaken = unitsKilled = unitsLost = optionalObjectivesComplete = 0;
}
