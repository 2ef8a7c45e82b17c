/// <summary>Looks at a point on the floor that keys move, the wheel comes nearer to, and the mouse turns around.</summary>
public sealed class StageCamera : Component
{
    /// <summary>How it is moved: "Pan Up", "Pan Down", "Pan Left", "Pan Right", "Turn Left", "Turn Right", "Hold To Turn".</summary>
    public ActionSet? controls;

    /// <summary>The point that it looks at.</summary>
    public Vector3 focus;

    /// <summary>Metres from there, and the nearest and farthest it goes.</summary>
    public float distance = 9;
    public Vector2 zoom = new(3, 16);

    /// <summary>Degrees down, and clockwise from north.</summary>
    public float pitch = 48;
    public float yaw = -28;

    Vector3 shownFocus;
    float shownDistance, shownYaw, shownPitch;

    protected override void OnCreate()
    {
        (shownFocus, shownDistance, shownYaw, shownPitch) = (focus, distance, yaw, pitch);
        Show();
    }

    protected override void OnLateStep()
    {
        if (controls is { } set)
            Listen(set);
        // The same glide at any frame rate.
        var share = 1 - MathF.Exp(-10 * Time.RealStep);
        shownFocus = Vector3.Lerp(shownFocus, focus, share);
        shownDistance += (distance - shownDistance) * share;
        shownYaw += (yaw - shownYaw) * share;
        shownPitch += (pitch - shownPitch) * share;
        Show();
    }

    void Listen(ActionSet set)
    {
        var pan = new Vector3(set["Pan Right"].Value - set["Pan Left"].Value, 0, set["Pan Up"].Value - set["Pan Down"].Value);
        focus += Vector3.Transform(pan, Maths.Yaw(shownYaw)) * (distance * 0.8f * Time.RealStep);
        yaw += (set["Turn Right"].Value - set["Turn Left"].Value) * 120 * Time.RealStep;
        if (!Interface.IsPointerOver)
            distance = Math.Clamp(distance * MathF.Pow(0.9f, Input.Wheel), zoom.X, zoom.Y);
        if (!set["Hold To Turn"].Held)
            return;
        yaw += Input.PointerMove.X * 0.3f;
        pitch = Math.Clamp(pitch - Input.PointerMove.Y * 0.3f, 10, 85);
    }

    void Show()
    {
        Transform.Rotation = Maths.FromAngles(new(shownPitch, shownYaw, 0));
        Transform.Position = shownFocus - Transform.Forward * shownDistance;
    }
}
