/// <summary>
/// Makes a level's rooms, tiles, walls and doors of a drawing. What a letter marks in a cell lies below the cell's
/// room; what it marks on an edge stands in the cell behind, with its back to the edge.
/// </summary>
public sealed class FloorPlan : IShorthand
{
    const char Wall = '|', LowWall = ':', NoRoom = '.';
    /// <summary>
    /// Added to the length of each wall, half of it at either end.
    /// </summary>
    const float WallWidth = 0.1f;

    readonly Plan plan;
    /// <summary>
    /// Both are looked up by the text drawn: rooms by a cell's area letter, marks by what stands in
    /// a cell or on an edge.
    /// </summary>
    readonly Dictionary<string, Node> rooms, marks;
    readonly Node sections;
    /// <summary>
    /// Where the plan itself is written; it serves nodes that come from no single cell or line,
    /// such as "Walls".
    /// </summary>
    readonly Place place;

    FloorPlan(Node written)
    {
        place = written.Place;
        plan = new(written["drawing"]);
        rooms = new(written["rooms"].Entries);
        marks = new(written["marks"].Entries);
        sections = written["sections"];
        // Only reported, not refused: the line is still built. Lines with the same letter on both
        // sides pass unreported if that letter names no room.
        foreach (var line in plan.Lines)
            if (line.Areas is var (before, behind) && before == behind && rooms.ContainsKey(before.ToString()))
                line.Place.Problem("units walk freely within a room, also through this: let the letters differ");
    }

    public static string Key => "plan";

    public static IEnumerable<Node> Children(Node written) => new FloorPlan(written).Children();

    IEnumerable<Node> Children()
    {
        // Cells without a room give their things singly, while a room becomes one node that holds
        // all of its cells' things and is paired with its first cell. The pairing lets SectionPlan
        // sort nodes by where they were drawn.
        var inCells = plan.Cells.GroupBy(cell => cell.Area).SelectMany(area => area.Key == NoRoom
            ? area.SelectMany(InCell, (cell, made) => (Cell: cell, Made: made))
            : [(area.First(), Room(area))]).ToList();
        // Made into a list because it is walked three times below; a lazy query would build the
        // nodes, and report unknown marks, each time.
        var onEdges = plan.Lines.SelectMany(OnEdge, (line, made) => (Line: line, Made: made)).ToList();
        if (sections.Exists)
            return new ZORV_HORDE.Environment.SectionPlan(plan, sections).Sort(inCells, onEdges);
        return
        [
            .. inCells.Select(thing => thing.Made),
            Node.Entry(place, "Walls", ("children", onEdges.Where(edge => edge.Line.Mark == Wall).Select(edge => edge.Made))),
            Node.Entry(place, "LowWalls", ("children", onEdges.Where(edge => edge.Line.Mark == LowWall).Select(edge => edge.Made))),
            .. onEdges.Where(edge => !edge.Line.IsWall).Select(edge => edge.Made),
        ];
    }

    Node Room(IGrouping<char, PlanCell> cells)
    {
        var (letter, first) = (cells.Key.ToString(), cells.First().Place);
        if (!rooms.TryGetValue(letter, out var room))
        {
            // An unknown letter is reported once for its whole area, at the first cell, and a bare
            // node takes the room's place so that the rest of the plan still gets made.
            first.Unknown("room", letter, rooms.Keys);
            return Node.Entry(first, letter);
        }
        var floor = room["floor"].Enum(TileMaterials.Materials.Metal);
        // The name falls back to the letter and the floor to Metal. The room's own written
        // children come last, after surfaces and cell contents.
        return Node.Entry(room.Place, room["name"].Text(letter),
            ("extends", "grid/Room"),
            ("components", new[] { Node.Entry(room.Place, "Room", ("floorMaterial", floor)) }),
            ("children", Surfaces(cells.Key, room["place"], floor).Concat(cells.SelectMany(InCell)).Concat(room["children"].Items)));
    }

    /// <summary>A room that names a place has that one's floor, and its own side of the walls lined to match.</summary>
    IEnumerable<Node> Surfaces(char room, Node look, TileMaterials.Materials floor) => look.Exists
        ? Floors(room, $"places/{look.Text()}/Floor", look.Place).Concat(Linings(room, $"places/{look.Text()}/Lining", look.Place))
        : Floors(room, $"grid/floors/{floor}", place);

    /// <summary>
    /// A wall between two rooms is met once for each of them, and the half turn puts each lining on
    /// its own side: for an upright wall 90 degrees for the room behind, 270 for the one before.
    /// </summary>
    IEnumerable<Node> Linings(char room, string template, Place named) =>
        plan.Lines.Where(line => line.Mark == Wall && (line.Areas.Before == room || line.Areas.Behind == room))
            .Select(line => Node.Entry(named, "Lining",
                ("extends", template),
                ("at", new Vector3(line.Middle.X, 0, line.Middle.Y)),
                ("turn", (line.IsUpright ? 90 : 0) + (line.Areas.Behind == room ? 0 : 180)),
                ("scale", new Vector3(line.Length, 1, 1))));

    /// <summary>
    /// One floor is stretched over each part of the cover: a part 4 wide and 2 high gets the scale
    /// (4, 1, 2), since the drawing's Y is the level's Z.
    /// </summary>
    IEnumerable<Node> Floors(char room, string template, Place named) =>
        plan.Cover(room).Select(part => Node.Entry(named, "Floor",
            ("extends", template),
            ("at", new Vector3(part.Middle.X, 0, part.Middle.Y)),
            ("scale", new Vector3(part.Width, 1, part.Height))));

    /// <summary>
    /// Walls are placed by their middle and lengthened, so one of length 3 gets the scale 3.1 and
    /// reaches 0.05 past both ends, which closes corners. Other marks go by the line's X and Y.
    /// </summary>
    IEnumerable<Node> OnEdge(PlanLine line) => !line.IsWall
        ? Marked(line.Mark.ToString(), line.X, line.Y, line.IsUpright ? 90 : 0, line.Place)
        : [Node.Entry(line.Place, "Wall",
            ("extends", line.Mark == Wall ? "grid/Wall" : "grid/LowWall"),
            ("at", new Vector3(line.Middle.X, 0, line.Middle.Y)),
            ("turn", line.IsUpright ? 90 : 0),
            ("scale", new Vector3(line.Length + WallWidth, 1, 1)))];

    IEnumerable<Node> InCell(PlanCell cell)
    {
        var tile = Node.Entry(cell.Place, $"Tile {cell.X},{cell.Y}",
            ("extends", "grid/TileMarker"),
            ("at", new Vector3(cell.X, 0, cell.Y)));
        if (cell.Mark.Length == 0)
            return [tile];
        var marked = Marked(cell.Mark, cell.X, cell.Y, 0, cell.Place);
        // A mark that extends something under grid/tiles/ is itself the tile and replaces the
        // plain one; otherwise the plain tile comes first. An unknown mark yields nothing, so its
        // cell keeps the plain tile.
        var isTile = marks.TryGetValue(cell.Mark, out var thing) && thing["extends"].Text("").StartsWith("grid/tiles/", StringComparison.Ordinal);
        return isTile ? marked : marked.Prepend(tile);
    }

    IEnumerable<Node> Marked(string mark, int x, int y, float turn, Place drawn)
    {
        if (!marks.TryGetValue(mark, out var thing))
        {
            drawn.Unknown("mark", mark, marks.Keys);
            return [];
        }
        // The mark's own "at" and "turn" count from where it is drawn: an "at" of (0.5, 0, 0) in
        // cell 3,2 gives (3.5, 0, 2), and a "turn" of 180 on an upright edge gives 270.
        return [Node.Entry(drawn, Content.NameOf(thing["extends"].Text(mark)), thing.With(
            ("at", thing["at"].Vector3(Vector3.Zero) + new Vector3(x, 0, y)),
            ("turn", thing["turn"].Float(0) + turn)))];
    }
}
