using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnwick;
using Tarnwick.Utils;

public class UtilityTests
{
    [Fact]
    public void An_id_is_drawn_until_it_is_free_and_is_empty_when_none_is()
    {
        using var run = new TestRun();
        var tries = 0;
        var id = TGUIDs.GetNewGUID("PI_", _ => ++tries < 3);
        Assert.Equal((3, 39), (tries, id.Length));
        Assert.Equal("", TGUIDs.GetNewGUID("PI_", _ => true));
        Assert.Equal(["Failed to generate GUID"], run.TakeErrors());
    }

    [Fact]
    public void A_timer_counts_real_seconds()
    {
        using var run = new TestRun();
        Time.Scale = 0;
        Assert.Equal(0, Tarnwick.Timer.ReadTimer("Fan Timer"));
        Tarnwick.Timer.StartTimer("Fan Timer");
        run.Seconds(2);
        Assert.Equal(2, Tarnwick.Timer.ReadTimer("Fan Timer"), 0.001f);
    }

    [Fact]
    public void A_paused_timer_stands_still()
    {
        using var run = new TestRun();
        Tarnwick.Timer.StartTimer("work", startPaused: true);
        run.Seconds(1);
        Tarnwick.Timer.ResumeTimer("work");
        run.Seconds(2);
        Tarnwick.Timer.PauseTimer("work");
        run.Seconds(4);
        Assert.Equal(2, Tarnwick.Timer.ReadTimer("work"), 0.001f);
    }

    [Fact]
    public void Somebody_turns_to_face_another_the_short_way()
    {
        using var run = new TestRun();
        var (guard, noise) = (new SceneObject("Guard").Add<Prefabs>(), new SceneObject("Noise"));
        noise.Transform.Position = new(-3, 5, 0);
        guard.Run(MathUtil.FaceTargetAroundYAxis(guard.Object, noise, speed: 90));
        run.Seconds(0.5f);
        Assert.Equal(315, guard.Transform.Angles.Y, 2f);
        run.Seconds(1);
        Assert.Equal(270, guard.Transform.Angles.Y, 0.001f);
    }

    class Shape { public string kind = ""; }
    sealed class Round : Shape { public int radius; public List<Shape> holes = []; }

    sealed class ShapeReader : QUON.Utils.JsonCreationConverter<Shape>
    {
        protected override Shape Create(Type type, JsonObject document) =>
            document.ContainsKey("radius") ? new Round() : new Shape();
    }

    static readonly JsonSerializerOptions shapes = new() { Converters = { new ShapeReader() } };

    [Fact]
    public void A_document_tells_which_record_it_is()
    {
        var shape = JsonSerializer.Deserialize<Shape>("""{"radius":3,"holes":[{"kind":"slot"}],"new":1}""", shapes);
        var round = Assert.IsType<Round>(shape);
        Assert.Equal((3, "slot"), (round.radius, Assert.Single(round.holes).kind));
    }

    [Fact]
    public void A_saves_document_keeps_names_that_stand_twice()
    {
        var document = JSONObject.Parse("""{"A":{"on":true},"list":[1],"A":"two"}""");
        document["list"]!.AddFieldIfField("dropped", "x");
        document.AddFieldIfField("A", "three");
        Assert.Equal("""{"A":{"on":true},"list":[1,"x"],"A":"two","A":"three"}""", $"{document}");
    }

    [Fact]
    public void The_floor_is_found_under_a_point_of_the_screen_unless_that_shows_the_sky()
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Transform.Position, camera.Transform.Angles) = (new(2, 1, 0), new(10, 0, 0));

        var middle = QUON.Utils.RaycastHelper.GetPositionAtGround(new(640, 360));

        Assert.Equal(0, Vector3.Distance(new(2, 0, 5.671f), middle), 0.01f);
        Assert.Equal(Vector3.Zero, QUON.Utils.RaycastHelper.GetPositionAtGround(new(640, 719)));
    }

    [Fact]
    public void Only_a_program_that_runs_is_said_to()
    {
        Assert.True(ProcessUtil.IsProcessRunning($"{Environment.ProcessId}"));
        Assert.False(ProcessUtil.IsProcessRunning("none"));
        Assert.False(ProcessUtil.IsProcessRunning(int.MaxValue));
    }
}
