namespace Engine;

/// <summary>Solids run into each other, in their order, as one shape.</summary>
readonly struct Union(Solid[] solids)
{
    /// <summary>Only the solids that matter within a reach of a point.</summary>
    public Union Near(Vector3 point, float reach) => new(Array.FindAll(solids, s => s.Reaches(point, reach + s.Blend * 2)));

    /// <summary>How far a point lies outside; less than zero inside.</summary>
    public float Distance(Vector3 p, float least = 0)
    {
        var distance = 1f;
        foreach (var solid in solids)
            Join(ref distance, solid, p, least);
        return distance;
    }

    /// <summary>The way out at a point, of length 1 where the shape measures true.</summary>
    public Vector3 Slope(Vector3 p, float step)
    {
        // Four corners of a tetrahedron give the same slope as six steps along the axes.
        Vector3 a = new(1, -1, -1), b = new(-1, -1, 1), c = new(-1, 1, -1), d = Vector3.One;
        return (a * Distance(p + a * step) + b * Distance(p + b * step)
            + c * Distance(p + c * step) + d * Distance(p + d * step)) / (4 * step);
    }

    /// <summary>What covers a point of the surface, and how strongly each bone pulls it.</summary>
    public (Vector3 Colour, Vector2 Shine) Cover(Vector3 p, Vector3 normal, Span<float> pull)
    {
        pull.Clear();
        var distance = 1f;
        Vector3 colour = default;
        Vector2 shine = default;
        foreach (var solid in solids)
        {
            var share = Join(ref distance, solid, p, 0);
            if (share == 0)
                continue;
            // Paint changes over a narrower band than the shape: it is a coat, not a dye.
            var coat = Math.Clamp((share - 0.5f) * 4 + 0.5f, 0, 1);
            colour = Vector3.Lerp(colour, solid.Paint.At(p, normal), coat);
            shine = Vector2.Lerp(shine, new(solid.Paint.Gloss, solid.Paint.Glow), coat);
            if (solid.Cut)
                continue;
            for (var bone = 0; bone < pull.Length; bone++)
                pull[bone] *= 1 - share;
            pull[solid.Bone] += share;
        }
        return (colour, shine);
    }

    /// <summary>Runs a solid into the ones before it and answers how much of the surface there is its own.</summary>
    static float Join(ref float distance, Solid solid, Vector3 p, float least)
    {
        var blend = float.MaxNative(solid.Blend, 1e-4f);
        if (!solid.Reaches(p, (solid.Cut ? -distance : distance) + blend + least))
            return 0;
        var other = solid.Distance(p, least);
        var nearer = solid.Cut ? -distance - other : distance - other;
        var share = float.ClampNative(0.5f + 0.5f * nearer / blend, 0, 1);
        var round = blend * share * (1 - share);
        distance += solid.Cut ? (-other - distance) * share + round : (other - distance) * share - round;
        return share;
    }
}
