using Game;
using Tarnwick;
using ZORV_HORDE.Environment;

public sealed class WayOutTests
{
    public static TheoryData<string> Levels =>
        [.. Content.In("scenes").Select(Content.NameOf).Where(name => name.StartsWith("Level_", StringComparison.Ordinal))];

    [Theory]
    [MemberData(nameof(Levels))]
    public void No_locker_or_vent_opens_onto_a_tile_that_leads_nowhere(string level)
    {
        using var battle = new TestRun(level);
        Assert.All(Scenes.All<HidingSpot>(), spot =>
            Assert.NotEmpty(spot.ExternalTile!.pathNode.GetAdjacent(includeDisconnected: false).Living()));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_vent_leads_to_the_others_on_its_duct_and_to_no_more_and_shows_each_way(string level)
    {
        using var battle = new TestRun(level);
        EnvironmentManager.Instance.OrNone()?.Sections.ForEach(section => section.Open());
        battle.Frames(2);

        Assert.All(Vent.allVents, vent =>
        {
            vent.ventUI.DisplayUI();
            Assert.Equal(OnTheDuctOf(vent), [.. vent.connections.Select(way => way.OtherVent!)]);
            Assert.All(vent.connections, way => Assert.Equal(way.OtherVent != vent, way.pathUIElements.Count > 0));
        });
    }

    static HashSet<Vent> OnTheDuctOf(Vent vent)
    {
        var duct = new HashSet<PathNode> { vent.hidingSpot.InternalTile!.pathNode };
        for (var open = new Queue<PathNode>(duct); open.TryDequeue(out var node);)
            foreach (var next in node.allConnections)
                if (!next.tile.InRoom && !Pathfinding.IsDiagonal(node, next)
                    && SpotIn(next).OrNone() is not { hidingSpotType: HidingSpotType.Locker } && duct.Add(next))
                    open.Enqueue(next);
        return [.. duct.Select(node => SpotIn(node).OrNone()?.vent).Living()];

        static HidingSpot? SpotIn(PathNode node) => node.gridObject.GetRelativeGridObjectWithComponent<HidingSpot>();
    }
}
