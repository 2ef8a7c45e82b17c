namespace Engine;

/// <summary>What a surface is made of, drawn by the shader in the plane of the floor or the wall.</summary>
public enum Pattern
{
    Plain, Metal, Wood, Stone, Glass, Carpet, Tile, Panel, Soil, Snow,

    /// <summary>Floors with a second colour, "accent": honeycomb, concrete with paint marks, a grating over light, living matter.</summary>
    Comb, Deck, Grating, Creep,

    /// <summary>Walls with a second colour, "accent": a stripe, ribs over a warning band, boards below paper, a shining pipe.</summary>
    Striped, Ribbed, Wainscot, Conduit,

    /// <summary>Arrows that run along a band: "_BackgroundColour", "_FlowColour", "_FlowTime".</summary>
    Flow,

    /// <summary>Slats with arrows in "accent", along the mesh's z axis.</summary>
    Belt,

    /// <summary>From here on they shine by themselves, and lamps add nothing. Shaders/Shining names their values.</summary>
    Blast, Scanner, Hologram,
}

/// <summary>What becomes of a sprite that lies on the floor.</summary>
public enum FlatPattern
{
    Plain,

    /// <summary>Its lines are broken; the second also dots all the rest, and the third hatches it.</summary>
    Dashed, Dotted, Hatched,

    /// <summary>A wave runs out to its rim once. Shaders/ripple.fs names its values.</summary>
    Ripple,
}

/// <summary>How a surface looks: shared by all that name the same file, or a renderer's own.</summary>
public sealed class Material : IAsset<Material>
{
    /// <summary>Plain, in the colours of the mesh.</summary>
    public static readonly Material Standard = new();

    public static string Folder => "materials";

    public static Material Read(Node file)
    {
        var material = new Material
        {
            Pattern = file["pattern"].Enum(Pattern.Plain),
            FlatPattern = file["flatPattern"].Enum(FlatPattern.Plain),
            Colour = file["colour"].Colour(Colour.White),
            Gloss = file["gloss"].Float(0.2f),
            Glow = file["glow"].Float(0),
            StaysWhole = file["staysWhole"].Bool(false),
            StaysBright = file["staysBright"].Bool(false),
        };
        foreach (var (name, value) in file["colours"].Entries)
            material.Set(name, value.Colour());
        foreach (var (name, value) in file["numbers"].Entries)
            material.Set(name, value.Float());
        return material;
    }

    public Pattern Pattern { get; set; }
    public FlatPattern FlatPattern { get; set; }

    /// <summary>Multiplied with the colours of the mesh; what its opacity leaves open is seen through.</summary>
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>From 0 (chalk) to 1 (wet), where the mesh has none of its own.</summary>
    public float Gloss { get; set; } = 0.2f;

    /// <summary>Light of its own, in its colour.</summary>
    public float Glow { get; set; }

    /// <summary>Metres by which its pattern is shifted. One that is lies on the mesh and turns with it; others lie in the world.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>It doesn't open before what stays in view: the player must see it as well.</summary>
    public bool StaysWhole { get; set; }

    /// <summary>The fog may hide it, but never darkens it.</summary>
    public bool StaysBright { get; set; }

    internal bool Shines => Pattern >= Pattern.Blast;

    /// <summary>Its pattern follows the axes of each mesh, so its meshes can't be merged.</summary>
    internal bool FollowsMesh => Pattern >= Pattern.Flow || Offset != default;

    internal Dictionary<string, Colour> Colours { get; private init; } = [];
    internal Dictionary<string, float> Numbers { get; private init; } = [];

    /// <summary>A value that the shader of its pattern reads by name.</summary>
    public void Set(string name, Colour colour) => Colours[name] = colour;
    public void Set(string name, float number) => Numbers[name] = number;
    public void Set(string name, Vector4 vector) => Set(name, new Colour(vector.X, vector.Y, vector.Z, vector.W));

    /// <summary>Zeros for a name that it doesn't have.</summary>
    public Vector4 VectorOf(string name) =>
        Colours.TryGetValue(name, out var value) ? new(value.R, value.G, value.B, value.A) : default;

    public float NumberOf(string name) => Numbers.GetValueOrDefault(name);

    public Material Copy() => new()
    {
        Pattern = Pattern, FlatPattern = FlatPattern, Colour = Colour, Gloss = Gloss, Glow = Glow, Offset = Offset,
        StaysWhole = StaysWhole, StaysBright = StaysBright, Colours = new(Colours), Numbers = new(Numbers),
    };
}
