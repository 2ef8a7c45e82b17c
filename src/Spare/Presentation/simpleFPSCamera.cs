/// <summary>For trying out effects: the mouse turns the camera and its parent, the keys walk, Shift slows the time.</summary>
public sealed class simpleFPSCamera : Component
{
    const float stride = 0.1f, slowMotion = 0.2f;

    /// <summary>How much the mouse turns the camera, sideways and up.</summary>
    public Vector2 sensitivity = Vector2.One;

    /// <summary>How fast the keys move the camera, sideways and forwards.</summary>
    public Vector2 speed = Vector2.One;

    /// <summary>Degrees that the camera can look down, and up.</summary>
    public float minimumY = 60, maximumY = 60;

    float rotationY;

    protected override void OnStep()
    {
        if (Object.Parent.OrNone()?.Transform.OrNone() is not { } body)
            return;
        rotationY = Math.Clamp(rotationY + Input.Axis("Mouse Y") * sensitivity.Y, -minimumY, maximumY);
        Transform.LocalAngles = new(-rotationY, 0, 0);
        body.LocalAngles = new(0, body.LocalAngles.Y + Input.Axis("Mouse X") * sensitivity.X, 0);
        body.Position += (body.Forward * Input.Axis("Vertical") * speed.Y + body.Right * Input.Axis("Horizontal") * speed.X) * stride;
        Shift(Key.LeftShift, slowMotion, "shift");
        Shift(Key.RightShift, 1, "unshift");
    }

    static void Shift(Key key, float timeScale, string line)
    {
        if (!Input.Pressed(key))
            return;
        Time.Scale = timeScale;
        Log.Info(line);
    }
}
