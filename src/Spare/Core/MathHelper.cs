namespace QUON.Utils;

public static class MathHelper
{
    /// <summary>The destination, moved back toward the origin.</summary>
    public static Vector3 GetAwayPosition(Vector3 origin, Vector3 destination, float distance) =>
        destination - Maths.Normalise(destination - origin) * distance;

    /// <summary>How far a ball must be away to fill the view.</summary>
    public static float DistanceToView(Camera camera, float radius) =>
        radius / MathF.Sin(camera.FieldOfView / 2 / Maths.DegreesPerRadian);

    public static bool IsValueInRange(int value, int min, int max) => value >= min && value <= max;

    /// <summary>Degrees of the way from one point to another, as seen from the front: 0 is right, 90 is up.</summary>
    public static float AngleBetween(Vector3 a, Vector3 b) => MathF.Atan2(b.Y - a.Y, b.X - a.X) * Maths.DegreesPerRadian;

    /// <summary>Seen from the front; boxes that only touch don't.</summary>
    public static bool AreOverlapping(Bounds a, Bounds b) =>
        a.Low.X < b.High.X && b.Low.X < a.High.X && a.Low.Y < b.High.Y && b.Low.Y < a.High.Y;

    /// <summary>Seen from the front; 0 inside.</summary>
    public static float DistanceFromRect(Vector3 point, Bounds rect) =>
        point.DistanceTo(Vector3.Clamp(point, rect.Low, rect.High), ignoreZ: true);

    /// <summary>The angle is brought one turn nearer first when it lies more than one away.</summary>
    public static float ClampAngle(float angle, float min, float max) =>
        Math.Clamp(angle < -360 ? angle + 360 : angle > 360 ? angle - 360 : angle, min, max);
}
