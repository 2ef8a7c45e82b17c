using ZORV_HORDE.Networking;

public sealed class AccountTests : IDisposable
{
    readonly PlayerRun run = new();
    readonly Platform platform = new();
    readonly PlayFabNetworkService service;

    public AccountTests() => service = new(Backend.Client, platform, "SPARE");

    public void Dispose() => run.Dispose();

    /// <summary>A device's game service that refuses so many times before it lets the player in.</summary>
    sealed class Platform : IPlatformAccount
    {
        public int Refusals;

        public string UserId => "G:1";
        public string UserName => "Queen";
        public void Authenticate(Action<bool> onAnswer) => onAnswer(Refusals-- <= 0);
        public void SignInInteractively(Action<string> onStatus) => onStatus("Canceled");
        public void GetServerAuthCode(Action<string> onCode) => onCode("code");
        public void SignOut() { }
    }

    /// <summary>The player's id, or the name of the error; empty when nobody answers.</summary>
    string SignIn(Authtypes kind)
    {
        run.Line.Asked.Clear();
        var told = "";
        service.Authenticate(kind, result => told += result.PlayFabId, error => told += error.ErrorName);
        run.Settle();
        run.TakeErrors();
        return told;
    }

    [Fact]
    public void A_guest_who_registers_keeps_the_account_and_is_remembered_until_told_to_forget()
    {
        var guest = SignIn(Authtypes.Silent);
        (service.Email, service.Password, PlayFabNetworkService.RememberMe) = ("queen@hive", "royal jelly", true);
        Assert.Equal(guest, SignIn(Authtypes.RegisterPlayFabAccount));
        Assert.Equal(Authtypes.EmailAndPassword, PlayFabNetworkService.AuthType);

        (service.Email, service.Password) = ("", "");
        Assert.Equal(guest, SignIn(Authtypes.EmailAndPassword));
        Assert.Equal(["LoginWithCustomID"], run.Line.Asked);

        PlayFabNetworkService.ClearRememberMe();
        var isAsked = false;
        PlayFabNetworkService.OnDisplayAuthentication.Add(() => isAsked = true);
        Assert.Equal(("", true), (SignIn(Authtypes.EmailAndPassword), isAsked));
        (service.Email, service.Password) = ("queen@hive", "royal jelly");
        Assert.Equal(guest, SignIn(Authtypes.EmailAndPassword));
    }

    [Fact]
    public void A_device_that_is_taken_off_its_account_begins_a_new_one()
    {
        var before = SignIn(Authtypes.Silent);
        service.UnlinkSilentAuth(null, null);
        run.Settle();
        Assert.NotEqual(before, SignIn(Authtypes.Silent));
    }

    [Theory]
    [InlineData(Authtypes.Google, 2, "PLAYER")]
    [InlineData(Authtypes.Google, 1000, "UnknownError")]
    [InlineData(Authtypes.GameCenterIOS, 0, "PLAYER")]
    [InlineData(Authtypes.GameCenterIOS, 1, "UnknownError")]
    [InlineData(Authtypes.RegisterPlayFabAccount, 0, "UnknownError")]
    [InlineData(Authtypes.Steam, 0, "")]
    public void Each_way_to_sign_in_answers_at_most_once(Authtypes kind, int refusals, string told)
    {
        platform.Refusals = refusals;
        run.Line.Answer("LoginWithAndroidDeviceID", new BackendError(BackendError.ServiceUnavailable, "Closed."));
        run.Line.Answer("LoginWithGoogleAccount", new LoginResult { PlayFabId = "PLAYER" });
        run.Line.Answer("LoginWithGameCenter", new LoginResult { PlayFabId = "PLAYER" });
        Assert.Equal(told, SignIn(kind));
        Assert.Equal(told == "PLAYER" ? "Queen" : "", PlayFabNetworkService.DisplayName);
    }

    [Fact]
    public void A_platform_that_this_device_has_not_got_ends_in_a_guest()
    {
        var player = PlayerState.Instance;
        player.OnPSInit.Add(() => player.LoginGooglePlay());
        player.Initialize();
        run.Until(() => player.IsInitialized);
        Assert.StartsWith("Guest-User#", player.USER_NAME);
        run.TakeErrors();
    }

    [Fact]
    public void A_backend_without_a_title_gets_the_spare_one_and_the_log_says_so()
    {
        Backend.Client.TitleId = "";
        service.Initialize();
        Assert.Equal("SPARE", Backend.Client.TitleId);
        Assert.Contains("SPARE", Assert.Single(run.TakeErrors()));
    }
}
