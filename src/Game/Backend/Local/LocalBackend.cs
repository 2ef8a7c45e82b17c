/// <summary>
/// A backend within the game: no network, no server, each player's progress in a file of this machine. It runs a
/// request at once and as a whole, and answers in a later frame, when what changed is on the disk.
/// </summary>
public sealed partial class LocalBackend : IBackendClient
{
    readonly Players players;
    readonly Action<Action> later;
    readonly TimeProvider clock;
    readonly Dictionary<string, Func<Arguments, object>> functions;
    string signedIn = "";

    /// <param name="folder">Where the players' files lie; in the user's folder unless given.</param>
    /// <param name="later">Runs a call in a later frame: in the next one unless given.</param>
    public LocalBackend(string? folder = null, Action<Action>? later = null, TimeProvider? clock = null)
    {
        players = new(folder ?? Path.Combine(UserFolder.Path, "players"));
        this.later = later ?? new NextFrame().Post;
        this.clock = clock ?? TimeProvider.System;
        functions = Functions();
        Task.Run(Profile.Prepare);
    }

    public string TitleId { get; set; } = "HIVE";
    public bool IsReachable => true;

    public void Ping(Action onReply) => later(onReply);

    DateTime Now => clock.GetUtcNow().UtcDateTime;

    /// <summary>The player who is signed in.</summary>
    Profile Me => players.Find(signedIn) ?? throw new Refusal("Nobody is signed in.", BackendError.AccountNotFound);

    Profile Player(string id) =>
        players.Find(id) ?? throw new Refusal($"There is no player {id}.", BackendError.AccountNotFound);

    void Answer(Action request, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => { request(); return true; }, onSuccess == null ? null : _ => onSuccess(), onFailed);

    void Answer<T>(Func<T> request, Action<T>? onSuccess, Action<BackendError>? onFailed)
    {
        T? result = default;
        BackendError? error = null;
        try
        {
            result = request();
            players.Accept();
        }
        catch (Exception exception)
        {
            players.TakeBack();
            error = (exception as Refusal)?.Error ?? new(BackendError.UnknownError, exception.Message);
            if (exception is not Refusal)
                Log.Error("The local backend", exception);
        }
        var saving = players.Saving;
        later(() =>
        {
            if ((error ?? Unsaved(saving)) is { } problem)
                onFailed?.Invoke(problem);
            else
                onSuccess?.Invoke(result!);
        });
    }

    /// <summary>Nothing counts as done that the disk didn't take.</summary>
    BackendError? Unsaved(Task saving)
    {
        Task.WaitAny(saving);
        if (!saving.IsFaulted)
            return null;
        players.Reload();
        var why = saving.Exception.GetBaseException().Message;
        return new(BackendError.UnknownError, $"Your progress can't be saved: {why}");
    }
}
