using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>When somebody began to wait.</summary>
readonly record struct Moment(double Game, double Real, double Patient, int Frame)
{
    public static Moment Now => new(Time.Now, Time.RealNow, Time.PatientNow, Time.Frame);
}

/// <summary>What a routine yields and a task awaits. A wait has no state of its own, so one can be kept and used again.</summary>
public abstract class Wait
{
    /// <summary>Until the next frame, for tasks; a routine yields null.</summary>
    public static readonly Wait Frame = new NextFrame();

    /// <summary>Until this frame has been drawn.</summary>
    public static readonly Wait FrameEnd = new EndOfFrame();

    public static Wait Seconds(float seconds) => new GameTime(seconds);

    public static Wait RealSeconds(float seconds) => new RealTime(seconds);

    /// <summary>
    /// Until a test holds. Whoever waits for something to be shown names a limit in game seconds: when it passes, that is
    /// logged and the game goes on.
    /// </summary>
    public static Wait Until(Func<bool> test, float limit = float.PositiveInfinity, string what = "") => new Test(test, limit, what);

    internal abstract bool IsOver(in Moment since);

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(Wait wait) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => false;
        public void GetResult() { }
        public void OnCompleted(Action continuation) => Awaiting.Add(wait, continuation);
        public void UnsafeOnCompleted(Action continuation) => Awaiting.Add(wait, continuation);
    }

    sealed class NextFrame : Wait
    {
        internal override bool IsOver(in Moment since) => Time.Frame > since.Frame;
    }

    sealed class EndOfFrame : Wait
    {
        internal override bool IsOver(in Moment since) => true;
    }

    sealed class GameTime(float seconds) : Wait
    {
        internal override bool IsOver(in Moment since) =>
            Time.Frame > since.Frame && Time.Now - since.Game >= seconds - Time.Nearly;
    }

    sealed class RealTime(float seconds) : Wait
    {
        internal override bool IsOver(in Moment since) =>
            Time.Frame > since.Frame && Time.RealNow - since.Real >= seconds - Time.Nearly;
    }

    sealed class Test(Func<bool> test, float limit, string what) : Wait
    {
        internal override bool IsOver(in Moment since)
        {
            if (test())
                return true;
            if (Time.PatientNow - since.Patient < limit)
                return false;
            Log.Warning($"Gave up waiting for {what} after {limit} s.");
            return true;
        }
    }
}

/// <summary>Tasks that await a <see cref="Wait"/>.</summary>
static class Awaiting
{
    static readonly List<(Wait For, Moment Since, Action Continue)> waiters = [];

    public static void Add(Wait wait, Action continuation) => waiters.Add((wait, Moment.Now, continuation));

    /// <summary>Goes through the tasks that wait for the end of a frame, or through all others.</summary>
    public static void Step(bool frameEnd)
    {
        // Whoever starts to wait again during this walk is looked at in the next.
        for (int i = 0, count = waiters.Count; i < count; i++)
        {
            var (wait, since, continuation) = waiters[i];
            if (wait == Wait.FrameEnd != frameEnd || !IsOver(wait, since))
                continue;
            waiters.RemoveAt(i--);
            count--;
            Guard.Call(continuation, static go => go());
        }
    }

    public static void Reset() => waiters.Clear();

    /// <summary>A test that fails would fail in every frame, and hold its task for ever.</summary>
    static bool IsOver(Wait wait, in Moment since)
    {
        try
        {
            return wait.IsOver(since);
        }
        catch (Exception exception)
        {
            Log.Error("The test that a task waits for", exception);
            return true;
        }
    }
}
