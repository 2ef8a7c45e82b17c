using Game.Abilities.Effects;

public sealed class InvestigateTileControllerTests
{
    static Entity Guard(Arena arena, int x, int y)
    {
        if (!Prefabs.Instance.Alive())
        {
            var marker = new SceneObject("Marker", new Transform());
            marker.Add<InvestigateTile>();
            new SceneObject("Prefabs").Add<Prefabs>().investigateTilePrefab = marker;
        }
        var guard = arena.Place(x, y, Faction.Human);
        guard.vision!.range.Value = 2;
        guard.unit!.showLastEnemyTile = guard.unit.showInvestigateTile = true;
        _ = guard.Object.Add<InvestigateTileController>().OnPostLoad();
        arena.Frames(2);
        return guard;
    }

    static Tile? Marked(Entity guard) =>
        guard.Get<InvestigateTileController>()!.marker.OrNone() is { Object.Active: true } marker ? marker.tile : null;

    [Fact]
    public void A_guard_remembers_where_he_lost_an_alien_and_the_marker_shows_it_until_he_sees_one()
    {
        using var arena = new Arena();
        var (guard, alien) = (Guard(arena, 0, 0), arena.Place(4, 0, Faction.Alien, points: 20));

        arena.Do(alien, arena.Actions.move, arena.Path((4, 0), (3, 0), (2, 0)));
        Assert.Equal((arena[2, 0].tile, null), (guard.unit!.LastAlienTile, Marked(guard)));
        Assert.Contains(guard, alien.unit!.canBeSeenBy);

        arena.Do(alien, arena.Actions.move, arena.Path((2, 0), (3, 0), (4, 0)));
        arena.Frames(2);
        Assert.Equal((arena[3, 0].tile, arena[3, 0].tile), (guard.unit.LastAlienTile, Marked(guard)));
        Assert.Empty(alien.unit.canBeSeenBy);

        arena.Do(alien, arena.Actions.move, arena.Path((4, 0), (3, 0), (2, 0)));
        Assert.Null(Marked(guard));

        arena.Do(alien, arena.Actions.move, arena.Path((2, 0), (3, 0), (4, 0)));
        arena.Frames(2);
        Assert.Equal(arena[3, 0].tile, Marked(guard));
    }

    [Fact]
    public void A_second_marker_waits_until_the_first_has_left_the_tile()
    {
        using var arena = new Arena();
        Entity[] guards = [Guard(arena, 0, 0), Guard(arena, 0, 2)];
        var tile = arena[5, 1].tile;
        foreach (var guard in guards)
        {
            guard.unit!.investigateTileList.Add(tile);
            guard.unit.investigateTileDict[tile] = default;
            guard.unit.OnUpdatedInvestigate([]);
            arena.Frames(3);
        }
        Assert.Equal([tile, null], guards.Select(Marked));

        guards[0].unit!.ClearAllMarkedTiles();
        arena.Frames(3);

        Assert.Equal([null, tile], guards.Select(Marked));
    }

    [Fact]
    public void A_guard_whose_view_a_load_puts_right_without_a_word_has_his_marker_when_the_battle_starts()
    {
        using var arena = new Arena();
        new SceneObject("Start").Add<InitialisationManager>().enabled = false;
        InitialisationManager.initialising = false;
        arena.Place(2, 0, Faction.Alien);
        var (guard, tile) = (Guard(arena, 0, 0), arena[5, 1].tile);
        guard.vision!.ForceUpdateVision();
        guard.unit!.Note(tile, MarkTileEffect.InvestigateTypes.Sound);
        guard.unit.OnUpdatedInvestigate([]);
        arena.Frames(3);
        Assert.Null(Marked(guard));

        guard.vision.lastVisionData = new();
        guard.unit.enemyList.Clear();
        InitialisationManager.Instance.onGameStartEvery.Raise();
        arena.Frames(3);

        Assert.Equal(tile, Marked(guard));
    }
}
