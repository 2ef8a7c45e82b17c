/// <summary>A run of the game with a real backend, behind a line that the test holds.</summary>
sealed class PlayerRun : IDisposable
{
    TestRun run = null!;

    public PlayerRun() => Start();

    public Line Line { get; private set; } = null!;

    public static PlayerState Player => PlayerState.Instance;

    /// <summary>What the log called an error, so that it doesn't fail the test.</summary>
    public List<string> TakeErrors() => run.TakeErrors();

    public void Until(Func<bool> test, float seconds = 10) => run.Until(test, seconds);

    /// <summary>As if there were a window: backend and reading then work beside the frames.</summary>
    public void WithWindow(Action play)
    {
        Loop.Draw = () => { };
        try
        {
            play();
            run.UntilBack(() => Player.IsInitialized);
            Settle();
            // Whatever else was asked for is answered before this.
            var isLast = false;
            Backend.Client.GetTitleNews(_ => isLast = true, null);
            run.UntilBack(() => isLast);
        }
        finally
        {
            Loop.Draw = null;
        }
    }

    public void Seconds(float seconds) => run.Seconds(seconds);

    /// <summary>Runs until everything that was asked for has come back.</summary>
    public void Settle() => run.Seconds(1);

    public PlayerRun SignedIn()
    {
        Player.OnPSInit.Add(() => Player.PlayerLogin());
        Player.Initialize();
        Until(() => Player.IsInitialized);
        Settle();
        return this;
    }

    /// <summary>Ends the program and starts it anew, with what is on the disk.</summary>
    public void Restart()
    {
        run.Dispose();
        Start(UserFolder.Path);
    }

    public void Dispose() => run.Dispose();

    void Start(string? userFolder = null)
    {
        run = new(userFolder: userFolder);
        Backend.Client = (IBackendClient)(object)(Line = Line.To(new LocalBackend()));
    }
}
