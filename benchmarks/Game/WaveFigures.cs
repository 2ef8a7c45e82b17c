using System.Diagnostics;
using ZORV_HORDE.Data;
using static WaveMap;

/// <summary>The wave map: what changes it in one frame, and whether a long battle grows slower.</summary>
static class WaveFigures
{
    const int rounds = 200, compared = 10;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            yield return new("waves: open the map", TimeSpan.FromMilliseconds(400), Open, SignIn) { Runs = 5 };

            Wave wave = null!;
            yield return new("waves: eight arrive, with their first frame", TimeSpan.FromMilliseconds(15), () =>
            {
                wave.AttemptSpawnHorde(Sender, ZORV_HORDE.HordeManager.Instance!._patrolManager);
                Loop.Frame(FrameTime);
                Expect(wave.spawnedEnts.Count == 8, "Not all found a doorstep.");
            }, () => wave = EightAtTheDoors()) { Runs = 5 };

            yield return new("waves: buy a section, with its first frame", TimeSpan.FromMilliseconds(20), Buy, Begin) { Runs = 5 };

            yield return Endless();
        }
    }

    /// <summary>Its goal is what the first rounds took, so the battle is played before the figure is made.</summary>
    static Figure Endless()
    {
        SignIn();
        // A boss would hold the next waves back until the crowd is gone.
        Player.MetaData!.LevelData![^1].waves.ForEach(wave => wave.bossUnits.Clear());
        EnterLastLevel(sections: 3);
        // The first rounds fill the map, and let the compiler come to rest.
        while (Attackers.Count < Crowd)
            PlayRounds(1);
        PlayRounds(compared);
        var first = Stopwatch.StartNew();
        PlayRounds(compared);
        first.Stop();
        PlayRounds(rounds - 2 * compared);
        return new($"waves: ten rounds against {Crowd} after {rounds}, by 1.2 times the first ten", first.Elapsed * 1.2,
            () =>
            {
                var before = Arrived;
                PlayRounds(compared);
                // Not one each round: some of the crowd stand on the doorsteps.
                Expect(Arrived - before >= compared / 2, "The waves no longer come.");
            }) { Runs = 1 };
    }

    static void Begin()
    {
        SignIn();
        Enter();
    }

    /// <summary>Two sections have eight entrances at least.</summary>
    static Wave EightAtTheDoors()
    {
        Begin();
        Buy();
        var units = Player.MetaData!.HumanUnitData!.FindAll(unit => unit.prefab.EndsWith("Guard", StringComparison.Ordinal));
        return new() { enemyEntitiesToSpawn = [.. units.Take(8).Select(Drawn)] };

        static Wave.SpawnedUnitInfo Drawn(HumanUnitData unit) =>
            new() { entity = Templates.Get($"units/{unit.prefab}")!.Get<Entity>(), stat = unit.stat };
    }
}
