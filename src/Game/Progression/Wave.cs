/// <summary>Humans that arrive together.</summary>
public sealed class Wave
{
    [Flags]
    public enum WaveFlag : uint { None = 0, HasBoss = 1, HasEncounter = 2, IsLastWave = 4 }

    /// <summary>What is special about it.</summary>
    [GameSave] public WaveFlag flag;

    /// <summary>Its place in the table of waves, from 0.</summary>
    [GameSave] public int currentWaveNumber;

    public bool IsBossWave => flag.HasFlag(WaveFlag.HasBoss);
}
