using Brisko.Widget;

/// <summary>A signed-in player in the hub, with a real backend behind a line and a clock that the test holds.</summary>
sealed class HubRun : IDisposable
{
    /// <param name="xp">The player's, before the hub decides which buildings are open.</param>
    public HubRun(long xp = 0, int mutagen = 0, int coins = 0, params List<string> items)
    {
        SignIn(null);
        Player.UpdatePlayerXP(xp, _ => Player.userXP.SyncDataFromServer());
        Give(mutagen, coins, items);
        OpenHub();
    }

    public TestRun Run { get; private set; } = null!;
    public FrameClock Clock { get; } = new();

    /// <summary><c>Line.RefuseOnce("PurchaseItem")</c> makes a request fail with "No connection.".</summary>
    public Line Line { get; private set; } = null!;

    public static PlayerState Player => PlayerState.Instance;
    public static WidgetManager Widgets => WidgetManager.Instance!;
    public static MainUIHandler Handler => MainUIHandler.Instance!;
    public static int Mutagen => Player.Mutagen.data.Value;
    public static int Coins => Player.GlactoCoin.data.Value;

    /// <summary>None over the bare hub.</summary>
    public static WidgetName? TopScreen => Widgets.TotalCount > 0 ? Widgets.ActiveWidgetId : null;

    /// <summary>Puts the backend's clock forward; it also runs with the frames.</summary>
    public void Pass(TimeSpan time) => Clock.Pass(time);

    /// <summary>On top of what the player has.</summary>
    public void Give(int mutagen = 0, int coins = 0, params List<string> items)
    {
        var service = NetworkManager.Instance.NetworkService;
        service.AddVirtualCurrency("MT", mutagen, null);
        service.AddVirtualCurrency("GC", coins, null);
        Player.GrantItem(items, () => Player.UserWallet.UpdateVirtualCurrency(), reason => Log.Error(reason));
        Settle();
    }

    /// <summary>Until all that was asked for has come back, and all screens stand still.</summary>
    public void Settle() => Run.Seconds(0.6f);

    /// <summary>Clicks the control whose path ends so, and settles.</summary>
    public void Choose(string path) => Run.Choose(path);

    public void Escape()
    {
        Run.Press(Key.Escape);
        Settle();
    }

    /// <summary>Ends the program and starts it anew, with what is on the disk.</summary>
    /// <param name="player">A further player of this computer; else the first.</param>
    public void Restart(string? player = null)
    {
        Clock.Keep();
        Run.Dispose();
        SignIn(UserFolder.SharedPath, player);
        OpenHub();
    }

    public void Dispose() => Run.Dispose();

    void SignIn(string? userFolder, string? player = null)
    {
        Run = new(userFolder: userFolder);
        if (player is not null)
            UserFolder.UseFor(player);
        Backend.Client = (IBackendClient)(object)(Line = Line.To(new LocalBackend(clock: Clock)));
        Player.OnPSInit.Add(Player.LoginIfNeeded);
        Player.Initialize();
        Run.Until(() => Player.IsInitialized, seconds: 10);
        Settle();
    }

    void OpenHub()
    {
        Run.Open(LoadLevel.MenuScene);
        Settle();
    }
}
