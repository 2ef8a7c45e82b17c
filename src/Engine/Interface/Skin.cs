namespace Engine;

/// <summary>
/// How a panel looks: an area with round corners, a line within its edge and a soft shadow. It is drawn anew for every
/// size, so it stays sharp. Lengths are in canvas units.
/// </summary>
public sealed class Skin : IAsset<Skin>
{
    public static string Folder => "skins";

    /// <summary>The area's colour at its upper edge.</summary>
    public Colour Upper { get; private init; }

    /// <summary>The area's colour at its lower edge.</summary>
    public Colour Lower { get; private init; }

    /// <summary>The radius of each corner, clockwise from the upper left.</summary>
    public Vector4 Round { get; private init; }

    public float Line { get; private init; }
    public Colour LineColour { get; private init; }

    public float Shadow { get; private init; }
    public Colour ShadowColour { get; private init; }

    public static Skin Read(Node file)
    {
        Node colour = file["colour"], round = file["round"], line = file["line"], shadow = file["shadow"];
        var upper = colour.IsMap ? colour["upper"].Colour() : colour.Colour(Colour.Clear);
        return new()
        {
            Upper = upper,
            Lower = colour.IsMap ? colour["lower"].Colour() : upper,
            Round = round.IsList ? round.Vector4() : new(round.Float(0)),
            Line = line["width"].Float(0),
            LineColour = line["colour"].Colour(Colour.White),
            Shadow = shadow["width"].Float(0),
            ShadowColour = shadow["colour"].Colour(new Colour(0, 0, 0, 0.5f)),
        };
    }
}
