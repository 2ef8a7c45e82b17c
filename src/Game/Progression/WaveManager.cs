namespace ZORV_HORDE.Waves;

/// <summary>Sends the humans of the wave mode, wave after wave.</summary>
public sealed class WaveManager : GameBehaviour
{
    /// <summary>Where they can arrive now.</summary>
    public List<SpawnPoint> spawns = [];

    /// <summary>None outside the wave mode.</summary>
    public static WaveManager? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }
}
