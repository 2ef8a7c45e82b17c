using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

namespace ZORV_HORDE;

/// <summary>What a wave battle is made of. A level that has one is played in the wave mode.</summary>
public sealed class HordeManager : GameBehaviour
{
    static HordeManager? instance;

    /// <summary>The player's Matriarch.</summary>
    public Entity? _playerEntity;

    /// <summary>Opens the map.</summary>
    public EnvironmentManager? _environmentManager;

    /// <summary>Sends the waves; their units stand below it.</summary>
    public WaveManager? _waveManager;

    /// <summary>None outside the wave mode.</summary>
    public static HordeManager? Instance => instance = instance.OrNone() ?? Scenes.First<HordeManager>();

    public Entity? PlayerEntity => _playerEntity;
}
