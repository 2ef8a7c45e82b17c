/// <summary>Finds where a box on the screen covers nothing that it speaks of.</summary>
public static class FreePlace
{
    /// <summary>Pixels between a box and what it makes way for.</summary>
    const float gap = 8;

    /// <summary>Half the width of a tile on the usual screen.</summary>
    const float tile = 36;

    /// <summary>The part of the screen that an element fills.</summary>
    public static Bounds Of(RectTransform element) =>
        new(element.ToWorld(new(element.Corner, 0)), element.ToWorld(new(element.Corner + element.Size, 0)));

    /// <summary>The same for a sign that stands in the world.</summary>
    public static Bounds Of(RectTransform sign, Camera eye)
    {
        return new Bounds(Pixel(sign.Corner), Pixel(sign.Corner)).With(Pixel(sign.Corner + sign.Size));

        Vector3 Pixel(Vector2 corner) => eye.ToScreen(sign.ToWorld(new(corner, 0))) with { Z = 0 };
    }

    /// <summary>The part of the screen that a thing in the world fills; empty where nothing of it is seen.</summary>
    public static List<Bounds> OfThing(SceneObject thing)
    {
        if (Camera.Main.OrNone() is not { } eye)
            return [];
        Bounds? area = null;
        foreach (var (low, high) in thing.AllBelow<Renderer>().Select(static look => look.Bounds))
            for (var corner = 0; corner < 8; corner++)
            {
                var share = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2);
                var pixel = eye.ToScreen(low + share * (high - low)) with { Z = 0 };
                area = area?.With(pixel) ?? new(pixel, pixel);
            }
        return area is { } filled ? [filled] : [];
    }

    /// <summary>The part of the screen that the tile of a thing fills; empty where there is no view.</summary>
    public static List<Bounds> OnTile(SceneObject thing)
    {
        if (Camera.Main.OrNone() is not { } eye)
            return [];
        var (middle, half) = (eye.ToScreen(thing.Transform.Position) with { Z = 0 }, new Vector3(Screen.Scale * tile));
        return [new(middle - half, middle + half)];
    }

    /// <summary>The shortest way to such a place. Where there is none, the box covers as little as it can.</summary>
    public static Vector3 WayFor(Bounds box, List<Bounds> kept)
    {
        var (best, cost) = (Vector3.Zero, float.PositiveInfinity);
        // A box that had to move stands close beside one of them. The lower edge and the right one belong to the battle's buttons.
        var across = Ways(box.Low.X, box.High.X, (0.05f * Screen.Width, 0.85f * Screen.Width),
            kept.ConvertAll(static thing => (thing.Low.X, thing.High.X)));
        var upward = Ways(box.Low.Y, box.High.Y, (0.18f * Screen.Height, Screen.Height),
            kept.ConvertAll(static thing => (thing.Low.Y, thing.High.Y)));
        foreach (var x in across)
            foreach (var y in upward)
            {
                var way = new Vector3(x, y, 0);
                var price = way.Length() + kept.Sum(thing => Covered(box.Low + way, box.High + way, thing)) * Screen.Width;
                if (price < cost)
                    (best, cost) = (way, price);
            }
        return best;
    }

    static List<float> Ways(float low, float high, (float First, float Last) room, List<(float Low, float High)> kept)
    {
        // Home, or the nearest place to it that isn't the buttons'.
        var home = MathF.Max(room.First - low, MathF.Min(0, room.Last - high));
        List<float> ways = [home];
        foreach (var thing in kept)
            ways.AddRange([thing.Low - gap - high, thing.High + gap - low]);
        return ways.FindAll(way => way == home || low + way >= room.First && high + way <= room.Last);
    }

    /// <summary>The square pixels of a thing that lie under a box.</summary>
    static float Covered(Vector3 low, Vector3 high, Bounds thing)
    {
        var shared = Vector3.Min(high, thing.High) - Vector3.Max(low, thing.Low);
        return MathF.Max(shared.X, 0) * MathF.Max(shared.Y, 0);
    }
}
