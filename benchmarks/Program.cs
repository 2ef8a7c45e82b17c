using System.Reflection;

// Content names the game's classes; without a word of it here it wouldn't be loaded.
Assembly.Load("Game");

// What the game tells its log isn't for this table.
var table = Console.Out;
Console.SetOut(TextWriter.Null);

// Every static "Figures" in this program, or those whose name contains the first argument.
var figures = Assembly.GetExecutingAssembly().GetTypes()
    .Select(type => type.GetProperty("Figures", BindingFlags.Static | BindingFlags.Public)?.GetValue(null))
    .OfType<IEnumerable<Figure>>()
    .SelectMany(some => some)
    .Where(figure => args.Length == 0 || figure.Name.Contains(args[0], StringComparison.OrdinalIgnoreCase));

table.WriteLine($"{"",-68} {"time",12} {"goal",12} {"allocated",12}");
var missed = 0;
foreach (var figure in figures)
{
    var (time, bytes) = figure.Measure();
    var isMissed = time > figure.Goal || bytes > 0 && !figure.MayAllocate;
    if (isMissed)
        missed++;
    table.WriteLine($"{figure.Name,-68} {Shown(time),12} {Shown(figure.Goal),12} {bytes,10:N0} B{(isMissed ? "  missed" : "")}");
}
return missed == 0 ? 0 : 1;

static string Shown(TimeSpan time) =>
    time.TotalMilliseconds < 1 ? $"{time.TotalMicroseconds:N1} µs" : $"{time.TotalMilliseconds:N1} ms";
