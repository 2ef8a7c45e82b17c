using Game;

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
}
