/// <summary>A panel, opened by Q, whose buttons count toward the challenges without a battle.</summary>
public sealed class ChallengeTester : Component
{
    /// <summary>Holds the buttons; switched off, it takes no clicks either.</summary>
    public Canvas? challengeCanvas;

    public void OnEndTurn() => Count(ChallengeEventName.PLAY_TURN);
    public void OnCivilianEntityDeath() => Count(ChallengeEventName.KILL_CIVILIAN);
    public void OnEnemyEntityDeath() => Count(ChallengeEventName.KILL_ENEMY);
    public void OnGruntEntitySpawn() => Count(ChallengeEventName.SPAWN_GRUNT);
    public void OnEntityTransformed() => Count(ChallengeEventName.EVOLVE_UNIT);
    public void OnSegmentUnlocked() => Count(ChallengeEventName.UNLOCK_SEGMENT);
    public void OnGroupAttack() => Count(ChallengeEventName.GROUP_ATTACK);
    public void OnWaveSpawn() => Count(ChallengeEventName.CLEAR_WAVE);
    public void OnClaimedMutagen() => Count(ChallengeEventName.CLAIM_MUTAGEN, "10");

    protected override void OnStep()
    {
        if (Input.Pressed(Key.Q) && challengeCanvas.Alive())
            challengeCanvas.enabled = !challengeCanvas.enabled;
    }

    static void Count(string deed, string times = "1") => ChallengeEventManager.LogChallengeEvent(deed, times);
}
