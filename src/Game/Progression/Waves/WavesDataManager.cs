using ZORV_HORDE.Data;

namespace ZORV_HORDE.Waves;

/// <summary>Draws the waves of one level from its table. Past the table's end its last waves come again and again.</summary>
public sealed class WavesDataManager
{
    /// <summary>Nobody of these stands on the map twice.</summary>
    static readonly System.Collections.Immutable.ImmutableArray<string> encounterNames = ["RuvirezAdavor", "VozazivAzar", "DevidiZevad"];

    /// <param name="SpawnFactor">Its weight among the others, or its own chance in percent.</param>
    readonly record struct Candidate(Entity Template, HumanUnitData.Stat Stat, int SpawnFactor);

    sealed record Row(List<Candidate> WeightedUnits, int WeightedUnitsToSpawn, List<Candidate> ChancedUnits);

    readonly ZORV_Metadata metaData;
    readonly List<Row> waves;
    readonly bool isFinalLevel;
    Wave? lastCreatedWave;

    /// <summary>Loads all the level's units now, so that no wave has to.</summary>
    /// <exception cref="InvalidDataException">The tables are missing, or name a unit that there isn't.</exception>
    public WavesDataManager(ZORV_Metadata? metaData, int level)
    {
        if (metaData?.LevelData is not { Count: > 0 } levels)
            throw new InvalidDataException("There is no table of waves.");
        if (level >= levels.Count)
            Log.Error("Error, attempt to load level outside of available metadata.\n"
                + $"Only {levels.Count} levels are available.\nLast level will be loaded instead.");
        (this.metaData, currentLevel, isFinalLevel) = (metaData, level, level >= levels.Count - 1);
        waves = levels[Math.Clamp(level, 0, levels.Count - 1)].waves.ConvertAll(Resolve);
        if (waves.Count == 0)
            throw new InvalidDataException("The level has no waves.");
    }

    /// <summary>The level as it was asked for, also when there is no such level.</summary>
    public int currentLevel { get; }

    /// <summary>The index of the wave that is drawn next, or was drawn last.</summary>
    public int currentWaveIndex { get; set; }

    public int WaveCount => waves.Count;

    /// <summary>The number of the wave that brings victory; none in the final level, which has no end.</summary>
    public int? Goal => isFinalLevel ? null : waves.Count;

    /// <summary>The wave at the present index; asked again, it is the same one.</summary>
    public Wave GetLastCreatedOrCreateWave() => lastCreatedWave ??= CreateWave(currentWaveIndex);

    /// <summary>Goes on to the next wave, and answers its index.</summary>
    public int UpdateCount()
    {
        lastCreatedWave = null;
        return ++currentWaveIndex;
    }

    public Wave CreateWave(int waveIndex)
    {
        var loop = Math.Clamp(metaData.GameplayData?.LoopCount ?? 1, 1, waves.Count);
        var wave = new Wave
        {
            order = waveIndex,
            currentWaveNumber = waveIndex < waves.Count ? waveIndex : waves.Count - loop + waveIndex % loop,
        };
        var row = waves[wave.currentWaveNumber];
        for (var i = 0; i < row.WeightedUnitsToSpawn; i++)
            DrawByWeight(wave, row.WeightedUnits);
        DrawByChance(wave, row.ChancedUnits);
        wave.totalEnemiesToSpawn = wave.enemyEntitiesToSpawn.Count;
        if (waveIndex + 1 == Goal)
            wave.flag |= Wave.WaveFlag.IsLastWave;
        return wave;
    }

    static void DrawByWeight(Wave wave, List<Candidate> candidates)
    {
        var lot = Chance.Below(candidates.Sum(candidate => candidate.SpawnFactor));
        foreach (var candidate in candidates)
            if ((lot -= candidate.SpawnFactor) < 0)
            {
                Add(wave, candidate);
                return;
            }
    }

    /// <summary>Draws those who come by chance; of those who are met only now and then, one at most.</summary>
    static void DrawByChance(Wave wave, List<Candidate> candidates)
    {
        var hasEncounter = false;
        foreach (var candidate in candidates)
        {
            var isEncounter = candidate.Template.HasLabel("Encounter");
            if (isEncounter && hasEncounter || IsDuplicateEncounter(candidate.Template) || !Chance.Percent(candidate.SpawnFactor))
                continue;
            Add(wave, candidate);
            hasEncounter |= isEncounter;
        }
    }

    static bool IsDuplicateEncounter(Entity template) => template.labels.Find(encounterNames.Contains) is { } name
        && LifeformManager.Instance.HumanEntities.Exists(human => human.Alive() && human.labels.Contains(name));

    static void Add(Wave wave, Candidate drawn)
    {
        wave.enemyEntitiesToSpawn.Add(new() { entity = drawn.Template, stat = drawn.Stat });
        if (drawn.Template.labels.Contains("Boss"))
            wave.flag |= Wave.WaveFlag.HasBoss;
        if (drawn.Template.labels.Contains("Encounter"))
            wave.flag |= Wave.WaveFlag.HasEncounter;
    }

    Row Resolve(LevelData.Wave design) => new(
        design.weightedUnits.ConvertAll(unit => Resolve(unit.unitCode, unit.weight)),
        design.weightedUnits.Count > 0 ? design.weightedUnitsToSpawn : 0,
        [
            .. design.chancedUnits.Select(unit => Resolve(unit.unitCode, unit.chance)),
            .. design.bossUnits.Select(unit => Resolve(unit.unitCode, 100)),
        ]);

    Candidate Resolve(string unitCode, int spawnFactor) =>
        metaData.HumanUnitData?.Find(unit => unit.unitCode == unitCode) is { } data
        && Templates.Find($"units/{data.prefab}").OrNone()?.Get<Entity>().OrNone() is { } template
            ? new(template, data.stat, spawnFactor)
            : throw new InvalidDataException($"There is no unit for the code '{unitCode}'.");
}
