using Tarnwick.Saving;
using ZORV_HORDE.Environment;
using static Wave;

namespace ZORV_HORDE.Waves;

/// <summary>Sends the humans of the wave mode: one wave each round, cleared or not. Only a boss holds the next back.</summary>
public sealed partial class WaveManager : WaveSpawner
{
    /// <summary>Copied for the way on which units follow the player.</summary>
    public PatrolRoute? playerRoutePrefab;

    /// <summary>Played when the camera has come to a boss.</summary>
    public Cutscene? cutScene;

    /// <summary>How the camera visits those who have just come.</summary>
    public FocusPoint? focusPoint;

    [GameSave] SceneObject? _playerFollowingRouteObject;

    /// <summary>How many units of all waves are still in play.</summary>
    [GameSave] public int totalEnemiesSpawned;

    /// <summary>How many waves were cleared in this level.</summary>
    [GameSave] public int waveSurvived;

    /// <summary>How many waves a later start has passed over.</summary>
    [GameSave] public int wavesSkipped;

    /// <summary>The player's best before this battle; -1 while it isn't known.</summary>
    [GameSave] int prevATH = -1;

    /// <summary>The waves that were taken and aren't cleared, the oldest first.</summary>
    [GameSave] public List<Wave> spawnedWaves = [];

    /// <summary>No wave is left on the map.</summary>
    public readonly EventList onAllEnemiesDead = new();

    /// <summary>The waves whose clearing is listened for.</summary>
    readonly HashSet<Wave> watched = [];
    WavesDataManager? wavesDataManager;
    bool isStartBound;

    /// <summary>None outside the wave mode.</summary>
    public static WaveManager? Instance { get; private set; }

    /// <summary>How many waves have come, with those that a later start has passed over.</summary>
    public int Arrived => wavesSkipped + waveSurvived + spawnedWaves.Count(static wave => wave.waveInitialized);

    public bool IsAllEnemiesDead => spawnedWaves.Count == 0;
    public bool AllWavesCleared => waveSurvived == wavesDataManager?.WaveCount;

    /// <summary>The number of the wave that brings victory; none where they have no end.</summary>
    public int? Goal => wavesDataManager?.Goal;

    /// <summary>The last wave of the level, while it is here: victory waits for it alone.</summary>
    public Wave? LastWave => spawnedWaves.Find(wave => wave.flag.HasFlag(WaveFlag.IsLastWave));

    /// <summary>The humans who must be gone before the battle goes on; none while the next wave comes by itself.</summary>
    public List<Entity> Awaited
    {
        get
        {
            var waves = LastWave is { } last ? [last]
                : spawnedWaves.Exists(wave => wave.NextwaveTrigger == WaveTrigger.AllPreviousWavesAreDead) ? spawnedWaves : [];
            return [.. waves.SelectMany(wave => wave.spawnedEnts.Living()).Where(unit => unit.IsAlive && !unit.isExiled)];
        }
    }

    public bool IsBossWave => spawnedWaves.Exists(wave => wave.IsBossWave);

    static PlayerState Player => PlayerState.Instance;
    static GlobalEventsManager Bus => GlobalEventsManager.Instance;
    PatrolRoute? FollowingRoute => _playerFollowingRouteObject.OrNone()?.Get<PatrolRoute>();
    static Environment.Patrol.PatrolManager? Patrols => HordeManager.Instance.OrNone()?._patrolManager;

    protected override void OnCreate()
    {
        Instance = this;
        base.OnCreate();
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        Sound.SetParameter("RTPC_WaveNumber", 1);
    }

    /// <summary>Begins the waves of a new game.</summary>
    public void Initiate() => spawnedWaves.Clear();

    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        if (StartOnActive)
            Initiate();
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listening.Add(Bus.onWaveSpawn, UpdateUserWave);
        Listening.Add(Bus.onSideUnlocked, _ => OnSideUnlocked());
        if (EnemyCountManager.Instance.Alive())
            Listening.Add(EnemyCountManager.Instance.onEnemyCountChange, OnHumanDeath);
        UpdateSpawnPoints();
        spawnedWaves.ForEach(wave => wave.WavePostLoad(this, Patrols));
        if (ReadTables())
            InitWaves();
    }

    bool ReadTables()
    {
        try
        {
            wavesDataManager = new(Player.MetaData, Player.userWaveLevelProgress) { currentWaveIndex = currentWaveIndex };
            return true;
        }
        catch (InvalidDataException missing)
        {
            Log.Error(missing.Message);
            Run(InitialisationManager.Instance.trouble.Tell(LocaliseUtil.GetTerm("loading/trouble/bad_waves")));
            return false;
        }
    }

    void OnSideUnlocked()
    {
        UpdateSpawnPoints();
        // Who has bought a section needs no lesson about it.
        if (!Player.firstTimeLevelUnlockDone)
            TutorialFlags.Store(TutorialFlags.LevelUnlock);
    }

    public void UpdateSpawnPoints()
    {
        if (HordeManager.Instance.Alive())
            spawns = HordeManager.Instance.GetSpawnPoints();
    }

    protected override void InitWaves()
    {
        // Asked before the player's data is there, it is asked again afterwards.
        if (isStartBound || !Player.IsInitialized)
            return;
        isStartBound = true;
        if (prevATH < 0)
            FetchBestWave();
        var first = LoadLevelManager.loadingFromSlot ? 0 : Player.wavesClearedData.userWavesCleared.overrideWave;
        InitialisationManager.Instance.onGameStartEvery.Add(() => Start(first));
    }

    /// <summary>A loaded game takes its newest wave again, which ties the next one to it.</summary>
    /// <param name="first">The index of the wave from which a new game starts.</param>
    void Start(int first)
    {
        if (wavesDataManager is null)
            return;
        if (first > 0)
            wavesSkipped = currentWaveIndex = wavesDataManager.currentWaveIndex = first;
        ShowArrived();
        AttemptSpawn(spawnedWaves.LastOrDefault() ?? wavesDataManager.GetLastCreatedOrCreateWave());
        spawnedWaves.ForEach(AddOnAllUnitsInWaveDeadEvent);
    }

    protected override void OnTurnStart(TurnManager.TurnType side)
    {
        // The start of a turn can end the battle, when acid kills the last of them.
        if (side != turn || GameStateManager.IsOver)
            return;
        foreach (var wave in spawnedWaves.FindAll(wave => wave.waveState == WaveState.InProgress))
        {
            wave.AttemptSpawnHorde(this, Patrols);
            wave.TurnUpdate();
        }
    }

    /// <summary>Takes a wave into play; it comes with the next turn.</summary>
    public override void AttemptSpawn(Wave wave)
    {
        Log.Info($"Attempt Spawn {currentWaveIndex}");
        spawnedWaves.AddIfNew(wave);
        if (wave.waveInitialized)
            BindNextWaveSpawn(wave);
        else
            wave.onWaveSpawn.Add(() => OnWaveSpawned(wave));
        AddOnAllUnitsInWaveDeadEvent(wave);
        wave.BeginHorde();
    }

    void OnWaveSpawned(Wave wave)
    {
        ShowArrived();
        Player.UpdatePlayerWavesStats(Arrived);
        Bus.onWaveSpawn.Raise(wave);
        if (wave.IsBossWave)
            Bus.OnBossWaveSpawn.Raise();
        BindNextWaveSpawn(wave);
    }

    void BindNextWaveSpawn(Wave wave)
    {
        switch (wave.NextwaveTrigger)
        {
            case WaveTrigger.GameStart or WaveTrigger.GameTrigger or WaveTrigger.ContinuePreviousWave:
                wave.onPlayerTurnEnd.Add(TakeNextWave);
                break;
            case WaveTrigger.PreviousWaveIsDead:
                wave.onAllUnitsInWaveDead.Add(TakeNextWave);
                break;
            case WaveTrigger.AllPreviousWavesAreDead:
                onAllEnemiesDead.Add(() =>
                {
                    onAllEnemiesDead.Clear();
                    TakeNextWave();
                });
                // Whichever of them is the newest in a save must go on holding the next one back.
                spawnedWaves.ForEach(other => other.NextwaveTrigger = WaveTrigger.AllPreviousWavesAreDead);
                break;
        }
    }

    void TakeNextWave()
    {
        currentWaveIndex = wavesDataManager!.UpdateCount();
        AttemptSpawn(wavesDataManager.GetLastCreatedOrCreateWave());
    }

    void AddOnAllUnitsInWaveDeadEvent(Wave wave)
    {
        if (watched.Add(wave))
            wave.onAllUnitsInWaveDead.Add(() => OnWaveCleared(wave));
    }

    void OnWaveCleared(Wave wave)
    {
        spawnedWaves.Remove(wave);
        watched.Remove(wave);
        if (wave.IsBossWave)
        {
            ChallengeEventManager.LogChallengeEvent(ChallengeEventName.CLEAR_WAVE, "1");
            ChallengeEventManager.LogChallengeEvent(ChallengeEventName.DEFEAT_BOSS_WAVE, "1");
        }
        waveSurvived++;
        if (IsAllEnemiesDead)
            onAllEnemiesDead.Raise();
        if (wave.flag.HasFlag(WaveFlag.IsLastWave))
            WinLevel();
    }

    void WinLevel()
    {
        // The Matriarch may fall in the same frame as the last human: then the battle is lost.
        if (LifeformManager.Instance.Matriarch.OrNone() is not { IsAlive: true })
            return;
        GameStateManager.Instance.End(GameState.Victory);
        if (GameResultScreen.Instance.OrNone() is not { } result)
            return;
        result.Object.SetActive(true);
        result.ShowLevelWin();
    }

    /// <summary>For content to wire: all humans of the waves follow the player, on a route of a single point.</summary>
    public void CreatePath()
    {
        if (!_playerFollowingRouteObject.Alive() && playerRoutePrefab.Alive())
        {
            _playerFollowingRouteObject = InstantiateWrapper.Instantiate(playerRoutePrefab.Object, Vector3.Zero, Quaternion.Identity);
            _playerFollowingRouteObject.Reset(Object);
        }
        if (FollowingRoute.OrNone() is not { } route)
            return;
        route.Init();
        (route.patrolType, route.route) = (PatrolRoute.PatrolType.BounceBack, [.. route.route.Take(1)]);
        foreach (var unit in spawnedWaves.SelectMany(wave => wave.spawnedEnts.Living()))
            if (unit.unit.Alive())
                unit.unit.patrolRoute = route;
    }

    /// <summary>For content to wire: the humans' way to the player leads to where he is now.</summary>
    public void UpdatePath(Transform player) => FollowingRoute.OrNone()?.MoveFirstPoint(player);
}
