namespace Engine;

/// <summary>What a surface is drawn with.</summary>
public enum Pattern { Plain, Metal, Wood, Stone, Glass, Carpet, Tile }

/// <summary>How a surface looks: shared by all that name the same file, or a renderer's own.</summary>
public sealed class Material
{
    public static readonly Material Standard = new();

    /// <summary>Drawn in the plane of the floor, with a thin groove on the edge of each cell.</summary>
    public Pattern Pattern { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>From 0 (chalk) to 1 (wet), for meshes that bring no gloss of their own.</summary>
    public float Gloss { get; set; } = 0.2f;

    /// <summary>Light of its own, in its colour.</summary>
    public float Glow { get; set; }
}
