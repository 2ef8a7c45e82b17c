using Tarnwick;

public sealed class FreeRigTests
{
    static CameraControl Rig => CameraControl.Instance!;

    static void Hold(TestRun run, InputAction action, int frames)
    {
        Signals.Press(action.Bindings[0].Key);
        run.Frames(frames);
        Signals.Release(action.Bindings[0].Key);
        run.Frames(1);
    }

    static PlayerActions Actions => PlayerBindings.Instance.playerActions;

    [Fact]
    public void It_turns_by_exact_quarters_pans_the_way_that_it_looks_and_zooms_up_to_its_limit()
    {
        using var run = new TestRun("Stage");
        var (yaw, height) = (Rig.Transform.Angles.Y, Rig.cam.Transform.Position.Y);

        Hold(run, Actions.rotateCCW, 1);
        Hold(run, Actions.rotateCCW, 1);
        run.Seconds(2);
        Hold(run, Actions.panUp, 10);
        Hold(run, Actions.zoomNegative, 1);
        Assert.Equal(0.2f, Rig.TargetZoom, 0.001f);
        Rig.DistanceZoom(0.9f);
        Hold(run, Actions.zoomNegative, 1);
        run.Seconds(2);

        Assert.Equal(yaw - 90, Rig.Transform.Angles.Y, 0.01f);
        Assert.True(Vector3.Distance(Rig.Transform.Forward * 10 * Time.FixedStep * Rig.movementSpeed, Rig.Transform.Position) < 0.001f);
        Assert.Equal(height + Rig.cam.Transform.Forward.Y * Rig.maxZoom, Rig.cam.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void In_a_corner_of_a_full_screen_it_pans_at_a_quarter_of_its_pace()
    {
        using var run = new TestRun("Stage");
        Signals.Point(new(0.5f, 0.5f));
        run.Frames(2);
        Assert.Equal(Vector3.Zero, Rig.Transform.Position);

        Screen.IsFull = true;
        Rig.CameraMovement(1);
        Screen.IsFull = false;

        Assert.True(Vector3.Distance((Rig.Transform.Forward + Rig.Transform.Right) * Rig.movementSpeed / -4, Rig.Transform.Position) < 0.001f);
    }

    [Fact]
    public void It_visits_the_swarm_in_turn_and_takes_no_keys_on_the_way()
    {
        using var run = Raid.Begin("Level_Outpost");
        var rig = new SceneObject("Rig");
        rig.SetActive(false);
        rig.Add<CameraControl>().cam = new SceneObject("Eye", rig).Add<Camera>();
        rig.SetActive(true);
        var swarm = Raid.Swarm;
        FindInteractableObjects.Instance.Select(swarm[^2].Object);

        foreach (var unit in (Entity[])[swarm[^1], swarm[0]])
        {
            Rig.CycleUnit();
            Assert.Equal((unit.Object, false), (FindInteractableObjects.Instance.Selectable, Rig.IsInputAllowed));
            run.Seconds(1.1f);
            Assert.Equal((unit.Transform.Position, true), (Rig.Transform.Position, Rig.IsInputAllowed));
        }
    }
}
