public sealed class TrialToolTests
{
    [Fact]
    public void Space_sets_off_an_effect_only_while_something_is_in_the_volume()
    {
        using var run = new TestRun();
        var (volume, visitor) = (new SceneObject("Volume"), new SceneObject("Visitor").Add<BoxCollider>());
        volume.Add<BoxCollider>().IsTrigger = true;
        volume.Add<effectSpawnVolume>().effectToSpawn = Templates.Get("props/moving/Plank");

        foreach (var x in (float[])[5, 0, 5])
        {
            visitor.Transform.Position = new(x, 0, 0);
            Signals.Release(Key.Space);
            run.Frames(2);
            Signals.Press(Key.Space);
            run.Frames(2);
        }

        Assert.Single(Scenes.All<MeshRenderer>());
    }

    [Fact]
    public void On_the_stage_the_guards_steps_are_heard_and_the_rig_arms_a_pad()
    {
        using var run = new TestRun("Stage");
        run.Until(() => Sounds.Voices.Contains(Sounds.Clip("steps/Metal")));
        var pad = Scenes.All<effectPlayVolume>().Single();
        run.Press(Key.Space);
        Assert.False(pad.effectToPlay!.Playing);

        CameraControl.Instance!.Transform.Position = pad.Transform.Position;
        run.Frames(3);
        run.Press(Key.Space);

        Assert.True(pad.effectToPlay.Playing);
    }

    [Fact]
    public void The_flying_camera_turns_its_body_and_cannot_look_straight_up()
    {
        using var run = new TestRun();
        var body = new SceneObject("Body");
        var eye = new SceneObject("Eye", body).Add<simpleFPSCamera>();
        Signals.Point(Vector2.Zero);
        run.Frames(2);
        body.Transform.Reset();

        Signals.Point(new(900, 2000));
        Signals.Press(Key.W);
        run.Frames(10);

        Assert.Equal(300, eye.Transform.LocalAngles.X, 0.01f);
        Assert.True(Vector3.Distance(Vector3.UnitX, body.Transform.Position) < 0.01f);
    }
}
