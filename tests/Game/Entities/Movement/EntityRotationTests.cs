using Method = EntityRotation.RotationMethod;

public sealed class EntityRotationTests
{
    [Theory]
    [InlineData(Method.Smart, false, 1)]
    [InlineData(Method.Snap, false, 0)]
    [InlineData(Method.Smart, true, 0)]
    public void A_turn_takes_a_second_for_who_can_see_it(Method method, bool isHidden, float seconds)
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.animationConfig!.IsInvisible = isHidden;

        var turn = unit.Run(unit.rotation.RotateToFace(method, 90));
        run.Seconds(seconds * 0.9f);
        Assert.Equal(seconds == 0, turn.IsDone);
        run.Seconds(seconds * 0.2f);

        Assert.True(turn.IsDone);
        Assert.Equal(90, unit.Transform.Angles.Y, 0.01f);
    }

    [Fact]
    public void Who_faces_about_at_once_is_seen_to_come_round_and_so_is_who_thinks_better_of_it_meanwhile()
    {
        using var run = new TestRun();
        var unit = MakeUnit(figure: "ControllerGuard");

        var turn = unit.Run(unit.rotation.RotateToFace(Method.Snap, 180));
        Assert.Equal((true, 180), (turn.IsDone, Behind()));
        run.Seconds(0.2f);
        Assert.InRange(Behind(), 20, 120);
        unit.Run(unit.rotation.RotateToFace(Method.Snap, 170));
        Assert.InRange(Behind(), 10, 110);
        run.Seconds(0.23f);
        Assert.Equal(0, Behind(), 0.01f);

        float Behind() => Maths.Angle(unit.animationConfig!.modelGO!.Transform.Forward, unit.Transform.Forward);
    }

    [Fact]
    public void The_dead_do_not_turn_and_nobody_turns_to_where_he_stands()
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.Transform.Angles = new(0, 30, 0);
        Assert.True(unit.Run(unit.rotation.RotateToFace(Method.Smart, new SceneObject("Here"))).IsDone);
        unit.health.data.Value = 0;
        Assert.True(unit.Run(unit.rotation.RotateToFace(Method.Smart, 90)).IsDone);
        Assert.Equal(30, unit.Transform.Angles.Y, 0.01f);
    }

    [Theory]
    [InlineData(20, 0)]
    [InlineData(30, 1)]
    [InlineData(-45, -1)]
    [InlineData(135, 1)]
    [InlineData(135.2f, 2)]
    [InlineData(-170, -2)]
    public void The_figure_steps_for_the_nearest_turn_while_the_unit_turns_exactly(float degrees, int quarters)
    {
        using var run = new TestRun();
        using var content = new TestContent(("looks/Dancer", "components: [Animator]"),
            ("animators/Dancer", """
                parameters: { ShouldRotate: Bool, Turning: Float }
                layers: { Base: { states: { Idle: } } }
                """));
        var unit = MakeUnit(figure: "Dancer");

        unit.Run(unit.rotation.RotateToFace(Method.Smart, degrees));
        var figure = unit.AniController!.AnimatorComponent!;
        Assert.Equal((quarters, quarters != 0), (figure.GetFloat("Turning"), figure.GetBool("ShouldRotate")));
        run.Seconds(1.1f);

        Assert.Equal(degrees, EntityRotation.GetAngle(Vector3.UnitZ, unit.Transform.Forward), 0.01f);
    }

    [Theory]
    [InlineData(350, 360, 315, 360)]
    [InlineData(10, 45, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(134.6f, 135, 135, 90)]
    public void Headings_snap_to_the_compass(float angle, float right, float left, float quarter) =>
        Assert.Equal((right, left, quarter), (EntityRotation.GetNearest45DegreeRotation(angle, true),
            EntityRotation.GetNearest45DegreeRotation(angle, false), EntityRotation.GetNearest90DegreeRotation(angle)));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_camera_that_never_comes_is_given_up_and_a_stopped_turn_lets_it_go(bool isStopped)
    {
        using var run = new CameraRun();
        var unit = MakeUnit();
        (unit.faction, unit.Transform.Position) = (Faction.Human, new(9, 0, 9));
        run.Rig.Get<CameraManager>()!.enabled = false;

        var turn = unit.Run(unit.rotation.RotateToFace(Method.Snap, 90));
        run.Seconds(4.9f);
        Assert.Equal((false, true), (turn.IsDone, TrackingCam.Instance.IsOverriding));
        if (isStopped)
            turn.Stop();
        run.Seconds(0.2f);

        Assert.Equal((true, false), (turn.IsDone, TrackingCam.Instance.IsOverriding));
        Assert.Equal(isStopped ? 0 : 90, unit.Transform.Angles.Y, 0.01f);
    }

    [Fact]
    public void Who_sees_an_enemy_by_turning_reacts_before_anything_else_goes_on()
    {
        using var arena = new Arena();
        var guard = arena.Place(2, 1, Faction.Human);
        guard.vision!.angle.Value = 90;
        arena.Place(5, 1, Faction.Alien);
        var hasReacted = false;
        guard.events.onEnterVision.Add(_ => Reactions.Instance.AddReaction(new() { owner = guard, reaction = Stare }));

        var turn = guard.Run(guard.rotation.RotateToFace(Method.Snap, 90));
        arena.Until(() => turn.IsDone);

        Assert.True(hasReacted);

        IEnumerator Stare(Reaction _)
        {
            yield return Wait.Seconds(0.5f);
            hasReacted = true;
        }
    }

    static Entity MakeUnit(string? figure = null)
    {
        var made = new SceneObject("Someone");
        made.SetActive(false);
        var unit = made.Add<Entity>();
        var looks = made.Add<EntityAnimationConfig>();
        if (figure != null)
        {
            looks.modelPrefab = Templates.Get($"looks/{figure}");
            looks.animatorController = Content.Get<StateMachine>($"animators/{figure}");
            made.Add<Game.Unit>();
        }
        made.SetActive(true);
        unit.SetHealth(1);
        return unit;
    }
}
