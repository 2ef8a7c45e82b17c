namespace Engine;

/// <summary>From a point along a direction of length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    public Vector3 At(float distance) => From + Direction * distance;

    /// <summary>Where the ray meets the level plane at a height; none when it runs along it or away from it.</summary>
    public Vector3? AtHeight(float height)
    {
        var distance = (height - From.Y) / Direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
    }
}
