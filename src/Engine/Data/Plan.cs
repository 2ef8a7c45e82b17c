namespace Engine;

/// <summary>A cell that a plan draws: the letter of its area, and what is marked in it, if anything.</summary>
public sealed record PlanCell(int X, int Y, char Area, string Mark, Place Place);

/// <summary>
/// Edges in a row between the same two areas: a wall "|", a low wall ":", or a letter that marks something. It begins
/// on the south side of its cell and runs east; an upright one begins on the west side and runs south.
/// </summary>
public sealed record PlanLine(int X, int Y, bool IsUpright, char Mark, int Length, Place Place)
{
    /// <summary>The areas before it, south or west, and behind it; a space for none.</summary>
    public required (char Before, char Behind) Areas { get; init; }

    /// <summary>High or low.</summary>
    public bool IsWall => Mark is '|' or ':';

    /// <summary>The middle of the line in cells, whose own middles have whole numbers.</summary>
    public Vector2 Middle =>
        IsUpright ? new(X - 0.5f, Y - (Length - 1) / 2f) : new(X + (Length - 1) / 2f, Y - 0.5f);
}

public readonly record struct PlanRectangle(int X, int Y, int Width, int Height)
{
    public Vector2 Middle => new(X + (Width - 1) / 2f, Y + (Height - 1) / 2f);
}

/// <summary>
/// A floor plan drawn in characters, north at the top; the cell in its south-west corner is (0, 0). Here areas "a" and
/// "b" have a wall around them, a low wall between them with something marked "D" in it, and an "L" in a cell:
/// <code>
/// +---+---+---+
/// | a   aL: b |
/// +   +   +   +
/// | a   a D b |
/// +---+---+---+
/// </code>
/// </summary>
public sealed class Plan
{
    const int CellWidth = 4, CellHeight = 2;

    readonly Node drawing;
    readonly string[] rows;
    readonly Dictionary<(int X, int Y), PlanCell> cells = [];

    public Plan(Node drawing)
    {
        this.drawing = drawing;
        rows = drawing.Text().TrimEnd().Split('\n');
        Width = rows.Max(row => row.TrimEnd().Length) / CellWidth;
        Height = rows.Length / CellHeight;
        if (!IsStraight())
            return;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                ReadCell(x, y);
        for (var y = 0; y <= Height; y++)
            ReadLines(x => ReadEdge(x, y, isUpright: false), Width);
        for (var x = 0; x <= Width; x++)
            ReadLines(row => ReadEdge(x, Height - 1 - row, isUpright: true), Height);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>All cells, from the south-west corner, row by row.</summary>
    public IReadOnlyCollection<PlanCell> Cells => cells.Values;
    public List<PlanLine> Lines { get; } = [];

    /// <summary>The cells before a line's first edge and behind it, where the plan has any.</summary>
    public IEnumerable<PlanCell> CellsBeside(PlanLine line) =>
        new[] { line.IsUpright ? (line.X - 1, line.Y) : (line.X, line.Y - 1), (line.X, line.Y) }
            .Where(cells.ContainsKey).Select(at => cells[at]);

    /// <summary>Whether something is drawn on the edge between two neighbours.</summary>
    public bool IsWalledOff(PlanCell one, PlanCell other) =>
        ReadEdge(Math.Max(one.X, other.X), Math.Max(one.Y, other.Y), isUpright: one.Y == other.Y) is not null;

    /// <summary>An area as a few rectangles: its cells in rows, and equal rows above each other in one.</summary>
    public List<PlanRectangle> Cover(char area)
    {
        var found = new List<PlanRectangle>();
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var start = x;
                while (AreaAt(x, y) == area)
                    x++;
                if (x == start)
                    continue;
                var row = new PlanRectangle(start, y, x - start, 1);
                var below = found.FindIndex(p => p with { Y = y, Height = 1 } == row && p.Y + p.Height == y);
                if (below < 0)
                    found.Add(row);
                else
                    found[below] = found[below] with { Height = found[below].Height + 1 };
            }
        return found;
    }

    /// <summary>One character too many moves all that follow: only that one is worth telling.</summary>
    bool IsStraight()
    {
        for (var row = 0; row < rows.Length; row += CellHeight)
            for (var column = 0; column < rows[row].Length; column += CellWidth)
                if (rows[row][column] is not ('+' or ' '))
                {
                    PlaceOf(row, column).Problem($"a corner '+' belongs here, not '{rows[row][column]}'");
                    return false;
                }
        return true;
    }

    void ReadCell(int x, int y)
    {
        var (row, column) = ((Height - 1 - y) * CellHeight + 1, x * CellWidth + 1);
        while (column % CellWidth > 0 && At(row, column) == ' ')
            column++;
        var text = string.Concat(Enumerable.Range(column, CellWidth - column % CellWidth).Select(at => At(row, at)));
        if (column % CellWidth > 0)
            cells[(x, y)] = new(x, y, text[0], text[1..].Trim(), PlaceOf(row, column));
    }

    PlanLine? ReadEdge(int x, int y, bool isUpright)
    {
        var (row, column) = isUpright
            ? ((Height - 1 - y) * CellHeight + 1, x * CellWidth)
            : ((Height - y) * CellHeight, x * CellWidth + CellWidth / 2);
        var mark = At(row, column) switch { '-' => '|', '.' => ':', var other => other };
        return mark == ' ' ? null : new(x, y, isUpright, mark, 1, PlaceOf(row, column))
        {
            Areas = (isUpright ? AreaAt(x - 1, y) : AreaAt(x, y - 1), AreaAt(x, y)),
        };
    }

    void ReadLines(Func<int, PlanLine?> edgeAt, int count)
    {
        PlanLine? line = null;
        for (var i = 0; i < count; i++)
        {
            var edge = edgeAt(i);
            if (line != null && edge != null && edge.Mark == line.Mark && edge.Areas == line.Areas)
                Lines[^1] = line = line with { Length = line.Length + 1 };
            else if ((line = edge) != null)
                Lines.Add(line);
        }
    }

    char AreaAt(int x, int y) => cells.TryGetValue((x, y), out var cell) ? cell.Area : ' ';

    char At(int row, int column) => row < rows.Length && column < rows[row].Length ? rows[row][column] : ' ';

    // The text of a block has lost its indent: two further than its key.
    Place PlaceOf(int row, int column) =>
        drawing.Place with { Line = drawing.Place.Line + 1 + row, Column = drawing.KeyPlace.Column + 2 + column };
}
