using System.Diagnostics;

/// <summary>What everybody waits for who changes a file: a whole start of the program, with nothing compiled or read yet.</summary>
static class ContentFigures
{
    // Half of it is the compiler's, for the code that each kind of file needs once.
    public static IEnumerable<Figure> Figures { get; } = [new("check all content", TimeSpan.FromSeconds(1.2), Check) { Runs = 5 }];

    static void Check()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Hive.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--check"]) { RedirectStandardOutput = true };
        // As ./play starts it.
        start.Environment["DOTNET_TieredPGO"] = "0";
        using var check = Process.Start(start)!;
        check.WaitForExit();
        if (check.ExitCode != 0)
            throw new InvalidOperationException("The check failed, so its time says nothing.");
    }
}
