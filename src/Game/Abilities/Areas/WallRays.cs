/// <summary>
/// Whether walls stand between two places. Areas and sight ask that by the thousand at every step, nearly always between the
/// middles of tiles: those answers are kept until a wall that could touch them comes, goes or moves.
/// </summary>
sealed class WallRays(Grid grid)
{
    public enum Height { Low, High }

    enum Answer : byte { Unknown, Free, Blocked }

    /// <summary>Answers are kept for so many cells each way: further than anybody sees.</summary>
    const int reach = 12, width = 2 * reach + 1;

    static readonly Vector3 aboveTheFloor = new(0, 0.3f, 0);

    /// <summary>By the cell where the rays start: for each height, a square of answers around it.</summary>
    readonly Dictionary<IntVector2, Answer[]> kept = [];
    readonly int low = Mask(Height.Low), high = Mask(Height.High);

    public static bool Hits(Height height, Vector3 from, Vector3 to, float length) => length > 0
        && (Grid.Instance.Alive() ? Grid.Instance.Walls.Ask(height, from, to, length) : Cast(Mask(height), from, to, length));

    /// <summary>Forgets the rays whose rectangle on the floor meets this box.</summary>
    public void Forget(int layer, Bounds box)
    {
        if (kept.Count == 0 || !Layers.Holds(low | high, layer))
            return;
        var (first, last) = (grid.WorldToGridSpace(box.Low), grid.WorldToGridSpace(box.High));
        var height = Layers.Holds(low, layer) ? Height.Low : Height.High;
        foreach (var (start, answers) in kept)
        {
            var (west, east) = Beyond(first.x - start.x, last.x - start.x);
            var (south, north) = Beyond(first.y - start.y, last.y - start.y);
            for (var x = west; x <= east && south <= north; x++)
                Array.Clear(answers, Index(height, x, south), north - south + 1);
        }
    }

    /// <summary>Along one axis: where a ray from 0 must end to come between these two.</summary>
    static (int From, int To) Beyond(int first, int last) => (first > 0 ? first : -reach, last < 0 ? last : reach);

    static int Index(Height height, int x, int y) => ((int)height * width + x + reach) * width + y + reach;
    static int Mask(Height height) => Layers.Mask(height == Height.Low ? "LowVision" : "Vision");

    bool Ask(Height height, Vector3 from, Vector3 to, float length)
    {
        var mask = height == Height.Low ? low : high;
        var (start, end) = (grid.WorldToGridSpace(from), grid.WorldToGridSpace(to));
        var (x, y) = end - start;
        if (Math.Abs(x) > reach || Math.Abs(y) > reach || length * length < Vector3.DistanceSquared(from, to)
            || !Maths.Nearly(from, grid.GetPositionFromGridSpace(start)) || !Maths.Nearly(to, grid.GetPositionFromGridSpace(end)))
            return Cast(mask, from, to, length);
        Physics.Refresh();
        if (!kept.TryGetValue(start, out var answers))
            kept[start] = answers = new Answer[2 * width * width];
        ref var answer = ref answers[Index(height, x, y)];
        if (answer == Answer.Unknown)
            answer = Cast(mask, from, to, length) ? Answer.Blocked : Answer.Free;
        return answer == Answer.Blocked;
    }

    static bool Cast(int mask, Vector3 from, Vector3 to, float length) =>
        Physics.Ray(from + aboveTheFloor, to - from, out _, MathF.Min(Vector3.Distance(from, to), length), mask);
}
