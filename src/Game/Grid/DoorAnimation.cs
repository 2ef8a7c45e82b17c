/// <summary>Slides the leaf in a line, as long as the player's side can see the door.</summary>
public sealed class DoorAnimation : Component, IDoorAnimation
{
    public bool FinishedMoving => throw new NotImplementedException();
    public void StartDoorAnimation(float speed, Vector3 target) => throw new NotImplementedException();
}
