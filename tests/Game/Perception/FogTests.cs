using Game;
using Tarnwick;

public sealed class FogTests
{
    static Tile At(int x, int y) => Grid.Instance.GetGridObject<Tile>(new IntVector2(x, y))!;
    static bool Shows(Tile tile, string mark) => tile.Object.Find($"{mark}(Clone)").OrNone() is { Active: true };
    static FogShade ShadeOf(string thing) => Scenes.Object(thing)!.Below<Renderer>()!.Shade;

    [Fact]
    public void What_bars_a_way_by_being_unseen_is_dark_until_the_swarm_sees_it()
    {
        using var run = new TestRun("Level_Outpost");
        var tiles = Grid.Instance.GetAllGridObjectsWithComponent<Tile>(tile => tile.InRoom);
        Assert.All(tiles, tile => Assert.Equal(tile.pathNode.IsObstructedFog, Shows(tile, "Unseen")));
        Assert.Equal((FogShade.Clear, FogShade.Darkened), (ShadeOf("SnackMachine"), ShadeOf("Shelf")));

        LifeformManager.Instance.Matriarch!.movement.TeleportUnit(At(2, 8).Transform);
        run.Frames(2);

        Assert.False(Shows(At(2, 9), "Unseen"));
        Assert.Equal((FogShade.Clear, FogShade.Darkened), (ShadeOf("Shelf"), ShadeOf("Tank")));
    }

    [Fact]
    public void A_tile_is_marked_as_long_as_any_living_human_looks_at_it()
    {
        using var run = new TestRun("Level_Outpost", bothSides: true);
        var between = At(10, 5);
        var watchers = LifeformManager.Instance.HumanEntities
            .FindAll(human => human.vision!.lastVisionData!.allVisionTiles.Contains(between));
        Assert.Equal(2, watchers.Count);
        Assert.False(Shows(At(1, 1), "Watched"));

        watchers[0].Transform.LookAlong(-watchers[0].Transform.Forward);
        watchers[0].vision!.ForceUpdateVision();
        Assert.True(Shows(between, "Watched"));

        watchers[1].Get<Puppet>()!.hurt = 99;
        run.Until(() => !Shows(between, "Watched"));
    }
}
