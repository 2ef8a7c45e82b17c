using GameCutscene.UI;

// What the player and the battle can do to a scene that plays: hurry it, halt it, disturb it.
public sealed partial class Cutscene
{
    const float skipFadeSpeed = 0.8f;

    /// <summary>One deed leads to the next over a frame or two: only so many quiet ones in a row mean the end.</summary>
    const int skipFinishedTimeout = 5;

    bool wasSkipped;

    /// <summary>The player hurries through it.</summary>
    public bool skipping { get; set; }

    /// <summary>The screen is dark, and the battle runs at <see cref="SkipTimeSpeed"/>.</summary>
    public bool fastSkipTime { get; set; }

    public bool paused { get; private set; }

    /// <summary>False while the clip itself wants a black screen.</summary>
    public bool fadeFromAfterSkip { get; set; } = true;

    bool IsBattleBusy => isPlaying
        || TurnManager.Instance.Alive() && TurnManager.IsSomeoneDoingSomething
        || Reactions.Instance.OrNone() is { IsReacting: true }
        || Announcements.Instance.OrNone() is { IsHeld: false } and ({ IsAnnouncementShowing: true } or { IsPAOnScreen: true })
        || FocusPointCam.Instance.OrNone() is { IsOverriding: true }
        || DialogueSystem.Instance.OrNone()?.IsMessagePoolActive() == true;

    /// <summary>The player asks for a skip.</summary>
    public void SkipStart() => skipping |= isPlaying && !paused;

    /// <summary>Skips the scene, also where the player may not.</summary>
    public void SkipCutscene()
    {
        SkipStart();
        if (skipping && !wasSkipped)
            Run(Skip());
    }

    public void UpdatePause()
    {
        if (skipping)
            return;
        if (paused = !paused)
            TimeManager.Instance.OrNone()?.Pause();
        else
            TimeManager.Instance.OrNone()?.UnPause();
    }

    public IEnumerator SkipPreviousDialogue()
    {
        if (DialogueSystem.Instance.OrNone() is { } talk)
            yield return talk.InterruptCurrentCommands();
    }

    IEnumerator WatchForSkip()
    {
        CutsceneOverlay.Instance.OrNone()?.UpdateSkipText(true);
        while (isPlaying && !skipping)
            yield return null;
        if (isPlaying)
            SkipCutscene();
    }

    IEnumerator WatchForPause()
    {
        while (isPlaying)
        {
            if (PlayerBindings.Instance.OrNone()?.playerActions.pause.Released == true && !WayBack.IsPageOpen)
                UpdatePause();
            yield return null;
        }
    }

    IEnumerator WatchForInterruption()
    {
        while (isPlaying && !IsInterrupted)
            yield return null;
        if (isPlaying)
            Interrupt();
    }

    /// <summary>Nothing is left out: it all happens, fast and in the dark.</summary>
    IEnumerator Skip()
    {
        wasSkipped = true;
        fadePanel.OrNone()?.StopRoutines();
        BlackBarsController.Instance.OrNone()?.StopRoutines();
        mix.OrNone()?.SkipCutsceneTransition(skipFadeSpeed);
        yield return Cover(skipFadeSpeed);
        fastSkipTime = true;
        if (cutsceneIsVideo)
            Below<VideoPlayer>().OrNone()?.SkipMovie();
        yield return Wait.Seconds(1);
        yield return WaitForQuiet();
        SkipEnd();
        // The end events may switch this object off, and the screen must not stay black for that.
        CutsceneManager.Instance.Run(LeaveTheDark());
        DoEndEvents();
        Log.Info("FINISHED SKIPPING");
    }

    IEnumerator WaitForQuiet()
    {
        for (var quiet = 0; quiet < skipFinishedTimeout;)
        {
            yield return null;
            quiet = IsBattleBusy ? 0 : quiet + 1;
            if (Reactions.Instance.OrNone() is { IsReacting: true } reactions)
            {
                yield return reactions.HandleReactions();
                yield return null;
            }
        }
    }

    void SkipEnd()
    {
        (Time.Scale, skipping, fastSkipTime) = (1, false, false);
        ani.OrNone()?.Speed = 1;
    }

    IEnumerator LeaveTheDark()
    {
        BlackBarsController.Instance.OrNone()?.HideBars();
        yield return null;
        // The battle's sounds come back only where it goes on.
        if (!GameStateManager.IsOver)
            mix.OrNone()?.GameStartTransition(skipFadeSpeed);
        if (fadeFromAfterSkip && fadeInPostSkip)
            Uncover(skipFadeSpeed);
    }
}
