/// <summary>Spins its object about its own axes.</summary>
public sealed class SpinMeRightRoundBaby : Component
{
    /// <summary>How fast the object spins about each axis, in degrees a second.</summary>
    public Vector3 rotationSpeed = Vector3.One;

    /// <summary>The axes about which the object spins.</summary>
    [GameSave] public bool rotateXAxis, rotateYAxis, rotateZAxis;

    public void SetXRotate(bool rotate) => rotateXAxis = rotate;
    public void SetYRotate(bool rotate) => rotateYAxis = rotate;
    public void SetZRotate(bool rotate) => rotateZAxis = rotate;

    protected override void OnStep()
    {
        var turn = rotationSpeed * new Vector3(rotateXAxis ? 1 : 0, rotateYAxis ? 1 : 0, rotateZAxis ? 1 : 0) * Time.Step;
        if (turn != Vector3.Zero)
            Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Maths.FromAngles(turn));
    }
}
