/// <summary>Moves the leaf by clips of a state machine, which tell when they end.</summary>
public sealed class DoorAnimator : Component, IDoorAnimation
{
    public bool FinishedMoving { get; private set; }
    public void StartDoorAnimation(float speed, Vector3 target) => throw new NotImplementedException();

    /// <summary>The clips call this at their end.</summary>
    public void DoorAnimationEnd() => FinishedMoving = true;
}
