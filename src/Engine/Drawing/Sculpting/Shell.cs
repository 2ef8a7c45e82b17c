namespace Engine;

/// <summary>The closed surface of one solid: places, and triangles that look outward.</summary>
sealed record Shell(List<Vector3> Places, List<int> Triangles)
{
    /// <summary>What a hard surface knows of a vertex: where it looks, and how far it lies from the root (0) to the tip (1).</summary>
    public readonly record struct Facet(Vector3 Normal, float Along, bool IsTrim);

    /// <summary>One for each place; none where the surface is smooth and its shape tells all.</summary>
    public List<Facet> Facets { get; private init; } = [];

    public Shell Mirrored() => new(
        [.. Places.Select(p => p with { X = -p.X })],
        [.. Triangles.Chunk(3).SelectMany(t => (int[])[t[0], t[2], t[1]])])
    {
        Facets = [.. Facets.Select(facet => facet with { Normal = facet.Normal with { X = -facet.Normal.X } })],
    };

    /// <summary>
    /// A ball as an inflated cube, so that its corners can be pulled apart into a block with round edges.
    /// </summary>
    /// <param name="steps">Steps from the middle of a face to its edge.</param>
    /// <param name="split">Whether each of the eight corners is a piece of its own, with flat faces between.</param>
    /// <param name="place">Gives the place for a corner (-1 or 1 along each axis) and a direction.</param>
    public static Shell Ball(int steps, bool split, Func<Vector3, Vector3, Vector3> place)
    {
        var shell = new Shell([], []);
        var known = new Dictionary<(int, int, int), int>();
        var last = split ? 2 * steps + 1 : 2 * steps;
        for (var axis = 0; axis < 3; axis++)
            for (var end = 0; end < 2; end++)
                for (var u = 0; u < last; u++)
                    for (var v = 0; v < last; v++)
                    {
                        int a = Vertex(u, v), b = Vertex(u + 1, v), c = Vertex(u + 1, v + 1), d = Vertex(u, v + 1);
                        shell.Square(a, b, c, d, end == 1);

                        int Vertex(int u, int v)
                        {
                            Span<int> at = stackalloc int[3];
                            (at[axis], at[(axis + 1) % 3], at[(axis + 2) % 3]) = (end * last, u, v);
                            if (known.TryGetValue((at[0], at[1], at[2]), out var old))
                                return old;
                            Vector3 corner = default, outward = default;
                            for (var i = 0; i < 3; i++)
                            {
                                corner[i] = at[i] * 2 < last ? -1 : 1;
                                var far = corner[i] < 0 ? steps - at[i] : at[i] - (last - steps);
                                outward[i] = corner[i] * MathF.Tan(far * MathF.PI / 4 / steps);
                            }
                            shell.Places.Add(place(corner, Vector3.Normalize(outward)));
                            return known[(at[0], at[1], at[2])] = shell.Places.Count - 1;
                        }
                    }
        return shell;
    }

    /// <summary>A tube along a chain of places with their radius as W, round at both ends.</summary>
    public static Shell Tube(IReadOnlyList<Vector4> chain)
    {
        var shell = new Shell([], []);
        var sides = Math.Clamp((int)(6 + 60 * chain.Max(p => p.W)), 6, 18);
        var ahead = Direction(chain, 0);
        var aside = Vector3.Normalize(Vector3.Cross(ahead, MathF.Abs(ahead.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var rings = new List<(Vector3 Centre, float Radius)>();
        Vector4 first = chain[0], final = chain[^1];
        rings.Add((first.AsVector3() - ahead * first.W * 0.7f, first.W * 0.7f));
        rings.AddRange(chain.Select(p => (p.AsVector3(), p.W)));
        var onward = Direction(chain, chain.Count - 1);
        rings.Add((final.AsVector3() + onward * final.W * 0.7f, final.W * 0.7f));

        shell.Places.Add(first.AsVector3() - ahead * first.W);
        for (var ring = 0; ring < rings.Count; ring++)
        {
            ahead = Direction(chain, Math.Clamp(ring - 1, 0, chain.Count - 1));
            // Carried along the curve rather than found anew, so that the tube never twists.
            aside = Vector3.Normalize(aside - ahead * Vector3.Dot(aside, ahead));
            var up = Vector3.Cross(ahead, aside);
            for (var side = 0; side < sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                shell.Places.Add(rings[ring].Centre + (aside * cos + up * sin) * rings[ring].Radius);
                int next = (side + 1) % sides, below = 1 + (ring - 1) * sides, here = below + sides;
                if (ring == 0)
                    shell.Triangles.AddRange([0, 1 + next, 1 + side]);
                else
                    shell.Square(below + side, below + next, here + next, here + side, true);
            }
        }
        shell.Places.Add(final.AsVector3() + onward * final.W);
        var end = shell.Places.Count - 1;
        for (var side = 0; side < sides; side++)
            shell.Triangles.AddRange([end, end - sides + side, end - sides + (side + 1) % sides]);
        return shell;
    }

    static Vector3 Direction(IReadOnlyList<Vector4> chain, int at)
    {
        var along = (chain[Math.Min(at + 1, chain.Count - 1)] - chain[Math.Max(at - 1, 0)]).AsVector3();
        return along.LengthSquared() < 1e-9f ? Vector3.UnitY : Vector3.Normalize(along);
    }

    void Square(int a, int b, int c, int d, bool outward) =>
        Triangles.AddRange(outward ? [a, b, c, a, c, d] : [a, c, b, a, d, c]);
}
