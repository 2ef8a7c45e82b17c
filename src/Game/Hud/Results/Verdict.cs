using Game;

/// <summary>Tells in a sentence how this battle ended: of all that are true, the most remarkable.</summary>
public sealed class Verdict : Component
{
    const int manyLosses = 3, largeSwarm = 8;

    protected override void OnEnable() =>
        Get<Label>()!.Text = GameStateManager.Instance.currentGameState == GameState.Loss ? Defeat() : Victory();

    static string Victory()
    {
        var units = LifeformManager.Instance;
        if (units.Matriarch.OrNone()?.health is { data.Value: var left, max.Value: var most } && left * 4 <= most)
            return Say("won/wounded", left);
        var swarm = units.AlienCharacterEntities.Count(alien => alien.IsAlive);
        if (CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is not { recentMissionStats: var stats } mission)
            return swarm == 1 ? Say("won/waves/alone", RunSummary.Waves)
                : swarm >= largeSwarm ? Say("won/waves/many", RunSummary.Waves, swarm)
                : Say("won/waves", RunSummary.Waves);

        var survivors = units.HumanEntities.FindAll(human => human.Alive() && human.Object.Active && human.IsAlive);
        var turns = TurnManager.Instance.playerTurnsTaken;
        return stats.unitsKilled == 0 && survivors.Count > 0 ? Say("won/bloodless")
            : stats.unitsLost > 0 && swarm == 1 ? Say("won/alone")
            : stats.unitsLost >= manyLosses ? Say("won/costly", stats.unitsLost)
            : stats.unitsLost == 0 && turns < mission.parTurns ? Say(turns > 1 ? "won/swift" : "won/at_once", turns)
            : mission.parTurns > 0 && turns > mission.parTurns ? Say("won/slow", turns)
            : survivors.Count == 0 ? Say("won/silence")
            : survivors.Exists(human => human.unit.OrNone() is { alertState: not Unit.AlertState.Calm }) ? Say("won/hunted")
            : Say("won/unnoticed");
    }

    static string Defeat()
    {
        if (LifeformManager.Instance.Matriarch.OrNone() is not { IsAlive: false, lastDamage: var blow } queen)
            return Objective.objectives.Find(IsLost).OrNone() is { } goal ? Say("lost/goal", goal.FinalUIText.Split('\n')[0]) : Say("lost");
        // What burns on in her body is a blow of her own.
        return blow.Attacker.OrNone()?.Get<Entity>().OrNone() is { } killer && killer != queen ? Say("lost/killer", killer.DisplayName)
            : blow.DamageType is DamageType.Acid or DamageType.Poison ? Say("lost/acid")
            : blow.DamageType is DamageType.Fire or DamageType.Explosion ? Say("lost/fire")
            : Say("lost");
    }

    static bool IsLost(Objective goal) => goal.IsSubObjective && goal.objectivePriority == ObjectiveType.Main
        && goal.CurrentStatus == ObjectiveStatus.Failed;

    static string Say(string what, params object?[] figures) => LocaliseUtil.Format($"ui/result/{what}", figures);
}
