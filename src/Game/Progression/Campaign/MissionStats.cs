/// <summary>Counts a mission's kills and losses, and settles its reward when it is won.</summary>
public sealed class MissionStats : ScriptBehaviour
{
    static Mission? Played => CampaignProgress.Instance.OrNone()?.LoadedMission;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onEntityDeath, Count);
    }

    public void StoreStats()
    {
        if (Played.OrNone() is not { recentMissionStats: var stats } mission)
            return;
        stats.turnsTaken = TurnManager.Instance.playerTurnsTaken;
        stats.optionalObjectivesComplete = Objective.objectives.Count(objective =>
            objective.OrNone() is { CurrentStatus: ObjectiveStatus.Completed, objectivePriority: ObjectiveType.Optional });
        stats.SetMutagenScore(mission);
        if (mission.victoryStats?.totalMutagen <= stats.totalMutagen)
            mission.victoryStats = null;
        mission.missionEvaluationFlag = true;
    }

    public static int GetTreeBiomassTotal(List<Entity> units) =>
        units.Sum(unit => unit.upgrades.OrNone()?.BiomassSpentOnTree ?? 0);

    public static int GetBiomassUsedToBuildTotal(List<Entity> units) =>
        units.Where(unit => unit.HasLabel("grunt") && unit.spawner.Alive()).Sum(unit => unit.biomassToBuild);

    public static int GetBiomassTotalForSwarmers(List<Entity> units) =>
        GetTreeBiomassTotal(units) + GetBiomassUsedToBuildTotal(units);

    /// <summary>What the level itself kills counts for nobody.</summary>
    static void Count(Entity dead)
    {
        var hit = dead.lastDamage;
        if (Played.OrNone() is not { recentMissionStats: var stats }
            || SideOf(hit.Attacker) is not { } killer || SideOf(hit.Defender) is not { } victim)
            return;
        // Acid is an ability of its victim, to whom an enemy gave it.
        var isByDebuff = hit.Attacker == hit.Defender;
        if ((isByDebuff || killer is Faction.Alien or Faction.Mirage) && victim is Faction.Human or Faction.Mirage)
            stats.unitsKilled++;
        // A thrall is of the swarm for a turn only.
        else if ((isByDebuff || killer is Faction.Human or Faction.Mirage) && victim == Faction.Alien
            && dead.turn == TurnManager.TurnType.Alien)
            stats.unitsLost++;
    }

    static Faction? SideOf(SceneObject? unit) => unit.OrNone()?.Get<Entity>().OrNone()?.faction;
}
