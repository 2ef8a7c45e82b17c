using Tarnwick;
using static Fields;

/// <summary>No blow is refused that is possible: at random places, with a friend in the way.</summary>
public sealed class BlowOfferTests
{
    const int points = 6, scenes = 300;

    [Theory]
    [InlineData(TrainingField)]
    [InlineData(BarracksField)]
    [InlineData(ReactorField)]
    [InlineData(CablewayField)]
    [InlineData(OutpostField)]
    [InlineData(ArchiveField)]
    [InlineData(WaveField)]
    public void Who_can_walk_up_to_an_enemy_and_then_strike_him_can_strike_at_once(string level)
    {
        using var run = Begin(level, seed: 1);
        var dice = new Random(1);
        var tiles = Grid.Instance.GetAllGridObjectsWithComponent<Tile>()
            .FindAll(static tile => tile.Object.Active && tile.pathNode.LeadsOn && !tile.pathNode.IsObstructedByEntity(null));
        Entity grunt = Add("Grunt"), friend = Add("Goliath"), guard = Add("LowGuard");
        guard.unit!.DisableAI();
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        var (refusals, wrong) = (0, new List<string>());
        for (var scene = 0; scene < scenes; scene++)
        {
            var at = tiles[dice.Next(tiles.Count)];
            var near = tiles.FindAll(tile => tile != at && Vector3.Distance(tile.Transform.Position, at.Transform.Position) < 3);
            if (near.Count < 2)
                continue;
            var places = near.OrderBy(_ => dice.Next()).Take(2).ToList();
            guard.movement.TeleportUnit(at.Transform);
            friend.movement.TeleportUnit(places[0].Transform);
            grunt.movement.TeleportUnit(places[1].Transform);
            grunt.SetActionPoints(points);
            if (Order.For(grunt, guard.Object).Refusal is not { } refusal)
                continue;
            refusals++;
            var walks = near.ConvertAll(tile => (To: tile, Order: Order.For(grunt, tile.Object))).FindAll(static walk => walk.Order.IsPossible);
            foreach (var (to, walk) in walks)
            {
                grunt.movement.TeleportUnit(to.Transform);
                grunt.SetActionPoints(points - walk.Cost);
                if (!Order.For(grunt, guard.Object).IsPossible)
                    continue;
                wrong.Add($"{Trial.CellOf(places[1])} past {Trial.CellOf(friend)} to {Trial.CellOf(guard)}: {refusal}");
                break;
            }
        }
        Assert.True(refusals > 0 && wrong.Count == 0, $"{wrong.Count} of {refusals} refusals: {string.Join("; ", wrong)}");

        Entity Add(string kind) => InstantiateWrapper.Instantiate(Templates.Get($"units/{kind}")!.Get<Entity>()!,
            tiles[dice.Next(tiles.Count)].Transform.Position, default);
    }
}
