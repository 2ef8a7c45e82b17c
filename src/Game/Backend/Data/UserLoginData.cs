using ZORV_HORDE.Networking;

namespace ZORV_HORDE.Data;

/// <summary>Who the player is. Its sync is the sign-in, which all else waits for.</summary>
public sealed class UserLoginData : BaseData
{
    public const string USER_LOGIN = "UserLogin";

    /// <summary>How the next sync signs in: set it before.</summary>
    public Authtypes authtypes;

    /// <summary>A credential, for the sign-ins that come with one.</summary>
    public string authtoken = "";

    /// <summary>The player's id on the backend; empty before the first sign-in.</summary>
    public string USER_ID { get; private set; } = "";
    public string? DisplayName { get; private set; }

    /// <summary>Why the last sign-in that failed did so.</summary>
    public int? LastError { get; private set; }

    public override void SyncDataFromServer(Action? onSuccess = null, Action<string>? onError = null)
    {
        Log.Info("User Login Data Load");
        if (!InternetConnectivity.IsInternetConnected)
        {
            Log.Warning("Check your Internet Connection!");
            return;
        }
        var service = NetworkManager.Instance.NetworkService;
        if (service.IsLoggedIn)
        {
            IsInitialized = true;
            onSuccess?.Invoke();
        }
        else if (authtypes == Authtypes.Silent)
            service.Login((id, name) => MainThreadDispatcher.Instance.Add(() => SignedIn(id, name)), Fail);
        else if (authtypes == Authtypes.Google && service is PlayFabNetworkService hosted)
            MainThreadDispatcher.Instance.Add(() => hosted.AuthenticateGooglePlayGames(SignedInWithGoogle, Fail));
        else if (authtypes is Authtypes.Facebook or Authtypes.GameCenterIOS)
            onError?.Invoke($"There is no sign-in with {authtypes} here.");

        void Fail(BackendError error)
        {
            LastError = error.Error;
            onError?.Invoke(error.ErrorMessage);
        }

        void SignedIn(string id, string? name)
        {
            IsInitialized = true;
            Welcome(id, name);
            if (name != null)
                service.UpdateTitleUserName(name, onSuccess, Fail);
            else
                onSuccess?.Invoke();
            service.UpdatePlayerLoginTime(Log.Info, error => Log.Error(error.GenerateErrorReport()));
        }

        void SignedInWithGoogle(LoginResult result)
        {
            Welcome(result.PlayFabId, PlayFabNetworkService.DisplayName);
            service.UpdateTitleUserName(PlayFabNetworkService.DisplayName, null, null);
            service.IsLoggedIn = true;
            IsInitialized = true;
            onSuccess?.Invoke();
        }
    }

    void Welcome(string id, string? name)
    {
        PushNotificationManager.Instance.RegisterForPush(id);
        (USER_ID, DisplayName) = (id, name);
    }
}
