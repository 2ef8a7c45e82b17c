namespace ZORV_HORDE.Environment;

/// <summary>
/// Sorts what a floor plan has made into the sections of a wave map, and ties them together: each door between two sections
/// lies below a <see cref="Side"/>, which its sections know and switch on.
/// </summary>
sealed class SectionPlan(Plan plan, Node sections)
{
    readonly Dictionary<char, string> sectionOfRoom = sections.Entries
        .SelectMany(section => section.Value["rooms"].Text().Select(room => (room, section.Key)))
        .DistinctBy(pair => pair.room).ToDictionary();

    /// <summary>Of the cells that lie in no room: each is asked for again and again.</summary>
    readonly Dictionary<(int X, int Y), string> nearestSections = [];

    /// <param name="inCells">What was made for a room or for a cell of none, each with one of its cells.</param>
    /// <param name="onEdges">What was made for walls and doors.</param>
    public IEnumerable<Node> Sort(List<(PlanCell Cell, Node Made)> inCells, List<(PlanLine Line, Node Made)> onEdges)
    {
        var borders = onEdges.Where(edge => !edge.Line.IsWall && SectionsAt(edge.Line) is [_, _])
            .GroupBy(door => SectionsAt(door.Line) is [var a, var b] ? (A: a, B: b) : default, door => door.Made).ToList();
        foreach (var (name, written) in sections.Entries)
        {
            // A wall between two sections stands as soon as either does.
            var own = inCells.Where(thing => SectionAt(thing.Cell) == name).Select(thing => thing.Made).Concat(onEdges
                .Where(edge => SectionsAt(edge.Line) is var at && at.Contains(name) && (at.Length == 1 || edge.Line.IsWall))
                .Select(edge => edge.Made));
            yield return Section(name, written, own, [.. borders.Select(border => border.Key).Where(at => at.A == name || at.B == name)]);
            yield return Shape(name, written, onEdges.Where(edge => edge.Line.Mark == '|' && SectionsAt(edge.Line).Contains(name)));
        }
        foreach (var border in borders)
            yield return Side(border.Key, [.. border]);
    }

    Node Section(string name, Node written, IEnumerable<Node> own, List<(string A, string B)> borders)
    {
        var sides = borders.ConvertAll(border => Text(written, $"${NameOf(border)}"));
        var section = written["section"].With(
            ("Bound", $"${name} bounds"),
            ("sectionNeighbours", borders.Select(at => at.A == name ? at.B : at.A).Distinct().Select(other => Text(written, $"${other}"))),
            ("sectionSides", sides),
            ("OnUnlockEvent", sides.Select(side => Node.Map(written.Place, ("target", side), ("call", "SetActive"), ("with", true)))
                .Append(Node.Map(written.Place, ("target", $"${ShapeOf(name)}"), ("call", "SetActive"), ("with", false)))
                .Concat(written["section"]["OnUnlockEvent"].Items)));
        return Node.Entry(written.Place, name, ("id", name),
            ("components", new[] { Node.Entry(written.Place, typeof(Section).FullName!, section) }),
            ("children", own.Append(Bounds(name, written.Place)).Concat(written["children"].Items)));
    }

    /// <summary>Bare walls around dark floors, for as long as the section is shut.</summary>
    Node Shape(string name, Node written, IEnumerable<(PlanLine Line, Node Made)> walls) =>
        Node.Entry(written.Place, ShapeOf(name), ("id", ShapeOf(name)), ("children", walls
            .Select(wall => Node.Entry(wall.Line.Place, "Wall", wall.Made.Entries[0].Value.With(("extends", "grid/unseen/Wall"))))
            .Concat(written["rooms"].Text().SelectMany(plan.Cover).Select(part => Node.Entry(written.Place, "Floor",
                ("extends", "grid/unseen/Floor"),
                ("at", new Vector3(part.Middle.X, 0, part.Middle.Y)),
                ("scale", new Vector3(part.Width, 1, part.Height)))))));

    Node Bounds(string name, Place place)
    {
        var cells = plan.Cells.Where(cell => SectionAt(cell) == name).Select(cell => new Vector3(cell.X, 0, cell.Y)).DefaultIfEmpty();
        var (low, high) = (cells.Aggregate(Vector3.Min), cells.Aggregate(Vector3.Max));
        // To the cells' outer edges: the camera can't cross a gap between two sections.
        var box = Node.Entry(place, nameof(BoxCollider), ("enabled", false), ("centre", (low + high) / 2), ("size", high - low + Vector3.One));
        return Node.Entry(place, "Bounds", ("id", $"{name} bounds"), ("components", new[] { box }));
    }

    Node Side((string A, string B) between, List<Node> doors)
    {
        var name = NameOf(between);
        var side = Node.Entry(sections.Place, nameof(Side), ("SectionA", $"${between.A}"), ("SectionB", $"${between.B}"),
            ("Doors", doors.Select((_, i) => Text(sections, $"${name} door {i + 1}"))));
        return Node.Entry(sections.Place, name, ("id", name), ("components", new[] { side }), ("children", doors.Select((door, i) =>
            Node.Entry(door.Place, door.Entries[0].Key, door.Entries[0].Value.With(("id", $"{name} door {i + 1}"))))));
    }

    static string ShapeOf(string name) => $"{name} unseen";
    static string NameOf((string A, string B) border) => $"{border.A} to {border.B}";
    static Node Text(Node near, string text) => Node.Map(near.Place, ("text", text))["text"];

    /// <summary>One, or two on a border: first the one that a door's side A lies in.</summary>
    string[] SectionsAt(PlanLine line) => [.. plan.CellsBeside(line).Select(SectionAt).Distinct()];

    /// <summary>A cell of no room, in a locker or a duct, goes with the room that is nearest.</summary>
    string SectionAt(PlanCell cell) => sectionOfRoom.TryGetValue(cell.Area, out var own) ? own
        : nearestSections.TryGetValue((cell.X, cell.Y), out var known) ? known
        : nearestSections[(cell.X, cell.Y)] = NearestSection(cell);

    string NearestSection(PlanCell cell) => sectionOfRoom.GetValueOrDefault(
        plan.Cells.Where(other => sectionOfRoom.ContainsKey(other.Area))
            .MinBy(other => 2 * (Math.Abs(other.X - cell.X) + Math.Abs(other.Y - cell.Y)) + (plan.IsWalledOff(cell, other) ? 1 : 0))?.Area ?? ' ', "");
}
