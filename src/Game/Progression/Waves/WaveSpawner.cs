namespace ZORV_HORDE.Waves;

/// <summary>Something that brings waves onto the map when a side's turn starts.</summary>
public abstract class WaveSpawner : GameBehaviour
{
    /// <summary>Where they can arrive now.</summary>
    public List<SpawnPoint> spawns = [];

    [GameSave] public List<Wave> waves = [];

    /// <summary>It gets its waves going as soon as it is made; off where a <see cref="HordeManager"/> does that.</summary>
    public bool StartOnActive = true;

    /// <summary>The side at the start of whose turns they come.</summary>
    public TurnManager.TurnType turn;

    /// <summary>Of the wave that was taken last, from 0.</summary>
    [GameSave] public int currentWaveIndex;

    protected Listening Listening { get; } = new();

    public abstract void AttemptSpawn(Wave wave);
    protected abstract void InitWaves();
    protected abstract void OnTurnStart(TurnManager.TurnType side);

    protected override void OnCreate()
    {
        base.OnCreate();
        Listening.Add(GlobalEventsManager.Instance.onStartTurn, OnTurnStart);
        if (StartOnActive)
            InitWaves();
    }

    protected override void OnDestroy() => Listening.End();
}
