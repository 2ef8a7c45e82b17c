using Tarnwick.Saving;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Environment.Patrol;
using ZORV_HORDE.Waves;

/// <summary>The real wave map, entered from the hub by a player who has all lessons behind him.</summary>
sealed class WaveRun : IDisposable
{
    readonly int seed;

    /// <param name="level">Counted from 0.</param>
    /// <param name="inHub">What else the player has done before.</param>
    /// <param name="userFolder">Another run's; else an empty one.</param>
    public WaveRun(int seed = 1, int level = 0, Action? inHub = null, string? userFolder = null)
    {
        this.seed = seed;
        OpenHub(userFolder);
        foreach (var lesson in (string[])["Complete", "Crit", "Dodge", "LevelUnlock", "Hive", "Account", "HuntingGround"])
            NetworkManager.Instance.NetworkService.UpdateFirstLoginStatus($"Tutorial{lesson}", true);
        NetworkManager.Instance.NetworkService.UpdateUserData(new() { [PlayerState.WaveProgressKey] = $"{level}" }, null, null);
        inHub?.Invoke();
        Restart();
    }

    public TestRun Run { get; private set; } = null!;

    public static PlayerState Player => PlayerState.Instance;
    public static WaveManager Sender => WaveManager.Instance!;
    public static EnvironmentManager Map => EnvironmentManager.Instance!;
    public static GameState State => GameStateManager.Instance.currentGameState;
    public static Entity Matriarch => LifeformManager.Instance.Matriarch!;

    /// <summary>How many have come.</summary>
    public static int Arrived => Sender.Arrived;

    /// <summary>Those of the waves who are alive: not the staff.</summary>
    public static List<Entity> Attackers => Sender.AllBelow<Entity>().FindAll(unit => unit.IsAlive && unit.HasLabel("Human"));

    /// <summary>What a save has to bring back.</summary>
    public static string Picture() =>
        $"wave {Arrived}, price {Map.GetUnlockSectionCost()}, {Sender.spawns.Count} entrances, shown: "
        + string.Join(' ', Map.Sections.Where(section => section.Object.Active))
        + $", {Door.doors.Living().Count(door => door.isLocked && door.Object.Active)} locks, "
        + $"the trail ends at {Scenes.First<PatrolManager>()!.matriachPatrolRoute!.route[0].CurrentTile}, "
        + string.Join(' ', Raid.Garrison.Concat(Raid.Swarm).Select(unit => $"{Trial.CellOf(unit)}:{unit.health.data.Value}").Order());

    /// <summary>Every deed counts for a challenge, whatever this week asks for.</summary>
    public static void AskForAll() => NetworkManager.Instance.NetworkService.UpdateUserData(new()
    {
        ["userWeeklyEvents"] = Json.Write(ChallengeEventName.Counted.Select(deed => new Challenge { id = Challenges.Id(Backend.Client.TitleId, deed) })),
    });

    /// <summary>Through the battle screen, by these clicks.</summary>
    public WaveRun Enter(params string[] clicks)
    {
        Run.Choose("Battle/Open");
        return GoOn(clicks);
    }

    /// <summary>Clicks that lead into a battle, and its start.</summary>
    public WaveRun GoOn(params string[] clicks)
    {
        foreach (var click in clicks)
            Run.Choose(click, seconds: 0.3f);
        // A new battle takes the place of the saved one, once the question can have been read.
        if (Menus.Shows("Begin a new battle?"))
        {
            Run.Seconds(0.3f);
            Run.Choose("Answers/Yes");
        }
        Run.ReachBattle();
        Run.UntilOrdersAreTaken();
        return this;
    }

    /// <summary>Ends the program and starts it anew, with what is on the disk.</summary>
    public void Restart()
    {
        // What is being written gets there first.
        Run.Seconds(0.5f);
        var folder = UserFolder.Path;
        Run.Dispose();
        OpenHub(folder);
    }

    public void Dispose() => Run.Dispose();

    void OpenHub(string? userFolder)
    {
        Run = new(LoadLevel.MenuScene, seed, userFolder);
        Run.UntilBack(() => Player.IsInitialized);
        Run.Seconds(0.5f);
    }
}
