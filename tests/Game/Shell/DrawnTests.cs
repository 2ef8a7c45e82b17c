using System.Runtime.InteropServices;
using Raylib_cs;
using Tarnwick;

/// <summary>Every letter and picture of every screen, as the graphics card shows them on the displays that people own.</summary>
[Collection("Display")]
public sealed class DrawnTests : IDisposable
{
    /// <summary>The share at each side of a letter into which its neighbours may reach.</summary>
    const float Edge = 0.2f;

    readonly Window window = new(new() { Width = 320, Height = 180, Frames = int.MaxValue }) { IsWatched = false };
    readonly Canvases canvases = new();
    readonly SortedSet<string> missing = [];
    int judged;

    public void Dispose() => window.Dispose();

    /// <summary>
    /// With <c>PLACES=12</c> it looks at all screens on each display, for minutes; else at the hub's, each on another one in turn.
    /// </summary>
    [WindowFact]
    public void No_letter_and_no_picture_is_left_out_on_a_display_of_any_size()
    {
        var (places, seen) = (Setting.Of("PLACES", 0), 0);
        foreach (var place in Places.All.Keys.Take(Math.Max(places, 1)))
        {
            using var screens = new EveryScreen(Places.All[place], (run, way) =>
            {
                seen++;
                foreach (var (i, (width, height)) in SizeTests.Sizes.Index())
                {
                    if (places == 0 && i != seen % SizeTests.Sizes.Length)
                        continue;
                    run.Resize(width, height);
                    run.Frames(2);
                    Look($"{place}, {way} at {width}x{height}");
                }
                run.Resize(SizeTests.Sizes[0].Width, SizeTests.Sizes[0].Height);
            });
            screens.Open(presses: place is not ("mission" or "waves"));
        }
        Assert.True(missing.Count == 0, string.Join('\n', missing));
        Assert.InRange(judged, 1000, int.MaxValue);
    }

    /// <summary>
    /// What lies over each other is drawn one after the other on an empty picture, all within one frame: so each letter has to
    /// leave its own trace.
    /// </summary>
    void Look(string where)
    {
        var shown = Arrangement.Shown.ToList();
        var picture = new Target(Screen.Width, Screen.Height, hasDepth: false);
        for (var left = shown.ConvertAll(one => (One: one, Parts: PartsOf(one))).FindAll(one => one.Parts.Count > 0); left.Count > 0;)
        {
            List<(ShownGraphic One, List<(string Name, Area Place)> Parts)> layer = [], later = [];
            foreach (var next in left)
                (layer.Exists(other => Overlap(other.One, next.One)) ? later : layer).Add(next);
            left = later;

            Arrangement.Shown.Clear();
            Arrangement.Shown.AddRange(layer.Select(one => one.One));
            picture.Begin();
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
            canvases.Draw();
            Judge(picture, layer.SelectMany(one => one.Parts), where);
        }
        Rlgl.DisableFramebuffer();
        picture.Free();
        Arrangement.Shown.Clear();
        Arrangement.Shown.AddRange(shown);
    }

    static bool Overlap(ShownGraphic one, ShownGraphic other) => !SizeTests.PlaceOf(one).Cut(SizeTests.PlaceOf(other)).IsEmpty;

    unsafe void Judge(Target picture, IEnumerable<(string Name, Area Place)> parts, string where)
    {
        var pixels = (uint*)Rlgl.ReadTexturePixels(picture.Texture, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8);
        foreach (var (name, place) in parts)
        {
            judged++;
            if (!IsDrawn(place))
                missing.Add($"{where}: {name}");
        }
        Raylib.MemFree(pixels);

        bool IsDrawn(Area place)
        {
            for (var y = (int)place.Low.Y; y < place.High.Y; y++)
                for (var x = (int)place.Low.X; x < place.High.X; x++)
                    if (pixels[y * picture.Width + x] >> 24 > 0)
                        return true;
            return false;
        }
    }

    /// <summary>Each letter of a text, or the picture as a whole; only what the screen shows whole.</summary>
    static List<(string Name, Area Place)> PartsOf(ShownGraphic shown)
    {
        var (graphic, path) = (shown.Graphic, shown.Graphic.Object.Path());
        List<(string Name, Area Place)> parts = [];
        if (shown.Alpha * graphic.StateTint.A < 0.1f || shown.Canvas.Space != CanvasSpace.Screen)
            return parts;
        if (graphic is Picture { ShownSprite: { } sprite, Tint.A: > 0.1f, Fill: 1, Offset: { X: 0, Y: 0 } })
            parts.Add(($"{sprite.Name} of {path}", SizeTests.PlaceOf(shown)));
        else if (graphic is Label { Colour.A: > 0.1f } label)
            foreach (var line in label.Layout.Lines)
                foreach (var (letter, _, at, advance) in label.Layout.Letters.Take(line.End).Skip(line.First))
                    if (letter.Character > ' ' && letter.Style.Alpha > 0.1f)
                    {
                        var (size, rect) = (letter.Style.Size, label.Rect);
                        var foot = rect.Corner + new Vector2(label.Start.X + label.Inset(line) + at.X, rect.Size.Y - label.Start.Y - at.Y);
                        Vector2 low = Pixel(foot + new Vector2(advance * Edge, -size * Edge)), high = Pixel(foot + new Vector2(advance * (1 - Edge), size));
                        parts.Add(($"'{letter.Character}' in '{label.Text}' of {path}", new(low, high)));

                        Vector2 Pixel(Vector2 place) => shown.Canvas.ToScreen(rect.ToWorld(new(place, 0)));
                    }
        var seen = new Area(Vector2.Zero, new(Screen.Width, Screen.Height)).Cut(shown.Within);
        return parts.FindAll(part => part.Place.Cut(seen) == part.Place && !part.Place.IsEmpty);
    }
}
