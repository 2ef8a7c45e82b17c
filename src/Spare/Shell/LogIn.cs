namespace ZORV_HORDE.View.Authentication;

/// <summary>Signs in with the backend as soon as there is a connection, and goes on to the player's data.</summary>
public sealed class LogIn : Component
{
    public void OnCloseButtonClick() => Loop.Quit();

    protected override void OnFirstStep()
    {
        if (NetworkManager.Instance.IsConnected)
            Login();
        else
            NetworkManager.OnConnection.Add(Login);
    }

    protected override void OnDestroy() => NetworkManager.OnConnection.Remove(Login);

    static void Login() => NetworkManager.Instance.NetworkService.Login(LoadGame, Report);

    static void LoadGame(string userId, string userName)
    {
        Log.Info($"Playfab Id {userId}");
        Log.Info("User Login");
        Scenes.Load(LoadGameStateScene.Scene);
    }

    static void Report(BackendError error)
    {
        if (error.Error == BackendError.AccountNotFound)
        {
            Log.Info("Account Not Found");
            return;
        }
        if (error.Error is BackendError.InvalidEmailAddress or BackendError.InvalidPassword or BackendError.InvalidEmailOrPassword)
            Log.Info("Invalid Email or Password");
        Log.Info(error.ErrorName);
        Log.Error(error.GenerateErrorReport());
    }
}
