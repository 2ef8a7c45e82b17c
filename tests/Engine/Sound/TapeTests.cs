public sealed class TapeTests
{
    [Fact]
    public void On_a_full_disk_a_sound_is_the_same()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a disk that is always full.");
        var side = Enumerable.Range(0, 10_000).Select(static i => MathF.Sin(i * 0.01f)).ToArray();
        using var full = File.OpenHandle("/dev/full", FileMode.Open, FileAccess.ReadWrite);

        var waves = Array.ConvertAll([full, null], file => new Tape(side, seamless: true, file).Wave());

        Assert.All(waves, wave => Assert.Equal(new Tape(side, seamless: true).Wave(), wave));
        Assert.Equal((waves[0][^3], waves[0][1]), (waves[0][0], waves[0][^2]));
    }
}
