/*
 * Lists the figures for opening the wave map, for a horde's arrival and for buying a section, each
 * with a step to measure and a preparation. The preparations build on one another: Begin signs in
 * and enters the battle, and EightAtTheDoors goes on to buy a section and returns the wave that
 * the arrival step spawns.
 */
using ZORV_HORDE.Data;
using static WaveMap;

/// <summary>The wave map: what changes it in one frame.</summary>
static class WaveFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            yield return new("waves: open the map", TimeSpan.FromMilliseconds(400), Open, SignIn) { Runs = 5 };

            // Filled by the figure's preparation, which must have run before the step uses it.
            Wave wave = null!;
            yield return new("waves: eight arrive, with their first frame", TimeSpan.FromMilliseconds(15), () =>
            {
                wave.AttemptSpawnHorde(Sender, ZORV_HORDE.HordeManager.Instance!._patrolManager);
                Loop.Frame(FrameTime);
                Expect(wave.spawnedEnts.Count == 8, "Not all found a doorstep.");
            }, () => wave = EightAtTheDoors()) { Runs = 5 };

            yield return new("waves: buy a section, with its first frame", TimeSpan.FromMilliseconds(20), Buy, Begin) { Runs = 5 };
        }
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
        return new() { enemyEntitiesToSpawn = [.. Player.MetaData!.HumanUnitData!.Take(8).Select(Drawn)] };

        static Wave.SpawnedUnitInfo Drawn(HumanUnitData unit) =>
            new() { entity = Templates.Get($"units/{unit.prefab}")!.Get<Entity>(), stat = unit.stat };
    }
}
