using System.Diagnostics;
using Raylib_cs;

/// <summary>The program itself, as a new player starts it: its own process, its own window, an empty folder.</summary>
public sealed class ProgramTests : IDisposable
{
    readonly DirectoryInfo home = Directory.CreateTempSubdirectory();

    public void Dispose() => home.Delete(recursive: true);

    [WindowFact(OnlyOnLinux = true)]
    public async Task It_opens_a_battle_and_shows_it_without_an_error()
    {
        var picture = Path.Combine(home.FullName, "battle.png");
        using var game = Start("--scene", "Level_Outpost", "--frames", "30", "--picture", picture);

        await End(game);

        Assert.InRange(ColoursIn(picture), 2000, int.MaxValue);
    }

    Process Start(params string[] options) =>
        Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Hive.dll"), .. options])
        {
            RedirectStandardError = true,
            Environment =
            {
                ["XDG_DATA_HOME"] = Path.Combine(home.FullName, "data"),
                ["XDG_CONFIG_HOME"] = Path.Combine(home.FullName, "config"),
            },
        })!;

    static async Task End(Process game)
    {
        // The log's errors go there; so does what the sound library says of a machine without a card.
        var errors = game.StandardError.ReadToEndAsync();
        var hasEnded = game.WaitForExit(TimeSpan.FromMinutes(5));
        game.Kill();
        Assert.DoesNotContain((await errors).Split('\n'), line => line != "" && !line.StartsWith("ALSA", StringComparison.Ordinal));
        Assert.True(hasEnded, "The game didn't end by itself.");
        Assert.Equal(0, game.ExitCode);
    }

    /// <summary>A cover or a black picture has a few hundred at most.</summary>
    static int ColoursIn(string picture)
    {
        var image = Raylib.LoadImage(picture);
        var colours = new HashSet<Color>();
        for (var y = 0; y < image.Height; y += 2)
            for (var x = 0; x < image.Width; x += 2)
                colours.Add(Raylib.GetImageColor(image, x, y));
        Raylib.UnloadImage(image);
        return colours.Count;
    }
}
