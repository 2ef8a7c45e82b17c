/// <summary>A panel, opened by Q, whose buttons count toward the challenges without a battle.</summary>
public sealed class ChallengeTester : Component
{
    /// <summary>Holds the buttons; switched off, it takes no clicks either.</summary>
    public Canvas? challengeCanvas;

    public void OnEndTurn() => Count("PlayTurn");
    public void OnCivilianEntityDeath() => Count("KillCivilian");
    public void OnEnemyEntityDeath() => Count("KillEnemy");
    public void OnGruntEntitySpawn() => Count("SpawnGrunt");
    public void OnEntityTransformed() => Count("EvolveUnit");
    public void OnSegmentUnlocked() => Count("UnlockSegment");
    public void OnGroupAttack() => Count("UseGroupAttack");
    public void OnWaveSpawn() => Count("ClearWave");
    public void OnClaimedMutagen() => Count("ClaimMutagen", "10");

    protected override void OnStep()
    {
        if (Input.Pressed(Key.Q) && challengeCanvas.Alive())
            challengeCanvas.enabled = !challengeCanvas.enabled;
    }

    static void Count(string deed, string times = "1") => ChallengeEventManager.LogChallengeEvent(deed, times);
}
