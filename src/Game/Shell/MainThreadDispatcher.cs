using System.Collections.Concurrent;
using QUON.Utils;

/// <summary>Runs on the main thread what any thread hands over: one request a frame, in their order.</summary>
public sealed class MainThreadDispatcher : Singleton<MainThreadDispatcher>
{
    readonly ConcurrentQueue<Action> Requests = [];

    public void Add(Action request) => Requests.Enqueue(request);

    protected override void OnStep()
    {
        if (Requests.TryDequeue(out var request))
            request();
    }
}
