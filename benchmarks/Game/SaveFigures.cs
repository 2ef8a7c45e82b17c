using Tarnwick.Saving;
using Tarnwick.Utils;

/// <summary>Saving and loading a level of 64 by 64 cells with 60 units, who hold some 500 abilities.</summary>
static class SaveFigures
{
    const int Size = 64;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            var real = Content.Folder;
            string? saved = null;
            yield return new("save: capture 64×64 with 60 units and their abilities", TimeSpan.FromMilliseconds(10),
                () => SaveManager.SaveGame("any", "", isAutosave: false), () => saved ??= Play(real)) { Runs = 31 };
            yield return new("save: parse it and read it into the fresh level", TimeSpan.FromMilliseconds(150),
                () => GameLoad.JSONToLevel(JSONObject.Parse(saved!)), () =>
                {
                    saved ??= Play(real);
                    OpenUpToTheLoad();
                }) { Runs = 5 };
            var hasSlots = false;
            yield return new("save: names and heads of 200 slots", TimeSpan.FromMilliseconds(20),
                () => SaveManager.GetSlotNamesByAge().ForEach(name => SaveManager.GetSlotInfo(name)), () =>
                {
                    for (var i = 0; !hasSlots && i < 200; i++)
                        SafeFile.Write(SaveManager.GetSlotPath($"{i}"), saved ??= Play(real));
                    hasSlots = true;
                });
            Content.Folder = real;
        }
    }

    /// <summary>Answers the battle's save.</summary>
    static string Play(string realContent)
    {
        var home = Directory.CreateTempSubdirectory("saves");
        AppDomain.CurrentDomain.ProcessExit += (_, _) => home.Delete(recursive: true);
        var folder = Path.Combine(home.FullName, "content");
        foreach (var file in Directory.EnumerateFiles(realContent, "*", SearchOption.AllDirectories))
            SafeFile.Write(Path.Combine(folder, Path.GetRelativePath(realContent, file)), File.ReadAllText(file));
        File.WriteAllText(Path.Combine(folder, "scenes/Level_Large.yaml"), Level());
        Content.Folder = folder;
        UserFolder.Use(Path.Combine(home.FullName, "player"));
        Open();
        while (!TurnManager.Instance.waitsForPlayer)
            Loop.Frame(1 / 60f);
        return SaveManager.SaveGame("any", "", isAutosave: false).ToString(pretty: true);
    }

    /// <summary>As far as the start-up has come when it reads a slot.</summary>
    static void OpenUpToTheLoad()
    {
        var isThere = false;
        Open("any");
        InitialisationManager.Instance.onFOWinit.Add(() =>
        {
            InitialisationManager.Instance.StopRoutines();
            isThere = true;
        });
        while (!isThere)
            Loop.Frame(1 / 60f);
    }

    static void Open(string slot = "")
    {
        Loop.Start(seed: 1);
        Backend.Client = new LocalBackend();
        LoadLevel.Open("Level_Large", slot);
    }

    /// <summary>Two halls, with a side in each.</summary>
    static string Level()
    {
        string Row(string part) => "          " + string.Concat(Enumerable.Repeat(part, Size));
        var rows = Enumerable.Range(0, Size).Select(y =>
            $"{Row(y % (Size / 2) == 0 ? "+---" : "+   ")}+\n{Row(y < Size / 2 ? "  a " : "  b ")}");
        var units = Enumerable.Range(0, 60).Select(i =>
            $"  - Unit: {{ extends: units/{(i % 3 == 0 ? "Grunt" : "LowGuard")}, at: [{i}, 0, {(i % 3 == 0 ? 5 : 50)}] }}");
        return $$"""
            children:
              - Grid:
                  extends: grid/Grid
                  plan:
                    rooms: { a: {}, b: {} }
                    drawing: |
            {{string.Join('\n', rows)}}
            {{Row("+---")}}+
            {{string.Join('\n', units)}}
            """;
    }
}
