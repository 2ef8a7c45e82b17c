/// <summary>Turns what stands in the world toward the camera, after all that follows somebody has moved and turned.</summary>
[StepOrder(1)]
public sealed class Billboard : Component
{
    /// <summary>Above 0 it keeps its size however far the camera is: so many units of a screen to its own.</summary>
    public float pixelsPerUnit;

    Quaternion faced;
    int facedAt = -1;

    protected override void OnFirstStep() => Face();
    protected override void OnLateStep() => Face();

    void Face()
    {
        if (Camera.Main.OrNone() is not { } eye)
            return;
        if (pixelsPerUnit > 0)
            KeepSize(eye);
        var turn = BillBoardTransform.Instance.OrNone() is { } model
            ? Maths.Look(model.Transform.Forward) : eye.Transform.Rotation;
        // Turning it makes all that stands on it work out its place anew.
        if (turn == faced && Transform.Version == facedAt)
            return;
        Transform.Rotation = faced = turn;
        facedAt = Transform.Version;
    }

    void KeepSize(Camera eye)
    {
        var away = Vector3.Dot(Transform.Position - eye.Transform.Position, eye.Transform.Forward);
        var scale = eye.HeightSeen(away) / Screen.Height * Screen.Scale * pixelsPerUnit;
        if (scale > 0 && scale != Transform.LocalScale.X)
            Transform.LocalScale = new(scale);
    }
}

/// <summary>Where there is one, billboards face its way and not the camera's.</summary>
public sealed class BillBoardTransform : Component
{
    public static BillBoardTransform? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;
}
