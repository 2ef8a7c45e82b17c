/// <summary>
/// Lines up changes that read a record, alter it and write it back: of two that overlapped, the first would be lost.
/// </summary>
sealed class OneAtATime
{
    readonly Queue<Action> line = [];

    /// <param name="change">Begins when all before it have ended, and ends by one of the two callbacks it gets.</param>
    public void Add<T>(Action<T>? onSuccess, Action<BackendError>? onFailed, Action<Action<T>, Action<BackendError>> change)
    {
        line.Enqueue(() => change(result => End(onSuccess, result), error => End(onFailed, error)));
        if (line.Count == 1)
            line.Peek()();
    }

    void End<T>(Action<T>? tell, T outcome)
    {
        line.Dequeue();
        if (line.TryPeek(out var next))
            next();
        tell?.Invoke(outcome);
    }
}
