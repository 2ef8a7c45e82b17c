namespace Engine;

/// <summary>The flat shapes of another picture within a <see cref="Sprite"/>, at any place and size.</summary>
sealed class Inset
{
    readonly FlatShape[] shapes = [];
    readonly Vector2 at, ownMiddle;
    readonly float shrink;

    /// <summary>{ picture: pictures/items/Flask, at: [50, 40], size: 60, colour: ffd24a }</summary>
    public Inset(Node node, Colour colour, Vector2 middle)
    {
        (at, shrink) = (node["at"].Vector2(middle), 100 / MathF.Max(node["size"].Float(100), 1));
        var (address, paint) = (node["picture"].Text(), node["colour"].Colour(colour));
        if (!Content.Has(address) || AssetKind.Of(address)?.Folder != Sprite.Folder)
        {
            node["picture"].Unknown("picture", address, Content.In(Sprite.Folder));
            return;
        }
        var file = Content.Read(address);
        var size = Sprite.SizeOf(file);
        ownMiddle = new(50 * size.X / size.Y, 50);
        shapes = [.. file["shapes"].Items.Select(shape => FlatShape.Read(shape, paint, ownMiddle))];
    }

    /// <summary>
    /// The colour at a point once the other picture is laid over what is there. What that cuts out is taken only from itself.
    /// </summary>
    public Vector4 Over(Vector4 below, Vector2 point, float pixel)
    {
        var offset = (point - at) * shrink;
        if (MathF.Abs(offset.X) > ownMiddle.X || MathF.Abs(offset.Y) > ownMiddle.Y)
            return below;
        var sum = Vector4.Zero;
        foreach (var shape in shapes)
            sum = shape.Over(sum, ownMiddle + offset, pixel * shrink);
        return below * (1 - sum.W) + sum;
    }
}
