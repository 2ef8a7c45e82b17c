/// <summary>Plays a movie whose end does just what skipping it does.</summary>
public sealed class IntroVideoSceneManager : Component
{
    /// <summary>Shows the movie.</summary>
    public MoviePlayer videoPlayer = null!;

    /// <summary>Leads on from the movie; its end presses it too.</summary>
    public Button skipButton = null!;

    protected override void OnFirstStep()
    {
        videoPlayer.onEnd.Add(skipButton.OnClick.Raise);
        videoPlayer.Play();
    }
}

/// <summary>Spares a camera from drawing what a cutscene's movie covers.</summary>
public sealed class ToggleCameraDuringIntroMovie : Component
{
    /// <summary>The camera, which is on while the cutscene isn't playing.</summary>
    public Camera? sceneCamera;

    /// <summary>The cutscene that shows the movie.</summary>
    public Cutscene? cutscene;

    public void SwitchOffCamera(bool staysOn) => sceneCamera.OrNone()?.enabled = staysOn;

    protected override void OnStep() => SwitchOffCamera(cutscene.OrNone() is not { isPlaying: true });
}
