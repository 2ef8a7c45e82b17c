/// <summary>Goes off when the player turns the camera.</summary>
public sealed class CameraRotationTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onCameraRotation, SetOffUnlessSpent);
}
