namespace Engine;

/// <summary>
/// One frame after the other, in a window or without one. The order of the stages is part of what game code counts on.
/// </summary>
public static class Loop
{
    /// <summary>Draws the scene as it stands; set by whoever has a window.</summary>
    internal static Action? Draw { get; set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>The last hooks run: who would make a missing manager now leaves it.</summary>
    public static bool IsEnding { get; internal set; }

    /// <summary>Puts everything back to the beginning, for a new run in the same process.</summary>
    internal static void Start(int seed)
    {
        IsQuitting = IsEnding = false;
        Scenes.Reset();
        Templates.Reset();
        Layers.Read();
        Stepping.Reset();
        Destruction.Reset();
        Routine.Reset();
        Awaiting.Reset();
        Delays.Reset();
        Tween.Reset();
        Physics.Reset();
        Sound.Reset();
        Time.Reset();
        Input.Reset();
        Arrangement.Reset();
        Interface.Reset();
        ProblemNotice.Reset();
        Screen.ShowsShadows = Screen.IsWhole = true;
        Chance.Seed(seed);
        Whim.Seed(seed);
        MainThread.Take();
    }

    /// <summary>
    /// Components step first, then what they have set going, then poses: a late step corrects the pose that this frame shows.
    /// Interface and bodies follow, so that the next click meets what the player saw.
    /// </summary>
    internal static void Frame(float seconds)
    {
        Time.Advance(seconds);
        Sound.Advance(seconds);
        Input.Step();
        Scenes.Step();
        Stepping.TakeFirstSteps();
        Stepping.Step();
        Delays.Step();
        Routine.Step(frameEnd: false);
        Awaiting.Step(frameEnd: false);
        MainThread.Pump();
        Animator.StepAll();
        ClipPlayer.StepAll();
        Timeline.StepAll();
        Tween.StepAll();
        Stepping.StepLate();
        Physics.Step();
        Views.Step();
        Arrangement.Step();
        Sound.Update();
        Draw?.Invoke();
        Routine.Step(frameEnd: true);
        Awaiting.Step(frameEnd: true);
        Destruction.Run();
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The player closes the window.</summary>
    internal static void Close()
    {
        var mayClose = true;
        TellAll(component => mayClose &= component.MayClose());
        if (mayClose)
            Quit();
    }

    /// <summary>The last call to every component, before the program ends.</summary>
    internal static void End()
    {
        IsEnding = true;
        TellAll(static component => component.OnQuit());
        Scenes.Reset();
    }

    /// <summary>The player has turned to another program, or back to this one.</summary>
    internal static void Focus(bool hasFocus) => TellAll(component => component.OnFocus(hasFocus));

    static void TellAll(Action<Component> hook)
    {
        foreach (var component in Scenes.All<Component>(inactive: true))
            if (component is { IsCreated: true, IsDestroyed: false })
                Guard.Call(component, hook);
    }
}
