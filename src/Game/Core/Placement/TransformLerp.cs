namespace Tarnwick;

/// <summary>Keeps its object on the line between two others.</summary>
public class TransformLerp : Component
{
    public Transform? point1;
    public Transform? point2;

    /// <summary>0 at the first point, 1 at the second.</summary>
    public float ratio;

    protected override void OnLateStep()
    {
        if (point1.Alive() && point2.Alive())
            Transform.Position = Vector3.Lerp(point1.Position, point2.Position, Math.Clamp(ratio, 0, 1));
    }
}
