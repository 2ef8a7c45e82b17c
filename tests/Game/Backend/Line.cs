using System.Reflection;

/// <summary>
/// The line between the game and its backend. A test can cut it, listen in, and answer in the backend's place.
/// </summary>
public class Line : DispatchProxy
{
    readonly Dictionary<string, object> answers = [];
    readonly HashSet<string> refused = [];
    IBackendClient backend = null!;

    /// <summary>What was asked, by the name of the request or of the backend's function.</summary>
    public List<string> Asked { get; } = [];
    public bool IsCut { get; set; }

    public static Line To(IBackendClient backend)
    {
        var line = (Line)Create<IBackendClient, Line>();
        line.backend = backend;
        return line;
    }

    /// <summary>
    /// Answers a request with a result or an error from now on; with nothing, the backend does again.
    /// </summary>
    public void Answer(string request, object? answer)
    {
        answers.Remove(request);
        if (answer != null)
            answers[request] = answer;
    }

    public void RefuseOnce(string request) => refused.Add(request);

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var method = targetMethod!;
        if (method.IsSpecialName)
            return method.Invoke(backend, args);
        var request = method.Name == nameof(IBackendClient.ExecuteCloudScript) ? (string)args![0]! : method.Name;
        if (request == nameof(IBackendClient.Ping))
            return IsCut ? null : method.Invoke(backend, args);
        Asked.Add(request);
        var answer = IsCut || refused.Remove(request)
            ? new BackendError(BackendError.ConnectionError, "No connection.")
            : answers.GetValueOrDefault(request);
        if (answer == null)
            return method.Invoke(backend, args);
        var callback = (Delegate?)(answer is BackendError ? args![^1] : args![^2]);
        MainThread.Post(() => callback?.DynamicInvoke(callback.Method.GetParameters().Length == 0 ? [] : [answer]));
        return null;
    }
}
