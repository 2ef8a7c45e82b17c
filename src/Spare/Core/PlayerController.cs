/// <summary>Walks by the keys and looks at the pointer. Space puts up a camera, R starts the scene anew.</summary>
public sealed class PlayerController : Component
{
    const float girth = 0.4f, roomForACamera = 2;

    /// <summary>In metres a second.</summary>
    public float m_MovementSpeed = 5;

    /// <summary>About so many seconds its look lags behind the pointer.</summary>
    public float m_RotationSpeed = 0.3f;

    /// <summary>The template of the camera that Space puts up.</summary>
    public SceneObject? m_CameraPrefab;

    float m_LookAngle, m_AngleVelocity;

    protected override void OnStep()
    {
        if (QUON.Utils.RaycastHelper.ScreenRaycastUnderMouse(out var hit))
            TurnTo(hit.Point);
        Walk(Vector3.UnitX * Axis(Key.D, Key.Right, Key.A, Key.Left));
        Walk(Vector3.UnitZ * Axis(Key.W, Key.Up, Key.S, Key.Down));
        if (Input.Pressed(Key.Space)
            && !Physics.Ray(Transform.Position, Transform.Forward, out _, roomForACamera, Layers.Mask("Default")))
            m_CameraPrefab.OrNone()?.Copy((Transform.Position + Transform.Forward) with { Y = 0 }, Transform.Rotation);
        if (Input.Pressed(Key.R))
            Scenes.LoadAsync(Scenes.Active.Name);
    }

    static float Axis(Key more, Key orMore, Key less, Key orLess) =>
        (Input.Held(more) || Input.Held(orMore) ? 1 : 0) - (Input.Held(less) || Input.Held(orLess) ? 1 : 0);

    void TurnTo(Vector3 point)
    {
        var goal = m_LookAngle + Maths.FloorAngle(Transform.Forward, point - Transform.Position);
        m_LookAngle = Maths.Damp(m_LookAngle, goal, ref m_AngleVelocity, m_RotationSpeed, Time.Step);
        Transform.Rotation = Maths.Yaw(m_LookAngle);
    }

    /// <summary>One axis at a time, so that it slides along walls.</summary>
    void Walk(Vector3 direction)
    {
        var step = m_MovementSpeed * Time.Step;
        var hip = Transform.Position + girth * Vector3.UnitY;
        if (direction != Vector3.Zero && !Physics.Ray(hip, direction, out _, step + girth))
            Transform.Position += direction * step;
    }
}
