/// <summary>What ears would say of the game's own sounds.</summary>
public sealed class ListeningTests
{
    const string cries = "guard/Alerted guard/Curious guard/Death guard/Hurt";

    [Theory]
    [InlineData("Sneak", "Alarm")]
    [InlineData("Descent", "Meltdown")]
    public async Task An_alarm_is_three_to_four_decibels_above_stealth(string stealth, string alarm) =>
        Assert.InRange(await Loudness(alarm, "Alarm") - await Loudness(stealth, "Sneak"), 3, 4);

    /// <summary>As a mission plays it, in decibels.</summary>
    static async Task<double> Loudness(string piece, string place)
    {
        var sides = await Listen($"music/{piece}");
        // Ears hear little of the lowest tones, and the high ones best.
        Filter rumble = new(), shelf = new();
        var power = sides.Left.Concat(sides.Right).Average(sample =>
        {
            var (low, band, high) = shelf.Split(rumble.Split(sample, Filter.Warp(38), 2).High, Filter.Warp(1500));
            return Math.Pow(low + 1.78f * band + 1.58f * high, 2);
        });
        var volume = Templates.Get("audio/Mission")!.Find(place)!.Get<AudioLibrary>()!.volume;
        return 10 * Math.Log10(power * volume * volume);
    }

    [Theory]
    [InlineData("", 0.65)]
    [InlineData(cries, 0.4)]
    public async Task No_two_sounds_that_mean_different_things_are_nearly_the_same(string which, double limit)
    {
        var prints = new List<(string Name, float[] Print)>();
        foreach (var name in Content.In("sounds").Select(address => address["sounds/".Length..]))
            if (name.Split('/')[0] is not ("music" or "rooms") && !Sounds.Clip(name).Loops && (which == "" || which.Contains(name)))
                prints.Add((name, Print((await Listen(name)).Left)));
        Assert.Empty(from one in prints
            from other in prints
            where string.CompareOrdinal(one.Name, other.Name) < 0 && !MeanTheSame(one.Name, other.Name)
                && Likeness(one.Print, other.Print) > limit
            select $"{one.Name} and {other.Name}: {Likeness(one.Print, other.Print):0.00}");
    }

    /// <summary>A boot is a boot on any floor, and a shot is a shot.</summary>
    static bool MeanTheSame(string one, string other) =>
        one.Split('/')[0] is "steps" or "weapons" && other.StartsWith(one.Split('/')[0], StringComparison.Ordinal);

    /// <summary>How strong each quarter of an octave is, every 30 ms of its first 1.2 s; of no particular loudness.</summary>
    static float[] Print(short[] wave)
    {
        const int bands = 28, slice = Mixer.Rate * 30 / 1000, slices = 40;
        var print = new float[bands * slices];
        for (var band = 0; band < bands; band++)
        {
            var filter = new Filter();
            var middle = Filter.Warp(90 * MathF.Pow(2, band / 4f));
            for (var i = 0; i < Math.Min(wave.Length, slices * slice); i++)
                print[i / slice * bands + band] += MathF.Pow(filter.Split(wave[i], middle, 0.2f).Band, 2);
        }
        var whole = MathF.Sqrt(print.Sum());
        return [.. print.Select(power => MathF.Sqrt(power) / whole)];
    }

    /// <summary>How much they share of what either has.</summary>
    static double Likeness(float[] one, float[] other) =>
        one.Zip(other, Math.Min).Sum() / one.Zip(other, Math.Max).Sum();

    static async Task<Samples> Listen(string sound)
    {
        var clip = Sounds.Clip(sound);
        await clip.Prepare();
        return clip.Next()!;
    }
}
