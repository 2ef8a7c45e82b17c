namespace Engine;

/// <summary>For each way in which the corners of a cell lie inside or outside: which crossed edges share a sheet.</summary>
static class CellSheets
{
    static readonly (int Count, sbyte[] SheetOf)[] table = [.. Enumerable.Range(0, 256).Select(Find)];

    public static (int Count, sbyte[] SheetOf) Of(int corners) => table[corners];

    /// <summary>The two corners of an edge. Edges are numbered by axis, then by place along the next two axes.</summary>
    public static (int From, int To) Ends(int edge)
    {
        var axis = edge / 4;
        var from = (edge & 1) << (axis + 1) % 3 | (edge >> 1 & 1) << (axis + 2) % 3;
        return (from, from | 1 << axis);
    }

    static (int, sbyte[]) Find(int corners)
    {
        bool Inside(int corner) => (corners >> corner & 1) != 0;
        var crossed = Enumerable.Range(0, 12).Where(e => Inside(Ends(e).From) != Inside(Ends(e).To)).ToList();
        var sheetOf = new sbyte[12];
        Array.Fill(sheetOf, (sbyte)-1);
        foreach (var edge in crossed)
            sheetOf[edge] = (sbyte)edge;
        for (var face = 0; face < 6; face++)
        {
            var on = crossed.FindAll(e => OnFace(Ends(e).From, face) && OnFace(Ends(e).To, face));
            if (on is [var a, var b])
                for (int edge = 0, old = sheetOf[b]; edge < 12; edge++)
                    if (sheetOf[edge] == old)
                        sheetOf[edge] = sheetOf[a];
        }
        var names = sheetOf.Where(s => s >= 0).Distinct().ToList();
        return (names.Count, [.. sheetOf.Select(s => (sbyte)names.IndexOf(s))]);

        static bool OnFace(int corner, int face) => (corner >> face / 2 & 1) == face % 2;
    }
}
