/// <summary>
/// A backend within the game: no network, no server, each player's progress in a file of this machine. It serves one
/// request after the other, each as a whole, and answers in a later frame, when what changed is on the disk.
/// </summary>
public sealed partial class LocalBackend : IBackendClient
{
    readonly WorkQueue requests = new();
    readonly string folder;
    readonly Action<Task, Action> later;
    readonly TimeProvider clock;
    readonly Dictionary<string, Func<Arguments, object>> functions;
    Players? players;
    string signedIn = "";

    /// <param name="folder">Where the players' files lie; in the user's folder unless given.</param>
    /// <param name="later">Runs a call in a later frame, once a task is done: in the next one unless given.</param>
    public LocalBackend(string? folder = null, Action<Task, Action>? later = null, TimeProvider? clock = null)
    {
        this.folder = folder ?? Path.Combine(UserFolder.SharedPath, "players");
        this.later = later ?? new NextFrame().Post;
        this.clock = clock ?? TimeProvider.System;
        functions = Functions();
    }

    public string TitleId { get; set; } = "HIVE";
    public bool IsReachable => true;

    public void Ping(Action onReply) => later(Task.CompletedTask, onReply);

    public DateTime Now => clock.GetUtcNow().UtcDateTime;

    /// <summary>Two games would each keep all profiles in memory, and overwrite what the other has saved.</summary>
    Players Players => players ??= FolderLock.Take(folder)
        ? new(folder)
        : throw Refusal.Told("running", BackendError.InUse);

    /// <summary>The player who is signed in.</summary>
    Profile Me => Players.Find(signedIn)?.AsOf(Now) ?? throw new Refusal("Nobody is signed in.", BackendError.AccountNotFound);

    Profile Player(string id) =>
        Players.Find(id) ?? throw new Refusal($"There is no player {id}.", BackendError.AccountNotFound);

    void Answer(Action request, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => { request(); return true; }, onSuccess == null ? null : _ => onSuccess(), onFailed);

    void Answer<T>(Func<T> request, Action<T>? onSuccess, Action<BackendError>? onFailed)
    {
        T? result = default;
        BackendError? error = null;
        var served = requests.Add(() =>
        {
            try
            {
                result = request();
                players?.Accept();
            }
            catch (Exception exception)
            {
                players?.TakeBack();
                error = (exception as Refusal)?.Error ?? new(BackendError.UnknownError, exception.Message);
                if (exception is not Refusal)
                    Log.Error("The local backend", exception);
            }
        });
        later(served, () =>
        {
            if (error != null)
                onFailed?.Invoke(error);
            else
                onSuccess?.Invoke(result!);
        });
    }
}
