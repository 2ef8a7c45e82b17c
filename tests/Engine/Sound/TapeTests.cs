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

    [Fact]
    public void A_sound_that_is_too_long_for_the_disk_gives_its_room_back()
    {
        using var disk = new SmallDisk(bytes: 100_000);
        using var file = File.OpenHandle(Path.Combine(disk.Folder.FullName, "sounds"), FileMode.CreateNew, FileAccess.ReadWrite);
        _ = new Tape(new float[10_000], seamless: false, file);
        var before = disk.Room;

        _ = new Tape(new float[100_000], seamless: false, file);

        Assert.Equal(before, disk.Room);
    }
}
