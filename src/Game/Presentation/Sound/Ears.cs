/// <summary>Keeps the player's ears where the camera looks: at its eye, a zoom would turn the battle down.</summary>
public sealed class Ears : Component
{
    public LookAtPointCam lookAtPointCam = null!;

    protected override void OnLateStep() => Transform.Position = lookAtPointCam.LookAtPoint;
}
