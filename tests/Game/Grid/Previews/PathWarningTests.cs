using Game;
using static Outpost;

public sealed class PathWarningTests
{
    [Theory]
    [InlineData(1, "Short", true)]
    [InlineData(2, "", true)]
    [InlineData(2, "Short", false)]
    [InlineData(3, "", false)]
    public void A_path_warns_exactly_where_a_guard_would_see_the_walker(int x, string label, bool isSeen)
    {
        using var arena = new Arena("""
            +---+---+---+---+
            | a   a : b | c |
            +---+---+---+---+
            """);
        var (guard, alien) = (arena.Place(0, 0, Faction.Human), arena.Place(x, 0, Faction.Alien));
        alien.labels.Add(label);
        guard.vision!.ForceUpdateVision();
        guard.vision.ShowVisionCone = true;

        Assert.Equal(isSeen, guard.vision.CanSeeEntity(alien));
        Assert.Equal(isSeen ? Unit.AlertState.Alert : Unit.AlertState.Calm, PathWarning.Of([arena[x, 0].tile], alien));
    }

    /// <summary>She stands in the canteen, at the door to the hall, where nobody has been yet.</summary>
    [Theory]
    [InlineData("he looks at the door", "3 6 180", true)]
    [InlineData("he looks away", "3 6 0", false)]
    [InlineData("he sees the floor behind the door, and not her", "0 4 90", false)]
    public void A_door_warns_of_who_will_see_it_opened(string _, string watch, bool isSeen)
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, matriarch) = (Raid.Garrison.First(human => human.HasLabel("LowGuard")), LifeformManager.Instance.Matriarch!);
        foreach (var other in Raid.Garrison.Except([guard]))
            other.Exile();
        Put(matriarch, "3 3");
        Put(guard, watch);
        EntityVision.UpdateAllVision(_ => true);
        run.UntilOrdersAreTaken();
        var door = matriarch.CurrentTile!.linkedDoor!;

        run.PointAt(matriarch.Object);
        run.PointAt(door.Object);
        run.Frames(2);
        var isWarned = Tooltips.Instance!.Current!.Text.Contains("will see", StringComparison.Ordinal);
        Assert.Equal((Door.DoorState.Closed, false), (door.CurrentState, guard.vision!.CanSeeEntity(matriarch)));
        run.Orders.Open(matriarch, door);

        Assert.Equal((isSeen, isSeen), (isWarned, guard.vision.CanSeeEntity(matriarch)));
    }
}
