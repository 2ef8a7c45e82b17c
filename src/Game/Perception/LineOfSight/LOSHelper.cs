namespace LOS;

/// <summary>How fine the mask and the sources' rows of depths are.</summary>
public enum LOSQualityLevel { Low, Medium, High }

/// <summary>The geometry of sources and of the camera that shows them.</summary>
public static class LOSHelper
{
    const int LargestRow = 4096;

    /// <summary>A ray ends this far before its point, or what it looks for would stop it.</summary>
    const float Clearance = 0.1f, ShortestRay = 0.00001f;

    /// <summary>Of a picture, clockwise from the upper left.</summary>
    static readonly Vector2[] corners = [new(-1, 1), new(1, 1), new(1, -1), new(-1, -1)];

    public static int CalculateRTSize(int size, LOSQualityLevel quality) => quality switch
    {
        LOSQualityLevel.Low => size / 2,
        LOSQualityLevel.High => Math.Min(size * 2, LargestRow),
        _ => size,
    };

    /// <summary>It draws nothing, and is as wide as its field of view whatever the window's shape.</summary>
    public static void InitSourceCamera(Camera camera) =>
        (camera.enabled, camera.Orthographic, camera.Aspect) = (false, false, 1);

    /// <summary>The box around the eye and the corners of the far end of its view.</summary>
    public static Bounds CalculateSourceBounds(Camera camera)
    {
        var (eye, lens) = (camera.Transform, camera.Projection);
        var bounds = new Bounds(eye.Position, eye.Position);
        foreach (var corner in corners)
            bounds = bounds.With(eye.Position
                + (eye.Forward + eye.Right * corner.X / lens.M11 + eye.Up * corner.Y / lens.M22) * camera.Far);
        return bounds;
    }

    /// <summary>A row for each corner of the picture: origin + ray × depth is the point of the world that lies there.</summary>
    public static (Matrix4x4 Rays, Matrix4x4 Origins) CalculateViewVectors(Camera camera)
    {
        Matrix4x4.Invert(camera.View, out var toWorld);
        var (lens, rays, origins) = (camera.Projection, new Matrix4x4(), new Matrix4x4());
        for (var i = 0; i < corners.Length; i++)
        {
            // Without perspective the corners differ in where they start; with it, in where they point.
            var aside = corners[i] / new Vector2(lens.M11, lens.M22);
            rays[i] = Vector4.Transform(new Vector4(aside * lens.M34, 1, 0), toWorld);
            origins[i] = Vector4.Transform(new Vector4(aside * lens.M44, 0, 1), toWorld);
        }
        return (rays, origins);
    }

    /// <summary>The source is on screen, has the box in its view, and a free line to it.</summary>
    public static bool CheckBoundsVisibility(LOSSource source, Bounds box, int layerMask) =>
        source.IsVisible && source.SourceCamera.OrNone() is { } camera && source.FrustumPlanes.Takes(box)
        && CheckRayCast(camera, box, camera.Far, layerMask);

    public static bool CheckRayCast(Camera camera, Bounds box, float maxDistance, int layerMask)
    {
        var eye = camera.Transform.Position;
        return CheckRayConnect(box.Centre, eye, maxDistance, layerMask) || CheckRayConnect(box.High, eye, maxDistance, layerMask)
            || CheckRayConnect(box.Low, eye, maxDistance, layerMask);
    }

    public static bool CheckRayConnect(Vector3 point, Vector3 eye, float maxDistance, int layerMask)
    {
        var way = point - eye;
        return way.LengthSquared() < maxDistance * maxDistance
            && !Physics.Ray(eye, way, out _, MathF.Max(way.Length() - Clearance, ShortestRay), layerMask);
    }
}
