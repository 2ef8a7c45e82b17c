/*
 * Sends a unit down a given path in an arena and checks the order of the events, the price of each
 * step and where it stops once its points are spent.
 */
using Game.Actions;
using Tarnwick;

public sealed class MoveActionTests
{
    static string CellOf(Entity unit) => $"{unit.centerGridObject!.position}";

    [Fact]
    public void A_walk_pays_tile_by_tile_and_ends_where_the_points_do()
    {
        using var arena = new Arena();
        var alien = arena.Place(0, 0, Faction.Alien, points: 3);
        var heard = new List<string>();
        GlobalEventsManager.Instance.onEntityBeginMoveTile += (_, _, to) => heard.Add($"begins {to.pathNode.Cell}");
        GlobalEventsManager.Instance.onEntityReachedTile += (unit, _, to) =>
            heard.Add($"all {to.pathNode.Cell} {unit.ap.data.Value} {unit.movement.tilesMovedThisTurn.Value}");
        alien.events.onReachTile.Add((_, to) => heard.Add($"own {to.pathNode.Cell}"));
        alien.events.onMoveEnd.Add(() => heard.Add("ends"));

        // A straight step costs 1 and a diagonal one 2, so the points go 3, 2, 0 and nothing is
        // left for (3,1). Stopping short at (2,1) still counts as Success.
        var result = arena.Tell(alien, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 1), (3, 1)));
        arena.Until(() => result.Count > 0);

        Assert.Equal(["begins (1,0)", "all (1,0) 2 1", "own (1,0)", "begins (2,1)", "all (2,1) 0 2", "own (2,1)", "ends"], heard);
        Assert.Equal((ActionResultStatus.Success, new Vector3(2, 0, 1)), (result.Single(), alien.Transform.Position));
    }
}
