using Tarnwick;

/// <summary>
/// A level that a test draws, made of the game's own tiles, walls and doors; see content/README.md for the drawing.
/// Its rooms are named by their letters, a to f.
/// </summary>
sealed class DrawnLevel : IDisposable
{
    readonly TestRun run = new();
    readonly TestContent content;

    /// <param name="more">Content that only this test has.</param>
    public DrawnLevel(string drawing, string marks = "{}", params (string Address, string Text)[] more)
    {
        var parts = Content.Addresses.Where(address => address.Split('/')
            is ["grid" or "props" or "materials" or "layers" or "marks" or "pictures" or "skins" or "mix" or "sounds", ..]
            or ["cameras" or "controls", _] or ["models" or "clips", "props", _]);
        content = new([.. parts.Select(part => (part, File.ReadAllText(Path.Combine(Content.Folder, part + ".yaml")))),
            ("scenes/Drawn", Scene(drawing, marks)), .. more]);
        Layers.Read();
        Open("Drawn");
    }

    /// <summary>The drawing of one open room, by its cells.</summary>
    public static string Room(int width, int depth)
    {
        string Row(char edge, string cell, char between) =>
            edge + string.Join(between, Enumerable.Repeat(cell, width)) + edge;
        var wall = Row('+', "---", '+');
        var cells = string.Join($"\n{Row('+', "   ", '+')}\n", Enumerable.Repeat(Row('|', " a ", ' '), depth));
        return $"{wall}\n{cells}\n{wall}";
    }

    /// <summary>The content of a drawn level, for a test that brings a second.</summary>
    public static string Scene(string drawing, string marks) => $$"""
        children:
          - Level:
              extends: grid/Grid
              plan:
                drawing: |
                  {{drawing.ReplaceLineEndings("\n          ")}}
                rooms: { a: { floor: Wood }, b: {}, c: {}, d: {}, e: {}, f: {} }
                marks: {{marks}}
        """;

    /// <summary>In place of the level that is there.</summary>
    public void Open(string scene)
    {
        Scenes.Load(scene);
        // The part of a battle's start that concerns the grid.
        Grid.Object.Send("OnTileInitialise");
        run.Frames(1);
    }

    /// <summary>To click and press in it.</summary>
    public TestRun Run => run;

    public Grid Grid => Grid.Instance;

    public PathNode this[int x, int y] => Grid.GetGridObject<PathNode>(new IntVector2(x, y))!;

    /// <summary>A new object with a grid object in a cell, below the grid.</summary>
    public T Place<T>(int x, int y) where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name, Grid.Object);
        made.Transform.Position = new(x, 0, y);
        made.Add<GridObject>().UpdateGridKey();
        return made.Add<T>();
    }

    public void Frames(int count) => run.Frames(count);

    public void Dispose()
    {
        // Also after errors in the log: the tests that follow need the game's own content back.
        using (content)
            run.Dispose();
    }
}
