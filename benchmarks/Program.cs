using System.Diagnostics;
using System.Reflection;

if (args.Length == 0)
    return Groups.Names.Select(MeasureApart).Max();

// What the game tells its log isn't for the table. Some figures play a battle before they are made.
var table = Console.Out;
Console.SetOut(TextWriter.Null);

if (Groups.Find(args[0]) is { } figures)
    return Measure(figures.Where(figure => figure.Name.Contains(args.ElementAtOrDefault(1) ?? "",
        StringComparison.OrdinalIgnoreCase)));
Console.Error.WriteLine($"There is no group '{args[0]}'. There are: {string.Join(", ", Groups.Names)}");
return 2;

// In a process of its own, so that no group finds what another has left in the game's statics.
static int MeasureApart(string group)
{
    using var process = Process.Start(Environment.ProcessPath!, [group]);
    process.WaitForExit();
    return process.ExitCode == 0 ? 0 : 1;
}

int Measure(IEnumerable<Figure> figures)
{
    // Content names the game's classes and its spare parts; without a word of them here they wouldn't be loaded.
    Assembly.Load("Spare");

    table.WriteLine($"{args[0].ToUpperInvariant(),-76} {"time",12} {"goal",12} {"allocated",12}");
    var missed = 0;
    foreach (var figure in figures)
    {
        var (time, bytes) = figure.Measure();
        var isMissed = time > figure.Goal || bytes > 0 && !figure.MayAllocate;
        if (isMissed)
            missed++;
        table.WriteLine($"{figure.Name,-76} {Shown(time),12} {Shown(figure.Goal),12} {bytes,10:N0} B{(isMissed ? "  missed" : "")}");
    }
    return missed == 0 ? 0 : 1;
}

static string Shown(TimeSpan time) => time.TotalMilliseconds switch
{
    < 1 => $"{time.TotalMicroseconds:N1} µs",
    < 10_000 => $"{time.TotalMilliseconds:N1} ms",
    _ => $"{time.TotalSeconds:N1} s",
};
