/// <summary>For buttons on the screen that turn the camera.</summary>
public sealed class RotateCameraButton : Component
{
    public void RotateClockwise()
    {
        LookAtPointInputCam.Instance.RotateCameraClockwise();
        TutorialEvents.onCameraRotation.Raise();
    }

    public void RotateAntiClockwise()
    {
        LookAtPointInputCam.Instance.RotateCameraAntiClockwise();
        TutorialEvents.onCameraRotation.Raise();
    }
}
