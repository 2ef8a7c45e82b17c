namespace Tarnwick;

/// <summary>Values brought to the nearest allowed one.</summary>
public static class MathUtil
{
    /// <summary>The nearest multiple of the step; halfway, the even one.</summary>
    public static float Round(float value, float step) => MathF.Round(value / step) * step;

    /// <summary>The nearest of the choices, the first of two as near; 0 when there is no choice.</summary>
    public static float GetClosest(float value, IEnumerable<float> choices) =>
        choices.Lowest(choice => MathF.Abs(choice - value));

    /// <summary>A point of the curve from the first to the last point, drawn toward the middle one.</summary>
    public static Vector3 Bez2(Vector3 first, Vector3 middle, Vector3 last, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(Vector3.Lerp(first, middle, t), Vector3.Lerp(middle, last, t), t);
    }

    /// <summary>Turns an object on the spot until it faces another, by so many degrees a second.</summary>
    public static IEnumerator FaceTargetAroundYAxis(SceneObject turning, SceneObject target, float speed)
    {
        var transform = turning.Transform;
        var angle = Maths.FloorAngle(transform.Forward, target.Transform.Position - transform.Position);
        var goal = Maths.Yaw(transform.Angles.Y + angle);
        while (turning.Alive())
        {
            transform.Rotation = Maths.RotateToward(transform.Rotation, goal, speed * Time.Step);
            if (Maths.Angle(transform.Rotation, goal) < 0.1f)
            {
                transform.Rotation = goal;
                yield break;
            }
            yield return null;
        }
    }
}
