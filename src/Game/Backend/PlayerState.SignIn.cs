using ZORV_HORDE.Data;
using ZORV_HORDE.Networking;

/// <summary>The sign-in, and what is read and written right after it.</summary>
public sealed partial class PlayerState
{
    const int mostTries = 8;
    const float longestPause = 30;

    int failedTries;
    Routine? nextTry;

    /// <summary>
    /// The backend refuses or can't be reached, also after several tries. Gets why; the player decides when to
    /// <see cref="TryAgain"/>.
    /// </summary>
    public readonly EventList<string> OnLoginFailed = new();

    /// <summary>Signs in with this device.</summary>
    public void PlayerLogin(Action? onSuccess = null)
    {
        Log.Info("Loggin In Player");
        SignIn(Authtypes.Silent, onSuccess);
    }

    public void LoginIfNeeded()
    {
        if (USER_ID == "")
            PlayerLogin();
    }

    /// <summary>For whoever has waited too long: signs in if that is still to do, and asks for the missing parts.</summary>
    public void TryAgain()
    {
        // Before the parts are registered there is no connection, and the next one begins by itself.
        if (!IsInitialized && gamestate.GetUserData<UserLoginData>(UserLoginData.USER_LOGIN) != null)
            PlayerLogin();
    }

    public void LoginGooglePlay(Action? onSuccess = null) => SignIn(Authtypes.Google, onSuccess);

    public void LoginGameCenter(Action? onSuccess = null) => SignIn(Authtypes.GameCenterIOS, onSuccess);

    /// <param name="token">What the platform's own sign-in gave.</param>
    public void FBLogin(string token)
    {
        Part<UserLoginData>(UserLoginData.USER_LOGIN).authtoken = token;
        SignIn(Authtypes.Facebook, null);
    }

    void SignIn(Authtypes kind, Action? onSuccess)
    {
        // Two sign-ins that both succeed would build the player's data twice.
        nextTry?.Stop();
        var login = Part<UserLoginData>(UserLoginData.USER_LOGIN);
        login.authtypes = kind;
        login.SyncDataFromServer(() =>
        {
            LoginSuccessful();
            onSuccess?.Invoke();
        }, LoginError);
    }

    /// <summary>Whatever way failed, this device's own is tried next: at once, then ever more slowly.</summary>
    void LoginError(string message)
    {
        Log.Warning($"The sign-in failed: {message}");
        if (failedTries == mostTries || Part<UserLoginData>(UserLoginData.USER_LOGIN).LastError is BackendError.InUse or BackendError.Unsaved)
        {
            Log.Error($"No sign-in after {failedTries + 1} tries: {message}");
            failedTries = 0;
            OnLoginFailed.Raise(message);
            return;
        }
        var pause = failedTries == 0 ? 0 : MathF.Min(1 << (failedTries - 1), longestPause);
        failedTries++;
        if (pause == 0)
            PlayerLogin();
        else
            nextTry = Run(LoginAfter(pause));
    }

    IEnumerator LoginAfter(float pause)
    {
        yield return Wait.RealSeconds(pause);
        nextTry = null;
        PlayerLogin();
    }

    void LoginSuccessful()
    {
        Log.Info("LoginSuccessful");
        failedTries = 0;
        MainThreadDispatcher.Instance.Add(() => gamestate.BuildGameState().Forget());
        Backend.Client.GetUserData([FirstLoginKey, TutorialCompleteKey], USER_ID, result =>
        {
            if (result.Data.TryGetValue(FirstLoginKey, out var first))
                FirstEverBattle = IsTrue(first.Value);
            else
            {
                Service.UpdateFirstLoginStatus(FirstLoginKey, true);
                FirstEverBattle = true;
                RunOnFirstTimeLogin();
            }
            if (result.Data.TryGetValue(TutorialCompleteKey, out var complete))
                isTutorialComplete = IsTrue(complete.Value);
            else
            {
                Service.UpdateTutorialStatus(TutorialCompleteKey, false);
                isTutorialComplete = false;
            }
        }, null);
        GetDataForPlayerPrefs();
    }

    /// <summary>A new player can already turn a unit into a Disruptor, and has seen no tutorial.</summary>
    public void RunOnFirstTimeLogin()
    {
        var first = new UserUnitUpgradeData("Disruptor", "Transform To Disruptor", true);
        AddUserUpgradesOnStart(UserUnitUpgradesData.USER_UNITUPGRADE_DATA,
            Json.Write(new List<UserUnitUpgradeData> { first }), null, null);
        upgradesData.userUpgradeData.Add(first);
        foreach (var step in (string[])["TutorialHive", "TutorialAccount", "TutorialHuntingGround", "TutorialCrit",
            "TutorialDodge", "TutorialLevelUnlock"])
            Service.UpdateTutorialStepStatus(step, false);
    }

    /// <summary>What the player has not got keeps its value here.</summary>
    void GetDataForPlayerPrefs()
    {
        var flags = new Dictionary<string, Action<string>>
        {
            ["TutorialCrit"] = value => firstTimeCritDone = IsTrue(value),
            ["TutorialDodge"] = value => firstTimeDodgeDone = IsTrue(value),
            ["TutorialLevelUnlock"] = value => firstTimeLevelUnlockDone = IsTrue(value),
            ["TutorialHive"] = value => isHiveTutorialComplete = IsTrue(value),
            ["TutorialHiveNote"] = value => isHiveNoteRead = IsTrue(value),
            ["TutorialAccount"] = value => isAccountTutorialCompleted = IsTrue(value),
            ["TutorialHuntingGround"] = value => isHuntingGroundTutorialCompleted = IsTrue(value),
            [BattleLedger.Key] = value => paidInBattles = Json.ReadOrNone<BattleLedger>(value) ?? new(),
            [WaveProgressKey] = value => _ = int.TryParse(value, out userWaveLevelProgress),
        };
        Backend.Client.GetUserData([.. flags.Keys], USER_ID, result =>
        {
            foreach (var (key, entry) in result.Data)
                flags[key](entry.Value);
        }, null);
    }

    static bool IsTrue(string text) => bool.TryParse(text, out var value) && value;
}
