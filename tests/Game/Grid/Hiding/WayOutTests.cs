using Game;

public sealed class WayOutTests
{
    public static TheoryData<string> Levels =>
        [.. Content.In("scenes").Select(Content.NameOf).Where(name => name.StartsWith("Level_", StringComparison.Ordinal))];

    [Theory]
    [MemberData(nameof(Levels))]
    public void No_locker_or_vent_opens_onto_a_tile_that_leads_nowhere(string level)
    {
        using var battle = new TestRun(level);
        Assert.All(Scenes.All<HidingSpot>(), spot =>
            Assert.NotEmpty(spot.ExternalTile!.pathNode.GetAdjacent(includeDisconnected: false).Living()));
    }
}
