using Game;
using UI.Battle;

/// <summary>What decides a battle is clear to every eye, also to those that miss one of the three colours.</summary>
public sealed class EyeTests : IDisposable
{
    /// <summary>What each eye makes of the light's red, green and blue.</summary>
    static readonly Dictionary<string, Vector3[]> eyes = new()
    {
        ["full sight"] = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ],
        ["red-blind"] = [new(0.152f, 1.053f, -0.205f), new(0.115f, 0.786f, 0.099f), new(-0.004f, -0.048f, 1.052f)],
        ["green-blind"] = [new(0.367f, 0.861f, -0.228f), new(0.28f, 0.673f, 0.047f), new(-0.012f, 0.043f, 0.969f)],
        ["blue-blind"] = [new(1.256f, -0.077f, -0.179f), new(-0.078f, 0.931f, 0.148f), new(0.005f, 0.691f, 0.304f)],
    };

    readonly TestRun run = new("Level_Outpost");
    readonly VisionConeRendering gazes = VisionConeRendering.Instance!;

    public void Dispose() => run.Dispose();

    [Fact]
    public void Nothing_is_told_by_a_colour_that_some_eye_misses()
    {
        var health = Templates.Get("screens/battle/signs/Stats")!.Below<HealthBar>()!;
        var way = PixelsOf(DefaultPrefabs.Instance.lineSprites[Unit.AlertState.Alert]!, Colour.White, Colour.Black);
        (string What, Colour One, Colour Other)[] pairs =
        [
            ("an alarmed guard's gaze and the way through it", gazes.alertColor, way.MaxBy(pixel => pixel.G)),
            ("a searching gaze and a noise, both dashed", gazes.suspiciousColour, TileHighlightPlayer.Instance!.noiseAreaColour),
            ("the health of aliens and of humans", health.alienColour, health.humanColour),
            ("a human's health and what he has lost of it", health.humanColour, health.emptyFill.Tint),
            ("numbers that are better and worse", Node.Hex(HudText.Good)!.Value, Node.Hex(HudText.Bad)!.Value),
        ];
        Assert.Empty(from eye in eyes
                     from pair in pairs
                     where Vector3.Distance(Impression(pair.One, eye.Value), Impression(pair.Other, eye.Value)) < 0.1f
                     select $"{eye.Key}: {pair.What}");
    }

    [Fact]
    public void The_most_dangerous_gaze_is_the_clearest_to_every_eye()
    {
        var floor = new Colour(0.37f, 0.42f, 0.46f);
        Assert.All(eyes, eye =>
        {
            var (calm, searching, alarmed) =
                (Clearness(Unit.AlertState.Calm), Clearness(Unit.AlertState.Suspicious), Clearness(Unit.AlertState.Alert));
            Assert.True(alarmed > searching && alarmed > calm, $"{eye.Key}: {calm:0.00}, {searching:0.00}, {alarmed:0.00}");

            // By how much the brightness of a tile varies, in shares of its mean.
            float Clearness(Unit.AlertState mood)
            {
                var lights = PixelsOf(gazes.patterns[mood]!, gazes.ColourOf(mood, isHighVision: true), floor)
                    .Select(pixel => Vector3.Dot(Seen(pixel, eye.Value), new(0.2126f, 0.7152f, 0.0722f))).ToList();
                var mean = lights.Average();
                return MathF.Sqrt(lights.Average(light => (light - mean) * (light - mean))) / mean;
            }
        });
    }

    static IEnumerable<Colour> PixelsOf(Sprite mark, Colour tint, Colour floor) =>
        from pixel in mark.Painting.Pixels.Chunk(4)
        let bare = 1 - pixel[3] / 255f
        select new Colour(pixel[0] / 255f * tint.R + bare * floor.R, pixel[1] / 255f * tint.G + bare * floor.G,
            pixel[2] / 255f * tint.B + bare * floor.B);

    static Vector3 Seen(Colour colour, Vector3[] eye) =>
        Vector3.Max(Through(eye, new(Light(colour.R), Light(colour.G), Light(colour.B))), Vector3.Zero);

    static float Light(float channel) => channel <= 0.04045f ? channel / 12.92f : MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);

    /// <summary>Brightness, red against green and yellow against blue (Oklab): what lies 0.1 apart differs at a glance.</summary>
    static Vector3 Impression(Colour colour, Vector3[] eye)
    {
        var cones = Through([new(0.4122f, 0.5363f, 0.0514f), new(0.2119f, 0.6807f, 0.1074f), new(0.0883f, 0.2817f, 0.63f)], Seen(colour, eye));
        return Through([new(0.2105f, 0.7936f, -0.0041f), new(1.978f, -2.4286f, 0.4506f), new(0.0259f, 0.7828f, -0.8087f)],
            new(MathF.Cbrt(cones.X), MathF.Cbrt(cones.Y), MathF.Cbrt(cones.Z)));
    }

    static Vector3 Through(Vector3[] rows, Vector3 colour) =>
        new(Vector3.Dot(rows[0], colour), Vector3.Dot(rows[1], colour), Vector3.Dot(rows[2], colour));
}
