using static Fields;

/// <summary>No way leads through friends: who stands in a door that is one cell wide bars it for the whole swarm.</summary>
public sealed class FirstRoomTests
{
    [Theory]
    [InlineData(BarracksField)]
    [InlineData(OutpostField)]
    [InlineData(CablewayField)]
    [InlineData(ArchiveField)]
    [InlineData(ReactorField)]
    public void Nobody_shuts_the_others_into_the_room_in_which_the_swarm_begins(string level)
    {
        using var run = Raid.Begin(level);

        var room = Raid.Swarm.Select(alien => alien.CurrentRoom!).Distinct().Single();

        Assert.InRange(room.roomDoors.Where(door => !door.isLocked).Sum(door => door.doorWidth), 2, 9);
    }
}
