/// <summary>The account that the player has with the device's own game service.</summary>
public interface IPlatformAccount
{
    string UserId { get; }
    string UserName { get; }

    /// <summary>Answers whether the player is signed in there, or is now.</summary>
    void Authenticate(Action<bool> onAnswer);

    /// <summary>Signs out and lets the player sign in anew; answers with a status for the log.</summary>
    void SignInInteractively(Action<string> onStatus);

    /// <summary>A code with which the backend can ask the service who this is; empty when there is none.</summary>
    void GetServerAuthCode(Action<string> onCode);

    void SignOut();
}

/// <summary>A device without a game service of its own.</summary>
public sealed class NoPlatformAccount : IPlatformAccount
{
    public string UserId => "";
    public string UserName => "";
    public void Authenticate(Action<bool> onAnswer) => onAnswer(false);
    public void SignInInteractively(Action<string> onStatus) => onStatus("NotAvailable");
    public void GetServerAuthCode(Action<string> onCode) => onCode("");
    public void SignOut() { }
}
