using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A ribbon through the world that always turns its face to the eye: a beam, a wake, a bolt.</summary>
public abstract class Band : Renderer
{
    /// <summary>A place in the world that the ribbon runs through.</summary>
    /// <param name="Begins">It isn't joined to the one before.</param>
    internal readonly record struct Knot(Vector3 At, float Width, Colour Colour, bool Begins = false);

    readonly List<Knot> knots = [];

    /// <summary>Its middle is drawn out along the ribbon, and its halves round off the ends.</summary>
    public Sprite? Sprite;

    /// <summary>Metres across at its first point and at its last.</summary>
    public float FirstWidth = 0.1f, LastWidth = 0.1f;

    /// <summary>The colour at its first point and at its last.</summary>
    public Colour FirstColour = Colour.White, LastColour = Colour.White;

    /// <summary>The share of its width that is white-hot.</summary>
    public float Core;

    /// <summary>Adds its light to what is behind, as fire does.</summary>
    public bool Glows = true;

    /// <summary>Where it runs now; good until it is asked again.</summary>
    internal ReadOnlySpan<Knot> Knots
    {
        get
        {
            knots.Clear();
            Tie(knots);
            return CollectionsMarshal.AsSpan(knots);
        }
    }

    private protected override Bounds? LocalBounds
    {
        get
        {
            var all = Knots;
            if (all.Length < 2)
                return null;
            var box = new Bounds(all[0].At, all[0].At);
            foreach (var knot in all)
                box = box.With(knot.At);
            return box.Grown(MathF.Max(FirstWidth, LastWidth));
        }
    }

    private protected override bool IsPlacedInWorld => true;

    private protected abstract void Tie(List<Knot> into);

    /// <param name="along">0 at the first point, 1 at the last.</param>
    private protected Knot KnotAt(Vector3 at, float along) =>
        new(at, float.Lerp(FirstWidth, LastWidth, along), Colour.Lerp(FirstColour, LastColour, along));
}
