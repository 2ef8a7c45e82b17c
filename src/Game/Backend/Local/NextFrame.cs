/// <summary>Runs calls in their order, each in the frame after the one that asked for it, whatever the frame was doing.</summary>
sealed class NextFrame
{
    readonly Queue<(int Asked, Action Call)> waiting = [];

    public void Post(Action call)
    {
        waiting.Enqueue((Time.Frame, call));
        MainThread.Post(RunOne);
    }

    void RunOne()
    {
        // What is posted before the main thread takes its calls is taken in the same frame.
        if (waiting.Peek().Asked == Time.Frame)
            MainThread.Post(RunOne);
        else
            waiting.Dequeue().Call();
    }
}
