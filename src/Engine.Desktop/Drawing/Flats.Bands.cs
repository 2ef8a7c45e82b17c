namespace Engine;

// Ribbons: a strip of areas from knot to knot, turned to the eye, with a round end at either side.
sealed partial class Flats
{
    /// <summary>A cut across the ribbon, and the column of the sprite that lies on it.</summary>
    readonly record struct Rung(Vector3 Middle, Vector3 Aside, float Column, uint Colour);

    void Lay(Band band, Vector3 eye)
    {
        var knots = band.Knots;
        var paint = band.Tint * band.Material.Colour;
        paint.A *= band.Seen;
        for (int first = 0, end = 1; first < knots.Length; first = end++)
        {
            while (end < knots.Length && !knots[end].Begins)
                end++;
            Lay(knots[first..end], eye, paint, band.Glows);
            if (band.Core > 0)
                Lay(knots[first..end], eye, paint, glows: true, band.Core);
        }
    }

    /// <param name="core">Only this share of its width, and in white.</param>
    void Lay(ReadOnlySpan<Band.Knot> strand, Vector3 eye, Colour paint, bool glows, float? core = null)
    {
        Rung before = default;
        for (var i = 0; i < strand.Length; i++)
        {
            var (at, half, colour) = (strand[i].At, strand[i].Width * (core ?? 1) / 2, strand[i].Colour * paint);
            var way = Maths.Normalise(strand[Math.Min(i + 1, strand.Length - 1)].At - strand[Math.Max(i - 1, 0)].At);
            var here = new Rung(at, Maths.Normalise(Vector3.Cross(way, eye - at)) * half, 0.5f,
                Pack(core is null ? colour : Colour.White with { A = colour.A }, glows));
            Join(i > 0 ? before : here with { Middle = at - way * half, Column = 0 }, here);
            if (i == strand.Length - 1)
                Join(here, here with { Middle = at + way * half, Column = 1 });
            before = here;
        }
    }

    void Join(in Rung from, in Rung to) => Area(
        new(from.Middle - from.Aside, new(from.Column, 1), from.Colour), new(from.Middle + from.Aside, new(from.Column, 0), from.Colour),
        new(to.Middle + to.Aside, new(to.Column, 0), to.Colour), new(to.Middle - to.Aside, new(to.Column, 1), to.Colour));
}
