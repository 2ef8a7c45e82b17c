namespace Engine;

/// <summary>
/// Shows a picture in the world, a metre high at scale 1. It stands upright and faces south; turned by [90, 0, 0] it lies
/// on the floor with its upper edge to the north.
/// </summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>The picture that it shows.</summary>
    public Sprite? Sprite;

    private protected override Bounds? LocalBounds =>
        Sprite is { } sprite ? new(new(-Half(sprite), 0), new(Half(sprite), 0)) : null;

    private protected override float Enter(Vector3 from, Vector3 direction)
    {
        var share = -from.Z / direction.Z;
        var aside = Vector2.Abs((from + share * direction).AsVector2()) - Half(Sprite!);
        return share >= 0 && aside.X <= 0 && aside.Y <= 0 ? share : float.PositiveInfinity;
    }

    internal static Vector2 Half(Sprite sprite) => new Vector2((float)sprite.Width / sprite.Height, 1) / 2;
}
