/*
 * Joins solids into one mesh with normals, colours, shine and bone weights. The constructor makes
 * the geometry: one common shell for the solids that blend, and one for each that stands alone.
 * The mesh then lays these shells end to end, and their order decides which vertices belong to
 * which, for places and triangles alike. Last, the vertices are finished in parallel, hard shells
 * from their facets and soft ones from the solids around them, while both are shaded by all solids
 * together.
 */
namespace Engine;

/// <summary>Turns solids into one painted and skinned mesh.</summary>
sealed class Sculptor
{
    /// <summary>How far away a surface still takes light from another.</summary>
    const float ShadeReach = 0.09f;

    /// <summary>Over which distance a surface's direction is felt: small dents don't flicker.</summary>
    const float SlopeStep = 0.012f;

    readonly Union everything;
    readonly Bone[] bones;
    readonly List<(Shell Shell, Solid[] Solids)> shells = [];

    /// <param name="cell">How finely the blended solids are cut, in metres.</param>
    public static Mesh Sculpt(IReadOnlyList<Solid> solids, Bone[] bones, float cell)
    {
        // This makes only the shells, so a try that turns out too fine costs no painting. Each
        // further try widens the cell, as from 0.02 to 0.026.
        var sculptor = new Sculptor([.. solids], bones, cell);
        // A mesh can't count further; whoever asks for more detail than that gets as much as goes.
        return sculptor.shells.Sum(s => s.Shell.Places.Count) > ushort.MaxValue
            ? Sculpt(solids, bones, cell * 1.3f)
            : sculptor.Mesh();
    }

    Sculptor(Solid[] solids, Bone[] bones, float cell)
    {
        (everything, this.bones) = (new(solids), bones);
        var blended = Array.FindAll(solids, s => !s.StandsAlone);
        // Cuts only take away, so without a solid to carve there is nothing to wrap a surface
        // around.
        if (Array.Exists(blended, s => !s.Cut))
            shells.Add((SurfaceNet.Around(blended, cell), blended));
        foreach (var solid in solids.Where(s => s.StandsAlone))
            shells.Add((solid.Shell(), [solid]));
        // Cuts may have carved all of one away.
        shells.RemoveAll(s => s.Shell.Places.Count == 0);
    }

    Mesh Mesh()
    {
        var count = shells.Sum(s => s.Shell.Places.Count);
        var mesh = new Mesh([.. shells.SelectMany(s => s.Shell.Places)], new Vector3[count], Triangles())
        {
            Colours = new byte[count * 4], Shine = new Vector2[count],
            BoneIds = new byte[count * 4], BoneWeights = new Vector4[count], Bones = bones,
        };
        var start = 0;
        List<Action> work = [];
        foreach (var (shell, solids) in shells)
        {
            // The right side is worked out from left to right, so the first value is the start
            // before it moves on: shells of 100 and 50 places get 0 to 100 and 100 to 150, the end
            // itself not included.
            var (first, end) = (start, start += shell.Places.Count);
            if (shell.Facets.Count > 0)
                work.Add(() => FinishHard(mesh, first, shell, solids[0]));
            else
                // Neighbours in the list are neighbours in space, so each stretch looks only at the solids around it.
                foreach (var stretch in Enumerable.Range(first, end - first).Chunk(64))
                    work.Add(() => FinishSoft(mesh, stretch[0], stretch[^1] + 1, new(solids)));
        }
        // Each piece of work writes only to its own stretch of vertices, so none needs a lock.
        Parallel.ForEach(work, finish => finish());
        return mesh;
    }

    ushort[] Triangles()
    {
        var start = 0;
        var triangles = new List<ushort>();
        foreach (var (shell, _) in shells)
        {
            // A shell counts its vertices from 0, so they move up by the places of the shells
            // before it. The limit checked in Sculpt keeps the sum within a ushort.
            foreach (var vertex in shell.Triangles)
                triangles.Add((ushort)(start + vertex));
            start += shell.Places.Count;
        }
        return [.. triangles];
    }

    void FinishHard(Mesh mesh, int first, Shell shell, Solid solid)
    {
        var shading = everything.Near((solid.Low + solid.High) / 2, Vector3.Distance(solid.Low, solid.High) / 2 + ShadeReach);
        for (var i = 0; i < shell.Places.Count; i++)
        {
            var facet = shell.Facets[i];
            var paint = facet.IsTrim ? solid.Trim ?? solid.Paint : solid.Paint;
            mesh.Normals[first + i] = facet.Normal;
            Coat(mesh, first + i, paint.At(shell.Places[i], facet), new(paint.Gloss, paint.Glow), shading);
            // A hard shape follows a single bone: the other three ids stay 0 and carry no weight.
            mesh.BoneIds[(first + i) * 4] = (byte)solid.Bone;
            mesh.BoneWeights[first + i] = Vector4.UnitX;
        }
    }

    void FinishSoft(Mesh mesh, int from, int to, Union solids)
    {
        var places = mesh.Positions.AsSpan(from, to - from);
        Vector3 low = places[0], high = low;
        foreach (var p in places)
            (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
        var (middle, reach) = ((low + high) / 2, Vector3.Distance(low, high) / 2);
        var near = solids.Near(middle, reach + SlopeStep * 2);
        // Light is probed up to one reach away from the surface, and from there a solid up to
        // another reach away can still matter.
        var shading = everything.Near(middle, reach + ShadeReach * 2);

        Span<float> pull = stackalloc float[bones.Length];
        for (var i = from; i < to; i++)
        {
            var p = mesh.Positions[i];
            var normal = mesh.Normals[i] = Vector3.Normalize(near.Slope(p, SlopeStep));
            var (colour, shine) = near.Cover(p, normal, pull);
            Coat(mesh, i, colour, shine, shading);
            mesh.BoneWeights[i] = Strongest(pull, mesh.BoneIds.AsSpan(i * 4, 4));
        }
    }

    static void Coat(Mesh mesh, int vertex, Vector3 colour, Vector2 shine, Union shading)
    {
        // The probe starts along the vertex's normal, so callers must set that first. What glows
        // keeps its full colour even in a crease.
        var light = shine.Y > 0 ? 1 : Light(shading, mesh.Positions[vertex], mesh.Normals[vertex]);
        for (var c = 0; c < 3; c++)
            mesh.Colours[vertex * 4 + c] = (byte)Math.Clamp(colour[c] * light * 255 + 0.5f, 0, 255);
        mesh.Colours[vertex * 4 + 3] = 255;
        mesh.Shine[vertex] = shine * new Vector2(light, 1);
    }

    /// <summary>Creases and the insides of joints get less light.</summary>
    static float Light(Union near, Vector3 p, Vector3 normal)
    {
        // On an open flat surface the two probes find 0.03 and 0.09, which add up to 0.18 and give
        // full light. In a crease that leaves 0.01 and 0.03 the sum is 0.06, a third of that, and
        // the light about 0.57. It never falls below 0.35.
        var open = near.Distance(p + normal * (ShadeReach / 3)) * 3 + near.Distance(p + normal * ShadeReach);
        return 0.35f + 0.65f * Math.Clamp(open / 2 / ShadeReach, 0, 1);
    }

    /// <summary>
    /// Picks the four largest pulls, the lower bone first among equals, and uses up the buffer as
    /// it goes. Once no pull is left, a slot gets bone 0 with no weight, which does no harm.
    /// </summary>
    static Vector4 Strongest(Span<float> pull, Span<byte> ids)
    {
        var weights = Vector4.Zero;
        for (var slot = 0; slot < 4; slot++)
        {
            var strongest = 0;
            for (var bone = 1; bone < pull.Length; bone++)
                if (pull[bone] > pull[strongest])
                    strongest = bone;
            ids[slot] = (byte)strongest;
            weights[slot] = pull[strongest];
            // Cleared so that the next slot finds the next strongest bone.
            pull[strongest] = 0;
        }
        // Weaker bones are dropped, so the rest is scaled to add up to 1: pulls of 4, 3, 2, 1 and
        // 1 become 0.4, 0.3, 0.2 and 0.1.
        return weights / Vector4.Dot(weights, Vector4.One);
    }
}
