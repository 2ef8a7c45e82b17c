using System.Globalization;

/// <summary>
/// WALKS of players who go through the campaign in any order. What they have reached and never agreed to lose must always be there to go
/// back to. A loss is told by the shortest road that leads to it, which ROADS plays again.
/// </summary>
public sealed class SaveTrial(ITestOutputHelper output)
{
    /// <summary>So many things each of them does, of so many that he tries.</summary>
    const int deeds = 20, tries = 200;

    /// <summary>What is seldom possible stands here often.</summary>
    static readonly Deed[] habits =
    [
        .. Often(12, Deed.Deploy, Deed.Win), .. Often(6, Deed.PlayTurn, Deed.Mutate, Deed.Continue), .. Often(4, Deed.Buy, Deed.Leave, Deed.LastCheckpoint),
        .. Often(3, Deed.Load, Deed.Restart, Deed.BeginAnew, Deed.CloseWindow), .. Often(2, Deed.SaveByHand, Deed.Lose), Deed.BeginCampaign,
        Deed.Delete, Deed.Kill, Deed.FillDisk, Deed.Update, Deed.Waves,
    ];

    [Fact]
    public void Whatever_he_does_nothing_that_he_has_reached_is_lost()
    {
        using var series = new Series();
        foreach (var seed in Setting.Seeds("WALKS", usual: 2))
            series.Play($"seed {seed}", () =>
            {
                var dice = new Random(seed);
                var (road, loss) = Walk(Enumerable.Range(0, tries).Select(_ => (habits[dice.Next(habits.Length)], dice.Next(8)))
                    .Prepend((Deed.BeginCampaign, 0)));
                output.WriteLine($"seed {seed}: {Text(road)}\n{loss}");
                if (loss is not null)
                    Assert.Fail(Shorten(road, loss));
            });
    }

    /// <summary>Roads on which something was lost once; or those of ROADS, with semicolons between them.</summary>
    [Fact]
    public void Nothing_is_lost_on_the_way()
    {
        string[] known =
        [
            "BeginCampaign, Deploy, Load 1, Leave",
            "BeginCampaign, SaveByHand, Deploy, Win, Leave, Load 1, Leave",
            "BeginCampaign, Deploy, SaveByHand, Win, Leave, Mutate, Leave, Load 2, Leave, Leave",
            "BeginCampaign, Deploy, Win, CloseWindow, BeginCampaign, Deploy, Win, Restart, Win, Restart, Win, Restart, Win",
            "BeginCampaign, Deploy, Win, Kill, BeginCampaign, Deploy, Leave, Load 1, CloseWindow",
            "BeginCampaign, Deploy, SaveByHand, Win, Leave, Deploy, PlayTurn, Load 2, PlayTurn",
            "BeginCampaign, Deploy, Win, Leave, Update, Continue, Deploy",
            "BeginCampaign, Deploy, Leave, Deploy, Buy, Leave",
            "BeginCampaign, Leave, Waves, Continue, Deploy, Win, Leave, Leave, Waves, Continue, Deploy",
            "BeginCampaign, Deploy, Win, Restart, Leave, Deploy 1, Leave, Deploy, Win, Leave, Deploy 1",
        ];
        using var series = new Series();
        foreach (var road in Environment.GetEnvironmentVariable("ROADS")?.Split("; ") ?? known)
            series.Play(road, () =>
            {
                var (done, loss) = Walk(road.Split(", ").Select(static deed => deed.Split(' '))
                    .Select(static words => (Enum.Parse<Deed>(words[0]), words.Length > 1 ? int.Parse(words[1], CultureInfo.InvariantCulture) : 0)));
                output.WriteLine($"{Text(done)}\n{loss ?? "Nothing is lost."}");
                Assert.True(loss is null, loss);
                Assert.Equal(road, Text(done));
            });
    }

    static (List<(Deed, int)> Road, string? Loss) Walk(IEnumerable<(Deed, int)> plan)
    {
        using var player = new Rover();
        var road = new List<(Deed, int)>();
        foreach (var (deed, pick) in plan.TakeWhile(_ => road.Count < deeds))
        {
            try
            {
                if (!player.Do(deed, pick))
                    continue;
                road.Add((deed, pick));
                if (player.FindLoss() is { } loss)
                    return (road, loss);
            }
            catch (Exception fault)
            {
                return ([.. road, (deed, pick)], $"{fault.Message}\n{fault.StackTrace}");
            }
        }
        return (road, null);
    }

    /// <summary>Leaves out what the loss doesn't need: first long pieces, then single deeds.</summary>
    static string Shorten(List<(Deed, int)> road, string loss)
    {
        for (var length = road.Count / 2; length > 0; length /= 2)
            for (var from = 0; from < road.Count - 1;)
                if (Walk([.. road.Take(from), .. road.Skip(from + length)]) is { Loss: { } still } shorter && still[..9] == loss[..9])
                    (road, loss) = (shorter.Road, still);
                else
                    from += length;
        return $"{Text(road)}\n{loss}";
    }

    static IEnumerable<Deed> Often(int times, params Deed[] deeds) => deeds.SelectMany(deed => Enumerable.Repeat(deed, times));

    static string Text(List<(Deed Deed, int Pick)> road) =>
        string.Join(", ", road.Select(static step => step.Pick == 0 ? $"{step.Deed}" : $"{step.Deed} {step.Pick}"));
}
