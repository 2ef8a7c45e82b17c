/// <summary>
/// Runs calls in their order, each once what it tells of is done, but not in the frame that asked for it.
/// </summary>
sealed class NextFrame
{
    readonly Queue<(int Asked, Task Done, Action Call)> waiting = [];

    public void Post(Task done, Action call)
    {
        waiting.Enqueue((Time.Frame, done, call));
        MainThread.Post(RunOne);
    }

    void RunOne()
    {
        // What is posted before the main thread takes its calls is taken in the same frame.
        var next = waiting.Peek();
        if (next.Asked == Time.Frame || !next.Done.IsCompleted)
            MainThread.Post(RunOne);
        else
            waiting.Dequeue().Call();
    }
}
