/// <summary>Some seconds of what <see cref="NewPlayerTests"/> does for minutes where somebody watches.</summary>
[Collection("Display")]
public sealed class HurriedWindowTests : IDisposable
{
    public HurriedWindowTests() => Environment.SetEnvironmentVariable("WATCH_TESTS", "20");

    public void Dispose() => Environment.SetEnvironmentVariable("WATCH_TESTS", null);

    [WindowFact]
    public void Clicks_find_what_they_are_aimed_at_though_only_each_twentieth_picture_is_drawn()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.PointAt(At(11, 4).Object);
        run.PointAt(At(2, 1).Object);
    }
}
