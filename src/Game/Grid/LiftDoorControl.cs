/// <summary>Slides the leaves of a lift's doors up and down.</summary>
public sealed class LiftDoorControl : GameBehaviour
{
    public List<Transform> upperDoors = [];
    public List<Transform> lowerDoors = [];

    /// <summary>The height in the world at which an upper leaf is open; closed is 0.</summary>
    public float upperOpenY = 0.22f;
    public float lowerOpenY = -1.18f;

    [GameSave] public bool opened;

    public void OpenLiftDoors() => throw new NotImplementedException();
    public void CloseLiftDoors() => throw new NotImplementedException();
}
