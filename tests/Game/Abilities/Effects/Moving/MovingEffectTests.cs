using Game.Abilities.Effects;
using Game.Actions;
using ZORV_HORDE.Environment;
using static Game.Abilities.Effects.RotateEffect;
using static TargetConfig;

public sealed class MovingEffectTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity unit;

    public MovingEffectTests() => unit = trial.Alien(0, 1);

    public void Dispose() => trial.Dispose();

    MoveEffect Move(int free, float radius = 0) => trial.Start<MoveEffect>(unit, effect =>
    {
        Trial.Shape(effect.aoeConfig, EffectTargetTypes.Tile, radius);
        effect.APToMove = free;
    }, trial.Arena[5, 1]);

    PatrolRoute Round(params (int X, int Y, float Heading)[] points)
    {
        var round = unit.unit!.patrolRoute = new SceneObject("Round").Add<PatrolRoute>();
        foreach (var (x, y, heading) in points)
        {
            round.route.Add(trial.Arena.Put<PatrolPoint>(x, y));
            round.route[^1].Transform.Rotation = Maths.Yaw(heading);
        }
        return round;
    }

    [Theory]
    [InlineData(3, "3,1", 1)]
    [InlineData(0, "0,1", 1)]
    [InlineData(-1, "1,1", 0)]
    public void A_free_walk_leaves_the_users_own_points_alone(int free, string cell, int pointsLeft)
    {
        unit.ap.data.Value = 1;
        var walk = Move(free);
        trial.Arena.Until(() => !walk.InUse);
        Assert.Equal((cell, pointsLeft), (Trial.CellOf(unit), unit.ap.data.Value));
    }

    [Fact]
    public void A_walk_that_is_broken_off_gives_the_points_back_too()
    {
        unit.ap.data.Value = 1;
        var walk = Move(free: 9);
        trial.Arena.Frames(20);
        walk.Object.SetActive(false);
        Assert.Equal(1, unit.ap.data.Value);
    }

    [Fact]
    public void In_the_others_turn_a_walk_is_no_order_and_takes_the_nearest_tile_that_is_free()
    {
        new SceneObject("Group").Add<GroupAttack>().ToggleGroupAttack(true);
        Arena.Turn(TurnManager.TurnType.Human);
        trial.Human(4, 1);
        trial.Human(5, 1);
        trial.Human(5, 0);
        var walk = Move(free: -1, radius: 1);
        trial.Arena.Until(() => !walk.InUse);
        Assert.Equal("5,2", Trial.CellOf(unit));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_pin_holds_who_was_there_wherever_he_gets_to(int duration, bool holds)
    {
        var (caught, late) = (trial.Human(1, 1), trial.Human(4, 1));
        trial.Use<ImmobilizeEffect>(unit, effect =>
        {
            Trial.Shape(effect.aoeConfig, EffectTargetTypes.Enemy, radius: 1);
            effect.duration = duration;
        });
        trial.Walk(caught, 3, 0);
        trial.Walk(late, 1, 1);
        Assert.Equal((holds, false), (caught.movement.IsImmobilized, late.movement.IsImmobilized));
    }

    [Theory]
    [InlineData(false, "2,0")]
    [InlineData(true, "5,0")]
    public void A_walker_is_stopped_unless_he_moves_freely(bool isFree, string cell)
    {
        var guard = trial.Human(0, 0);
        guard.movement.isFreeMovement = isFree;
        guard.events.onReachTile.Add((_, tile) =>
        {
            if (tile == trial.Arena[2, 0].tile)
                trial.Start<CancelMovementEffect>(unit, effect => Trial.Shape(effect.aoeConfig, EffectTargetTypes.Enemy), tile);
        });
        trial.Walk(guard, 5, 0);
        Assert.Equal(cell, Trial.CellOf(guard));
    }

    [Fact]
    public void One_escapes_from_an_exit_only()
    {
        var escaped = new List<bool>();
        GlobalEventsManager.Instance.onEntityEscaped.Add(who => escaped.Add(who.isExiled));
        trial.Arena.Put<ExitTile>(1, 1);
        trial.Use<AttemptEscapeEffect>(unit);
        trial.Walk(unit, 1, 1);
        trial.Use<AttemptEscapeEffect>(unit);
        Assert.Equal([true], escaped);
    }

    [Theory]
    [InlineData("", "5,2")]
    [InlineData("5,2", "5,1")]
    [InlineData("5,2 5,1 4,1 4,2", "0,1")]
    public void A_jump_leads_as_far_from_the_target_as_there_is_room(string taken, string cell)
    {
        Round((0, 0, 0), (5, 2, 0), (3, 0, 0));
        foreach (var place in taken.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            trial.Human(place[0] - '0', place[2] - '0');
        trial.Use<DoctorLooTeleportEffect>(unit, target: trial.Arena[1, 0]);
        Assert.Equal(cell, Trial.CellOf(unit));
    }

    [Theory]
    [InlineData(RotateTargetType.RotateToFace, 0, 45)]
    [InlineData(RotateTargetType.Additive, 90, 230)]
    [InlineData(RotateTargetType.LocalRotation, 270, 270)]
    [InlineData(RotateTargetType.ClosestPatrolToRotation, 0, 180)]
    [InlineData(RotateTargetType.CurrentPatrolPoint, 0, 90)]
    public void A_unit_is_turned(RotateTargetType method, float angle, float heading)
    {
        Round((0, 1, 90), (0, 1, 180), (3, 1, 140));
        new SceneObject("Patrol").Add<EntityPatrolAction>().Init(unit);
        unit.Transform.Rotation = Maths.Yaw(140);
        trial.Use<RotateEffect>(unit, effect => (effect.faceTargetMethod, effect.angle) = (method, angle), trial.Arena[1, 2]);
        Assert.Equal(heading, unit.Transform.Angles.Y, 0.1f);
    }
}
