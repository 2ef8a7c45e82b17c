namespace Engine;

/// <summary>What a solid is covered with: a colour, perhaps another where it faces up, perhaps veins in a third.</summary>
sealed record Paint(Vector3 Colour, Vector3 Back, Vector3 Veins, float VeinWidth, float Gloss, float Glow)
{
    public static readonly Paint Default = new(Vector3.One, Vector3.One, Vector3.One, 0, 0.25f, 0);

    /// <summary>What a hard shape's colour turns into towards its tip, so that plates stand out from those below them.</summary>
    public Vector3? Tip { get; init; }

    public static Paint Read(Node node)
    {
        static Vector3 Rgb(Colour colour) => new(colour.R, colour.G, colour.B);
        if (!node.IsMap)
            return Default with { Colour = Rgb(node.Colour()), Back = Rgb(node.Colour()) };
        var colour = node["is"].Colour();
        return new(
            Rgb(colour), Rgb(node["back"].Colour(colour)), Rgb(node["veins"].Colour(colour)),
            node["veins"].Exists ? node["veinWidth"].Float(0.05f) : 0, node["gloss"].Float(0.25f), node["glow"].Float(0))
        {
            Tip = node["tip"].Exists ? Rgb(node["tip"].Colour()) : null,
        };
    }

    public Vector3 At(Vector3 p, Shell.Facet facet) =>
        Tip is { } tip ? Vector3.Lerp(At(p, facet.Normal), tip, Smooth(0.35f, 1.05f, facet.Along)) : At(p, facet.Normal);

    public Vector3 At(Vector3 p, Vector3 normal)
    {
        var colour = Vector3.Lerp(Colour, Back, Smooth(0, 0.85f, normal.Y));
        if (VeinWidth == 0)
            return colour;
        // A curved lattice that cuts a skin in bands and blots, the same on both sides.
        p = (p with { X = MathF.Abs(p.X) }) / VeinWidth;
        var lattice = MathF.Sin(p.X) * MathF.Cos(p.Y) + MathF.Sin(p.Y) * MathF.Cos(p.Z) + MathF.Sin(p.Z) * MathF.Cos(p.X);
        return Vector3.Lerp(colour, Veins, Smooth(0.45f, 0.75f, lattice));
    }

    static float Smooth(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
