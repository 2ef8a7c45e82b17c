using System.Diagnostics;

/// <summary>So many KILLS of a <see cref="Victim"/> in the middle of a write; each next one says what was left.</summary>
public sealed class KillTrial(ITestOutputHelper output) : IDisposable
{
    /// <summary>A player has only so many upgrades to buy.</summary>
    const int killsOfOnePlayer = 8;

    /// <summary>For a machine that has much else to do.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(10);
    static readonly string[] deeds = ["saved", "booster", "upgrade"];

    /// <summary>On a real disk: in memory a write is over before the kill arrives.</summary>
    readonly DirectoryInfo home = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, $"killed-{Guid.NewGuid():N}"));
    readonly Random dice = new(Setting.Of("SEED", 1));
    readonly int wanted = Setting.Of("KILLS", 2);
    int lives, hits;

    public void Dispose() => home.Delete(recursive: true);

    [Fact]
    public void What_was_called_done_is_there_and_all_is_paid_once()
    {
        while (hits < wanted)
        {
            var folder = Path.Combine(home.FullName, $"{lives}");
            long[]? expected = null;
            for (var kills = 0; kills < killsOfOnePlayer && hits < wanted; kills++)
                expected = Live(folder, expected, aim: hits % 2 == 0 ? "Slots" : "players");
            Live(folder, expected, aim: null);
            Assert.True(lives < 10 * wanted + 20, $"Only {hits} of {lives} kills came during a write.");
        }
        output.WriteLine($"{lives} processes killed, {hits} of them with a file half written, slot and profile in turn");
    }

    /// <summary>Answers what the next life must find.</summary>
    /// <param name="aim">The folder whose write is cut short; none if it only looks.</param>
    long[] Live(string folder, long[]? expected, string? aim)
    {
        lives++;
        using var victim = Process.Start(new ProcessStartInfo("dotnet", [typeof(Victim).Assembly.Location, "victim", folder])
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var (errors, told) = (victim.StandardError.ReadToEndAsync(), new List<string>());
        long[] found;
        try
        {
            found = [.. NextLine().Split(' ').Skip(1).Select(long.Parse)];
            Compare(expected ?? found, found);
            if (aim is not null)
            {
                // By then the last life's half-written files are gone.
                for (var lines = dice.Next(4, 10); lines > 0; lines--)
                    told.Add(NextLine());
                for (var waited = Stopwatch.StartNew(); !IsWriting() && !victim.HasExited && waited.Elapsed < patience;) { }
            }
        }
        finally
        {
            victim.Kill();
            victim.WaitForExit();
        }
        Assert.Equal("", errors.Result);
        hits += aim is not null && IsWriting() ? 1 : 0;
        told.AddRange(victim.StandardOutput.ReadToEnd().Split(Environment.NewLine));
        return [.. found.Select((number, i) => number + (i < deeds.Length ? told.Count(deeds[i].Equals) : 0))];

        bool IsWriting() => Directory.EnumerateFiles(Path.Combine(folder, aim), "*.new").Any();

        string NextLine() => victim.StandardOutput.ReadLineAsync().WaitAsync(patience).Result
            ?? throw new InvalidOperationException($"Life {lives} ended by itself: {errors.Result}");
    }

    /// <summary>One more of each may have reached the disk without the game hearing of it.</summary>
    void Compare(long[] expected, long[] found) => Assert.True(
        found.Zip(expected).Index().All(pair => pair.Item.First - pair.Item.Second is var more
            && (more == 0 || more == 1 && pair.Index < deeds.Length)),
        $"Life {lives} found {string.Join(' ', found)} for {string.Join(' ', expected)} "
        + "(saves, boosters, upgrades, coins, mutagen).");
}
