/// <summary>What stands between the title screen and the hive for someone who has played before.</summary>
static class PlayerFigures
{
    static readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    public static IEnumerable<Figure> Figures =>
        [new("player data: sign in and fetch its 25 parts", TimeSpan.FromMilliseconds(50), SignIn, Connect)];

    static void Connect()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        while (!NetworkManager.Instance.IsConnected)
            Loop.Frame(1 / 60f);
    }

    static void SignIn()
    {
        var player = PlayerState.Instance;
        player.OnPSInit += () => player.PlayerLogin();
        player.Initialize();
        while (!player.IsInitialized)
            Loop.Frame(1 / 60f);
    }
}
