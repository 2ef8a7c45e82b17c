using Game;
using Game.Actions;

public sealed class HidingSpotTests : IDisposable
{
    // The locker in (0, 0) is entered from (1, 0).
    const string Corridor = """
        +---+---+---+---+---+
        | .L  a   a   a   a |
        +---+---+---+---+---+
        """;

    readonly Arena arena = new(Corridor, "{ L: { extends: props/Locker, turn: 90 } }");
    readonly HidingSpot locker = Scenes.All<HidingSpot>().Single();

    public HidingSpotTests() => new SceneObject("Fog").Add<FogOfWarManager>().Recalculate(revealAll: true);

    public void Dispose() => arena.Dispose();

    static GlobalEventsManager News => GlobalEventsManager.Instance;

    ActionResultStatus Do(Entity unit, SceneObject? action, object? target = null)
    {
        var results = Arena.Tell(unit, action, target);
        arena.Until(() => results.Count > 0);
        arena.Frames(1);
        return results[0];
    }

    ActionResultStatus Enter(Entity unit) => Do(unit, arena.Actions.enterHidingSpot, locker.Object);

    [Fact]
    public void A_unit_pays_for_walk_and_entry_and_is_inside_a_second_and_a_half_after_it_began_to_go_in()
    {
        var alien = arena.Place(3, 0, Faction.Alien, points: 3, hasFigure: true);
        double began = 0, ended = 0;
        News.onHidingSpotEnter.Add(_ => began = Time.Now);
        News.onHidingSpotEntered.Add(_ => ended = Time.Now);

        Assert.Equal(ActionResultStatus.Success, Enter(alien));

        Assert.Equal(1.5, ended - began, 0.05);
        Assert.Equal((alien, locker, 0), (locker.occupier, alien.hidingSpot, alien.ap.data.Value));
        Assert.Equal((arena[0, 0].tile, arena[1, 0].tile), (alien.CurrentTile, alien.MovementTile));
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(3, true, 3)]
    [InlineData(2, false, 0)]
    public void It_stays_outside_when_it_cannot_pay_or_the_place_is_taken(int points, bool isTaken, int pointsLeft)
    {
        if (isTaken)
            Enter(arena.Place(1, 0, Faction.Alien));
        var alien = arena.Place(3, 0, Faction.Alien, points);

        Assert.Equal(ActionResultStatus.Fail, Enter(alien));

        Assert.Equal((null, pointsLeft), (alien.hidingSpot, alien.ap.data.Value));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(2, false)]
    [InlineData(0, false)]
    public void Asking_whether_it_is_in_reach_leaves_the_points_alone(int points, bool isInReach)
    {
        var alien = arena.Place(3, 0, Faction.Alien, points);
        FogOfWarManager.Instance!.Recalculate();
        var changes = 0;
        alien.ap.data.onValueChanged.Add((_, _) => changes++);

        Assert.Equal((isInReach, 0), (locker.CanBeReachedByUnit(alien), changes));
    }

    [Fact]
    public void Coming_out_is_free_and_leads_on_along_the_way_that_was_ordered()
    {
        var alien = arena.Place(1, 0, Faction.Alien, points: 3, hasFigure: true);
        Enter(alien);
        var heard = new List<string>();
        News.onHidingSpotExit.Add(spot => heard.Add($"leaves: {spot.occupier.OrNone()?.Name}"));
        News.onEntityReachedTile.Add((_, from, to) => heard.Add($"{from.pathNode.Cell.x} to {to.pathNode.Cell.x}"));
        News.onHidingSpotExited.Add(_ => heard.Add("out"));

        Assert.Equal(ActionResultStatus.Success, Do(alien, arena.Actions.exitHidingSpot, arena.Path((1, 0), (2, 0), (3, 0))));

        Assert.Equal(["leaves: Alien", "0 to 1", "out", "1 to 2", "2 to 3"], heard);
        Assert.Equal((null, null, 0), (locker.occupier, alien.hidingSpot, alien.ap.data.Value));
        var figure = alien.AniController!.Transform;
        Assert.Equal((Vector3.Zero, Vector3.One, false),
            (figure.LocalPosition, figure.LocalScale, alien.movement.exitingHiding));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void A_cutscene_does_not_wait_for_the_figure(bool inCutscene, float seconds)
    {
        var alien = arena.Place(1, 0, Faction.Alien, hasFigure: true);
        Enter(alien);
        Cutscene.current = inCutscene ? new SceneObject("Scene").Add<Cutscene>() : null;
        var start = Time.Now;

        Do(alien, arena.Actions.exitHidingSpot);

        Assert.Equal(seconds, Time.Now - start, 0.1);
        Assert.Equal((arena[1, 0].tile, 1), (alien.CurrentTile, alien.AniController!.AnimatorComponent!.Speed));
    }

    [Fact]
    public void Who_is_not_inside_cannot_come_out() =>
        Assert.Equal(ActionResultStatus.Fail, Do(arena.Place(1, 0, Faction.Alien), arena.Actions.exitHidingSpot));

    [Fact]
    public void Who_is_killed_on_the_way_in_falls_outside_and_leaves_the_place_free()
    {
        var alien = arena.Place(1, 0, Faction.Alien);
        alien.Object.Add<UIInfo>();
        arena.Frames(1);
        News.onHidingSpotEnter.Add(_ => alien.health.data.Value = 0);

        Assert.Equal(ActionResultStatus.Fail, Enter(alien));

        Assert.Equal((null, null, arena[1, 0].tile), (locker.occupier, alien.hidingSpot, alien.CurrentTile));
    }
}
