namespace Engine;

/// <summary>
/// Changes a value over some time: <c>panel.FadeTo(0, 0.5f).Eased(Ease.OutSine).InRealTime().Then(Close)</c>. It runs whether
/// its target is active or not, and ends quietly when that is gone.
/// </summary>
public sealed class Tween
{
    static readonly List<Tween> playing = [];

    readonly EngineObject target;
    readonly float seconds;
    readonly Func<Action<float>> begin;
    Action<float>? show;
    Action? onComplete;
    Tween? before;
    Ease ease = Ease.OutQuad;
    float time;
    int rounds = 1;
    bool isBackAndForth, isInRealTime, isComplete;

    /// <param name="begin">Reads where the value starts, once its time has come, and answers how to show a share of the way.</param>
    internal Tween(EngineObject target, float seconds, Func<Action<float>> begin)
    {
        (this.target, this.seconds, this.begin) = (target, seconds, begin);
        playing.Add(this);
    }

    /// <summary>True until it ends, also while it waits to begin.</summary>
    public bool IsPlaying { get => field && target.Alive(); private set; } = true;

    /// <summary>Tells a number on its way from one value to another, for as long as the target lives.</summary>
    public static Tween Number(EngineObject target, float from, float to, float seconds, Action<float> set) =>
        new(target, seconds, () => share => set(float.Lerp(from, to, share)));

    /// <summary>Stops all tweens of an object or component where they are.</summary>
    public static void StopAll(EngineObject target)
    {
        foreach (var tween in playing)
            if (tween.target == target)
                tween.Stop();
    }

    /// <summary>Takes this ease in place of <see cref="Ease.OutQuad"/>.</summary>
    public Tween Eased(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>A pause doesn't hold it, and a speed-up doesn't hurry it.</summary>
    public Tween InRealTime()
    {
        isInRealTime = true;
        return this;
    }

    /// <summary>Begins so many seconds later.</summary>
    public Tween After(float delay)
    {
        time -= delay;
        return this;
    }

    /// <summary>Begins when another is complete, and never if that is stopped: a sequence.</summary>
    public Tween After(Tween other)
    {
        before = other;
        return this;
    }

    /// <summary>Plays so many times, or for ever.</summary>
    public Tween Looping(int times = int.MaxValue)
    {
        rounds = times;
        return this;
    }

    /// <summary>Loops, and every second time it goes back.</summary>
    public Tween BackAndForth(int times = int.MaxValue)
    {
        isBackAndForth = true;
        return Looping(times);
    }

    /// <summary>What happens when it is complete, in place of what was to happen until now.</summary>
    public Tween Then(Action? complete)
    {
        onComplete = complete;
        return this;
    }

    /// <summary>The value stays where it is, and the tween isn't complete.</summary>
    public void Stop() => IsPlaying = false;

    internal static void StepAll()
    {
        // Those that a completion starts take their first step in the next frame.
        for (int i = 0, count = playing.Count; i < count; i++)
            try
            {
                playing[i].Step();
            }
            catch (Exception exception)
            {
                playing[i].Stop();
                Guard.Report(playing[i].target, exception);
            }
        playing.RemoveAll(static tween => !tween.IsPlaying);
    }

    internal static void Reset() => playing.Clear();

    void Step()
    {
        if (before is { isComplete: false, IsPlaying: false })
            Stop();
        if (!IsPlaying || before is { isComplete: false })
            return;
        time += isInRealTime ? Time.RealStep : Time.Step;
        if (time < 0)
            return;

        var played = seconds > 0 ? (time + Time.Nearly) / seconds : rounds;
        var isOver = played >= rounds;
        var round = isOver ? rounds - 1 : (int)played;
        var share = isOver ? 1 : time / seconds - round;
        show ??= begin();
        show(ease.At(isBackAndForth && round % 2 == 1 ? 1 - share : share));
        if (!isOver || !IsPlaying)
            return;
        (IsPlaying, isComplete) = (false, true);
        onComplete?.Invoke();
    }
}
