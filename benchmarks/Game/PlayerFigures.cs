using System.Threading;

/// <summary>What stands between the title screen and the hive for someone who has played before.</summary>
static class PlayerFigures
{
    static readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    public static IEnumerable<Figure> Figures =>
    [
        new("player data: sign in and fetch its 25 parts", TimeSpan.FromMilliseconds(50),
            Quietly(SignIn), Quietly(Connect)),
        new("player data: the same when the game has just started", TimeSpan.FromMilliseconds(50),
            Quietly(SignIn), Quietly(ConnectBesideWindow), IsFirst: true),
    ];

    static void Connect()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        while (!NetworkManager.Instance.IsConnected)
            Loop.Frame(1 / 60f);
    }

    static void ConnectBesideWindow()
    {
        Connect();
        // Whoever gets this far has chosen a language.
        new Preference<string>("LANGUAGE_CHOSEN", "").Value = "English";
        Loop.Draw = () => Thread.Sleep(5);
    }

    static void SignIn()
    {
        var player = PlayerState.Instance;
        player.OnPSInit += () => player.PlayerLogin();
        player.Initialize();
        while (!player.IsInitialized)
            Loop.Frame(1 / 60f);
    }

    /// <summary>The log's hundred lines would bury the table.</summary>
    static Action Quietly(Action run) => () =>
    {
        var console = Console.Out;
        Console.SetOut(TextWriter.Null);
        run();
        Console.SetOut(console);
    };
}
