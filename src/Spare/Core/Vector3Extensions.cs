/*
 * Works on copies: a vector is passed by value, so each method leaves the caller's own as it was
 * and returns the changed one. A call such as v.SetX(3) has no effect unless its result is used.
 */
namespace QUON.Utils;

/// <summary>Points with one or two of their numbers changed.</summary>
public static class Vector3Extensions
{
    /// <summary>
    /// The named numbers come from the second vector, the third stays: (1, 2, 3) with (7, 8, 9)
    /// gives (7, 8, 3).
    /// </summary>
    public static Vector3 CopyXY(this Vector3 v, Vector3 from) => v with { X = from.X, Y = from.Y };
    public static Vector3 CopyXZ(this Vector3 v, Vector3 from) => v with { X = from.X, Z = from.Z };
    public static Vector3 CopyYZ(this Vector3 v, Vector3 from) => v with { Y = from.Y, Z = from.Z };

    public static Vector3 AddX(this Vector3 v, float amount) => v with { X = v.X + amount };
    public static Vector3 AddY(this Vector3 v, float amount) => v with { Y = v.Y + amount };
    public static Vector3 AddZ(this Vector3 v, float amount) => v with { Z = v.Z + amount };

    /// <summary>
    /// Multiplies number by number: (1, 2, 3) by 2, 0 and -1 gives (2, 0, -3).
    /// </summary>
    public static Vector3 Scale(this Vector3 v, float x, float y, float z) => v * new Vector3(x, y, z);
    public static Vector3 ScaleX(this Vector3 v, float factor) => v with { X = v.X * factor };
    public static Vector3 ScaleY(this Vector3 v, float factor) => v with { Y = v.Y * factor };
    public static Vector3 ScaleZ(this Vector3 v, float factor) => v with { Z = v.Z * factor };

    public static Vector3 SetX(this Vector3 v, float value) => v with { X = value };
    public static Vector3 SetY(this Vector3 v, float value) => v with { Y = value };
    public static Vector3 SetZ(this Vector3 v, float value) => v with { Z = value };

    public static Vector3 SwapXY(this Vector3 v) => new(v.Y, v.X, v.Z);
    public static Vector3 SwapYZ(this Vector3 v) => new(v.X, v.Z, v.Y);
    public static Vector3 SwapXZ(this Vector3 v) => new(v.Z, v.Y, v.X);

    /// <summary>
    /// Mirrors the point through the plane where that number is 0.
    /// </summary>
    public static Vector3 InvertX(this Vector3 v) => v with { X = -v.X };
    public static Vector3 InvertY(this Vector3 v) => v with { Y = -v.Y };
    public static Vector3 InvertZ(this Vector3 v) => v with { Z = -v.Z };
}
