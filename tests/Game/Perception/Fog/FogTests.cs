using Game;
using Tarnwick;
using UI.Battle;
using static Outpost;
using static TileVisibilityState;

public sealed class FogTests
{
    static FogOfWarManager Fog => FogOfWarManager.Instance!;
    static bool IsDark(Tile tile) => tile.tileFOW.darkness.OrNone() is { Active: true };
    static FogShade ShadeOf(string thing) => Scenes.Object(thing)!.Below<Renderer>()!.Shade;

    [Fact]
    public void What_was_never_seen_is_black_and_a_step_lifts_the_fog_for_good()
    {
        using var run = new TestRun("Level_Outpost");
        var tiles = Grid.Instance.GetAllGridObjectsWithComponent<Tile>();
        Assert.All(tiles, tile => Assert.Equal(!tile.InRoom || tile.pathNode.IsObstructedFog, IsDark(tile)));
        Assert.Equal((FogShade.Clear, FogShade.Hidden), (ShadeOf("SnackMachine"), ShadeOf("Shelf")));
        var (queen, unseen) = (LifeformManager.Instance.Matriarch!, tiles.Count(IsDark));

        queen.Get<Puppet>()!.walkTo = new(5, 3);
        run.Until(() => tiles.Count(IsDark) < unseen);
        run.Until(() => !queen.movement.IsMoving);
        var seen = tiles.FindAll(tile => !IsDark(tile));
        Put(queen, 0, 0);
        Fog.Recalculate();

        Assert.All(seen, tile => Assert.Equal(Visible, tile.tileFOW.fowState));
        Assert.Equal(seen.ToHashSet(), [.. LevelDataManager.Instance!.shroudedTiles]);
        Assert.Equal(seen.Count, LevelDataManager.Instance.shroudedTiles.Count);
    }

    [Fact]
    public void A_door_that_opens_shows_the_room_in_the_same_turn()
    {
        using var run = new TestRun("Level_Outpost");
        HumanAt(3, 9).vision!.CanSee = false;
        Put(LifeformManager.Instance.Matriarch!, 2, 6);
        Assert.True(IsDark(At(2, 9)));

        At(2, 7).linkedDoor!.OpenCinematic();

        run.Until(() => !IsDark(At(2, 9)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_those_reveal_who_are_meant_to_and_many_requests_cost_one_reckoning(bool revealsFog)
    {
        using var arena = new Arena();
        var eyes = arena.Place(2, 1, Faction.Alien).vision!;
        (eyes.range.Value, eyes.revealFog) = (2, revealsFog);
        var (fog, reckonings) = (new SceneObject("Fog").Add<FogOfWarManager>(), 0);
        GlobalEventsManager.Instance.onTileVisibilityChange.Add(() => reckonings++);

        for (var i = 0; i < 10; i++)
            fog.DelayedRecalculate();
        arena.Frames(3);

        Assert.Equal((!revealsFog, true, 1), (arena[4, 1].IsObstructedFog, arena[5, 1].IsObstructedFog, reckonings));
    }

    [Theory]
    [InlineData(Blackout, Blackout, FogShade.Hidden)]
    [InlineData(Purge, Blackout, FogShade.Hidden)]
    [InlineData(Blackout, Shroud, FogShade.Darkened)]
    [InlineData(Shroud, Visible, FogShade.Clear)]
    [InlineData(Visible, Purge, FogShade.Clear)]
    public void Scenery_is_drawn_as_well_as_its_best_known_tile_allows_and_its_parts_with_it(TileVisibilityState west,
        TileVisibilityState east, FogShade shade)
    {
        using var run = new TestRun("Level_Outpost");
        var large = Scenes.First<LargeRenderer>()!;
        var tiles = Fog.LargeRenderers[large.Object].ConvertAll(tile => tile.tileFOW);

        Fog.ChangeStateOfTiles(tiles[..1], west);
        Fog.ChangeStateOfTiles(tiles[1..], east);

        Assert.All(large.associatedRends.Append(large.Get<Renderer>()!), part => Assert.Equal(shade, part.Shade));
    }

    [Fact]
    public void A_load_brings_the_fog_back_as_it_was_and_a_purge_outlasts_all_sight()
    {
        var run = new TestRun("Level_Outpost");
        At(3, 1).tileFOW.PurgeTile();
        At(7, 9).tileFOW.RevealTile();
        At(2, 10).tileFOW.ShroudTile(removeBlackout: true);
        var fog = States();
        Assert.Equal([Purge, Visible, Shroud, Blackout],
            new[] { At(3, 1), At(7, 9), At(2, 10), At(2, 9) }.Select(tile => tile.tileFOW.fowState));

        using var loaded = run.Reloaded();

        Assert.Equal(fog, States());
        Assert.Equal((true, false, FogShade.Darkened), (IsDark(At(3, 1)), IsDark(At(2, 10)), ShadeOf("Shelf")));

        Put(LifeformManager.Instance.Matriarch!, 2, 8);
        Fog.Recalculate();
        Assert.Equal((Visible, FogShade.Clear, Purge), (At(2, 10).tileFOW.fowState, ShadeOf("Shelf"), At(3, 1).tileFOW.fowState));

        static List<TileVisibilityState> States() =>
            Grid.Instance.GetAllGridObjectsWithComponent<TileFogOfWar>().ConvertAll(tile => tile.fowState);
    }

    [Fact]
    public void A_load_keeps_the_warning_of_gazes_that_nobody_sees_any_more_and_the_claws_over_an_alien_on_its_own()
    {
        var run = new TestRun("Level_Outpost");
        Put(LifeformManager.Instance.Matriarch!, 2, 8);
        run.LookRound();
        var (seen, claws) = Shown();
        Assert.True(claws);

        using var loaded = run.Reloaded();

        Assert.Equal((seen, claws), Shown());

        static (int SeenTiles, bool Claws) Shown()
        {
            var queen = LifeformManager.Instance.Matriarch!;
            return (PathWarning.SeenTiles(queen).Count, queen.Below<AttackActionUILayout>().Alive());
        }
    }

    [Fact]
    public void A_hiding_spot_is_seen_remembered_and_clicked_as_well_as_the_tile_before_it()
    {
        var run = new TestRun("Level_Outpost");
        AssertKnownAlike();
        Fog.Recalculate(revealAll: true);
        AssertKnownAlike();

        using var loaded = run.Reloaded();

        AssertKnownAlike();
        Fog.ShroudTiles();
        AssertKnownAlike();

        static void AssertKnownAlike() => Assert.All(Scenes.All<HidingSpot>(), spot =>
        {
            var (shade, takesClicks) = spot.ExternalTile!.tileFOW.fowState switch
            {
                Visible => (FogShade.Clear, true),
                Shroud => (FogShade.Darkened, true),
                _ => (FogShade.Hidden, false),
            };
            Assert.All(spot.Object.Find("Look")!.AllBelow<Renderer>(), part => Assert.Equal(shade, part.Shade));
            Assert.Equal(takesClicks, spot.Get<Collider>()!.enabled);
        });
    }

    [Theory]
    [InlineData("Level_0_Training")]
    [InlineData("Level_1_Mission01")]
    [InlineData("Level_3_Reactor")]
    public void The_gazes_that_a_missions_opening_has_shown_are_there_after_a_load(string level)
    {
        var run = new TestRun(level);
        run.Seconds(1);
        var shown = Shown();
        Assert.NotEmpty(shown);

        using var loaded = run.Reloaded();
        loaded.Seconds(1);

        Assert.Equal(shown, Shown());

        static List<string> Shown() => [.. Grid.Instance.GetAllGridObjectsWithComponent<TileFogOfWar>()
            .Where(tile => tile.visionCone.OrNone() is { enabled: true }).Select(tile => $"{tile.tile.pathNode.Cell}").Order()];
    }

    [Fact]
    public void An_area_reveals_for_its_time_also_across_a_load_and_follows_its_unit()
    {
        var run = new TestRun("Level_Outpost");
        Assert.True(IsDark(At(7, 9)));
        Scenes.First<FogRevealArea>()!.SwitchOn(5);
        Assert.False(IsDark(At(7, 9)));
        run.Seconds(2);

        using var loaded = run.Reloaded();
        var area = Assert.Single(FogRevealArea.Areas);
        loaded.Until(() => !area.revealing, seconds: 3.2f);
        Assert.Equal(Visible, At(7, 9).tileFOW.fowState);

        var guard = HumanAt(3, 9);
        var lantern = new SceneObject("Lantern", guard.Object);
        lantern.SetActive(false);
        lantern.Add<BoxCollider>().IsTrigger = true;
        (lantern.Add<FogRevealArea>().followEntity, lantern.Get<FogRevealArea>()!.revealOnEnable) = (true, true);
        lantern.SetActive(true);
        guard.Transform.Position = new(1, 0, 8);
        guard.events.onReachTile.Raise(At(3, 9), At(1, 8));
        Fog.Recalculate();
        Assert.Equal((false, true), (IsDark(At(1, 8)), IsDark(At(2, 8))));
    }
}
