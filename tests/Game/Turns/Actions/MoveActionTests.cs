using Game.Actions;
using Tarnwick;

public sealed class MoveActionTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    static IntVector2 CellOf(Entity unit) => unit.centerGridObject!.position;

    [Fact]
    public void A_walk_pays_tile_by_tile_and_ends_where_the_points_do()
    {
        var alien = arena.Place(0, 0, Faction.Alien, points: 3);
        var heard = new List<string>();
        GlobalEventsManager.Instance.onEntityBeginMoveTile.Add((_, _, to) => heard.Add($"begins {to.pathNode.Cell}"));
        GlobalEventsManager.Instance.onEntityReachedTile.Add((unit, _, to) =>
            heard.Add($"all {to.pathNode.Cell} {unit.ap.data.Value} {unit.movement.tilesMovedThisTurn.Value}"));
        alien.events.onReachTile.Add((_, to) => heard.Add($"own {to.pathNode.Cell}"));
        alien.events.onMoveEnd.Add(() => heard.Add("ends"));

        var result = Arena.Tell(alien, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 1), (3, 1)));
        arena.Until(() => result.Count > 0);

        Assert.Equal(["begins (1,0)", "all (1,0) 2 1", "own (1,0)", "begins (2,1)", "all (2,1) 0 2", "own (2,1)", "ends"], heard);
        Assert.Equal((ActionResultStatus.Success, new Vector3(2, 0, 1)), (result.Single(), alien.Transform.Position));
    }

    [Theory]
    [InlineData("cancelled as it sets off", 0.05f, 1, 1)]
    [InlineData("cancelled on its way", 0.5f, 1, 1)]
    [InlineData("killed", 0.3f, 0, 0)]
    [InlineData("taken elsewhere", 0.3f, 5, 1)]
    public void Whatever_happens_to_a_unit_on_its_way_ends_the_walk(string what, float at, int x, int tiles)
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        var result = Arena.Tell(alien, arena.Actions.move, this[4, 0]);
        arena.Until(() => alien.Transform.Position.X >= at);
        if (what.StartsWith("cancelled", StringComparison.Ordinal))
            alien.movement.CancelMovement();
        else if (what == "killed")
            alien.health.data.Value = 0;
        else
            alien.movement.TeleportUnit(this[5, 2].Transform);

        arena.Until(() => result.Count > 0);
        Assert.Equal((x, tiles), (CellOf(alien).x, alien.movement.tilesMovedThisTurn.Value));
    }

    [Fact]
    public void A_free_walk_costs_nothing_but_goes_no_farther_than_the_points_would()
    {
        var alien = arena.Place(0, 0, Faction.Alien, points: 2);
        alien.movement.isFreeMovement = true;
        arena.Do(alien, arena.Actions.move, this[4, 0]);
        Assert.Equal((2, 2), (CellOf(alien).x, alien.ap.data.Value));
    }

    [Theory]
    [InlineData(Faction.Human, false)]
    [InlineData(Faction.Alien, true)]
    public void A_human_stops_to_turn_at_a_sharp_corner_and_an_alien_turns_as_it_walks(Faction faction, bool walksAskew)
    {
        var unit = arena.Place(0, 0, faction);
        var result = Arena.Tell(unit, arena.Actions.move, arena.Path((0, 0), (0, 1), (1, 1), (2, 1)));
        arena.Until(() => unit.Transform.Position.X > 0.1f);
        Assert.Equal(walksAskew, Maths.Angle(unit.Transform.Forward, Vector3.UnitX) > 10);
        arena.Until(() => result.Count > 0);
        Assert.True(Maths.Angle(unit.Transform.Forward, Vector3.UnitX) < 1);
    }

    /// <summary>As when he sees an alien behind it. Of a slow machine's long frames something is left over from the step before.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(13)]
    [InlineData(7)]
    public void Who_is_stopped_as_he_turns_at_a_corner_stays_there(int framesPerSecond)
    {
        var usual = TestRun.FrameTime;
        TestRun.FrameTime = 1f / framesPerSecond;
        try
        {
            var unit = arena.Place(0, 0, Faction.Human);
            unit.events.onUpdateVision.Add(() =>
            {
                if (CellOf(unit).x == 3 && Maths.Angle(unit.Transform.Forward, Vector3.UnitZ) < 1)
                    unit.movement.CancelMovement();
            });
            arena.Do(unit, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 0), (3, 0), (3, 1), (3, 2)));
            Assert.Equal((new IntVector2(3, 0), 3), (CellOf(unit), unit.movement.tilesMovedThisTurn.Value));
        }
        finally
        {
            TestRun.FrameTime = usual;
        }
    }

    [Theory]
    [InlineData(0, ActionResultStatus.Success, 1)]
    [InlineData(3, ActionResultStatus.Fail, 0)]
    public void Staying_is_a_walk_but_a_path_from_elsewhere_is_none(int from, ActionResultStatus status, int ends)
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        var heard = 0;
        GlobalEventsManager.Instance.onEntityMoveEnd.Add(_ => heard++);
        var result = Arena.Tell(alien, arena.Actions.move, arena.Path((from, 0)));
        arena.Until(() => result.Count > 0);
        Assert.Equal((status, ends, Vector3.Zero), (result.Single(), heard, alien.Transform.Position));
    }

    SceneObject this[int x, int y] => arena[x, y].Object;

    [Fact]
    public void Who_reacts_to_a_step_can_end_the_walk_before_the_next()
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        var guard = arena.Place(5, 2, Faction.Human);
        alien.events.onReachTile.Add((_, _) => Reactions.Instance.AddReaction(new() { owner = guard, reaction = _ => Shoot() }));
        var result = Arena.Tell(alien, arena.Actions.move, this[4, 0]);
        arena.Until(() => result.Count > 0);
        Assert.Equal((1, false), (CellOf(alien).x, alien.IsAlive));

        IEnumerator Shoot()
        {
            yield return Wait.Seconds(1);
            alien.health.data.Value = 0;
        }
    }

    [Fact]
    public void Of_two_units_with_the_same_goal_the_later_stops_before_it()
    {
        var (first, second) = (arena.Place(0, 0, Faction.Alien), arena.Place(4, 0, Faction.Human));
        var results = (Arena.Tell(first, arena.Actions.move, this[2, 0]), Arena.Tell(second, arena.Actions.move, this[2, 0]));
        arena.Until(() => results.Item1.Count > 0 && results.Item2.Count > 0);
        Assert.Equal((new IntVector2(2, 0), new IntVector2(3, 0)), (CellOf(first), CellOf(second)));
    }

    [Fact]
    public void An_alien_who_is_stopped_while_he_passes_through_a_friend_steps_back_for_nothing()
    {
        var alien = arena.Place(0, 0, Faction.Alien, points: 2);
        arena.Place(1, 0, Faction.Alien);
        arena.Place(2, 0, Faction.Alien);
        arena.Do(alien, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 0)));
        Assert.Equal((Vector3.Zero, 1), (alien.Transform.Position, alien.ap.data.Value));
    }

    [Theory]
    [InlineData(Faction.Alien, 3)]
    [InlineData(Faction.Human, 1)]
    public void Aliens_pass_a_friend_who_stands_in_their_way_and_humans_stop_before_him(Faction side, int end)
    {
        var walker = arena.Place(0, 0, side);
        arena.Place(2, 0, side);
        Arena.Turn(walker.turn);

        arena.Do(walker, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 0), (3, 0)));

        Assert.Equal(end, CellOf(walker).x);
    }

    [Theory]
    [InlineData(Faction.Alien, 0, 0)]
    [InlineData(Faction.Human, 2, 1)]
    public void Behind_friends_who_fill_the_whole_way_a_human_closes_up_to_them(Faction side, int x, int y)
    {
        var walker = arena.Place(0, 0, side);
        for (var row = 0; row < 3; row++)
            arena.Place(3, row, side);

        arena.Do(walker, arena.Actions.move, this[5, 1]);

        Assert.Equal(new IntVector2(x, y), CellOf(walker));
    }

    [Fact]
    public void Who_is_held_by_its_figure_gives_up_after_a_while_but_not_while_the_battle_rests()
    {
        var alien = arena.Place(0, 0, Faction.Alien, hasFigure: true);
        var result = Arena.Tell(alien, arena.Actions.move, this[4, 0]);
        arena.Until(() => alien.Transform.Position.X > 0.5f);
        alien.AniController!.SetBool("CanMove", false);
        Engine.Time.Scale = 0;
        arena.Frames(300);
        Engine.Time.Scale = 0.1f;
        arena.Frames(170);
        Assert.Empty(result);
        Engine.Time.Scale = 1;
        arena.Until(() => result.Count > 0, seconds: 2);
        Assert.Equal(1, CellOf(alien).x);
    }
}
