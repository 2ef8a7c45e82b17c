Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}

if (options.Help)
{
    Console.WriteLine(Options.HelpText);
    return 0;
}

HeadStart.Take(options.Check ? "check" : "play");

// Content names the classes of the game and of its spare parts. Nothing else would load the latter, and they know the game.
System.Reflection.Assembly.Load("Spare");

if (!Content.IsThere)
    Desktop.GiveUp($"The game's folder 'content' is missing: it belongs in or above {AppContext.BaseDirectory}");

Content.ReadAhead();

if (options.Check)
{
    Content.Check();
    Console.WriteLine(Content.Problems.Count == 0
        ? $"All {Content.Addresses.Count()} files of content are fine."
        : $"{Content.Problems.Count} to mend.");
    return Content.Problems.Count == 0 ? 0 : 1;
}

var scenes = Content.In("scenes").Select(Path.GetFileName).ToList();
if (!scenes.Contains(options.Scene))
{
    Console.Error.WriteLine($"There is no scene '{options.Scene}'. There are: {string.Join(", ", scenes)}");
    return 2;
}

Log.ConsoleFrom = options.Verbose ? LogKind.Info : LogKind.Warning;
var trouble = UserFolder.Trouble;
if (trouble is not null)
    UserFolder.UsePassingCopy();
if (options.Player is not null)
    UserFolder.UseFor(options.Player);
Log.ToFile(UserFolder.File("logs", "game.log"));
Desktop.Run(
    new()
    {
        Title = "Hive",
        Seed = options.Seed ?? Environment.TickCount,
        Frames = options.Frames,
        Picture = options.Picture,
        // Pictures are compared with each other.
        FillsDesktop = (options.Frames, options.Picture) == (null, null),
        HasStarted = () => !LoadLevel.IsLevel(options.Scene) || !InitialisationManager.initialising,
        Lamps = options.Plain ? 4 : 8,
        Shadows = !options.Plain,
        Smooth = !options.Plain,
    },
    () =>
    {
        ProblemNotice.Open();
        if (trouble is not null)
            ProblemNotice.Tell($"Nothing that you do now will be kept: {trouble}");
        Tarnwick.DeveloperConsole.isAllowed = options.Console;
        if (LoadLevel.IsLevel(options.Scene))
            LoadLevel.Open(options.Scene);
        else
            Scenes.Load(options.Scene);
    });
return 0;
