namespace Engine;

/// <summary>A colour of four floats; a channel above 1 is a glow that the screen clamps.</summary>
public record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>As a rich text writes it: two digits each for red, green, blue and opacity.</summary>
    public readonly string Hex => string.Concat(new[] { R, G, B, A }.Select(part => $"{Maths.Round(Math.Clamp(part, 0, 1) * 255):X2}"));

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Colour Lerp(Colour from, Colour to, float share) =>
        new(from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share,
            from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);
}
