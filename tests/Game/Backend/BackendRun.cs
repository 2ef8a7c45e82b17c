/// <summary>A local backend with frames and a clock of its own, on an empty folder.</summary>
sealed class BackendRun : TimeProvider, IDisposable
{
    readonly Queue<Action> frame = [];
    DateTimeOffset now = new(2025, 3, 5, 12, 0, 0, TimeSpan.Zero);

    public BackendRun() => Start();

    public string Folder { get; } = Directory.CreateTempSubdirectory().FullName;
    public LocalBackend Backend { get; private set; } = null!;
    public string Me { get; private set; } = "";

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => now;

    public void Pass(TimeSpan time) => now += time;

    /// <summary>Starts the program anew; what is left is what the files hold.</summary>
    public void Start()
    {
        frame.Clear();
        Backend = new(Folder, (_, answer) => frame.Enqueue(answer), this);
    }

    public string SignIn(string device = "device") =>
        Me = Ask<LoginResult>((done, failed) => Backend.LoginWithAndroidDeviceID(device, done, failed)).PlayFabId;

    /// <summary>Asks, waits for the next frame, and gives the one answer.</summary>
    public T Ask<T>(Action<Action<T>, Action<BackendError>> request)
    {
        var (answers, errors) = Answers(request);
        Assert.Empty(errors.Select(error => error.GenerateErrorReport()));
        return Assert.Single(answers);
    }

    /// <summary>Asks for something that must be refused, and gives the reason.</summary>
    public BackendError Refused<T>(Action<Action<T>, Action<BackendError>> request)
    {
        var (answers, errors) = Answers(request);
        Assert.Empty(answers);
        return Assert.Single(errors);
    }

    public string Call(string function, params (string Name, object Value)[] arguments) =>
        Ask<string>((done, failed) => Backend.ExecuteCloudScript(function, With(arguments), done, failed));

    public BackendError RefusedCall(string function, params (string Name, object Value)[] arguments) =>
        Refused<string>((done, failed) => Backend.ExecuteCloudScript(function, With(arguments), done, failed));

    public void Dispose()
    {
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }

    (List<T> Answers, List<BackendError> Errors) Answers<T>(Action<Action<T>, Action<BackendError>> request)
    {
        var (answers, errors) = (new List<T>(), new List<BackendError>());
        request(answers.Add, errors.Add);
        Assert.Equal(0, answers.Count + errors.Count);
        while (frame.TryDequeue(out var call))
            call();
        return (answers, errors);
    }

    static Dictionary<string, object> With((string Name, object Value)[] arguments) =>
        arguments.ToDictionary(argument => argument.Name, argument => argument.Value);
}
