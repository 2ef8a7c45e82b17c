/// <summary>Moves the leaf by clips of a state machine, which tell when they end.</summary>
public sealed class DoorAnimator : Component, IDoorAnimation
{
    Door? parentDoor;
    Animator? doorAnimator_;

    public bool FinishedMoving { get; private set; }
    public float Length => doorAnimator_.OrNone()?.StateOf().Length ?? 0;

    protected override void OnCreate()
    {
        parentDoor = Above<Door>(inactive: true);
        doorAnimator_ = Below<Animator>();
    }

    /// <summary>The clips have their own speed, and know where the leaf goes.</summary>
    public void StartDoorAnimation(float speed, Vector3 target)
    {
        FinishedMoving = false;
        doorAnimator_.OrNone()?.SetBool("DoorOpen",
            parentDoor.OrNone() is { state: Door.DoorState.Opening or Door.DoorState.Open });
    }

    /// <summary>The clips call this at their end.</summary>
    public void DoorAnimationEnd() => FinishedMoving = true;
}
