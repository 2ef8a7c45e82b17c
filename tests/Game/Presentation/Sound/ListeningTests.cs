/// <summary>What ears would say of the game's own sounds.</summary>
public sealed class ListeningTests
{
    const string cries = "guard/Alerted guard/Curious guard/Death guard/Hurt";

    /// <summary>Quarters of an octave that are told apart.</summary>
    const int bands = 28;

    [Theory]
    [InlineData("Sneak", "Alarm")]
    [InlineData("Descent", "Meltdown")]
    public async Task An_alarm_is_three_to_four_decibels_above_stealth(string stealth, string alarm) =>
        Assert.InRange(await Loudness(alarm, "Alarm") - await Loudness(stealth, "Sneak"), 3, 4);

    /// <summary>What is heard all the time, or at every few steps, lies below the music; a shot may stand out of it.</summary>
    [Theory]
    [InlineData("rooms", "Sneak", -4)]
    [InlineData("jobs", "Sneak", -4)]
    [InlineData("chatter", "Sneak", -4)]
    [InlineData("doors", "Alarm", 0)]
    [InlineData("weapons", "Alarm", 9)]
    [InlineData("abilities", "Alarm", 9)]
    public async Task The_sounds_of_a_battle_leave_room_for_its_music(string folder, string piece, double most)
    {
        var music = await Loudness(piece, piece);
        var loud = new List<string>();
        foreach (var address in Content.In($"sounds/{folder}"))
        {
            var above = (await Content.Get<AudioClip>(address).Prepare()).Max(Loudest) - music;
            if (above > most)
                loud.Add($"{address}: {above:0.0}");
        }
        Assert.Empty(loud);
    }

    /// <summary>An ear takes some 0.4 s to tell how loud something is.</summary>
    static double Loudest(Samples sides)
    {
        var parts = Powers(sides).Chunk(Mixer.Rate / 10).Select(part => part.Sum()).ToList();
        return Decibels(Enumerable.Range(0, parts.Count).Max(i => parts.Skip(i).Take(4).Sum()) / (0.4 * Mixer.Rate));
    }

    [Fact]
    public async Task The_menus_music_does_not_fade_between_its_chords()
    {
        const int chord = 8;
        var seconds = Powers(await Listen("music/Menu")).Chunk(Mixer.Rate).Select(second => Decibels(second.Average())).ToList();
        var usual = Enumerable.Range(0, chord).Select(at => seconds.Where((_, second) => second % chord == at).Average()).ToList();
        Assert.InRange(usual.Max() - usual.Min(), 0, 3);
    }

    /// <summary>One vowel over and over is no speech.</summary>
    [Theory]
    [InlineData("Mumble")]
    [InlineData("Answer")]
    [InlineData("MumbleAfraid")]
    [InlineData("MumbleAngry")]
    public async Task Who_mumbles_changes_his_vowels(string mood)
    {
        var sounds = Print((await Listen($"guard/{mood}")).Waves().Left).Chunk(bands).ToList();
        var loud = sounds.FindAll(sound => sound.Sum() > sounds.Max(other => other.Sum()) / 4)
            .ConvertAll(sound => Array.ConvertAll(sound, band => band / sound.Sum()));
        Assert.InRange(loud.Average(one => loud.Average(other => Likeness(one, other))), 0, 0.76);
    }

    /// <summary>As a mission plays it, in decibels.</summary>
    static async Task<double> Loudness(string piece, string place)
    {
        var volume = Templates.Get("audio/Mission")!.Find(place)!.Get<AudioLibrary>()!.volume;
        return Decibels(Powers(await Listen($"music/{piece}")).Average() * volume * volume);
    }

    static double Decibels(double power) => 10 * Math.Log10(power);

    /// <summary>Of each sample, as ears take it: they hear little of the lowest tones, and the high ones best.</summary>
    static IEnumerable<double> Powers(Samples sides)
    {
        Filter rumbleLeft = new(), rumbleRight = new(), shelfLeft = new(), shelfRight = new();
        var (lefts, rights) = sides.Waves();
        foreach (var (left, right) in lefts.Zip(rights))
            yield return Power(left, ref rumbleLeft, ref shelfLeft) + Power(right, ref rumbleRight, ref shelfRight);

        static double Power(float sample, ref Filter rumble, ref Filter shelf)
        {
            var (low, band, high) = shelf.Split(rumble.Split(sample, Filter.Warp(38), 2).High, Filter.Warp(1500));
            return Math.Pow(low + 1.78f * band + 1.58f * high, 2);
        }
    }

    [Theory]
    [InlineData("", 0.65)]
    [InlineData(cries, 0.4)]
    public async Task No_two_sounds_that_mean_different_things_are_nearly_the_same(string which, double limit)
    {
        var prints = new List<(string Name, float[] Print)>();
        foreach (var name in Content.In("sounds").Select(address => address["sounds/".Length..]))
            if (name.Split('/')[0] is not ("music" or "rooms") && !Sounds.Clip(name).Loops && (which == "" || which.Contains(name)))
                prints.Add((name, Print((await Listen(name)).Waves().Left)));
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
    static float[] Print(float[] wave)
    {
        const int slice = Mixer.Rate * 30 / 1000, slices = 40;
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

    /// <summary>Its first variation.</summary>
    static async Task<Samples> Listen(string sound) => (await Sounds.Clip(sound).Prepare())[0];
}
