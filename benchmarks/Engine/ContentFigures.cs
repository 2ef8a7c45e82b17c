using System.Diagnostics;

/// <summary>What everybody waits for who changes a file: a whole start of the program, with nothing compiled or read yet.</summary>
static class ContentFigures
{
    public static IEnumerable<Figure> Figures { get; } = [new("check all content", TimeSpan.FromSeconds(1), Check) { Runs = 5 }];

    static void Check()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Hive.dll");
        using var check = Process.Start(new ProcessStartInfo("dotnet", [program, "--check"]) { RedirectStandardOutput = true })!;
        check.WaitForExit();
        if (check.ExitCode != 0)
            throw new InvalidOperationException("The check failed, so its time says nothing.");
    }
}
