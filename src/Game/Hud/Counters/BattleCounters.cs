using ZORV_HORDE.Waves;

/// <summary>
/// A number of the wave mode and the label that shows it. The first of its class counts, later ones remove themselves.
/// </summary>
public abstract class BattleCounter : HudPiece
{
    protected void Begin<T>(ref T? instance, IntWrapper count, EventList<int, int> onChange, Action<int> write)
        where T : BattleCounter
    {
        if (!TheOne.FirstWins(ref instance, (T)this))
            return;
        write(count.Value);
        On.GameStart(() => write(count.Value));
        On.Change(count, (old, now) =>
        {
            onChange.Raise(old, now);
            write(count.Value);
        });
    }
}

/// <summary>The enemies on the map.</summary>
public sealed class EnemyCountManager : BattleCounter
{
    static EnemyCountManager? instance;

    [GameSave] readonly IntWrapper globalCurrentEnemyCount = new();
    [GameSave] public static int totalEnemiesSpawned;

    /// <summary>Shows how many enemies are on the map.</summary>
    public Label? EnemyCounterText;

    /// <summary>The old number and the new.</summary>
    public readonly EventList<int, int> onEnemyCountChange = new();

    /// <summary>None outside the wave mode.</summary>
    public static EnemyCountManager? Instance => instance;

    public IntWrapper CurrentEnemyCount => globalCurrentEnemyCount;

    protected override void OnCreate() =>
        Begin(ref instance, CurrentEnemyCount, onEnemyCountChange, count => EnemyCounterText.Show(count));
}

/// <summary>The waves that have come. Until the first is there, it is the one that is shown.</summary>
public sealed class WaveCountManager : BattleCounter
{
    static WaveCountManager? instance;

    [GameSave] readonly IntWrapper globalCurrentWaveCount = new();
    [GameSave] public static int totalWavesSpawned;

    /// <summary>Shows how many waves have come.</summary>
    public Label? WaveCounterText;

    /// <summary>The old number and the new.</summary>
    public readonly EventList<int, int> onWaveCountChange = new();

    /// <summary>None outside the wave mode.</summary>
    public static WaveCountManager? Instance => instance;

    public IntWrapper CurrentWaveCount => globalCurrentWaveCount;

    protected override void OnCreate() =>
        Begin(ref instance, CurrentWaveCount, onWaveCountChange, count =>
            SetDisplayWaveCount(Math.Max(count, 1 + (WaveManager.Instance.OrNone()?.wavesSkipped ?? 0))));

    /// <summary>Shows another number of waves; the count itself stays as it is.</summary>
    public void SetDisplayWaveCount(int wave) => WaveCounterText.Show(LocaliseUtil.Format("ui/battle/wave", wave));
}
