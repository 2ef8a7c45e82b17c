using System.Collections.Concurrent;
using System.Threading;

namespace Engine;

/// <summary>Brings awaited tasks back to the main thread, where all game code runs.</summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly MainThread instance = new();
    static readonly ConcurrentQueue<Posted> queue = [];
    static int threadId;

    sealed record Posted(SendOrPostCallback Call, object? State);

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs in the next frame's turn of tasks; may be called from any thread.</summary>
    public static void Post(Action call) => queue.Enqueue(new(static state => ((Action)state!)(), call));

    public override void Post(SendOrPostCallback d, object? state) => queue.Enqueue(new(d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (IsCurrent)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        queue.Enqueue(new(_ => { try { d(state); } finally { done.Set(); } }, null));
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal static void Take()
    {
        threadId = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(instance);
        queue.Clear();
    }

    internal static void Pump()
    {
        // What these calls post in their turn waits for the next frame, or a task that never rests would hold this one.
        for (var count = queue.Count; count > 0 && queue.TryDequeue(out var next); count--)
            Guard.Call(next, static posted => posted.Call(posted.State));
    }
}

public static class TaskExtensions
{
    /// <summary>Lets a task run on its own; what goes wrong in it reaches the log.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Error("A task", exception);
        }
    }
}
