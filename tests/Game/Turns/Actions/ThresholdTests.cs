using Game;
using Tarnwick;

/// <summary>Paths and attacks at a door and from a locker.</summary>
public sealed class ThresholdTests : IDisposable
{
    const string Rooms = """
        +---+---+---+
        | .L  b   b |
        +   +   +   +
        | b   b   b |
        +---+-D-+---+
        | a   a   a |
        +---+---+---+
        """;

    readonly Arena arena = new(Rooms, "{ D: { extends: props/Door }, L: { extends: props/Locker, turn: 180 } }")
    {
        Equip = Pointing.Equip,
    };
    readonly Pointing pointing = new();

    public void Dispose() => arena.Dispose();

    [Theory]
    [InlineData(2, 1, Door.DoorState.Closed, "1,0.5")]
    [InlineData(1, 0, Door.DoorState.Closed, "")]
    [InlineData(2, 1, Door.DoorState.Open, "")]
    public void A_path_shows_once_how_far_a_door_that_it_opens_is_heard(int x, int y, Door.DoorState state, string sounds)
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        Scenes.All<Door>().Single().state = state;
        arena.Frames(1);
        pointing.Taps.Select(alien.Object);
        pointing.Taps.HoverEnter(arena[x, y].Object);
        arena.Frames(1);
        Assert.Equal((arena[x, y].tile, sounds), (PathPrediction.Instance.EndTile, Pointing.Sounds));
        pointing.Taps.HoverEnter(null);
        arena.Frames(1);
        Assert.Equal("", Pointing.Sounds);
    }

    [Fact]
    public void Who_would_hear_a_door_is_outlined_whenever_a_path_leads_through_it()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 2, Faction.Human));
        arena.Frames(1);
        pointing.Taps.Select(alien.Object);
        int OutlinesFor(PathNode end)
        {
            pointing.Taps.HoverEnter(end.Object);
            arena.Frames(12);
            return guard.uiInfo!.highlight!.overrideColours.Count;
        }
        Assert.Equal([1, 0, 1, 1], new[] { arena[2, 1], arena[1, 0], arena[2, 1], arena[1, 1] }.Select(OutlinesFor));
    }

    [Theory]
    [InlineData(Faction.Alien, Faction.Human, 7)]
    [InlineData(Faction.Human, Faction.Alien, 10)]
    public void Only_an_alien_strikes_through_the_closed_door_at_which_it_stands(Faction side, Faction otherSide, int health)
    {
        var (attacker, defender) = (arena.Place(1, 0, side), arena.Place(1, 1, otherSide));
        arena.Do(attacker, arena.Actions.attack, defender.Object);
        Assert.Equal(health, defender.health.data.Value);
    }

    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(2, 1, 1)]
    public void An_alien_in_a_locker_comes_out_and_walks_only_as_far_as_it_must(int x, int y, int steps)
    {
        var alien = arena.Place(0, 1, Faction.Alien);
        var guard = arena.Place(x, y, Faction.Human);
        var locker = Scenes.All<HidingSpot>().Single();
        arena.Do(alien, arena.Actions.enterHidingSpot, locker.Object);
        Assert.Equal(locker, alien.hidingSpot);

        pointing.Taps.Select(locker.Object);
        pointing.Taps.HoverEnter(arena[2, 2].Object);
        pointing.Taps.HoverEnter(guard.Object);
        Assert.Equal("3", pointing.Damage);
        arena.Do(alien, arena.Actions.attack, guard.Object);
        Assert.Equal((arena[steps, 1].tile, 7), (alien.CurrentTile, guard.health.data.Value));
    }
}
