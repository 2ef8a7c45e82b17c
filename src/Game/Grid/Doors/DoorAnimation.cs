/// <summary>Slides the leaf in a line, as long as the player's side can see the door. Unseen, it is there at once.</summary>
public sealed class DoorAnimation : Component, IDoorAnimation
{
    Door? parentDoor;
    Vector3 startPos, target;
    float speed, progress;

    public bool FinishedMoving { get; private set; } = true;
    public float Length => 1 / speed;

    protected override void OnCreate() => parentDoor = Above<Door>(inactive: true);

    public void StartDoorAnimation(float speed, Vector3 target)
    {
        (this.speed, this.target) = (speed, target);
        (startPos, progress) = (Transform.LocalPosition, 0);
        FinishedMoving = false;
    }

    protected override void OnStep()
    {
        // A leaf at rest isn't touched: each touch makes everybody's sight look for walls anew.
        if (FinishedMoving)
            return;
        if (progress < 1 && speed > 0 && parentDoor.OrNone() is { state: Door.DoorState.Opening or Door.DoorState.Closing }
            && FogOfWarManager.IsDoorVisible(parentDoor!))
        {
            Transform.LocalPosition = Vector3.Lerp(startPos, target, progress);
            progress += Time.Step * speed;
            return;
        }
        Transform.LocalPosition = target;
        FinishedMoving = true;
    }
}
