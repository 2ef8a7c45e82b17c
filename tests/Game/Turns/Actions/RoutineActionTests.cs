using Game.Actions;
using Tarnwick;
using ZORV_HORDE.Environment;

public sealed class RoutineActionTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    [Theory]
    [InlineData(PatrolRoute.PatrolType.Loop, "2 4 0 2 4")]
    [InlineData(PatrolRoute.PatrolType.BounceBack, "2 4 2 0 2")]
    public void A_guard_walks_its_route_a_point_at_a_time(PatrolRoute.PatrolType type, string visited)
    {
        var guard = arena.Place(0, 0, Faction.Human, points: 99);
        var route = new SceneObject("Route").Add<PatrolRoute>();
        route.patrolType = type;
        route.route = [arena.Put<PatrolPoint>(0, 0), arena.Put<PatrolPoint>(2, 0), arena.Put<PatrolPoint>(4, 0)];
        guard.unit!.patrolRoute = route;
        var patrol = Arena.Template<EntityPatrolAction>(isPersistent: true);

        var cells = new List<int>();
        for (var leg = 0; leg < 5; leg++)
        {
            arena.Do(guard, patrol);
            cells.Add(guard.centerGridObject!.position.x);
        }
        Assert.Equal(visited, string.Join(' ', cells));
    }

    [Fact]
    public void A_patrol_is_taken_up_where_the_points_ran_out_and_ends_where_it_should()
    {
        var guard = arena.Place(0, 0, Faction.Human, points: 3);
        var route = new SceneObject("Route").Add<PatrolRoute>();
        var (start, end) = (arena.Put<PatrolPoint>(0, 0), arena.Put<PatrolPoint>(4, 0));
        route.route = [start, end];
        (end.stopHere, end.rotateHere, end.Transform.Rotation) = (true, true, Maths.Yaw(180));
        guard.unit!.patrolRoute = route;
        var patrol = Arena.Template<EntityPatrolAction>(isPersistent: true);

        arena.Do(guard, patrol);
        Assert.Equal((3, false), (guard.centerGridObject!.position.x, guard.completedTurn));
        for (var turn = 0; turn < 2; turn++)
        {
            guard.ap.data.Value = 3;
            arena.Do(guard, patrol);
            Assert.Equal((4, true), (guard.centerGridObject.position.x, guard.completedTurn));
            Assert.True(Vector3.Dot(guard.Transform.Forward, -Vector3.UnitZ) > 0.99f);
        }
    }

    [Fact]
    public void A_guard_goes_on_from_beside_a_point_where_another_stays()
    {
        var guard = arena.Place(0, 0, Faction.Human, points: 99);
        arena.Place(2, 0, Faction.Human);
        guard.unit!.patrolRoute = new SceneObject("Route").Add<PatrolRoute>();
        guard.unit.patrolRoute.route = [arena.Put<PatrolPoint>(0, 0), arena.Put<PatrolPoint>(2, 0), arena.Put<PatrolPoint>(4, 0)];
        var patrol = Arena.Template<EntityPatrolAction>(isPersistent: true);

        arena.Do(guard, patrol);
        Assert.Equal(1, guard.centerGridObject!.position.x);
        arena.Do(guard, patrol);
        Assert.Equal(4, guard.centerGridObject.position.x);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 5)]
    public void Who_flees_takes_the_nearest_free_exit_or_its_own(bool hasOwn, int x)
    {
        var civilian = arena.Place(1, 1, Faction.Human, points: 2);
        arena.Place(0, 1, Faction.Alien);
        foreach (var exit in new[] { 0, 3, 5 })
            arena.Put<ExitTile>(exit, 1);
        if (hasOwn)
            civilian.unit!.designatedExitTile = arena.Put<GridObject>(5, 1);
        var escapes = new List<int>();
        GlobalEventsManager.Instance.onEntityEscaped.Add(unit => escapes.Add(unit.centerGridObject!.position.x));

        var flee = Arena.Template<EntityFleeAction>();
        for (var turn = 0; turn < 2 && !civilian.isExiled; turn++)
        {
            civilian.ap.data.Value = 2;
            arena.Do(civilian, flee);
        }
        Assert.Equal([x], escapes);
    }

    [Fact]
    public void Who_falls_on_the_exit_has_not_escaped()
    {
        var civilian = arena.Place(1, 1, Faction.Human);
        arena.Put<ExitTile>(2, 1);
        civilian.events.onReachTile.Add((_, _) => civilian.health.data.Value = 0);
        var escapes = 0;
        GlobalEventsManager.Instance.onEntityEscaped.Add(_ => escapes++);
        arena.Do(civilian, Arena.Template<EntityFleeAction>());
        Assert.Equal((false, 0), (civilian.IsAlive, escapes));
    }

    [Fact]
    public void A_civilian_works_for_some_turns_or_until_something_disturbs_it()
    {
        var civilian = arena.Place(1, 1, Faction.Human, hasFigure: true);
        var alien = arena.Place(3, 1, Faction.Alien);
        var place = arena.Put<InteractionPoint>(1, 1);
        var desk = place.Object.Add<InterestPoint>();
        desk.interestPointAnimations.Add(new() { interestAniType = InterestAniConfig.InterestAniTypeEnum.Welding });
        desk.focusPoint = alien.Object;
        arena.Actions.maintenanceAction = Arena.Template<EntityMaintenanceAction>(isPersistent: true);

        for (var job = 0; job < 2; job++)
        {
            Assert.True(civilian.unit!.SetInterestPoint(desk));
            arena.Until(() => civilian.ap.data.Value == 0);
            var turns = civilian.AniController!.GetInteger("TurnsToFix");
            Assert.Equal((3f, true, 0), (civilian.AniController.GetFloat("InteractAnimation"), place.isOccupied, civilian.vision!.EnemiesInVision.Count));
            Assert.InRange(turns, 2, 4);
            if (job == 0)
                for (; turns > 0; turns--)
                    arena.Do(civilian, arena.Actions.maintenanceAction, desk.focusPoint);
            else
            {
                civilian.unit.BecomeAlert();
                Assert.NotEmpty(civilian.vision.EnemiesInVision);
            }
            arena.Until(() => !place.isOccupied);
            Assert.Equal((0, 1), (civilian.AniController.GetInteger("TurnsToFix"), civilian.vision.EnemiesInVision.Count));
            civilian.ap.data.Value = 9;
        }
    }
}
