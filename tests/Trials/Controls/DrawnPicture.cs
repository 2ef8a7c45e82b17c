using Game;
using Tarnwick;

/// <summary>
/// What is drawn at each point of the picture, worked out from the very triangles: the unit, door or hiding spot that is nearest there,
/// or else the tile whose floor is seen.
/// </summary>
sealed class DrawnPicture
{
    /// <summary>Pixels from one point to the next.</summary>
    const int step = 16;

    static readonly int width = Screen.Width / step, height = Screen.Height / step;

    readonly Camera camera = Camera.Main!;
    readonly Component?[,] things = new Component?[width, height];

    /// <summary>One through the distance, so that nothing is 0.</summary>
    readonly float[,] thingDepths = new float[width, height], sceneryDepths = new float[width, height];
    readonly List<(Vector3 Way, float Radius)> figures = [];

    public DrawnPicture()
    {
        var shown = Renderer.Running.FindAll(renderer => renderer.Shade != FogShade.Hidden && renderer.Dissolve < 0.5f
            && Layers.Holds(camera.Mask, renderer.Object.Layer) && camera.Frustum.Takes(renderer.Bounds));
        foreach (var figure in shown.Where(static renderer => renderer is MeshRenderer { StaysInView: true }))
            figures.Add((figure.Bounds.Centre - camera.Transform.Position, Vector3.Distance(figure.Bounds.Low, figure.Bounds.High) * 0.36f));
        foreach (var renderer in shown)
            if (renderer is MeshRenderer { Mesh: not null } mesh && mesh.Material.Colour.A * mesh.Tint.A > 0.3f)
                Draw(mesh);
            else if (renderer is SpriteRenderer && renderer.Object.Layer == Layers.Find("UIWorld") && OwnerOf(renderer).OrNone() is { } owner)
                DrawSign(renderer, owner);
    }

    /// <summary>Each point on which something is seen that can be clicked.</summary>
    public IEnumerable<(Vector2 Pixel, Component Shown)> Points =>
        from x in Enumerable.Range(0, width)
        from y in Enumerable.Range(0, height)
        let pixel = new Vector2(x + 0.5f, y + 0.5f) * step
        let shown = sceneryDepths[x, y] <= thingDepths[x, y] * 1.002f ? things[x, y] : FloorAt(pixel, sceneryDepths[x, y])
        where shown.Alive()
        select (pixel, shown);

    Tile? FloorAt(Vector2 pixel, float depth) =>
        camera.RayAt(pixel).AtHeight(0) is { } place && MathF.Abs(camera.ToScreen(place).Z * depth - 1) < 0.001f
            ? Grid.Instance.GetGridObject<Tile>(place) : null;

    static Component? OwnerOf(Renderer renderer) => renderer.Above<Entity>().OrNone() is { } unit
        ? unit.IsAlive || unit.HasLabel("Pile") && !unit.HasLabel("Remains") ? unit : null
        : renderer.Above<HidingSpot>().OrNone() ?? (Component?)renderer.Above<Door>().OrNone();

    /// <summary>The round middle of a picture that hops above a pile or hangs over a door.</summary>
    void DrawSign(Renderer sign, Component owner)
    {
        var seen = camera.ToScreen(sign.Transform.Position);
        var radius = 0.42f * sign.Transform.Scale.Y * Screen.Height / camera.HeightSeen(seen.Z) / step;
        var middle = seen.AsVector2() / step - new Vector2(0.5f);
        for (var x = Math.Max((int)(middle.X - radius), 0); x <= middle.X + radius && x < width; x++)
            for (var y = Math.Max((int)(middle.Y - radius), 0); y <= middle.Y + radius && y < height; y++)
                if (Vector2.Distance(new(x, y), middle) < radius)
                    Put(x, y, 1 / seen.Z, owner);
    }

    void Draw(MeshRenderer renderer)
    {
        var (mesh, owner, corners) = (renderer.Mesh!, OwnerOf(renderer), CornersOf(renderer));
        var opens = !renderer.StaysInView && !renderer.Material.StaysWhole && !renderer.Material.Shines && renderer.Bounds.High.Y > 0.2f;
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
            Draw(corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]], owner, opens);
    }

    /// <summary>In points of the picture; what lies behind the eye has no depth.</summary>
    Vector3[] CornersOf(MeshRenderer renderer)
    {
        var pose = renderer is SkinnedRenderer skin ? skin.Pose.ToArray() : [];
        var (mesh, matrix, toPicture) = (renderer.Mesh!, renderer.Transform.Matrix, camera.View * camera.Projection);
        return [.. mesh.Positions.Select((place, i) =>
        {
            var clip = Vector4.Transform(pose.Length == 0 ? Vector3.Transform(place, matrix) : Posed(place, i), toPicture);
            return clip.W < camera.Near ? default : new Vector3(
                (clip.X / clip.W + 1) / 2 * Screen.Width / step - 0.5f, (clip.Y / clip.W + 1) / 2 * Screen.Height / step - 0.5f, 1 / clip.W);
        })];

        Vector3 Posed(Vector3 place, int vertex) => Enumerable.Range(0, 4).Aggregate(Vector3.Zero, (sum, bone) =>
            sum + mesh.BoneWeights[vertex][bone] * Vector3.Transform(place, pose[mesh.BoneIds[4 * vertex + bone]]));
    }

    void Draw(Vector3 a, Vector3 b, Vector3 c, Component? owner, bool opens)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        // Only what faces the eye is drawn; space is left-handed.
        if (area >= 0 || a.Z == 0 || b.Z == 0 || c.Z == 0)
            return;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var x = Math.Max((int)MathF.Ceiling(low.X), 0); x <= high.X && x < width; x++)
            for (var y = Math.Max((int)MathF.Ceiling(low.Y), 0); y <= high.Y && y < height; y++)
            {
                var ofA = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) / area;
                var ofB = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) / area;
                var depth = ofA * a.Z + ofB * b.Z + (1 - ofA - ofB) * c.Z;
                if (ofA >= 0 && ofB >= 0 && ofA + ofB <= 1 && !(opens && IsOpen(x, y, depth)))
                    Put(x, y, depth, owner);
            }
    }

    void Put(int x, int y, float depth, Component? owner)
    {
        if (!owner.Alive())
            sceneryDepths[x, y] = MathF.Max(sceneryDepths[x, y], depth);
        else if (depth > thingDepths[x, y])
            (things[x, y], thingDepths[x, y]) = (owner, depth);
    }

    /// <summary>A wall lets a figure behind it through.</summary>
    bool IsOpen(int x, int y, float depth)
    {
        if (figures.Count == 0)
            return false;
        var here = camera.ToWorld(new(new Vector2(x + 0.5f, y + 0.5f) * step, 1 / depth)) - camera.Transform.Position;
        return figures.Exists(figure =>
        {
            var flat = figure.Way with { Y = 0 };
            return Vector3.Dot(flat - here with { Y = 0 }, flat) > 0.15f * flat.Length()
                && (here - figure.Way * (Vector3.Dot(here, figure.Way) / figure.Way.LengthSquared())).Length() < 0.85f * figure.Radius;
        });
    }
}
