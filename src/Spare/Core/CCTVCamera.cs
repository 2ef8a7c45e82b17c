/// <summary>Sweeps from side to side, and rests at each.</summary>
public sealed class CCTVCamera : Component
{
    /// <summary>Degrees to either side.</summary>
    public float m_MaxAngle = 45;

    /// <summary>At 1, there and back takes a little over six seconds.</summary>
    public float m_Speed = 1;

    double start;

    protected override void OnFirstStep() => start = Time.Now;

    protected override void OnStep() => Transform.LocalRotation =
        Maths.Yaw(Math.Clamp(1.5f * MathF.Sin((float)(Time.Now - start) * m_Speed), -1, 1) * m_MaxAngle);
}
