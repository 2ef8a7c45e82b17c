using GameCutscene.UI;

// One playing: the stage is set, the clip runs, and the battle gets everything back.
public sealed partial class Cutscene
{
    const float coverSeconds = 0.5f, darkSeconds = 1, resetSeconds = 0.4f;

    // A camera that the scene before has kept never turns.
    const float turnPatience = 3;

    double cameraOverrideSkipTime = double.MinValue;
    (Vector3 Position, Quaternion Rotation) lastCameraOverride = (Vector3.Zero, Quaternion.Identity);

    static Canvas? hud => HUD.Instance.OrNone()?.Get<Canvas>();
    static SFXAudioManager? mix => SFXAudioManager.Instance;

    bool HidesResets => hideResets && (resetCameraPosition || resetCameraRotation || resetCameraZoom);

    /// <summary>The manager calls this; everybody else queues.</summary>
    internal void Play() => Run(Perform());

    /// <summary>The rig keeps its pose for a frame of the clip, so that a cut shows nothing of the way between.</summary>
    public void HoldCameraForCut() => cameraOverrideSkipTime = Time.Now;

    protected override void OnLateStep()
    {
        if (!isPlaying)
            return;
        if (!showCursor || PlayerBindings.IsController)
            TarnwickCursor.isVisible = false;
        if (CameraOverride.Alive() && Time.Now - cameraOverrideSkipTime <= 1.3 / Clip.FrameRate)
            (CameraOverride.LocalPosition, CameraOverride.LocalRotation) = lastCameraOverride;
    }

    IEnumerator Perform()
    {
        (isPlaying, wasSkipped) = (true, false);
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
        LifeformManager.Instance.MovingEntities.ForEach(entity => entity.movement.CancelMovement());
        if (CutsceneCam.Instance.Alive())
            yield return PoseCamera(CutsceneCam.Instance);
        SetStage();
        yield return TakeCamera();
        if (allowSkip)
            Run(WatchForSkip());
        Run(WatchForInterruption());
        if (dialogue.OrNone() is { startWithCutscene: true } talk)
            talk.DoAction();
        onCutsceneStart.Raise();
        CutsceneManager.Instance.onCutsceneStart.Raise();
        if (ani.Alive())
            yield return PlayClip(ani);
        while (skipping && Announcements.Instance.OrNone() is { IsAnnouncementShowing: true, IsHeld: false })
            yield return null;
        if (HidesResets)
            yield return Cover(resetSeconds);
        FinishCutscene();
        if (HidesResets && !skipping)
            yield return Uncover(resetSeconds);
    }

    IEnumerator PoseCamera(CutsceneCam camera)
    {
        if (hidePreCutsceneCamChanges)
        {
            mix.OrNone()?.SkipCutsceneTransition(coverSeconds);
            yield return Cover(coverSeconds);
        }
        onPreCutscene.Raise();
        setPosition.OrNone()?.Begin();
        while (hidePreCutsceneCamChanges && setPosition.OrNone() is { finished: false })
            yield return null;
        if (setZoom && hidePreCutsceneCamChanges)
            camera.SetZoom(zoomLevel);
        else if (setZoom)
            camera.SetTargetZoom(zoomLevel);
        if (setRotation)
        {
            SetCameraRotation(cameraRotation);
            yield return Wait.Until(() => !camera.Alive() || camera.HasTurned, turnPatience, "the camera to turn");
        }
        if (camera.Alive())
            ClearStage();
    }

    void SetStage()
    {
        if (FindInteractableObjects.Instance.OrNone() is { } pointer)
        {
            pointer.Deselect(pointer.Selectable);
            pointer.HoverExit(pointer.Interactable);
        }
        if (startFaded && !autoPlay)
            Cover(0);
        if (allowPause)
            Run(WatchForPause());
        CameraManager.Instance.OrNone()?.HideUIWorldLayer();
        FogOfWarManager.Instance.OrNone()?.Recalculate();
        if (!displayHUD)
            hud.OrNone()?.enabled = false;
        Everybody.ForEach(entity => ShowEntity(entity, visible: false));
        if (useBlackBars)
            BlackBarsController.Instance.OrNone()?.ShowBars();
        onJustBeforeSceneStart.Raise();
    }

    IEnumerator TakeCamera()
    {
        var isCovered = hidePreCutsceneCamChanges && !startFaded;
        if (isCovered)
            yield return Wait.Seconds(darkSeconds);
        if (!cutsceneIsVideo)
            mix.OrNone()?.GameStartTransition(isCovered ? coverSeconds : 0);
        if (isCovered)
            yield return Uncover(coverSeconds);
        CutsceneCam.Instance.OrNone()?.StartCutscene();
    }

    IEnumerator PlayClip(ClipPlayer player)
    {
        if (player.DefaultClip is { } clip && !player.Plays(clip.Name))
            player.Play();
        while (player.Alive() && player.IsPlaying)
        {
            if (CameraOverride.Alive())
            {
                lastCameraOverride = (CameraOverride.LocalPosition, CameraOverride.LocalRotation);
                if (player.Time >= player.Length)
                    onLastFrameReached.Raise();
            }
            yield return null;
        }
        onLastFrameReached.Raise();
    }

    void FinishCutscene()
    {
        // A skip that was asked for in the last frame has nothing left to skip, and nobody would end it.
        skipping &= wasSkipped;
        // The last fade runs in real time, and after it nobody listens for the key.
        if (paused)
            UpdatePause();
        (sceneCompleted, isPlaying, autoPlay) = (true, false, false);
        if (useBlackBars)
            BlackBarsController.Instance.OrNone()?.HideBars();
        if (!keepUIHidden)
        {
            hud.OrNone()?.enabled = true;
            CameraManager.Instance.OrNone()?.ShowUIWorldLayer();
        }
        CutsceneManager.Instance.KeepVisionConesHidden = keepVisionHidden;
        BringEverybodyBack();
        ActorCheck();
        CutsceneOverlay.Instance.OrNone()?.UpdateSkipText(false);
        FogOfWarManager.Instance.OrNone()?.Recalculate();
        CutsceneCam.Instance.OrNone()?.EndCutscene(resetCameraPosition, resetCameraRotation, resetCameraZoom, keepCutsceneCamera);
        TarnwickCursor.isVisible = showCursor || !TarnwickCursor.StaysAwayInMenus;
        showCursor = true;
        if (!skipping)
            DoEndEvents();
    }

    void DoEndEvents()
    {
        if (recordAnalytics && cutsceneName == "")
            Log.Error($"Some analytics for cutscene on the gameobject {Name} will not be recorded as this cutscene has no name.");
        else if (recordAnalytics)
            FbAnalytics.Instance.LogEvent("SkippedCutscene", cutsceneName, wasSkipped);
        onCutsceneFinish.Raise();
        CutsceneManager.Instance.OnCutsceneFinish(this);
    }

    // Fades are the panel's routines, so that a skip can stop them all.
    static Routine? Cover(float seconds) => fadePanel.OrNone() is { } panel ? panel.Run(panel.FadeInPanel(seconds)) : null;
    static Routine? Uncover(float seconds) => fadePanel.OrNone() is { } panel ? panel.Run(panel.FadeOutPanel(seconds)) : null;
}
