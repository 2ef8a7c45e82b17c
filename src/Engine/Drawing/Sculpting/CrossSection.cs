namespace Engine;

/// <summary>What a <see cref="Hull"/> looks like when it is cut through.</summary>
/// <param name="Corners">Around it, from -1 to 1 across and towards its face.</param>
/// <param name="Trimmed">The sides that take its trim, each named by the corner at which it begins.</param>
/// <param name="Softness">How far light runs over its creases: with 1 none shows.</param>
/// <param name="Curves">Whether it bends through its points, or goes straight from one to the next.</param>
sealed record CrossSection(Vector2[] Corners, int[] Trimmed, float Softness, bool Curves)
{
    /// <summary>All cross-sections, by the word with which a figure asks for them.</summary>
    public static readonly Dictionary<string, CrossSection> All = new()
    {
        ["plate"] = new(Keeled(new(0.6f, 0.55f), new(0.88f, -0.1f), new(1, -0.7f)), [2, 5], 0.2f, Curves: true),
        ["blade"] = new(Keeled(new(1, 0.4f), new(0.6f, -0.4f)), [2, 3], 0.2f, Curves: true),
        ["spike"] = new(Keeled(new Vector2(1, 0)), [1, 2], 0.3f, Curves: true),
        ["tube"] = new(Keeled(new(0.71f, 0.71f), new(1, 0), new(0.71f, -0.71f)), [], 1, Curves: true),
        ["box"] = new(Flat(new(0.66f, 1), new(1, 0.66f), new(1, -0.66f), new(0.66f, -1)), [0, 2, 4, 6], 0.15f, Curves: false),
        ["cloth"] = new(Flat(new(0.5f, 1), new(1, 0.45f), new(1, -0.45f), new(0.5f, -1)), [1, 5], 0.55f, Curves: false),
    };

    static Vector2[] Keeled(params Vector2[] right) => [Vector2.UnitY, .. right, -Vector2.UnitY, .. Left(right)];

    static Vector2[] Flat(params Vector2[] right) => [.. right, .. Left(right)];

    static IEnumerable<Vector2> Left(Vector2[] right) => Enumerable.Reverse(right).Select(corner => corner with { X = -corner.X });
}
