/// <summary>Follows something from above, at its own height.</summary>
public sealed class CameraController : Component
{
    /// <summary>What it follows.</summary>
    public Transform? m_Target;

    /// <summary>About so many seconds it lags behind.</summary>
    public float m_SmoothTime = 0.3f;

    Vector3 m_Velocity;

    protected override void OnStep()
    {
        if (m_Target.Alive())
            Transform.Position = Maths.Damp(Transform.Position, m_Target.Position with { Y = Transform.Position.Y },
                ref m_Velocity, m_SmoothTime, Time.Step);
    }
}
