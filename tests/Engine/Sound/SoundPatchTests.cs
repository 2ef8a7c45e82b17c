public class SoundPatchTests
{
    [Fact]
    public async Task Every_sound_is_clean()
    {
        var all = Content.In("sounds").Select(Content.Get<AudioClip>).ToList();
        Assert.Empty(Content.Problems);
        // The long loops take seconds to make and have nothing that the others lack.
        var clips = all.FindAll(clip => clip.Length <= 3);
        Assert.NotEmpty(clips);
        await Task.WhenAll(clips.Select(clip => clip.Prepare()));
        foreach (var clip in clips)
        {
            var side = WaveOf(clip);
            Assert.True(side.Max(Math.Abs) is > 0.05f and < 1, $"{clip} is silent or breaks up");
            Assert.True(Math.Abs(side.Average()) < 0.002f, $"{clip} pushes the loudspeaker to one side");
            Assert.True(Math.Abs(side[^1]) < 0.001f || Math.Abs(side[0] - side[^1]) <= Steepest(side), $"{clip} ends with a click");
        }
    }

    [Theory]
    [InlineData("{ wave: Saw, pitch: 97.3, vibrato: { rate: 0.7, depth: 0.01 } }")]
    [InlineData("{ wave: Noise, low: 300, flutter: { rate: 3, depth: 0.8 } }")]
    [InlineData("{ at: [0.3, 1.9], pitch: 200, volume: { 0: 0, 0.01: 1, 0.8: 0 } }")]
    public async Task A_loop_runs_on_into_its_beginning(string layer)
    {
        var wave = await Make($"length: 2\nloop: true\nroom: 0.3\nlayers:\n  - {layer}");
        Assert.True(Math.Abs(wave[0] - wave[^1]) <= Steepest(wave));
        // Nor does it get softer there.
        var seam = Power([.. wave[^4800..], .. wave[..4800]]);
        var rest = wave.Chunk(9600).Average(Power);
        Assert.InRange(seam, rest / 4, rest * 4);
    }

    [Fact]
    public async Task A_tune_gives_its_notes_at_their_beats()
    {
        var wave = await Make(
            "length: 1\nlayers:\n  - { notes: A4 . | A5+E5 ., beat: 0.25, volume: { 0: 0, 0.01: 1, 0.2: 1, 0.24: 0 } }");
        Assert.True(Strength(wave, 0, 440) > 10 * Strength(wave, 0, 880));
        Assert.True(Power(wave[12_500..23_000]) < 1e-4);
        Assert.True(Strength(wave, 24_000, 880) > 10 * Strength(wave, 24_000, 440));
        Assert.True(Strength(wave, 24_000, 659.255) > 10 * Strength(wave, 24_000, 440));
    }

    [Fact]
    public async Task A_piece_sways_around_its_beats_and_leans_on_some_to_its_end()
    {
        var wave = await Make("length: 10\nlayers:\n  - { notes: A5, beat: 0.25, repeat: 36, at: [0.5], wander: 0.1, "
            + "accents: [1, 0.4], volume: { 0: 1, 0.05: 0 } }");
        var hits = wave[18_000..].Chunk(12_000).Take(36).Select(beat => (Start: Array.FindIndex(beat, Loud), Height: beat.Max())).ToList();
        Assert.All(hits, hit => Assert.InRange(hit.Start, 6000 - 1250, 6000 + 1250));
        Assert.True(hits.Max(hit => hit.Start) - hits.Min(hit => hit.Start) > 1000);
        Assert.All(hits.Chunk(2), pair => Assert.InRange(pair[1].Height / pair[0].Height, 0.3f, 0.5f));

        static bool Loud(float sample) => sample > 0.05f;
    }

    /// <summary>What a piece of music is worked out in takes several times as much as the piece, and garbage stays for minutes.</summary>
    [Fact]
    public void A_piece_leaves_no_garbage_as_it_is_made()
    {
        using var content = new TestContent(
            ("sounds/Test", "length: 12\nloop: true\nstereo: true\nlayers:\n  - { wave: Noise, low: 900, band: [300, 600], spread: 0.01 }"));
        var patch = new SoundPatch(Content.Read("sounds/Test"));
        var before = GC.GetAllocatedBytesForCurrentThread();
        patch.Play();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 500_000);
    }

    [Theory]
    [InlineData("notes: A2 H3, beat: 1", "'H3' is no note: write A2 or F#3, A2+E3 for several at once, . for a rest, x for a beat")]
    [InlineData("volume: { 0: 1, 0.2: 0, 0.1: 1 }", "'0.1' must be a time in seconds, later than the one before it")]
    [InlineData("pitch: -4", "pitch can't be below 0")]
    [InlineData("fliter: 200", "'fliter' means nothing here")]
    public void A_slip_is_told_in_plain_words(string layer, string message)
    {
        using var content = new TestContent(("sounds/Slip", $"length: 1\nlayers:\n  - {{ {layer} }}"));
        Content.Get<AudioClip>("sounds/Slip");
        Assert.Contains(message, Assert.Single(Content.Problems), StringComparison.Ordinal);
    }

    static async Task<float[]> Make(string text)
    {
        using var content = new TestContent(("sounds/Test", text));
        var clip = Content.Get<AudioClip>("sounds/Test");
        Assert.Empty(Content.Problems);
        await clip.Prepare();
        return WaveOf(clip);
    }

    static float[] WaveOf(AudioClip clip) => clip.Next()!.Waves().Left;

    static float Steepest(float[] wave) => wave.Zip(wave.Skip(1)).Max(pair => Math.Abs(pair.Second - pair.First));

    static double Power(float[] wave) => wave.Average(sample => (double)sample * sample);

    /// <summary>How much of a frequency there is in the 0.2 seconds from a sample on.</summary>
    static double Strength(float[] wave, int from, double frequency)
    {
        var sum = Complex.Zero;
        for (var i = from; i < from + Mixer.Rate / 5; i++)
            sum += wave[i] * Complex.FromPolarCoordinates(1, Math.Tau * frequency * i / Mixer.Rate);
        return sum.Magnitude;
    }
}
