/*
 * Measures distance between points, zeroing the difference along each ignored axis before taking
 * the length.
 */
namespace Tarnwick;

public static class Vector3Extensions
{
    public static float DistanceTo(this Vector3 from, Vector3 to, bool ignoreX = false, bool ignoreY = false,
        bool ignoreZ = false) =>
        ((to - from) * new Vector3(ignoreX ? 0 : 1, ignoreY ? 0 : 1, ignoreZ ? 0 : 1)).Length();
}
