namespace Engine;

/// <summary>
/// Takes triangles out of a mesh by sliding one corner after the other onto a neighbour, always those that change least.
/// No vertex is made or moved, so all that is left still fits the mesh's own colours and bones.
/// </summary>
sealed class Simplifier
{
    // How much a difference in each weighs beside one in shape. Found by looking.
    const float NormalWeight = 0.2f, ColourWeight = 0.6f, GlowWeight = 1, BoneWeight = 2;

    readonly Mesh mesh;
    readonly Corner[] corners;

    /// <summary>Where each corner has slid in this round; itself, if nowhere.</summary>
    readonly ushort[] goals;

    /// <summary>The triangles around corner i are <c>fans[fanStarts[i]..fanStarts[i + 1]]</c>.</summary>
    readonly int[] fanStarts, fans;
    ushort[] triangles;

    struct Corner
    {
        /// <summary>The planes of all triangles that it stands for: gives a point's squared distances from them, by area.</summary>
        public Matrix4x4 Planes;
        public float Area;
        public Vector3 Normal, Pivot;
        public Vector4 Paint;

        /// <summary>On an open edge, as at a crease: its twin on the other side wouldn't follow.</summary>
        public bool IsPinned;
    }

    public Simplifier(Mesh mesh)
    {
        (this.mesh, triangles) = (mesh, mesh.Triangles);
        corners = [.. Enumerable.Range(0, mesh.Positions.Length).Select(Describe)];
        (goals, fanStarts, fans) = (new ushort[corners.Length], new int[corners.Length + 1], new int[triangles.Length]);
        for (var i = 0; i < triangles.Length; i += 3)
            AddPlane(triangles.AsSpan(i, 3));
        FindFans();
        for (var i = 0; i < corners.Length; i++)
            corners[i].IsPinned = IsOnOpenEdge(i);
    }

    /// <summary>The triangles that are left when all is gone that strays by less than so many metres. Each call goes on from the last.</summary>
    /// <param name="keepsLooks">Off where only the outline counts.</param>
    public ushort[] Reduce(float tolerance, bool keepsLooks = true)
    {
        // The last rounds would each walk everything for a handful of corners.
        while (Round(tolerance * tolerance, keepsLooks) > triangles.Length / 200)
            continue;
        return triangles;
    }

    Corner Describe(int i)
    {
        var corner = new Corner { Normal = mesh.Normals[i] * NormalWeight };
        if (mesh.Colours.Length > 0)
            corner.Paint = new Vector4(mesh.Colours[4 * i], mesh.Colours[4 * i + 1], mesh.Colours[4 * i + 2], 0) * (ColourWeight / 255);
        if (mesh.Shine.Length > 0)
            corner.Paint.W = mesh.Shine[i].Y * GlowWeight;
        for (var slot = 0; slot < 4 && mesh.BoneIds.Length > 0; slot++)
            corner.Pivot += mesh.Bones[mesh.BoneIds[4 * i + slot]].Pivot * (mesh.BoneWeights[i][slot] * BoneWeight);
        return corner;
    }

    void AddPlane(ReadOnlySpan<ushort> triangle)
    {
        var across = Across(triangle[0], triangle[1], triangle[2]);
        var area = across.Length() / 6;
        if (area == 0)
            return;
        var normal = Vector3.Normalize(across);
        var plane = new Vector4(normal, -Vector3.Dot(normal, mesh.Positions[triangle[0]]));
        var planes = Matrix4x4.Create(plane * plane.X, plane * plane.Y, plane * plane.Z, plane * plane.W) * area;
        foreach (var i in triangle)
            (corners[i].Planes, corners[i].Area) = (corners[i].Planes + planes, corners[i].Area + area);
    }

    Vector3 Across(int a, int b, int c) =>
        Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);

    void FindFans()
    {
        Array.Clear(fanStarts);
        foreach (var corner in triangles)
            fanStarts[corner]++;
        for (var i = 1; i < fanStarts.Length; i++)
            fanStarts[i] += fanStarts[i - 1];
        for (var i = 0; i < triangles.Length; i++)
            fans[--fanStarts[triangles[i]]] = i;
    }

    ReadOnlySpan<int> Fan(int corner) => fans.AsSpan(fanStarts[corner]..fanStarts[corner + 1]);

    /// <summary>The two other corners of a triangle, going round from one of its places in the list.</summary>
    (ushort Next, ushort Last) Others(int place) =>
        (triangles[place - place % 3 + (place + 1) % 3], triangles[place - place % 3 + (place + 2) % 3]);

    /// <summary>In a closed fan every neighbour comes once as the next corner and once as the last.</summary>
    bool IsOnOpenEdge(int corner)
    {
        var balance = 0;
        foreach (var place in Fan(corner))
            balance += Others(place).Next - Others(place).Last;
        return balance != 0;
    }

    /// <summary>Answers how many corners have gone. None takes part twice, since its cost would be stale.</summary>
    int Round(float mostCost, bool keepsLooks)
    {
        var slides = new List<(float Cost, ushort From, ushort To)>();
        for (var i = 0; i < corners.Length; i++)
        {
            goals[i] = (ushort)i;
            if (Cheapest(i, keepsLooks) is var (cost, to) && cost < mostCost)
                slides.Add((cost, (ushort)i, to));
        }
        slides.Sort(static (a, b) => a.Cost.CompareTo(b.Cost));

        var (isTaken, gone) = (new bool[corners.Length], 0);
        foreach (var (_, from, to) in slides)
        {
            if (isTaken[from] || isTaken[to] || WouldFold(from, to))
                continue;
            (goals[from], isTaken[from], isTaken[to]) = (to, true, true);
            (corners[to].Planes, corners[to].Area) = (corners[to].Planes + corners[from].Planes, corners[to].Area + corners[from].Area);
            gone++;
        }
        DropFlatTriangles();
        return gone;
    }

    (float Cost, ushort To) Cheapest(int from, bool keepsLooks)
    {
        var best = (Cost: float.MaxValue, To: ushort.MinValue);
        if (!corners[from].IsPinned)
            foreach (var place in Fan(from))
                if (Others(place).Next is var to && Cost(from, to, keepsLooks) is var cost && cost < best.Cost)
                    best = (cost, to);
        return best;
    }

    /// <summary>In square metres: how far the surface moves, and how wide a patch takes on how different a look.</summary>
    float Cost(int from, int to, bool keepsLooks)
    {
        ref readonly Corner a = ref corners[from], b = ref corners[to];
        var goal = new Vector4(mesh.Positions[to], 1);
        var difference = Vector3.DistanceSquared(a.Pivot, b.Pivot);
        if (keepsLooks)
            difference += Vector3.DistanceSquared(a.Normal, b.Normal) + Vector4.DistanceSquared(a.Paint, b.Paint);
        return Vector4.Dot(goal, Vector4.Transform(goal, a.Planes)) / MathF.Max(a.Area, 1e-12f)
            + difference * MathF.Max(a.Area, Vector3.DistanceSquared(mesh.Positions[from], mesh.Positions[to]));
    }

    bool WouldFold(int from, int to)
    {
        foreach (var place in Fan(from))
        {
            var (next, last) = (goals[Others(place).Next], goals[Others(place).Last]);
            if (next == to || last == to || next == last)
                continue;
            var (before, after) = (Across(from, next, last), Across(to, next, last));
            if (Vector3.Dot(before, after) < 0.25f * before.Length() * after.Length())
                return true;
        }
        return false;
    }

    void DropFlatTriangles()
    {
        var left = new List<ushort>(triangles.Length);
        for (var i = 0; i < triangles.Length; i += 3)
            if ((goals[triangles[i]], goals[triangles[i + 1]], goals[triangles[i + 2]]) is var (a, b, c) && a != b && b != c && c != a)
                left.AddRange(a, b, c);
        triangles = [.. left];
        FindFans();
    }
}
