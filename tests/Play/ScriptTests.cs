using System.Diagnostics;
using System.Runtime.CompilerServices;

/// <summary>The scripts that open, test and measure the game, where the tools that they call only print what they are called with.</summary>
public sealed class ScriptTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [ScriptTheory]
    [InlineData("play", "src/Play")]
    [InlineData("test", "tests")]
    [InlineData("benchmarks/run", "benchmarks")]
    public void A_link_among_somebodys_own_commands_starts_it_too(string script, string started)
    {
        string game = Path.Combine(folder.FullName, "the game"), commands = folder.CreateSubdirectory("my commands").FullName;
        foreach (var file in (string[])[script, "setup.sh"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(game, file))!);
            File.Copy(Path.Combine(Content.Folder, "..", file), Path.Combine(game, file));
        }
        foreach (var tool in (string[])["dotnet", "xvfb-run"])
            File.CreateSymbolicLink(Path.Combine(commands, tool), "/bin/echo");
        var link = File.CreateSymbolicLink(Path.Combine(commands, "hive"), Path.Combine(game, script)).FullName;

        using var run = Process.Start(new ProcessStartInfo(link)
        {
            RedirectStandardOutput = true,
            Environment = { ["PATH"] = commands + ":" + Environment.GetEnvironmentVariable("PATH") },
        })!;

        Assert.Contains(Path.Combine(game, started), run.StandardOutput.ReadToEnd());
    }
}

sealed class ScriptTheoryAttribute : TheoryAttribute
{
    public ScriptTheoryAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line) =>
        Skip = OperatingSystem.IsWindows() ? "Windows runs no shell scripts." : null;
}
