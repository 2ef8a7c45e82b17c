using Tarnwick;

// In a battle a short press of the pointer's keys leads from one thing to the next; held on, they slide it.
public sealed partial class TarnwickCursor
{
    /// <summary>Real seconds that a tap may take.</summary>
    const float tapTime = 0.3f;

    /// <summary>Pixels by which the way may pass a control and still end there.</summary>
    const float reach = 8;

    /// <summary>From the middle of a tile to its places where the pointer may rest, the best first.</summary>
    static readonly Vector3[] corners = [default, new(-0.3f, 0, -0.3f), new(0.3f, 0, -0.3f), new(-0.3f, 0, 0.3f), new(0.3f, 0, 0.3f)];

    /// <summary>Where the pointer was at rest, and the ways tapped since: two keys for one way never go down in the same frame.</summary>
    Vector2 start, tapped;

    static Camera? Eye => Camera.Main.OrNone();

    /// <summary>To the next tile that way, or a control or a door before it.</summary>
    void Tap(Vector2 way)
    {
        var all = Vector2.Clamp(tapped + way, -Vector2.One, Vector2.One);
        if (all == tapped || !Eye.Alive() || !FindInteractableObjects.Instance.Alive())
            return;
        tapped = all;
        var (ahead, own) = (Vector2.Normalize(Turned(all)), StopAt(start));
        var tile = NextTile(ahead);
        position = tile ?? start;
        var end = tile is null ? Screen.Width : Vector2.Distance(start, position);
        for (var far = reach; far < end; far += reach)
            foreach (var aside in (float[])[0, reach, -reach])
                if (start + ahead * far + new Vector2(ahead.Y, -ahead.X) * aside is var pixel
                    && StopAt(pixel).OrNone() is { } stop && stop != own)
                {
                    position = MiddleOf(stop) is var middle && StopAt(middle) == stop ? middle : pixel;
                    return;
                }
    }

    /// <summary>
    /// The view looks along the tiles' corners. So that one key leads over an edge, all mean the way a little further clockwise, and
    /// two together lead over the corner between. From a button they mean what the screen shows.
    /// </summary>
    Vector2 Turned(Vector2 way) => StopAt(start) is Control ? way : new(way.X + way.Y, way.Y - way.X);

    /// <summary>The first tile that way that no box covers.</summary>
    Vector2? NextTile(Vector2 ahead)
    {
        if (Eye!.RayAt(start).AtHeight(0) is not { } floor)
            return null;
        var tile = new Vector3(MathF.Round(floor.X), 0, MathF.Round(floor.Z));
        var from = PixelOf(tile);
        var step = PathNode.Around.Select(offset => new Vector3(offset.x, 0, offset.y))
            .MaxBy(offset => Vector2.Dot(Vector2.Normalize(PixelOf(tile + offset) - from), ahead));
        for (tile += step; IsInPicture(PixelOf(tile)); tile += step)
            if (!Interface.At(PixelOf(tile)).Alive())
                // What stands before it may hide its middle.
                return corners.Select(corner => PixelOf(tile + corner)).FirstOrDefault(pixel => Means(pixel, tile), PixelOf(tile));
        return null;

        static bool IsInPicture(Vector2 pixel) => pixel == Vector2.Clamp(pixel, Vector2.Zero, new(Screen.Width, Screen.Height));
    }

    /// <summary>A click there is for the tile, or for who stands on it.</summary>
    static bool Means(Vector2 pixel, Vector3 tile) => FindInteractableObjects.Instance.Hits(Eye!.RayAt(pixel), out var hit)
        && hit.Object.Transform.Position.DistanceTo(tile, ignoreY: true) < 0.5f;

    /// <summary>What lies between two tiles, or before them.</summary>
    static Component? StopAt(Vector2 pixel) =>
        Interface.At(pixel).OrNone() is { } element ? element.Above<Control>()
        : FindInteractableObjects.Instance.Hits(Eye!.RayAt(pixel), out var hit) ? hit.Object.Above<Door>()
        : null;

    static Vector2 MiddleOf(Component stop) => stop is Control { Rect: var rect }
        ? rect.ToWorld(new(rect.Corner + rect.Size / 2, 0)).AsVector2()
        : PixelOf(((Door)stop).DoorMiddle);

    static Vector2 PixelOf(Vector3 place) => Eye!.ToScreen(place).AsVector2();
}
