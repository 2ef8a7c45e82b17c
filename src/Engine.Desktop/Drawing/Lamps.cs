namespace Engine;

/// <summary>The lamps of this frame, and for each object those that matter to it.</summary>
sealed class Lamps
{
    const int Most = 32;

    /// <summary>As many as the shader adds up for one object.</summary>
    public const int MostForOne = 8;

    /// <summary>Metres that light falls out of its room through doors.</summary>
    const float Spill = 0.4f;

    static readonly Bounds anywhere = new(new(-1e6f), new(1e6f));

    readonly List<(Vector4 Place, Light Light)> all = [];
    readonly Vector4[] places = new Vector4[Most];
    readonly Vector3[] colours = new Vector3[Most], low = new Vector3[Most], high = new Vector3[Most];
    readonly (float Weight, int Lamp)[] found = new (float, int)[Most];
    readonly int[] near = new int[MostForOne];
    int count;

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
        {
            var (place, light) = all[i];
            var room = light.Room ?? anywhere;
            (places[i], colours[i], low[i], high[i]) = (place, Shine(light), room.Low, room.High);
        }
    }

    public void Send(ShaderProgram shader)
    {
        if (count == 0)
            return;
        shader.Set("lamps", places.AsSpan(0, count));
        shader.Set("lampColours", colours.AsSpan(0, count));
        shader.Set("lampLow", low.AsSpan(0, count));
        shader.Set("lampHigh", high.AsSpan(0, count));
    }

    /// <summary>Those that reach a box; where there are too many, the ones that light it most.</summary>
    public ReadOnlySpan<int> Near(in Bounds box, int most)
    {
        var hits = 0;
        for (var i = 0; i < count; i++)
        {
            var at = places[i].AsVector3();
            var square = Vector3.DistanceSquared(at, Vector3.Clamp(at, box.Low, box.High));
            if (square < places[i].W * places[i].W && box.Overlaps(new Bounds(low[i], high[i]).Grown(Spill)))
                found[hits++] = (square / (places[i].W * places[i].W) / (colours[i].Length() + 0.01f), i);
        }
        if (hits > most)
            Array.Sort(found, 0, hits);
        hits = Math.Min(hits, most);
        for (var i = 0; i < hits; i++)
            near[i] = found[i].Lamp;
        return near.AsSpan(0, hits);
    }
}
