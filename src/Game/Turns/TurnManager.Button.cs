// The player ends the turn by holding a button for a while.
public sealed partial class TurnManager
{
    const float fadeSeconds = 0.5f;

    float timer;
    bool startTimer;

    /// <summary>Begins the hold that ends the turn: the button is down.</summary>
    public void StartTimer()
    {
        Log.Info("Invoking END Turn");
        endTurnBanner.OrNone()?.FadeIn(fadeSeconds);
        if (CameraManager.Instance.OrNone() is { } camera)
        {
            CameraManager.ZoomTimer = 0;
            Run(camera.FOVZoom(camera.zoomedFOV, fadeSeconds));
            camera.originalFOV = camera.zoomedFOV;
        }
        startTimer = true;
    }

    /// <summary>Breaks the hold off: the button is up.</summary>
    public void ResetTimer()
    {
        startTimer = false;
        endTurnBanner.OrNone()?.FadeOut(fadeSeconds);
        ShowTime(0);
        // Stops the zoom of the held button; the view widens again by itself.
        CameraManager.ZoomTimer = 1;
        if (CameraManager.Instance.OrNone() is { } camera)
            camera.originalFOV = camera.maxFov;
        if (LookAtPointCam.Instance.OrNone() is { } orbit)
            orbit.TargetZoom = 0;
    }

    void HoldButton()
    {
        if (!startTimer)
            return;
        ShowTime(timer + Time.Step);
        if (timer <= endtime)
            return;
        OnButtonPress();
        ResetTimer();
    }

    void ShowTime(float seconds)
    {
        timer = seconds;
        if (endTurnProgressFill.Alive())
            endTurnProgressFill.Fill = timer / endtime;
    }

    /// <summary>Ends the player's turn, unless something forbids it.</summary>
    public void OnButtonPress() => buttonPressed = !GameStateManager.IsOver && !DisableUIPassiveEffect.IsInForce;
}
