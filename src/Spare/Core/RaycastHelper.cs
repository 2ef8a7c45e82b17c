namespace QUON.Utils;

/// <summary>What lies under a point of the screen, seen by the main camera.</summary>
public static class RaycastHelper
{
    const int allButTheLast = int.MaxValue;

    public static bool ScreenRaycast(Vector2 point, out RayHit hit, int mask = allButTheLast)
    {
        hit = default;
        return Camera.Main.OrNone()?.RayAt(point) is { } ray && Physics.Ray(ray.From, ray.Direction, out hit, mask: mask);
    }

    public static bool ScreenRaycastUnderMouse(out RayHit hit, int mask = allButTheLast) =>
        ScreenRaycast(Input.Pointer, out hit, mask);

    /// <summary>Where the floor is seen; the origin when it isn't.</summary>
    public static Vector3 GetPositionAtGround(Vector2 point) =>
        Camera.Main.OrNone()?.RayAt(point).AtHeight(0) is { } seen ? seen with { Y = 0 } : Vector3.Zero;
}
