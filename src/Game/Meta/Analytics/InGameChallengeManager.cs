using ZORV_HORDE;
using static ChallengeEventName;

/// <summary>Counts what happens in a battle toward the player's challenges.</summary>
public sealed class InGameChallengeManager : Component
{
    /// <summary>Of these, a death counts for the first whose label the unit has.</summary>
    static readonly (string Label, string Deed)[] kills =
    [
        ("Civilian", KILL_CIVILIAN), ("LowGuard", KILL_GUARD), ("HighGuard", KILL_MARINE_GUARD),
        ("ControllerGuard", KILL_CONTROLLER_GUARD), ("ArmouredGuard", KILL_TANK_GUARD), ("StrikerGuard", KILL_STRIKER_GUARD),
        ("Encounter", KILL_ENCOUNTER),
    ];

    readonly Listening listening = new();

    protected override void OnEnable()
    {
        var bus = GlobalEventsManager.Instance;
        listening.Add(bus.onEndTurn, turn => CountIf(turn == TurnManager.TurnType.Alien, PLAY_TURN));
        listening.Add(bus.onEntityDeath, CountDeath);
        listening.Add(bus.onEntitySpawned, CountSpawn);
        listening.Add(bus.onWaveSpawn, CountWave);
        listening.Add(bus.OnConsumeBiomassEvent, amount => Count(GATHER_BIOMASS, amount));
        listening.Add(bus.OnClaimMutagen, amount => Count(CLAIM_MUTAGEN, amount));
        listening.Add(bus.onEntityTransformed, (_, heir) =>
            CountIf(heir.HasLabel("Disruptor") || heir.HasLabel("Striker") || heir.HasLabel("Goliath"), EVOLVE_UNIT));
        listening.Add(bus.onSideUnlocked, _ => Count(UNLOCK_SEGMENT));
        listening.Add(bus.onAbilityActivate, (_, ability, _) =>
            CountIf(LocaliseUtil.TextOrTerm(ability.displayName) == "Group Attack", GROUP_ATTACK));
    }

    protected override void OnDisable() => listening.End();

    static void CountDeath(Entity unit)
    {
        CountIf(unit.faction == Faction.Human, KILL_ENEMY);
        Count(CLAIM_MUTAGEN, unit.mutagenWorth);
        if (Array.Find(kills, kill => unit.HasLabel(kill.Label)).Deed is { } deed)
            Count(deed);
    }

    static void CountSpawn(Entity unit)
    {
        if (!unit.HasLabel("Alien"))
            return;
        if (!unit.HasLabel("Pile"))
            FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.UNIT_SPAWNED, "unit_spawned", unit.DisplayName);
        CountIf(unit.HasLabel("Grunt"), SPAWN_GRUNT);
    }

    static void CountWave(Wave wave)
    {
        Count(WAVE_NUMBER, wave.order + 1);
        Count(CLEAR_WAVE);
    }

    static void CountIf(bool happened, string deed)
    {
        if (happened)
            Count(deed);
    }

    static void Count(string deed, int value = 1) => ChallengeEventManager.LogChallengeEvent(deed, $"{value}");
}
