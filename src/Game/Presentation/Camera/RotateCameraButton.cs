/// <summary>Lets buttons on the screen turn the camera.</summary>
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
