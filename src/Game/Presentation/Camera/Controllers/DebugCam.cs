/// <summary>
/// Flies freely, for whoever works on a level: hold the right button to look around, and W, A, S, D, Q and E to move.
/// </summary>
public sealed class DebugCam : CameraControlBase
{
    static readonly (Key Key, Vector3 Way)[] ways =
    [
        (Key.W, Vector3.UnitZ), (Key.S, -Vector3.UnitZ), (Key.D, Vector3.UnitX), (Key.A, -Vector3.UnitX),
        (Key.E, Vector3.UnitY), (Key.Q, -Vector3.UnitY),
    ];

    /// <summary>How fast the camera sets off, in metres a second.</summary>
    public float normalSpeed = 10;

    /// <summary>How many times as fast the camera flies with Shift.</summary>
    public float fastMultiplier = 2.5f;

    /// <summary>How much faster the camera gets in a second, in metres a second.</summary>
    public float acceleration = 2;

    /// <summary>A way of the pointer across the whole screen turns the camera by a fiftieth of it, in degrees.</summary>
    public float rotationSpeed = 10;

    float currentSpeed;

    public override void OnUpdate(CameraData data)
    {
        data.position = manager.oldPosition;
        data.rotation = manager.oldRotation;
        if (Input.Held(Key.MouseRight))
        {
            data.position += Vector3.Transform(Fly(), data.rotation);
            data.rotation = LookAround(data.rotation);
        }
        data.audioPosition = data.position;
    }

    Vector3 Fly()
    {
        var way = Vector3.Zero;
        foreach (var (key, direction) in ways)
            if (Input.Held(key))
                way += direction;
        currentSpeed = way == Vector3.Zero ? 0 : MathF.Max(currentSpeed, normalSpeed) + Time.RealStep * acceleration;
        var isFast = Input.Held(Key.LeftShift) || Input.Held(Key.RightShift);
        return way * (currentSpeed * (isFast ? fastMultiplier : 1) * Time.RealStep);
    }

    Quaternion LookAround(Quaternion rotation)
    {
        var turn = Input.PointerMove / new Vector2(Screen.Width, Screen.Height) * (rotationSpeed * Time.FixedStep);
        return Quaternion.Normalize(Maths.Yaw(turn.X) * rotation * Maths.FromAngles(new(-turn.Y, 0, 0)));
    }
}
