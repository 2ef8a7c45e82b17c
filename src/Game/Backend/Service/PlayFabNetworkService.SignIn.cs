/*
 * Signs the player in by one of several routes and keeps the resulting session in static
 * properties that the rest of the game can read. Authenticate stores or reads the remembered kind
 * and picks the route; a successful backend login then passes through SignedIn, which fills in the
 * session before the caller's callback runs. The e-mail and registration routes read Email,
 * Username and Password, so these must be set beforehand. The chosen kind and the remember-me flag
 * live in preferences, while the device id and the remember-me id live in the protected store.
 */
using ZORV_HORDE.Networking;

/// <summary>The ways to sign in, and the session that follows.</summary>
public sealed partial class PlayFabNetworkService
{
    /// <summary>
    /// Counts the first attempt too: the calls run with 3, 2 and 1 tries left, and then the caller
    /// is told of the failure.
    /// </summary>
    const int platformTries = 3;
    const string deviceIdKey = "DeviceId";
    const string rememberMeIdKey = "PlayFabIdPassGuid";

    static readonly Preference<int> rememberMe = new("PlayFabLoginRemember", 0);
    static readonly Preference<int> authType = new("PlayFabAuthType", (int)Authtypes.None);

    readonly IPlatformAccount account;
    readonly string fallbackTitleId;

    /// <summary>Asks the player to choose a way to sign in, or to enter an e-mail address and a password.</summary>
    public static readonly EventList OnDisplayAuthentication = new();

    /// <summary>
    /// The fields are assigned before Initialize because that reads both the client and the
    /// fallback title id.
    /// </summary>
    public PlayFabNetworkService(IBackendClient client, IPlatformAccount account, string fallbackTitleId)
    {
        (this.client, this.account, this.fallbackTitleId) = (client, account, fallbackTitleId);
        Initialize();
    }

    public static string PlayFabId { get; private set; } = "";
    public static string DisplayName { get; private set; } = "";

    /// <summary>A credential: it stays in memory and out of every log.</summary>
    public static string SessionTicket { get; private set; } = "";

    public string Email { private get; set; } = "";
    public string Username { private get; set; } = "";
    public string Password { private get; set; } = "";

    /// <summary>Takes the remembered id away from another account that has it.</summary>
    public bool ForceLink { get; set; }

    public static bool RememberMe
    {
        get => rememberMe.Value != 0;
        set => rememberMe.Value = value ? 1 : 0;
    }

    /// <summary>
    /// Outlives the run, so the overload of Authenticate without a kind can repeat the route used
    /// last.
    /// </summary>
    public static Authtypes AuthType
    {
        get => (Authtypes)authType.Value;
        set => authType.Value = (int)value;
    }

    /// <summary>Signs its owner in without a password. Set to nothing, it becomes a new id.</summary>
    public static string RememberMeId
    {
        get => ProtectedStore.Get(rememberMeIdKey);
        // An id is never stored empty: assigning "" draws a new GUID, which has to be read back
        // through the getter. Remember relies on this.
        set => ProtectedStore.Set(rememberMeIdKey, value.Length > 0 ? value : $"{Guid.NewGuid()}");
    }

    static string DeviceId
    {
        get => ProtectedStore.Get(deviceIdKey);
        set => ProtectedStore.Set(deviceIdKey, value);
    }

    /// <summary>
    /// AuthType stays as it was. With e-mail still selected and both fields empty, the next
    /// Authenticate therefore asks the player instead of using the remembered id.
    /// </summary>
    public static void ClearRememberMe()
    {
        rememberMe.Delete();
        ProtectedStore.Delete(rememberMeIdKey);
    }

    public override void Initialize()
    {
        Log.Info("---------- Playfab Service Initialized ----------");
        // A title id from the client's own settings wins; the fallback fills in only when that one
        // is empty.
        if (client.TitleId.Length > 0)
            return;
        Log.Error($"The backend's client has no title id. Set one in its settings; this run uses '{fallbackTitleId}'.");
        client.TitleId = fallbackTitleId;
    }

    public override void UnInitialize() => Log.Info("---------- Playfab Service UnInitialized ----------");

    /// <summary>
    /// Goes in as Silent whatever was remembered, and that choice replaces the stored AuthType.
    /// DisplayName is already the new one here, because SignedIn sets it before it calls back.
    /// </summary>
    public override void Login(Action<string, string>? onSuccess, Action<BackendError>? onFailed) =>
        LoginInternal(result =>
        {
            IsLoggedIn = true;
            onSuccess?.Invoke(result.PlayFabId, DisplayName);
        }, onFailed, Authtypes.Silent);

    public override void UpdateTitleUserName(string userName, Action? onSuccess, Action<BackendError>? onFailed) =>
        client.UpdateUserTitleDisplayName(userName, onSuccess, onFailed);

    /// <summary>
    /// None would only raise the request to choose a way to sign in, so it is turned into Silent
    /// and a login really starts.
    /// </summary>
    public void LoginInternal(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed, Authtypes kind) =>
        Authenticate(kind == Authtypes.None ? Authtypes.Silent : kind, onSuccess, onFailed);

    /// <summary>
    /// The kind must be stored first, since the overload called next takes its route from AuthType
    /// and not from a parameter.
    /// </summary>
    public void Authenticate(Authtypes kind, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed)
    {
        AuthType = kind;
        Authenticate(onSuccess, onFailed);
    }

    /// <summary>Signs in the way that the device remembers. Kinds that no platform offers do nothing.</summary>
    public void Authenticate(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info($"{AuthType}");
        switch (AuthType)
        {
            // Neither callback runs on this branch; whoever listens to the event has to start a
            // new sign-in once the player has chosen.
            case Authtypes.None: OnDisplayAuthentication.Raise(); break;
            case Authtypes.Silent: SilentlyAuthenticate(onSuccess, onFailed); break;
            case Authtypes.EmailAndPassword: AuthenticateEmailPassword(onSuccess, onFailed); break;
            case Authtypes.RegisterPlayFabAccount: AddAccountAndPassword(onSuccess, onFailed); break;
            case Authtypes.Google: AuthenticateGooglePlayGames(onSuccess, onFailed); break;
            case Authtypes.GameCenterIOS: AuthenticateGameCenter(onSuccess, onFailed); break;
        }
    }

    /// <summary>Signs in as a guest known by this device alone.</summary>
    public void SilentlyAuthenticate(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed)
    {
        // A stored id signs in directly. Without one, a new GUID is offered to the backend first,
        // to see whether an earlier account can be tied to it.
        if (DeviceId.Length > 0)
            SignIn();
        else
            Regain($"{Guid.NewGuid()}");

        // The credentials may be lost, but the account needn't be.
        void Regain(string id) => client.ExecuteCloudScript(PlayFabCloudFunctions.REGAIN_ACCOUNT, new() { ["DeviceId"] = id }, _ =>
        {
            ProblemNotice.Tell(LocaliseUtil.GetTerm("menus/saving/account_regained"));
            Begin(id);
        }, error =>
        {
            // Having no account to regain is normal, so the new id is kept and used. Any other
            // error ends the attempt with nothing stored, and the next attempt starts with another
            // GUID.
            if (error.Error == BackendError.AccountNotFound)
                Begin(id);
            else
                Fail(error);
        });

        void Begin(string id)
        {
            try
            {
                // The id is saved before it is used, so that no login happens under an id that the
                // device would forget. If the disk refuses, the caller gets a failure and the
                // sign-in is not begun.
                DeviceId = id;
            }
            catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
            {
                Fail(Refusal.Unsaved(refusal).Error);
                return;
            }
            SignIn();
        }

        // The guest's name takes the first five characters of the account id: "1A2B3C4D" gives
        // "Guest-User#1A2B3". A shorter id is used whole.
        void SignIn() => client.LoginWithAndroidDeviceID(DeviceId,
            result => SignedIn(result, "Guest-User#" + string.Concat(result.PlayFabId.Take(5)), onSuccess), Fail);

        void Fail(BackendError error)
        {
            onFailed?.Invoke(error);
            Log.Error(error.GenerateErrorReport());
        }
    }

    public void AuthenticateEmailPassword(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed)
    {
        // Three cases in order: a remembered id signs in without a password; with nothing
        // remembered and both fields empty the player is asked, and neither callback runs;
        // anything else goes to the backend with the fields as they are. That last case includes
        // remember-me being on while no id is stored yet.
        if (RememberMe && RememberMeId.Length > 0)
            client.LoginWithCustomID(RememberMeId, result => SignedIn(result, DisplayName, onSuccess), onFailed);
        else if (!RememberMe && Email.Length == 0 && Password.Length == 0)
            OnDisplayAuthentication.Raise();
        else
            client.LoginWithEmailAddress(Email, Password, result => SignedIn(result, DisplayName, signedIn =>
            {
                // Linking needs a signed-in session, so it waits until the password has been
                // accepted, and it is requested before the caller hears of the success.
                if (RememberMe)
                    Remember();
                onSuccess?.Invoke(signedIn);
            }), onFailed);
    }

    /// <summary>Turns the guest of this device into an account with a name and a password.</summary>
    public void AddAccountAndPassword(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed) =>
        SilentlyAuthenticate(result =>
        {
            // An empty user name falls back on the account id. The guest is signed in first
            // because the name and password are added to the account of the current session.
            var name = Username.Length > 0 ? Username : result.PlayFabId;
            client.AddUsernamePassword(name, Email, Password, () =>
            {
                if (RememberMe)
                    Remember();
                // From now on the remembered route is e-mail, so a later Authenticate doesn't try
                // to register the account again.
                AuthType = Authtypes.EmailAndPassword;
                onSuccess?.Invoke(result);
            }, onFailed);
        }, _ => onFailed?.Invoke(new(BackendError.UnknownError, "Silent Authentication by Device failed")));

    public void AuthenticateGooglePlayGames(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed) =>
        AuthenticateGooglePlayGames(onSuccess, onFailed, platformTries);

    void AuthenticateGooglePlayGames(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed, int tries)
    {
        // A refusal signs out, lets the player sign in by hand and tries again whatever status
        // comes back. With NoPlatformAccount this runs through three refusals at once and ends in
        // onFailed.
        account.Authenticate(accepted =>
        {
            if (accepted)
                account.GetServerAuthCode(SignIn);
            else
            {
                account.SignOut();
                Log.Error("Google Failed to Authorize your login");
                account.SignInInteractively(status =>
                {
                    Log.Info("Sign In Interactively" + status);
                    TryAgain();
                });
            }
        });

        void SignIn(string code)
        {
            // Only a missing code leads to another try. Once there is a code, a refusal by the
            // backend goes straight to onFailed.
            if (code.Length > 0)
            {
                client.LoginWithGoogleAccount(code, result =>
                {
                    Log.Info("User Display Name: " + account.UserName);
                    SignedIn(result, account.UserName, onSuccess);
                }, onFailed);
                return;
            }
            Log.Error("Server Auth Code is missing");
            account.SignOut();
            TryAgain();
        }

        void TryAgain()
        {
            // With 3 tries, the first and second failures start again with 2 and 1; the third
            // finds 1 left and reports the error.
            if (tries > 1)
                AuthenticateGooglePlayGames(onSuccess, onFailed, tries - 1);
            else
                onFailed?.Invoke(new(BackendError.UnknownError, "Google Failed to Authorize your login"));
        }
    }

    /// <summary>
    /// Makes a single attempt, unlike the Google route. A refusal by the device and one by the
    /// backend both end in Fail, so either is logged and passed on.
    /// </summary>
    public void AuthenticateGameCenter(Action<LoginResult>? onSuccess, Action<BackendError>? onFailed) =>
        account.Authenticate(accepted =>
        {
            if (accepted)
                client.LoginWithGameCenter(account.UserId,
                    result => SignedIn(result, account.UserName, onSuccess), Fail);
            else
                Fail(new(BackendError.UnknownError, "Failed to authenticate"));

            void Fail(BackendError error)
            {
                Log.Error("Login with Game Center Failed with error: " + error.GenerateErrorReport());
                onFailed?.Invoke(error);
            }
        });

    /// <summary>Takes this device off its account, which then needs another way to sign in.</summary>
    public void UnlinkSilentAuth(Action? onSuccess, Action<BackendError>? onFailed) =>
        SilentlyAuthenticate(_ => client.UnlinkAndroidDeviceID(DeviceId, onSuccess, onFailed), onFailed);

    /// <summary>
    /// The statics are set before the callback, which may read them; Login takes DisplayName from
    /// there.
    /// </summary>
    static void SignedIn(LoginResult result, string displayName, Action<LoginResult>? onSuccess)
    {
        (PlayFabId, SessionTicket, DisplayName) = (result.PlayFabId, result.SessionTicket, displayName);
        onSuccess?.Invoke(result);
    }

    void Remember()
    {
        AuthType = Authtypes.EmailAndPassword;
        // The assignment draws a new GUID and the next line reads it back, so the account is
        // linked to a fresh id and not to one left from an earlier login.
        // AuthenticateEmailPassword later signs in with that id.
        RememberMeId = "";
        client.LinkCustomID(RememberMeId, ForceLink, null, null);
    }
}
