/// <summary>Humans that arrive together.</summary>
public sealed class Wave
{
    /// <summary>Its place in the table of waves, from 0.</summary>
    [GameSave] public int currentWaveNumber;
}
