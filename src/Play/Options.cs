/// <summary>What the player, or whoever works on the game, asked for when starting the program.</summary>
sealed record Options
{
    public string Scene { get; private set; } = LoadLevel.FirstScene;
    public string? Player { get; private set; }
    public int? Seed { get; private set; }
    public int? Frames { get; private set; }
    public string? Picture { get; private set; }
    public bool Plain { get; private set; }
    public bool Console { get; private set; }
    public bool Verbose { get; private set; }
    public bool Check { get; private set; }
    public bool Help { get; private set; }

    static readonly (string Name, string Value, string Does, Action<Options, string> Set)[] all =
    [
        ("--scene", "NAME", "start in this scene of content/scenes", (o, text) => o.Scene = text),
        ("--player", "NAME", "play as a further player of this computer, with an account and saves of their own",
            (o, text) => o.Player = Folder(text)),
        ("--seed", "N", "the same number brings the same luck", (o, text) => o.Seed = Number("--seed", text, 0)),
        ("--frames", "N", "end so many frames after the scene has started", (o, text) => o.Frames = Number("--frames", text, 1)),
        ("--picture", "FILE", "write the last frame to this .png file; without --frames, once the scene stands still", (o, text) => o.Picture = Png(text)),
        ("--plain", "", "for slow machines: fewer lamps, no shadows, no smooth edges", (o, _) => o.Plain = true),
        ("--console", "", "in a battle F1 opens a console for trying things out", (o, _) => o.Console = true),
        ("--verbose", "", "print all that goes to the log file, not only warnings and errors", (o, _) => o.Verbose = true),
        ("--check", "", "read all of content/ and print what is wrong there", (o, _) => o.Check = true),
        ("--help", "", "print this", (o, _) => o.Help = true),
    ];

    public static string HelpText { get; } = string.Join('\n',
        ["Starts the game. Options:", .. all.Select(option => $"  {option.Name + " " + option.Value,-16} {option.Does}")]);

    /// <exception cref="FormatException">Says in a sentence what is wrong with them.</exception>
    public static Options Read(params IReadOnlyList<string> words)
    {
        var options = new Options();
        for (var i = 0; i < words.Count; i++)
        {
            var option = Array.Find(all, option => option.Name == words[i]);
            if (option.Name is null)
                throw new FormatException($"There is no option '{words[i]}'. --help names them all.");
            if (option.Value != "" && ++i == words.Count)
                throw new FormatException($"{option.Name} wants a value: {option.Name} {option.Value}");
            option.Set(options, words[i]);
        }
        return options;
    }

    static int Number(string name, string text, int least) =>
        int.TryParse(text, out var number) && number >= least
            ? number
            : throw new FormatException($"{name} wants a whole number from {least} up, not '{text}'.");

    static string Folder(string name) => UserFolder.IsSafeName(name)
        ? name
        : throw new FormatException($"--player wants a name that a folder can have, not '{name}'.");

    static string Png(string path) =>
        !path.EndsWith(".png", StringComparison.OrdinalIgnoreCase) ? throw new FormatException($"--picture wants a file that ends in .png, not '{path}'.")
        : !Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(path))) ? throw new FormatException($"--picture can't write to '{path}': there is no such folder.")
        : path;
}
