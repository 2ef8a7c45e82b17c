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
