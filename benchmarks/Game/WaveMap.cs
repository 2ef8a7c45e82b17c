/*
 * Brings the wave map into a chosen state and plays rounds on it, for whoever measures or tests
 * there. The calls build on each other: SignIn starts the loop and loads the player, Open loads
 * the map, Enter waits for the player's turn, and EnterLastLevel buys sections after that.
 * OpenFifteenthWave runs the whole chain and fills up the crowd. State lives in the game's
 * singletons, and waiting goes through RunUntil, which throws when the battle gets stuck.
 */
using Tarnwick;
using Tarnwick.Saving;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

/// <summary>Sets up battles on the wave map, and plays them with a Matriarch who only waits.</summary>
static class WaveMap
{
    public const float FrameTime = 1 / 60f;
    /// <summary>
    /// The attackers that PlayRounds leaves alive, and half of the units that OpenFifteenthWave
    /// sets up.
    /// </summary>
    public const int Crowd = 20;

    /// <summary>Two hundred rounds of walking are hours of game time.</summary>
    const float HurriedFrame = 0.25f;

    /// <summary>
    /// One folder for the whole process, so each SignIn finds what an earlier one saved.
    /// </summary>
    static readonly string folder = Directory.CreateTempSubdirectory("waves").FullName;

    public static WaveManager Sender => WaveManager.Instance!;
    public static int Arrived => WaveCountManager.Instance!.CurrentWaveCount.Value;
    public static PlayerState Player => PlayerState.Instance;
    /// <summary>
    /// Found by their place below the WaveManager, so a guard placed under another parent isn't
    /// counted.
    /// </summary>
    public static List<Entity> Attackers => Sender.AllBelow<Entity>().FindAll(unit => unit.IsAlive);

    public static void SignIn()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        Scenes.Load(LoadLevel.MenuScene);
        RunUntil(() => Player.IsInitialized);
        // Set only after the player's state is initialised.
        Player.isTutorialComplete = Player.firstTimeCritDone = Player.firstTimeDodgeDone = Player.firstTimeLevelUnlockDone = true;
    }

    public static void Open()
    {
        LoadLevel.Open(SaveManager.HordeScene);
        RunUntil(() => !InitialisationManager.initialising);
    }

    public static void Enter()
    {
        Open();
        RunUntil(() => TurnManager.Instance.waitsForPlayer);
        // Enough health to outlast many rounds in which she only waits.
        LifeformManager.Instance.Matriarch!.SetHealth(1_000_000);
    }

    public static void EnterLastLevel(int sections)
    {
        Player.userWaveLevelProgress = Player.MetaData!.LevelData!.Count - 1;
        Enter();
        while (EnvironmentManager.Instance!.totalSectionUnlocked < sections)
            Buy();
    }

    /// <summary>With the guards whom earlier waves would have left, and aliens until forty units stand.</summary>
    public static void OpenFifteenthWave()
    {
        SignIn();
        // Fourteen waves count as cleared, so the one round played below brings the fifteenth. It
        // must be set before the level is entered.
        Player.wavesClearedData.userWavesCleared.overrideWave = 14;
        EnterLastLevel(sections: 4);
        PlayRounds(1);
        Expect(Sender.IsBossWave, "Wave 15 hasn't come, whose boss holds the next one back.");

        var units = LifeformManager.Instance;
        var nest = units.Matriarch!.Transform.Position;
        // Spread out, so that the aliens see most guards: those whom nobody sees take no time to walk.
        var places = Scenes.All<Tile>()
            .Where(tile => tile.InRoom && tile.pathNode.movementConnections.Count > 0)
            .Where(tile => !tile.pathNode.IsObstructedByEntity(null))
            .OrderBy(tile => Vector3.Distance(tile.Transform.Position, nest))
            .Where((_, rank) => rank % 7 == 0).Take(2 * Crowd).ToList();
        // The ranks 0, 7, 14 and so on up to 273 give forty places. Unshuffled, the guards, who
        // are placed first, would get all those nearest the nest.
        places.Shuffle();
        var free = new Queue<Tile>(places);
        string[] guards = ["HighGuard", "StrikerGuard", "ArmouredGuard", "ControllerGuard"];
        string[] aliens = ["Grunt", "Striker", "Goliath"];
        // Counts from the attackers already there: with 5 alive, 15 more are placed.
        for (var i = Attackers.Count; i < Crowd; i++)
            Place(guards[i % guards.Length], free.Dequeue(), Sender.Object).unit!
                .AssignPatrolManager(ZORV_HORDE.HordeManager.Instance!._patrolManager);
        // Counted after the guards have been placed, so the aliens fill only what is missing to
        // forty.
        for (var i = units.AllEntities.Count(unit => unit.IsAlive && unit.Object.Active); i < 2 * Crowd; i++)
            Place(aliens[i % aliens.Length], free.Dequeue(), Grid.Instance.Object).SetHealth(999);

        TurnManager.Instance.Reselect(units.Matriarch.Object);
        // Banners pass, and the camera arrives.
        for (var frame = 0; frame < 600; frame++)
            Loop.Frame(FrameTime);
    }

    static Entity Place(string kind, Tile tile, SceneObject parent)
    {
        var unit = Templates.Get($"units/{kind}")!.Copy(tile.Transform.Position, Quaternion.Identity, parent).Get<Entity>()!;
        unit.OnSpawn();
        return unit;
    }

    public static void Buy()
    {
        // Takes the first locked side of a section already unlocked, so the map grows from what is
        // open. With no such side left, First throws.
        EnvironmentManager.Instance!.Sections.Where(section => section.isUnlock).SelectMany(section => section.Sides)
            .First(side => !side.IsUnlocked).Doors[0].Unlock();
        Loop.Frame(FrameTime);
    }

    /// <summary>In each the oldest die until the crowd is left, and what they leave is eaten.</summary>
    public static void PlayRounds(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The list is made before anyone dies, so it keeps its order and length while health
            // is taken below.
            var (round, all) = (TurnManager.Instance.turnsPassed, Attackers);
            foreach (var pile in LifeformManager.Instance.AllEntities.Living().Where(unit => unit.HasLabel("Pile")))
                pile.Exile();
            // With 27 attackers the first 7 die. With 20 or fewer the number is zero or negative,
            // and Take gives nobody.
            foreach (var unit in all.Take(all.Count - Crowd))
                unit.health.data.Value = 0;
            TurnManager.Instance.OnButtonPress();
            // Both are needed: the count may rise before the player can act again. At a quarter of
            // a second a frame, the limit in RunUntil is 9,000 seconds of game time here.
            RunUntil(() => TurnManager.Instance.turnsPassed > round && TurnManager.Instance.waitsForPlayer, HurriedFrame);
        }
    }

    public static void Expect(bool isSo, string otherwise)
    {
        if (!isSo)
            throw new InvalidOperationException(otherwise);
    }

    public static void RunUntil(Func<bool> test, float step = FrameTime)
    {
        // The test comes before the frame, so nothing runs if it holds already.
        for (var frames = 0; !test(); frames++)
        {
            Expect(frames < 60 * 600, "The battle doesn't get there.");
            Loop.Frame(step);
        }
    }
}
