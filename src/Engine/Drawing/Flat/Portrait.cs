namespace Engine;

/// <summary>A sculpted figure within a <see cref="Sprite"/>, seen from the front and lit from above: a face for its card.</summary>
sealed class Portrait
{
    /// <summary>Looks for each pixel, across and up.</summary>
    const int Fineness = 3;

    static readonly Vector3 lamp = Vector3.Normalize(new(-0.55f, 0.75f, -0.6f));

    readonly Mesh mesh;
    readonly Matrix4x4 stand;
    readonly Vector2 middle;
    readonly float width, height;
    Vector4[] picture = [];
    float drawnFor;

    /// <summary>Only the box that the figure covers is kept: a wide picture holds a dozen of them.</summary>
    int left, bottom, columns, rows;

    Portrait(Mesh mesh, Node node, Vector2 middle)
    {
        this.mesh = mesh;
        width = 2 * middle.X;
        this.middle = node["at"].Vector2(middle);
        height = MathF.Max(node["height"].Float(1), 0.01f);
        stand = Matrix4x4.CreateTranslation(-node["look"].Vector3()) * Matrix4x4.CreateRotationY(MathF.PI)
            * Matrix4x4.CreateFromQuaternion(node["turn"].Turn(Quaternion.Identity));
    }

    /// <summary>
    /// { figure: models/Grunt, look: [0, 0.5, 0.3], height: 0.8, turn: [10, 30, 0] }: the point of the figure in the middle,
    /// and how many metres of it fill the picture's height.
    /// </summary>
    public static Portrait? Read(Node node, Vector2 middle) =>
        Content.Get(typeof(Mesh), node["figure"]) is Mesh mesh ? new(mesh, node, middle) : null;

    /// <summary>As for any other shape: the colour at a point once the figure stands before what is there.</summary>
    public Vector4 Over(Vector4 below, Vector2 point, float pixel)
    {
        if (pixel != drawnFor)
            Draw(pixel);
        var sum = Vector4.Zero;
        int x = (int)(point.X / pixel) * Fineness - left, y = (int)(point.Y / pixel) * Fineness - bottom;
        if (x < 0 || y < 0 || x >= columns || y >= rows)
            return below;
        for (var up = 0; up < Fineness; up++)
            for (var across = 0; across < Fineness; across++)
                if (x + across < columns && y + up < rows)
                    sum += picture[(y + up) * columns + x + across];
        sum /= Fineness * Fineness;
        return below * (1 - sum.W) + sum;
    }

    void Draw(float pixel)
    {
        drawnFor = pixel;
        var whole = new Vector2((int)(width / pixel + 0.5f), (int)(100 / pixel + 0.5f)) * Fineness;
        var places = Array.ConvertAll(mesh.Positions, position =>
        {
            var seen = Vector3.Transform(position, stand);
            return new Vector3((new Vector2(seen.X, seen.Y) / height + middle / 100) * whole.Y, seen.Z);
        });
        Crop(places, whole);
        picture = new Vector4[columns * rows];
        var depths = new float[picture.Length];
        Array.Fill(depths, float.PositiveInfinity);
        var colours = new Vector4[places.Length];
        for (var i = 0; i < colours.Length; i++)
            colours[i] = Light(i);
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
            Fill(mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);

        void Fill(int a, int b, int c)
        {
            Vector3 pa = places[a], pb = places[b], pc = places[c];
            var area = Cross(pa, pb, pc);
            // What faces away lies behind what doesn't.
            if (area >= 0)
                return;
            var low = Vector3.Max(Vector3.Min(pa, Vector3.Min(pb, pc)), Vector3.Zero);
            var high = Vector3.Max(pa, Vector3.Max(pb, pc));
            for (var y = (int)low.Y; y < MathF.Min(high.Y, rows); y++)
                for (var x = (int)low.X; x < MathF.Min(high.X, columns); x++)
                {
                    var p = new Vector3(x + 0.5f, y + 0.5f, 0);
                    float shareA = Cross(pb, pc, p) / area, shareB = Cross(pc, pa, p) / area, shareC = 1 - shareA - shareB;
                    if (shareA < 0 || shareB < 0 || shareC < 0)
                        continue;
                    var depth = pa.Z * shareA + pb.Z * shareB + pc.Z * shareC;
                    if (depth >= depths[y * columns + x])
                        continue;
                    depths[y * columns + x] = depth;
                    picture[y * columns + x] = colours[a] * shareA + colours[b] * shareB + colours[c] * shareC;
                }
        }
    }

    /// <summary>Finds the box, in whole pixels, and moves the places into it.</summary>
    void Crop(Vector3[] places, Vector2 whole)
    {
        var low = Vector2.Clamp(places.Aggregate(new Vector3(whole, 0), Vector3.Min).AsVector2(), Vector2.Zero, whole);
        var high = Vector2.Clamp(places.Aggregate(Vector3.Zero, Vector3.Max).AsVector2() + Vector2.One, low, whole);
        (left, bottom) = ((int)low.X / Fineness * Fineness, (int)low.Y / Fineness * Fineness);
        (columns, rows) = ((int)high.X - left, (int)high.Y - bottom);
        foreach (ref var place in places.AsSpan())
            place -= new Vector3(left, bottom, 0);
    }

    /// <summary>The picture is painted: what was drawn for it is no longer needed.</summary>
    public void Forget() => (picture, drawnFor) = ([], 0);

    static float Cross(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    Vector4 Light(int vertex)
    {
        var colour = mesh.Colours.Length == 0 ? Vector3.One
            : new Vector3(mesh.Colours[vertex * 4], mesh.Colours[vertex * 4 + 1], mesh.Colours[vertex * 4 + 2]) / 255;
        var (gloss, glow) = mesh.Shine.Length == 0 ? (0, 0) : (mesh.Shine[vertex].X, mesh.Shine[vertex].Y);
        var normal = Vector3.TransformNormal(mesh.Normals[vertex], stand);
        var edge = 1 + MathF.Min(normal.Z, 0);
        var gleam = MathF.Pow(MathF.Max(Vector3.Dot(Vector3.Normalize(lamp - Vector3.UnitZ), normal), 0), 24) * gloss;
        colour *= colour;
        colour = colour * (0.2f + 1.6f * MathF.Max(Vector3.Dot(normal, lamp), 0) + 1.5f * glow)
            + new Vector3(gleam) + new Vector3(0.25f, 0.5f, 0.6f) * (edge * edge * edge * MathF.Max(normal.Y + 0.4f, 0));
        return new(Vector3.SquareRoot(Vector3.Min(colour, Vector3.One)), 1);
    }
}
