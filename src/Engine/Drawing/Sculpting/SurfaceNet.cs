namespace Engine;

/// <summary>
/// Finds the surface of a union of solids. Space is cut into cells; each cell that the surface crosses gets a vertex,
/// or two where two sheets pass through it, and squares join the vertices of neighbours.
/// </summary>
sealed class SurfaceNet
{
    /// <summary>Cells are measured in blocks, so that each looks only at the solids near it.</summary>
    const int BlockSize = 4;

    readonly Union all;
    readonly float cell;
    readonly Vector3 low;
    readonly int width, height, depth;
    readonly int[] points;
    readonly float[] field;
    readonly int[] firstVertex;
    readonly byte[] inside;
    readonly List<(Vector3 Place, Union Near)> vertices = [];

    public static Shell Around(Solid[] solids, float cell) => new SurfaceNet(solids, cell).Shell();

    SurfaceNet(Solid[] solids, float cell)
    {
        (all, this.cell) = (new(solids), cell);
        var margin = solids.Max(s => s.Blend) + 2 * cell;
        low = solids.Select(s => s.Low).Aggregate(Vector3.Min) - new Vector3(margin);
        var high = solids.Select(s => s.High).Aggregate(Vector3.Max) + new Vector3(margin);
        // A plane of the grid lies in the middle: so a mirrored figure gets a mirrored surface.
        low.X = cell * MathF.Floor(low.X / cell);

        int Points(float length) => ((int)(length / cell) + 2 + BlockSize) / BlockSize * BlockSize;
        (width, height, depth) = (Points(high.X - low.X), Points(high.Y - low.Y), Points(high.Z - low.Z));
        points = [..
            from z in Enumerable.Range(0, BlockSize)
            from y in Enumerable.Range(0, BlockSize)
            from x in Enumerable.Range(0, BlockSize)
            select At(x, y, z)];
        field = new float[width * height * depth];
        firstVertex = new int[field.Length];
        inside = new byte[field.Length];
    }

    Shell Shell()
    {
        var starts = (
            from z in Enumerable.Range(0, depth / BlockSize)
            from y in Enumerable.Range(0, height / BlockSize)
            from x in Enumerable.Range(0, width / BlockSize)
            select At(x, y, z) * BlockSize).ToArray();
        var near = new Union?[starts.Length];
        Parallel.For(0, starts.Length, block => near[block] = Measure(starts[block]));
        while (PartTouching(starts.Where((_, block) => near[block] != null)))
        {
        }
        for (var block = 0; block < starts.Length; block++)
            if (near[block] is { } union)
                foreach (var point in points)
                    PlaceVertices(starts[block] + point, union);

        var places = new Vector3[vertices.Count];
        var slopes = new Vector3[vertices.Count];
        Parallel.For(0, places.Length, i => (places[i], slopes[i]) = Settle(vertices[i].Place, vertices[i].Near));
        var triangles = new List<int>(places.Length * 6);
        for (var block = 0; block < starts.Length; block++)
            if (near[block] != null)
                foreach (var point in points)
                    Cover(starts[block] + point, slopes, triangles);
        return new([.. places], triangles);
    }

    int At(int x, int y, int z) => (z * height + y) * width + x;

    int Corner(int c) => At(c & 1, (c >> 1) & 1, c >> 2);

    int Step(int axis) => axis switch { 0 => 1, 1 => width, _ => width * height };

    Vector3 Place(int at) => low + cell * new Vector3(at % width, at / width % height, at / (width * height));

    /// <summary>Fills one block of the field and answers the solids near it, or none when no surface can be in it.</summary>
    Union? Measure(int start)
    {
        var half = cell * BlockSize / 2;
        var centre = Place(start) + new Vector3(half - cell / 2);
        var near = all.Near(centre, half * 2);
        var middle = near.Distance(centre, cell);
        var far = MathF.Abs(middle) > half * 3;
        foreach (var point in points)
            field[start + point] = far ? middle : near.Distance(Place(start + point), cell * 0.9f);
        return far ? null : near;
    }

    /// <summary>
    /// Where two corners inside touch only across a face, nobody could say which sheets belong together, and four
    /// triangles would share an edge. The shallower corner gives way; answers whether there was one.
    /// </summary>
    bool PartTouching(IEnumerable<int> starts)
    {
        var found = false;
        foreach (var start in starts)
            foreach (var point in points)
                for (var axis = 0; axis < 3; axis++)
                {
                    int a = start + point, b = a + Step((axis + 1) % 3), d = a + Step((axis + 2) % 3), c = b + d - a;
                    if (c >= field.Length || field[a] < 0 != field[c] < 0 || field[b] < 0 != field[d] < 0
                        || field[a] < 0 == field[b] < 0)
                        continue;
                    if (field[a] >= 0)
                        (a, c) = (b, d);
                    field[field[a] > field[c] ? a : c] = cell / 100;
                    found = true;
                }
        return found;
    }

    void PlaceVertices(int at, Union near)
    {
        if (at + Corner(7) >= field.Length)
            return;
        for (var c = 0; c < 8; c++)
            if (field[at + Corner(c)] < 0)
                inside[at] |= (byte)(1 << c);
        firstVertex[at] = vertices.Count;
        var (sheets, sheetOf) = CellSheets.Of(inside[at]);
        for (var sheet = 0; sheet < sheets; sheet++)
        {
            var sum = Vector3.Zero;
            var crossings = 0;
            for (var edge = 0; edge < 12; edge++)
            {
                if (sheetOf[edge] != sheet)
                    continue;
                var (from, to) = CellSheets.Ends(edge);
                float a = field[at + Corner(from)], b = field[at + Corner(to)];
                sum += Vector3.Lerp(Offset(from), Offset(to), a / (a - b));
                crossings++;
            }
            vertices.Add((Place(at) + cell * sum / crossings, near));
        }

        static Vector3 Offset(int c) => new(c & 1, (c >> 1) & 1, c >> 2);
    }

    /// <summary>Moves a vertex from the middle of its crossings onto the true surface, at most a cell away.</summary>
    (Vector3 Place, Vector3 Slope) Settle(Vector3 start, Union near)
    {
        var slope = near.Slope(start, cell / 4);
        var perLength = 1 / MathF.Max(slope.LengthSquared(), 0.1f);
        var p = start;
        for (var step = 0; step < 3; step++)
            p -= slope * (near.Distance(p) * perLength);
        var moved = p - start;
        var length = moved.Length();
        return (length <= cell ? p : start + moved * (cell / length), slope);
    }

    /// <summary>Two triangles around each of a point's three edges that the surface crosses.</summary>
    void Cover(int at, Vector3[] slopes, List<int> triangles)
    {
        var outward = field[at] < 0;
        for (var axis = 0; axis < 3; axis++)
        {
            if (at + Step(axis) >= field.Length || outward == field[at + Step(axis)] < 0)
                continue;
            int a = Vertex(0, 0), b = Vertex(1, 0), c = Vertex(1, 1), d = Vertex(0, 1);
            if (!outward)
                (b, d) = (d, b);
            // The fold goes where the surface bends least along it: ridges stay straight.
            if (Vector3.Dot(slopes[a], slopes[c]) < Vector3.Dot(slopes[b], slopes[d]))
                (a, b, c, d) = (b, c, d, a);
            triangles.AddRange([a, b, c, a, c, d]);

            int Vertex(int u, int v)
            {
                var owner = at - u * Step((axis + 1) % 3) - v * Step((axis + 2) % 3);
                return firstVertex[owner] + CellSheets.Of(inside[owner]).SheetOf[axis * 4 + u + 2 * v];
            }
        }
    }
}
