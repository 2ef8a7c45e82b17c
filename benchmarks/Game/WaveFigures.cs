using System.Diagnostics;
using Tarnwick.Saving;
using ZORV_HORDE.Data;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

/// <summary>The wave map: what changes it in one frame, and whether a long battle grows slower.</summary>
static class WaveFigures
{
    const float frameTime = 1 / 60f;

    /// <summary>Two hundred rounds of walking are hours of game time.</summary>
    const float hurriedFrame = 0.25f;
    const int rounds = 200, compared = 10, crowd = 20;

    static readonly string folder = Directory.CreateTempSubdirectory("waves").FullName;

    static WaveManager Sender => WaveManager.Instance!;
    static PlayerState Player => PlayerState.Instance;
    static List<Entity> Attackers => Sender.AllBelow<Entity>().FindAll(unit => unit.IsAlive);

    public static IEnumerable<Figure> Figures
    {
        get
        {
            yield return new("waves: open the map", TimeSpan.FromMilliseconds(400), Open, SignIn) { Runs = 5 };

            Wave wave = null!;
            yield return new("waves: eight arrive, with their first frame", TimeSpan.FromMilliseconds(15), () =>
            {
                wave.AttemptSpawnHorde(Sender, ZORV_HORDE.HordeManager.Instance!._patrolManager);
                Loop.Frame(frameTime);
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
        var levels = Player.MetaData!.LevelData!;
        Player.userWaveLevelProgress = levels.Count - 1;
        // A boss would hold the next waves back until the crowd is gone.
        levels[^1].waves.ForEach(wave => wave.bossUnits.Clear());
        Enter();
        while (EnvironmentManager.Instance!.totalSectionUnlocked < 3)
            Buy();
        // The first rounds fill the map, and let the compiler come to rest.
        while (Attackers.Count < crowd)
            PlayRounds(1);
        PlayRounds(compared);
        var first = Stopwatch.StartNew();
        PlayRounds(compared);
        first.Stop();
        PlayRounds(rounds - 2 * compared);
        return new($"waves: ten rounds against {crowd} after {rounds}, by 1.2 times the first ten", first.Elapsed * 1.2,
            () => PlayRounds(compared)) { Runs = 1 };
    }

    static void SignIn()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        Scenes.Load(LoadLevel.MenuScene);
        RunUntil(() => Player.IsInitialized);
        Player.isTutorialComplete = Player.firstTimeCritDone = Player.firstTimeDodgeDone = Player.firstTimeLevelUnlockDone = true;
    }

    static void Open()
    {
        LoadLevel.Open(SaveManager.HordeScene);
        RunUntil(() => !InitialisationManager.initialising);
    }

    static void Begin()
    {
        SignIn();
        Enter();
    }

    static void Enter()
    {
        Open();
        RunUntil(() => TurnManager.Instance.waitsForPlayer);
        LifeformManager.Instance.Matriarch!.SetHealth(1_000_000);
    }

    static void Buy()
    {
        EnvironmentManager.Instance!.Sections.Where(section => section.isUnlock).SelectMany(section => section.Sides)
            .First(side => !side.IsUnlocked).Doors[0].Unlock();
        Loop.Frame(frameTime);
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

    /// <summary>In each the oldest die until the crowd is left, and what they leave is eaten.</summary>
    static void PlayRounds(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (round, all) = (TurnManager.Instance.turnsPassed, Attackers);
            foreach (var pile in LifeformManager.Instance.AllEntities.Living().Where(unit => unit.HasLabel("Pile")))
                pile.Exile();
            foreach (var unit in all.Take(all.Count - crowd))
                unit.health.data.Value = 0;
            TurnManager.Instance.OnButtonPress();
            RunUntil(() => TurnManager.Instance.turnsPassed > round && TurnManager.Instance.waitsForPlayer, hurriedFrame);
        }
    }

    static void Expect(bool isSo, string otherwise)
    {
        if (!isSo)
            throw new InvalidOperationException(otherwise);
    }

    static void RunUntil(Func<bool> test, float step = frameTime)
    {
        for (var frames = 0; !test(); frames++)
        {
            Expect(frames < 60 * 600, "The battle doesn't get there.");
            Loop.Frame(step);
        }
    }
}
