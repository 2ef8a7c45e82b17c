public sealed class LiftTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    static LiftDoorControl Doors()
    {
        var doors = new SceneObject("Doors").Add<LiftDoorControl>();
        (doors.upperDoors, doors.lowerDoors) = ([new SceneObject("Upper").Transform], [new SceneObject("Lower").Transform]);
        return doors;
    }

    static (bool, float, float) StateOf(LiftDoorControl doors) =>
        (doors.opened, doors.upperDoors[0].Position.Y, doors.lowerDoors[0].Position.Y);

    [Fact]
    public void The_way_is_free_when_the_announcer_has_finished_and_the_cutscene_is_over()
    {
        var announcer = AnnouncerTests.Install();
        announcer.PAMessageList.Add(new() { data = "Stand clear" });
        var lift = new SceneObject("Lift").Add<LiftControl>();
        (lift.cutscene, lift.pathObstructions) = (Templates.Get("cutscenes/Cutscene")!.Copy().Get<Cutscene>()!, new("Fence"));
        lift.cutscene.Below<ClipPlayer>()!.Clips = [new("Arrival", 1, false, [], [])];

        lift.CallLift();
        run.Frames(5);
        Assert.Empty(CutsceneManager.cutsceneQueue);

        run.Until(() => CutsceneManager.CutscenePlaying);
        Assert.Equal((false, true), (announcer.IsAnnouncementShowing, lift.pathObstructions.Active));

        run.Until(() => lift.cutscene.sceneCompleted);
        run.Frames(1);
        Assert.False(lift.pathObstructions.Active);
    }

    [Fact]
    public void Without_a_cutscene_the_way_is_free_in_the_next_frame()
    {
        var lift = new SceneObject("Lift").Add<LiftControl>();
        lift.pathObstructions = new SceneObject("Fence");

        lift.CallLift();
        Assert.True(lift.pathObstructions.Active);
        run.Frames(2);

        Assert.False(lift.pathObstructions.Active);
    }

    [Fact]
    public void Its_doors_open_in_ten_seconds_and_turn_round_when_told_to_close()
    {
        var doors = Doors();

        doors.OpenLiftDoors();
        run.Seconds(5);
        Assert.Equal(0.11f, doors.upperDoors[0].Position.Y, 0.01f);
        run.Seconds(5.1f);
        Assert.Equal((true, 0.22f, -1.18f), StateOf(doors));

        doors.OpenLiftDoors();
        run.Seconds(1);
        doors.CloseLiftDoors();
        run.Seconds(2.6f);
        Assert.Equal((false, 0, 0), StateOf(doors));
    }

    [Fact]
    public void Doors_that_were_saved_open_are_so_at_once()
    {
        var doors = Doors();
        doors.opened = true;

        _ = doors.OnPostLoad();

        Assert.Equal((true, 0.22f, -1.18f), StateOf(doors));
    }

    [Fact]
    public void Beacons_turn_while_the_lights_are_on()
    {
        var effects = new SceneObject("Effects").Add<LiftDoorEffects>();
        var (beacon, broken) = (new SceneObject("Beacon").Add<Light>(), new SceneObject("Broken").Add<Light>());
        (effects.spinLights, effects.spinTransforms) = ([broken, beacon], [broken.Transform, beacon.Transform]);
        broken.Object.DestroyNow();

        effects.ShowLight();
        run.Seconds(0.25f);
        effects.HideLight();
        run.Seconds(0.25f);

        Assert.Equal(90, beacon.Transform.Angles.Y, 1f);
        Assert.False(beacon.enabled);
    }
}
