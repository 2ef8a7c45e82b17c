namespace ZORV_HORDE.Waves;

/// <summary>Something that brings waves onto the map when a side's turn starts.</summary>
public abstract class WaveSpawner : GameBehaviour
{
    /// <summary>The points where waves can arrive now.</summary>
    public List<SpawnPoint> spawns = [];

    [GameSave] public List<Wave> waves = [];

    /// <summary>The waves get going as soon as this is made; off where a <see cref="HordeManager"/> does that.</summary>
    public bool StartOnActive = true;

    /// <summary>The waves come when this side's turn starts.</summary>
    public TurnManager.TurnType turn;

    /// <summary>The index of the wave that was taken last, from 0.</summary>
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
