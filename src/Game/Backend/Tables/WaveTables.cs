namespace ZORV_HORDE.Data;

public enum WaveType { Boss, MiniBoss, Wave, Encounter }

/// <summary>One kind of wave.</summary>
public sealed class WavesData
{
    public WaveType waveType;
    public int DurationInTurns;
    public int SpawnedUnits;
    public int MaxPosUnits;
    public string UnitFavorability = "";
    public TierType? TierType;

    public bool IsBossWave => waveType is WaveType.Boss or WaveType.MiniBoss;
}

/// <summary>The tiers from which a wave may draw.</summary>
public sealed class TierType
{
    public bool T1;
    public bool T2;
    public bool T3;
    public bool T4;
    public bool T5;
}

/// <summary>How a kind of enemy mixes the guards.</summary>
public sealed class EnemyArchtype
{
    public string EnemyArchetype = "";
    public float LowGuard;
    public float HighGuard;
    public float ArmouredGuard;
    public float StrikerGuard;
    public float ControllerGuard;
}

/// <summary>Experience for reaching a wave; one row for each, in order.</summary>
public sealed class WaveXP
{
    public string Wave = "";

    /// <summary>What this wave alone is worth.</summary>
    public int XPPerWave;

    /// <summary>Experience that comes on top when the wave is the player's best.</summary>
    public int Bonus1stClear;
    public int WaveMultiplier;

    /// <summary>What a run pays that ends here as the player's best.</summary>
    public int Total1stXP;

    /// <summary>What any other run pays that ends here.</summary>
    public int RepeatXP;
}

/// <summary>Mutagen for reaching a wave; one row for each, in order.</summary>
public sealed class WaveMutagen
{
    /// <summary>What this wave alone is worth.</summary>
    public int MutagenperWave;

    /// <summary>Mutagen that comes on top when the wave is the player's best.</summary>
    public int Bonus1stClear;
    public int WaveMutiplier;
    public int BiomassRemaining;
    public int BiosmassConverted;

    /// <summary>What a run pays that ends here as the player's best.</summary>
    public int Total1stMutagen;

    /// <summary>What any other run pays that ends here.</summary>
    public int RepeatMutagen;
}

/// <summary>One level of the wave mode.</summary>
public sealed class LevelData
{
    public int perWaveXP;
    public int perWaveMutagen;
    public int completionXPBonus;
    public int completionMutagenBonus;
    public List<Wave> waves = [];

    /// <summary>
    /// Who may come in one wave: some drawn by weight, some each by its own chance, and bosses for certain.
    /// </summary>
    public sealed class Wave
    {
        /// <summary>How often a weighted unit is drawn.</summary>
        public int weightedUnitsToSpawn;
        public List<WeightedUnit> weightedUnits = [];
        public List<ChancedUnit> chancedUnits = [];
        public List<BossUnit> bossUnits = [];

        public sealed class WeightedUnit
        {
            public string unitCode = "";

            /// <summary>How often it is drawn, against the others of the wave.</summary>
            public int weight;
        }

        public sealed class ChancedUnit
        {
            public string unitCode = "";

            /// <summary>How likely the unit comes, in percent.</summary>
            public int chance;
        }

        public sealed class BossUnit
        {
            public string unitCode = "";
        }
    }
}
