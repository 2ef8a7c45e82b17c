namespace Engine;

/// <summary>One shape of a <see cref="Sprite"/>: a disc, a box, an area with corners, or a line through points.</summary>
sealed class FlatShape
{
    readonly Func<Vector2, float> distance;
    readonly Vector4 colour;
    readonly float width, soft;
    readonly Matrix3x2[] turns;
    readonly bool cut;

    FlatShape(Node node, Func<Vector2, float> distance, Colour colour, Vector2 middle)
    {
        this.distance = distance;
        this.colour = new(colour.R, colour.G, colour.B, colour.A);
        width = node["width"].Float(node["line"].Exists ? 4 : 0);
        soft = node["soft"].Float(0);
        var around = Math.Max(node["around"].Int(1), 1);
        turns = [.. Enumerable.Range(0, around).Select(i => Matrix3x2.CreateRotation(MathF.Tau * i / around, middle))];
        cut = node["cut"].Bool(false);
    }

    /// <summary>
    /// With a width only the outline is drawn; soft blurs the edge; around repeats the shape in a circle; cut takes it
    /// out of what is there.
    /// </summary>
    public static FlatShape Read(Node node, Colour colour, Vector2 middle)
    {
        var paint = node["colour"].Colour(colour);
        var size = node["size"].IsList ? node["size"].Vector2() : new Vector2(node["size"].Float(100));
        Func<Vector2, float> distance =
            node["line"].Exists ? Line(Points(node["line"]))
            : node["area"].Exists ? Area(Points(node["area"]))
            : node["box"].Exists ? Box(node["box"].Vector2(), size / 2, node["round"].Float(0))
            : Disc(node["disc"].Vector2(), size / 2);
        return new(node, distance, paint, middle);
    }

    /// <summary>The colour at a point once this shape is laid over what is there.</summary>
    public Vector4 Over(Vector4 below, Vector2 point, float pixel)
    {
        var outside = float.MaxValue;
        foreach (var turn in turns)
            outside = MathF.Min(outside, distance(Vector2.Transform(point, turn)));
        if (width > 0)
            outside = MathF.Abs(outside) - width / 2;
        var share = Math.Clamp(0.5f - outside / MathF.Max(pixel, soft), 0, 1);
        if (soft > pixel)
            share *= share * (3 - 2 * share);
        if (cut)
            return below * (1 - share);
        var opacity = colour.W * share;
        return below * (1 - opacity) + (colour with { W = 1 }) * opacity;
    }

    static Vector2[] Points(Node list) => [.. list.Items.Select(point => point.Vector2())];

    static Func<Vector2, float> Disc(Vector2 centre, Vector2 radii) => p =>
    {
        var q = (p - centre) / radii;
        var slope = (q / radii).Length();
        return slope < 1e-6f ? -MathF.Min(radii.X, radii.Y) : q.Length() * (q.Length() - 1) / slope;
    };

    static Func<Vector2, float> Box(Vector2 centre, Vector2 half, float round) => p =>
    {
        var q = Vector2.Abs(p - centre) - half + new Vector2(round);
        return Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - round;
    };

    static Func<Vector2, float> Line(Vector2[] points) => p =>
    {
        var nearest = float.MaxValue;
        for (var i = 0; i + 1 < points.Length; i++)
            nearest = MathF.Min(nearest, ToPart(p, points[i], points[i + 1]));
        return nearest;
    };

    static Func<Vector2, float> Area(Vector2[] corners) => p =>
    {
        var nearest = float.MaxValue;
        var inside = false;
        for (int i = 0, last = corners.Length - 1; i < corners.Length; last = i++)
        {
            Vector2 a = corners[last], b = corners[i];
            nearest = MathF.Min(nearest, ToPart(p, a, b));
            if (a.Y > p.Y != b.Y > p.Y && p.X < a.X + (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside ? -nearest : nearest;
    };

    static float ToPart(Vector2 p, Vector2 a, Vector2 b)
    {
        var way = b - a;
        var t = Math.Clamp(Vector2.Dot(p - a, way) / MathF.Max(way.LengthSquared(), 1e-9f), 0, 1);
        return Vector2.Distance(p, a + way * t);
    }
}
