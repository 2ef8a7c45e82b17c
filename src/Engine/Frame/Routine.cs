using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Steps that run over several frames. What a step yields is waited for: null (a frame), a <see cref="Wait"/>, another
/// routine, steps that run inside this one, or a task. However it ends, whoever waits for it goes on.
/// </summary>
public sealed class Routine
{
    static readonly List<Routine> running = [];

    // Most frames have neither, and are spared a walk through all routines for each.
    static bool anyHasEnded, anyAwaitsFrameEnd;

    readonly Component owner;
    readonly Stack<IEnumerator> steps = new();
    List<Action>? waiting;
    object? waitsFor;
    Moment since = new(0, 0, 0, Frame: -1);
    bool isAdvancing;

    Routine(Component owner, IEnumerator first)
    {
        this.owner = owner;
        steps.Push(first);
    }

    public bool IsDone { get; private set; }

    public void Stop()
    {
        if (!IsDone)
            End(wasStopped: true);
    }

    public Awaiter GetAwaiter() => new(this);

    internal static Routine Start(Component owner, IEnumerator first)
    {
        var routine = new Routine(owner, first);
        if (owner.IsRetired || !owner.Object.Active)
        {
            routine.IsDone = true;
            return routine;
        }
        running.Add(routine);
        (owner.Routines ??= []).Add(routine);
        routine.Advance();
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        if (owner.Routines is { } routines)
            while (routines.Count > 0)
                routines[^1].Stop();
    }

    /// <summary>Goes through the routines that wait for the end of a frame, or through all others.</summary>
    internal static void Step(bool frameEnd)
    {
        if (frameEnd)
        {
            if (!anyAwaitsFrameEnd)
                return;
            anyAwaitsFrameEnd = false;
        }
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var routine = running[i];
            if (!routine.IsDone && routine.waitsFor == Wait.FrameEnd == frameEnd)
                routine.Advance();
        }
        if (anyHasEnded)
            running.RemoveAll(static routine => routine.IsDone);
        anyHasEnded = false;
    }

    internal static void Reset() => running.Clear();

    bool IsWaitOver() => waitsFor switch
    {
        null => Time.Frame > since.Frame,
        Wait wait => wait.IsOver(since),
        Routine routine => routine.IsDone,
        _ => ((Task)waitsFor).IsCompleted,
    };

    /// <summary>Goes on to the next wait, if the present one is over.</summary>
    void Advance()
    {
        if (isAdvancing)
            return;
        isAdvancing = true;
        try
        {
            if (IsWaitOver())
                TakeSteps();
        }
        catch (Exception exception)
        {
            Log.Error($"A routine of {owner.GetType().Name} on {owner}", exception);
            LeaveAll();
        }
        isAdvancing = false;
        if (IsDone)
            LeaveAll();
        else if (steps.Count == 0)
            End(wasStopped: false);
    }

    void TakeSteps()
    {
        while (!IsDone && steps.TryPeek(out var current))
            if (!current.MoveNext())
                Leave(steps.Pop());
            else if (!TryPass(current.Current))
                break;
    }

    /// <summary>True when there is nothing to wait for, and the next step follows at once.</summary>
    bool TryPass(object? yielded)
    {
        switch (yielded)
        {
            case null:
                break;
            case Wait:
                anyAwaitsFrameEnd |= yielded == Wait.FrameEnd;
                break;
            case IEnumerator inner:
                steps.Push(inner);
                return true;
            case Routine { IsDone: true } or Task { IsCompletedSuccessfully: true }:
                return true;
            case Routine other:
                other.WhenDone(ResumeAtOnce);
                break;
            case not Task:
                throw new InvalidOperationException($"A routine can't wait for {yielded.GetType().Name}.");
        }
        waitsFor = yielded;
        since = Moment.Now;
        return false;
    }

    /// <summary>A routine that ends takes its waiter along in the same frame.</summary>
    void ResumeAtOnce()
    {
        if (!IsDone && waitsFor is Routine { IsDone: true })
            Advance();
    }

    void WhenDone(Action call) => (waiting ??= []).Add(call);

    void End(bool wasStopped)
    {
        IsDone = anyHasEnded = true;
        owner.Routines!.Remove(this);
        // One that stops itself still finishes its present step.
        if (!isAdvancing)
            LeaveAll();
        if (waiting is not { } calls)
            return;
        waiting = null;
        foreach (var call in calls)
            if (wasStopped)
                // Whoever stopped it is in the middle of something: its waiters go on after that.
                MainThread.Post(call);
            else
                Guard.Call(call, static go => go());
    }

    void LeaveAll()
    {
        while (steps.TryPop(out var left))
            Leave(left);
    }

    /// <summary>Runs what the steps left in their finally blocks.</summary>
    static void Leave(IEnumerator left)
    {
        if (left is IDisposable steps)
            Guard.Call(steps, static steps => steps.Dispose());
    }

    public readonly struct Awaiter(Routine routine) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => routine.IsDone;
        public void GetResult() { }
        public void OnCompleted(Action continuation) => routine.WhenDone(continuation);
        public void UnsafeOnCompleted(Action continuation) => routine.WhenDone(continuation);
    }
}
