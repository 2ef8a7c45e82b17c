extern alias Benchmarks;
using static Benchmarks::Groups;

/// <summary>Each figure a single time, whatever it takes: one that breaks off would else be met by whoever next wants to know.</summary>
public sealed class BenchmarkTests : IDisposable
{
    /// <summary>They play for minutes.</summary>
    static readonly string[] wholeBattles = ["Crowd", "Drawing", "Endless"];

    readonly string? before = Environment.GetEnvironmentVariable("TMPDIR");
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    readonly TestRun run = new();

    public BenchmarkTests() => Environment.SetEnvironmentVariable("TMPDIR", folder.FullName);

    public static TheoryData<string> Short => [.. Names.Except(wholeBattles)];

    public void Dispose()
    {
        run.Dispose();
        Environment.SetEnvironmentVariable("TMPDIR", before);
        folder.Delete(recursive: true);
    }

    [Theory]
    [MemberData(nameof(Short))]
    public void What_is_measured_can_still_be_done(string group)
    {
        foreach (var figure in Find(group)!)
            figure.Once();
        // Some scenes lack a manager, which is told.
        run.TakeErrors();
    }
}
