/// <summary>
/// A fan at the pointer. W and S change its length, A and D its direction, Q and E its width, X and Z its strength.
/// </summary>
public sealed class RadialFillCursor : Component
{
    const float distance = 10;

    /// <summary>In metres.</summary>
    public float radius = 8;

    /// <summary>The nearer to the most, the stronger the colour of its middle.</summary>
    public float strenght = 1, strenghtMax = 10;

    /// <summary>Degrees that it spans, and at which it begins.</summary>
    public float angle = 90, rotationAngle = -45;

    /// <summary>How much a key changes the fan in a second.</summary>
    public float radiusSpeed = 8, strenghtSpeed = 8, rotationSpeed = 80, angleSpeed = 80;

    /// <summary>How many triangles the fan has.</summary>
    public int meshAngleSeparation = 50;

    /// <summary>Shows the fan.</summary>
    public MeshRenderer? meshFilter;

    /// <summary>The fan's colour in its middle, and on its rim.</summary>
    public Colour centerColor = Colour.White, externalColor = Colour.White;

    (float, float, float, int, Colour, Colour) shown;

    public void Show(bool show) => meshFilter.OrNone()?.Object.SetActive(show);

    protected override void OnStep()
    {
        if (Camera.Main.OrNone() is { } camera)
            Transform.Position = camera.ToWorld(new(Input.Pointer, distance));
        radius = MathF.Max(radius + Change(Key.W, Key.S) * radiusSpeed, 0);
        rotationAngle += Change(Key.A, Key.D) * rotationSpeed;
        angle = Math.Clamp(angle + Change(Key.Q, Key.E) * angleSpeed, 0, 360);
        strenght = Math.Clamp(strenght + Change(Key.X, Key.Z) * strenghtSpeed, 0.1f, strenghtMax);
        centerColor.A = strenght / strenghtMax * 0.66f + 0.34f;

        // Each new mesh has to go to the graphics card.
        var wanted = (radius, rotationAngle, angle, meshAngleSeparation, centerColor, externalColor);
        if (meshFilter.Alive() && wanted != shown)
            (meshFilter.Mesh, shown) = (Fan(meshAngleSeparation), wanted);
    }

    static float Change(Key more, Key less) => (Input.Value(more) - Input.Value(less)) * Time.Step;

    Mesh Fan(int count)
    {
        var rim = Enumerable.Range(0, count + 1).Select(k => (rotationAngle + angle * k / count) / Maths.DegreesPerRadian)
            .Select(turn => new Vector3(MathF.Cos(turn), MathF.Sin(turn), 0) * radius);
        var triangles = new ushort[3 * count + 3];
        for (var k = 0; k < count; k++)
            (triangles[3 * k + 1], triangles[3 * k + 2]) = ((ushort)(k + 2), (ushort)(k + 1));
        return new([Vector3.Zero, .. rim], [.. Enumerable.Repeat(-Vector3.UnitZ, count + 2)], triangles)
        {
            Colours = [.. Enumerable.Repeat(externalColor, count + 1).Prepend(centerColor)
                .SelectMany(colour => new[] { colour.R, colour.G, colour.B, colour.A })
                .Select(part => (byte)Math.Clamp(part * byte.MaxValue, 1, byte.MaxValue))],
        };
    }
}
