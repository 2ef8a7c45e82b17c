/// <summary>Spins its object about its own axes.</summary>
public sealed class SpinMeRightRoundBaby : Component
{
    /// <summary>How fast the object spins about each axis, in degrees a second.</summary>
    public Vector3 rotationSpeed = Vector3.One;

    /// <summary>The axes about which the object spins.</summary>
    [GameSave] public bool rotateXAxis, rotateYAxis, rotateZAxis;

    public void SetXRotate(bool _rotate) => rotateXAxis = _rotate;
    public void SetYRotate(bool _rotate) => rotateYAxis = _rotate;
    public void SetZRotate(bool _rotate) => rotateZAxis = _rotate;

    protected override void OnStep()
    {
        var turn = rotationSpeed * new Vector3(rotateXAxis ? 1 : 0, rotateYAxis ? 1 : 0, rotateZAxis ? 1 : 0) * Time.Step;
        if (turn != Vector3.Zero)
            Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Maths.FromAngles(turn));
    }
}
