namespace Engine;

/// <summary>The lamps of this frame, and for each object those that matter to it.</summary>
sealed class Lamps
{
    const int Most = 32;

    /// <summary>As many as the shader adds up for one object.</summary>
    public const int MostForOne = 8;

    /// <summary>Metres that light falls out of its room through doors.</summary>
    const float Spill = 0.4f;

    const float Hair = 0.01f;

    static readonly Bounds anywhere = new(new(-1e6f), new(1e6f));

    /// <summary>For a lamp that gives no light: a place at which nothing is ever seen, for there the shader would divide by 0.</summary>
    static readonly Vector4 nowhere = new(0, -1e3f, 0, 1);

    readonly List<(Vector4 Place, Light Light)> all = [];
    readonly (Vector4 Place, Vector3 Colour, Bounds Room)[] seen = new (Vector4, Vector3, Bounds)[Most];
    readonly (float Weight, int Lamp)[] found = new (float, int)[Most];
    readonly Vector4[] places = new Vector4[MostForOne];
    readonly Vector3[] colours = new Vector3[MostForOne], low = new Vector3[MostForOne], high = new Vector3[MostForOne];
    int count, slots;

    public static Vector3 Shine(Light light) => new Vector3(light.Colour.R, light.Colour.G, light.Colour.B) * light.Strength;

    /// <summary>Takes the lamps that reach into the picture, the nearest to the eye first.</summary>
    public void Gather(Vector3 eye, in Frustum frustum)
    {
        all.Clear();
        foreach (var light in Light.Running)
        {
            var at = light.Transform.Position;
            if (light.Kind == LightKind.Point && frustum.Takes(new Bounds(at, at).Grown(light.Reach)))
                all.Add((new(at, light.Reach), light));
        }
        if (all.Count > Most)
            all.Sort((a, b) => Vector3.DistanceSquared(a.Place.AsVector3(), eye).CompareTo(Vector3.DistanceSquared(b.Place.AsVector3(), eye)));
        count = Math.Min(all.Count, Most);
        for (var i = 0; i < count; i++)
            seen[i] = (all[i].Place, Shine(all[i].Light), all[i].Light.Room ?? anywhere);
    }

    /// <summary>Picks those that reach a box; where there are too many, the ones that light it most.</summary>
    /// <returns>Whether the box reaches out of the room of any.</returns>
    public bool Pick(in Bounds box, int most)
    {
        var hits = 0;
        for (var i = 0; i < count; i++)
        {
            var (place, colour, room) = seen[i];
            var at = place.AsVector3();
            var square = Vector3.DistanceSquared(at, Vector3.Clamp(at, box.Low, box.High));
            // No door leads to the ground that a room stands on.
            if (square < place.W * place.W && box.High.Y > room.Low.Y + Hair && box.Overlaps(room.Grown(Spill)))
                found[hits++] = (square / (place.W * place.W) / (colour.Length() + 0.01f), i);
        }
        if (hits > most)
            Array.Sort(found, 0, hits);
        hits = Math.Min(hits, most);
        // The shader adds up one at least.
        slots = Math.Max(hits, 1);
        var walled = false;
        for (var i = 0; i < slots; i++)
        {
            var (place, colour, room) = i < hits ? seen[found[i].Lamp] : (nowhere, Vector3.Zero, anywhere);
            walled |= room.With(box) != room;
            places[i] = place with { W = 1 / (place.W * place.W) };
            (colours[i], low[i], high[i]) = (colour, room.Low, room.High);
        }
        return walled;
    }

    public void SendPicked(ShaderProgram shader)
    {
        shader.Set("lampCount", slots);
        shader.Set("lamps", places.AsSpan(0, slots));
        shader.Set("lampColours", colours.AsSpan(0, slots));
        shader.Set("lampLow", low.AsSpan(0, slots));
        shader.Set("lampHigh", high.AsSpan(0, slots));
    }
}
