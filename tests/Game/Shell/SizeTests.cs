using Tarnwick;

/// <summary>Every screen, on the displays that people own.</summary>
public sealed class SizeTests
{
    public static readonly (int Width, int Height)[] Sizes =
        [(1280, 720), (1366, 768), (1280, 800), (1920, 1080), (2560, 1440), (3440, 1440), (3840, 2160), (1080, 1920)];

    /// <param name="views">So many are found at least: a survey that is stuck finds no faults.</param>
    [Theory]
    [InlineData("hub", 30)]
    [InlineData("hub on the first day", 25)]
    [InlineData("front menu", 5)]
    [InlineData("valley", 8)]
    [InlineData("mission won", 7)]
    [InlineData("mutations", 3)]
    [InlineData("mission", 1)]
    [InlineData("mission's menu", 8)]
    [InlineData("mission lost", 2)]
    [InlineData("waves", 1)]
    [InlineData("waves' menu", 4)]
    [InlineData("waves lost", 1)]
    public void Nothing_is_cut_off_or_missing_on_a_display_of_any_size(string place, int views)
    {
        SortedSet<string> faults = [];
        using var screens = new EveryScreen(Places.All[place], (run, way) =>
        {
            var usually = Seen(run);
            foreach (var (width, height) in Sizes)
            {
                run.Resize(width, height);
                foreach (var (part, share) in Seen(run))
                    if (share < Expected(part) - 0.03f)
                        faults.Add($"{width}x{height}, {way}: {share:P0} of {part.Object.Path()}");
            }
            run.Resize(Sizes[0].Width, Sizes[0].Height);

            // A button may stick out from behind an edge, and a sign in the world end where the view does; a text is whole or away.
            float Expected(Graphic part)
            {
                var (isKnown, stands) = (usually.TryGetValue(part, out var share), part.Above<Canvas>()!.Space == CanvasSpace.World);
                return stands || isKnown && (share == 0 || part is not Label) ? share : 1;
            }
        });
        // In a battle the presses would lead on for ever.
        screens.Open(presses: place is not ("mission" or "waves"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.InRange(screens.Count, views, int.MaxValue);
    }

    /// <summary>How much of each text and control is seen. What slides has yet to arrive, and isn't judged.</summary>
    static Dictionary<Graphic, float> Seen(TestRun run)
    {
        run.Seconds(0.5f);
        var before = Arrangement.Shown.ToLookup(shown => shown.Graphic, PlaceOf);
        run.Frames(2);
        return Arrangement.Shown.Where(shown => IsJudged(shown) && before[shown.Graphic].Contains(PlaceOf(shown)))
            .ToDictionary(shown => shown.Graphic, ShareOf);
    }

    /// <summary>What has scrolled away or was slid behind an edge is out of sight at any size.</summary>
    static bool IsJudged(ShownGraphic shown) =>
        shown.Graphic.IsRunning && shown.Alpha > 0.1f && !shown.Graphic.Above<ScrollView>().Alive()
        && (shown.Graphic is Label label ? label.Text.Trim() != "" : shown.Graphic.Get<Control>().Alive())
        && !PlaceOf(shown).IsEmpty && !PlaceOf(shown).Cut(MaskOf(shown)).IsEmpty;

    static float ShareOf(ShownGraphic shown)
    {
        var place = PlaceOf(shown);
        var seen = place.Cut(MaskOf(shown)).Cut(new(Vector2.Zero, new(Screen.Width, Screen.Height)));
        return seen.IsEmpty ? 0 : seen.Size.X * seen.Size.Y / (place.Size.X * place.Size.Y);
    }

    static Area MaskOf(ShownGraphic shown) => shown.Canvas.Space == CanvasSpace.Screen ? shown.Within : Area.Everywhere;

    /// <summary>Its pixels; of a text, those of its lines.</summary>
    internal static Area PlaceOf(ShownGraphic shown)
    {
        var rect = shown.Graphic.Rect;
        var (low, high) = (rect.Corner, rect.Corner + rect.Size);
        if (shown.Graphic is Label label)
        {
            var (lines, top) = (label.Layout.Lines, high.Y - label.Start.Y);
            (low, high) = (new(low.X + lines.Min(label.Inset), top - label.Layout.Size.Y),
                new(low.X + lines.Max(line => label.Inset(line) + line.Width), top));
        }
        var (one, other) = (Pixel(low), Pixel(high));
        return new(Vector2.Min(one, other), Vector2.Max(one, other));

        Vector2 Pixel(Vector2 corner) => shown.Canvas.ToScreen(rect.ToWorld(new(corner, 0)));
    }
}
