public sealed class TapeTests
{
    [Fact]
    public void On_a_full_disk_a_sound_is_the_same()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a disk that is always full.");
        var side = Enumerable.Range(0, 10_000).Select(static i => MathF.Sin(i * 0.01f)).ToArray();
        using var full = File.OpenHandle("/dev/full", FileMode.Open, FileAccess.ReadWrite);

        var usual = Read(new Tape(side, seamless: true));
        Assert.Equal(short.MaxValue, usual.Max());
        Assert.Equal(usual, Read(new Tape(side, seamless: true, full)));
        Assert.Equal(usual, Read(new Tape(side, seamless: true, file: null)));

        short[] Read(Tape tape)
        {
            var samples = new short[side.Length + 3];
            tape.Read(0, samples);
            return samples;
        }
    }
}
