using System.Reflection;

/// <summary>What challenges can count.</summary>
public static class ChallengeEventName
{
    /// <summary>No deed itself: the backend's event that carries them all.</summary>
    public const string GENERIC_CHALLENGES_EVENT = "ChallengesEvent";

    public const string KILL_ENEMY = "KillEnemy";
    public const string KILL_GUARD = "KillGuard";
    public const string KILL_CIVILIAN = "KillCivilian";
    public const string KILL_MARINE_GUARD = "KillMarineGuard";
    public const string KILL_CONTROLLER_GUARD = "KillControllerGuard";
    public const string KILL_TANK_GUARD = "KillTankGuard";
    public const string KILL_STRIKER_GUARD = "KillStrikerGuard";
    public const string KILL_ENCOUNTER = "KillEncounter";
    public const string SPAWN_GRUNT = "SpawnGrunt";
    public const string UNLOCK_SEGMENT = "UnlockSegment";
    public const string DEFEAT_BOSS_WAVE = "DefeatBossWave";
    public const string PLAY_TURN = "PlayTurn";
    public const string GATHER_BIOMASS = "GatherBiomass";
    public const string USE_AP = "UseAP";
    public const string WAVE_NUMBER = "WaveNumber";
    public const string ACCUMULATE_MUTAGEN = "AccumulateMutagen";
    public const string ACCUMULATE_BIOMASS = "AccumulateBiomass";
    public const string CLAIM_MUTAGEN = "ClaimMutagen";
    public const string LOGIN = "Login";
    public const string HUNTING_GROUNDS = "HuntingGrounds";
    public const string GROUP_ATTACK = "UseGroupAttack";
    public const string EVOLVE_UNIT = "EvolveUnit";
    public const string CLEAR_WAVE = "ClearWave";

    /// <summary>Nothing tells of the other deeds: a challenge that asked for one would stay at 0.</summary>
    public static IEnumerable<string> Counted => typeof(ChallengeEventName).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(constant => (string)constant.GetRawConstantValue()!)
        .Except([GENERIC_CHALLENGES_EVENT, ACCUMULATE_MUTAGEN, ACCUMULATE_BIOMASS]);
}
