public sealed class AttackOrderTests : IDisposable
{
    readonly Arena arena = new() { Equip = Pointing.Equip };
    readonly Pointing pointing = new();
    readonly GroupAttack group = new SceneObject("Group").Add<GroupAttack>();
    readonly Entity near, far, guard;

    public AttackOrderTests()
    {
        near = arena.Place(4, 1, Faction.Alien);
        far = arena.Place(1, 0, Faction.Alien);
        guard = arena.Place(4, 0, Faction.Human);
        near.Transform.Rotation = Maths.Yaw(180);
        arena.Frames(1);
        group.ToggleGroupAttack(true);
    }

    public void Dispose() => arena.Dispose();

    void Order(Entity unit)
    {
        Arena.Tell(unit, arena.Actions.attack, guard.Object);
        arena.Frames(2);
    }

    void PointWith(Entity unit, Component thing)
    {
        pointing.Taps.Select(unit.Object);
        pointing.Taps.HoverEnter(thing.Object);
        arena.Frames(3);
    }

    [Fact]
    public void Orders_lie_on_the_floor_until_all_have_come_and_strike_together()
    {
        arena.Actions.groupAttackProxy = new("Group attack", new Transform());
        var blows = new List<(int Frame, SceneObject? Cause)>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((_, _) => blows.Add((Engine.Time.Frame, guard.lastDamage!.Cause)));
        Order(near);
        Order(far);
        arena.Frames(60);
        Assert.Equal(("1,0 2,0 3,0 4,0 4,1", "3,0 4,0 4,1"), (pointing.Path, pointing.Markers));
        Assert.Empty(blows);

        group.StartGroupAttack();
        arena.Until(() => blows.Count == 2);
        arena.Frames(5);
        Assert.InRange(blows[1].Frame - blows[0].Frame, 0, 2);
        Assert.All(blows, blow => Assert.Equal(arena.Actions.groupAttackProxy, blow.Cause));
        Assert.Equal((4, "", "", false), (guard.health.data.Value, pointing.Path, pointing.Markers, guard.AmIBeingGroupAttacked));
    }

    [Fact]
    public void One_who_strikes_from_afar_is_ordered_though_the_others_fill_all_ways_to_the_guard()
    {
        far.MainAttack!.range = 4;
        foreach (var (x, y) in new[] { (3, 0), (3, 1), (5, 0), (5, 1) })
            arena.Place(x, y, Faction.Alien);
        arena.Frames(1);
        Order(far);
        Assert.Equal([far], group.commandedEntities);
    }

    [Fact]
    public void Pointing_at_its_end_takes_an_order_back_and_the_others_keep_their_marks()
    {
        Order(near);
        Order(far);
        PointWith(far, arena[3, 0]);
        Assert.Equal([near], group.commandedEntities);
        Assert.Equal("4,0 4,1", pointing.Markers);
        Assert.Equal([near], guard.WhoIsGroupAttackingMe);
    }

    [Fact]
    public void Pointing_at_its_target_leaves_only_the_walk()
    {
        Order(far);
        PointWith(far, guard);
        Assert.Equal(("1,0 2,0 3,0", "3,0"), (pointing.Path, pointing.Markers));

        group.StartGroupAttack();
        arena.Until(() => !far.actions!.HasOrder);
        Assert.Equal((arena[3, 0].tile, 10), (far.CurrentTile, guard.health.data.Value));
    }

    [Fact]
    public void An_order_that_is_over_as_it_begins_keeps_no_other_from_beginning()
    {
        Order(near);
        PointWith(near, guard);
        Order(far);
        Assert.Equal([near, far], group.commandedEntities);

        group.StartGroupAttack();
        arena.Until(() => !far.actions!.HasOrder && !TurnManager.IsSomeoneDoingSomething);
        Assert.Equal((arena[4, 1].tile, 7), (near.CurrentTile, guard.health.data.Value));
    }

    [Fact]
    public void The_way_to_a_new_order_leaves_out_the_tiles_of_others()
    {
        Arena.Tell(near, arena.Actions.move, arena.Path((4, 1), (3, 1), (2, 1), (1, 1), (0, 1)));
        PathPrediction.Instance.PredictGAPath(far, arena[1, 2]);
        Assert.Equal(arena.Path((1, 0), (1, 2)), PathPrediction.Instance.predictionPath);
    }

    [Theory]
    [InlineData("too far")]
    [InlineData("no attack left")]
    [InlineData("a walk to nowhere")]
    public void What_cannot_be_done_leaves_no_order_and_nobody_busy(string what)
    {
        (what == "too far" ? far.ap : far.attackActions).data.Value = what == "too far" ? 2 : 0;
        if (what == "a walk to nowhere")
            Arena.Tell(far, arena.Actions.move, near.CurrentTile!.Object);
        else
            Order(far);
        arena.Frames(1);
        Assert.Equal((false, ""), (group.IsSomeOneGroupAttacking, pointing.Markers));
        group.ToggleGroupAttack(false);
        Assert.False(TurnManager.IsSomeoneDoingSomething);
    }
}
