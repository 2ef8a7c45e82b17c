using ZORV_HORDE.Data;

namespace ZORV_HORDE.Waves;

// What the player, the music and the backend hear of the waves.
public sealed partial class WaveManager
{
    /// <summary>The music knows no larger crowd.</summary>
    const int LoudestCrowd = 7;

    public void CountEnemies(int change)
    {
        totalEnemiesSpawned += change;
        EnemyCountManager.Instance.OrNone()?.CurrentEnemyCount.Add(change);
    }

    /// <summary>A player's first boss leaves a lesson behind, but none that would lie over the result.</summary>
    public void TeachAfter(Entity boss) => boss.events.onExile.Add(() =>
    {
        if (!Player.firstTimeLevelUnlockDone && !GameStateManager.IsOver)
            BattleTutorial.Instance.OrNone()?.RunLevelUnlockTutorial();
    });

    /// <summary>Plays content/cutscenes/Boss when the camera has come to him, and then shows a banner.</summary>
    public void Introduce(Entity boss)
    {
        HandleScreenOverlays.Instance.OrNone()?.OnBossSpawnTurn();
        TeachAfter(boss);
        boss.events.onCameraPan.Add(() =>
        {
            if (!cutScene.Alive())
                return;
            cutScene.SetCameraRotation(Facing(boss.Transform.Forward));
            cutScene.AddActor(boss.Object);
            cutScene.QueueCutscene();
        });
    }

    static Cutscene.StandardRotations Facing(Vector3 forward) => forward switch
    {
        { Z: > 0.7f } => Cutscene.StandardRotations.SouthEast,
        { Z: < -0.7f } => Cutscene.StandardRotations.NorthWest,
        { X: > 0.7f } => Cutscene.StandardRotations.SouthWest,
        _ => Cutscene.StandardRotations.NorthEast,
    };

    void FetchBestWave() => NetworkManager.Report(service =>
    {
        if (service.IsLoggedIn)
            service.GetLeaderBoard(board => prevATH = board.Leaderboard.Find(row => row.PlayFabId == Player.USER_ID)?.StatValue ?? 0, null);
    });

    void ShowArrived()
    {
        WaveCountManager.Instance.OrNone()?.CurrentWaveCount.Value = Arrived;
        Player.wavesClearedData.userWavesCleared.newHighScore = Arrived > prevATH;
    }

    static void UpdateUserWave(Wave wave)
    {
        if (wave.currentWaveNumber % WavesCleared.StartStep == 0)
            Player.UpdateUserWaves(wave.currentWaveNumber);
    }

    static void OnHumanDeath(int before, int now)
    {
        if (now > 0)
            Sound.SetParameter("RTPC_EnemyCount", Math.Min(now, LoudestCrowd));
    }
}
