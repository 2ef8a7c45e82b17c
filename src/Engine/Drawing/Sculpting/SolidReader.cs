/*
 * Turns one node into solids: a key from CrossSection.All gives a row of hard hulls, anything else
 * a single clay shape. Read takes the first key that matches, so the order of that list decides
 * between two. Row is an iterator: its points are read and its problems reported only when the
 * result is enumerated, and again each time it is.
 */
namespace Engine;

/// <summary>Reads the shape of one line of a figure: a lump of clay, or a row of hard pieces.</summary>
static class SolidReader
{
    const int LongestRow = 32;

    public static IEnumerable<Solid> Read(Node node, float usualBlend)
    {
        foreach (var (word, section) in CrossSection.All)
            if (node[word].Exists)
                return Row(node, node[word], section);
        // A negative blend becomes 0, which makes an uncut shape stand alone.
        var clay = Clay(node);
        (clay.Blend, clay.Cut) = (MathF.Max(node["blend"].Float(usualBlend), 0), node["cut"].Bool(false));
        return [clay];
    }

    static Solid Clay(Node node)
    {
        if (node["limb"].Exists)
        {
            // The fourth number is a width, so 0.2 gives a radius of 0.1.
            var points = node["limb"].Items.Select(point => point.Vector4() * new Vector4(1, 1, 1, 0.5f)).ToArray();
            return Limb.Through(points.Length > 0 ? points : [Vector4.Zero]);
        }
        var size = node["size"].IsText ? new Vector3(node["size"].Float()) : node["size"].Vector3();
        // Halves full sizes; the floor keeps Egg from dividing by zero and the clamp of the
        // rounding below in order.
        size = Vector3.Max(size / 2, new Vector3(0.001f));
        var turn = node["turn"].Turn(Quaternion.Identity);
        if (node["drum"].Exists)
            return new Drum(node["drum"].Vector3(), size.X, size.Y, node["taper"].Float(1),
                MathF.Min(0.01f, MathF.Min(size.X, size.Y) / 4), turn);
        if (!node["block"].Exists)
            return new Egg(node["egg"].Vector3(), size, turn);
        var thinnest = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        // Rounding beyond the thinnest half would make the block's core negative: a thickness of
        // 0.02 cuts the usual 0.02 to 0.01.
        return new Block(node["block"].Vector3(), size, Math.Clamp(node["round"].Float(0.02f), 0.001f, thinnest), turn);
    }

    /// <summary>Teeth, ribs, the plates of a back: each a step further than the one before, and grown about its root.</summary>
    static IEnumerable<Solid> Row(Node node, Node points, CrossSection section)
    {
        var stations = points.Items.Select(Station).ToArray();
        var (face, step, grow) = (node["face"].Vector3(Vector3.Zero), node["step"].Vector3(Vector3.Zero), node["grow"].Float(1));
        var count = Math.Clamp(node["row"].Int(1), 1, LongestRow);
        if (stations.Length < 2)
        {
            points.Problem($"{node.Name} needs two points at least");
            yield break;
        }
        for (var i = 0; i < count; i++)
        {
            // Only the piece scales, not the step: a grow of 0.5 gives 1, 0.5, 0.25 at even
            // distances.
            var (root, scale) = (stations[0].At + step * i, MathF.Pow(grow, i));
            yield return new Hull(section,
                Array.ConvertAll(stations, s => new Hull.Station(root + (s.At - stations[0].At) * scale, s.Half * scale)), face);
        }
    }

    static Hull.Station Station(Node point)
    {
        var numbers = point.Items.Select(number => number.Float()).ToArray();
        // With four numbers the last is also the width, so both halves are equal.
        if (numbers.Length is >= 3 and <= 5)
            return new(new(numbers), numbers.Length == 3 ? Vector2.Zero : Vector2.Abs(new(numbers[3], numbers[^1])) / 2);
        point.Problem("a point is [x, y, z], and then its width and its thickness unless it is sharp");
        return default;
    }
}
