using Raylib_cs;

namespace Engine;

/// <summary>Draws the steps that follow a camera's picture. Their targets last as long as some step is on.</summary>
sealed unsafe class AfterPicture(Surfaces surfaces)
{
    const int DepthSlot = 1;

    /// <summary>Metres by which a silhouette is larger than its mesh, which would else hide it here and there.</summary>
    const float Swell = 0.01f;

    readonly Dictionary<string, Cover?> covers = [];
    readonly Dictionary<Scratch, Target> pool = [];
    readonly Dictionary<int, uint> rows = [];
    Target picture = null!;
    bool wasUsed;

    public void Draw(Camera camera, Target into)
    {
        var steps = camera.Steps;
        if (steps.All.Count == 0 || steps.All.Exists(step => CoverOf(step.Shader) is null))
            return;
        if (picture != into)
            Free();
        (picture, wasUsed) = (into, true);
        var toPicture = camera.View * camera.Projection;
        foreach (var (scratch, shapes) in steps.Prepared)
            Prepare(TargetOf(scratch), shapes, toPicture);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        foreach (var step in steps.All)
            Draw(step, camera.Projection, toPicture);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Frees what this frame hasn't used, at its end.</summary>
    public void Sweep()
    {
        if (!wasUsed)
            Free();
        wasUsed = false;
    }

    void Free()
    {
        foreach (var target in pool.Values)
            target.Free();
        pool.Clear();
    }

    void Prepare(Target target, IReadOnlyList<MeshRenderer> shapes, in Matrix4x4 toPicture)
    {
        target.Begin();
        Rlgl.DisableDepthMask();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        surfaces.BeginOutlines(toPicture);
        foreach (var shape in shapes)
            if (shape.HasShape && shape.Seen > 0)
                surfaces.DrawOutline(shape, Swell, Colour.White);
        Rlgl.EnableDepthMask();
    }

    void Draw(PictureStep step, in Matrix4x4 lens, in Matrix4x4 toPicture)
    {
        var (cover, target, slot) = (CoverOf(step.Shader)!, TargetOf(step.Into), DepthSlot);
        var shader = cover.Shader;
        shader.Use();
        shader.Set("lens", new Vector4(lens.M33, lens.M43, lens.M34, lens.M44));
        shader.SetTexture("depths", slot, picture.Depths);
        foreach (var (name, value) in step.Values)
            switch (value)
            {
                case Vector4 vector: shader.Set(name, vector); break;
                case Matrix4x4 matrix: shader.Set(name, matrix); break;
                case Scratch scratch: shader.SetTexture(name, ++slot, TargetOf(scratch).Texture); break;
                case float[] row: shader.SetTexture(name, ++slot, Upload(row)); break;
                default: throw new ArgumentException($"The step {step.Shader} can't take a {value.GetType().Name} as {name}.");
            }
        target.Begin();
        if (step.Within is { } box)
            CutTo(box, toPicture, new(target.Width, target.Height));
        cover.Draw(step.Blends);
        Rlgl.DisableScissorTest();
    }

    static void CutTo(in Bounds box, in Matrix4x4 toPicture, Vector2 size)
    {
        var (low, high) = (Vector2.One, -Vector2.One);
        for (var i = 0; i < 8; i++)
        {
            var corner = Vector4.Transform(box.Low + box.Size * new Vector3(i & 1, i >> 1 & 1, i >> 2), toPicture);
            // What reaches behind the eye may be anywhere.
            if (corner.W <= 0)
                return;
            (low, high) = (Vector2.Min(low, corner.AsVector2() / corner.W), Vector2.Max(high, corner.AsVector2() / corner.W));
        }
        (low, high) = (InPixels(low), InPixels(high));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)(high.X - low.X) + 2, (int)(high.Y - low.Y) + 2);

        Vector2 InPixels(Vector2 place) => Vector2.Clamp((place + Vector2.One) / 2, Vector2.Zero, Vector2.One) * size;
    }

    Target TargetOf(Scratch scratch)
    {
        if (scratch == PictureSteps.Picture)
            return picture;
        if (!pool.TryGetValue(scratch, out var target))
            pool[scratch] = target = new(picture.Width / scratch.Coarser, picture.Height / scratch.Coarser, hasDepth: false,
                scratch.HasFineShades ? PixelFormat.UncompressedR16G16B16A16 : PixelFormat.UncompressedR8G8B8A8,
                scratch.SharesDepths ? picture : null);
        return target;
    }

    uint Upload(float[] row)
    {
        if (!rows.TryGetValue(row.Length, out var texture))
            rows[row.Length] = texture = Rlgl.LoadTexture(null, row.Length, 1, PixelFormat.UncompressedR32, 1);
        fixed (float* first = row)
            Rlgl.UpdateTexture(texture, 0, 0, row.Length, 1, PixelFormat.UncompressedR32, first);
        return texture;
    }

    Cover? CoverOf(string shader)
    {
        if (covers.TryGetValue(shader, out var known))
            return known;
        var words = shader.Split(' ');
        var file = $"Steps/{words[0]}.fs";
        if (ShaderProgram.Exists(file))
            return covers[shader] = new([.. words[1..], "Steps/depths.glsl", file]);
        Log.Warning($"There is no shader {file}: the picture stays as it is.");
        return covers[shader] = null;
    }
}
