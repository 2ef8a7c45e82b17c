namespace Engine;

/// <summary>Long work that needs no object of a scene, off the main thread so that frames go on.</summary>
public static class Worker
{
    /// <summary>Without a window it is done at once: the same run then takes the same frames every time.</summary>
    public static async Task Run(Action work)
    {
        await Wait.Frame;
        if (Loop.Draw == null)
            work();
        else
            await Task.Run(work);
    }
}

/// <summary>Work of which each piece waits for the one before; as <see cref="Worker"/>, beside the frames.</summary>
public sealed class WorkQueue
{
    readonly TaskFactory factory = new(new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);
    Task last = Task.CompletedTask;

    /// <summary>A program that ends still lets its work come to an end.</summary>
    public WorkQueue() =>
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Task.WaitAny([last], TimeSpan.FromSeconds(5));

    public Task Add(Action work)
    {
        if (Loop.Draw != null)
            return last = factory.StartNew(work);
        var done = new Task(work);
        done.RunSynchronously(TaskScheduler.Default);
        return done;
    }
}
