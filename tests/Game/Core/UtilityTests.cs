using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnwick;
using Tarnwick.Utils;
using MathHelper = QUON.Utils.MathHelper;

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

    [Theory]
    [InlineData(-400, -40)]
    [InlineData(400, 40)]
    [InlineData(725, 90)]
    public void An_angle_comes_one_turn_nearer_before_it_is_clamped(float angle, float clamped) =>
        Assert.Equal(clamped, MathHelper.ClampAngle(angle, -90, 90));

    [Theory]
    [InlineData(1, 1, true, 0)]
    [InlineData(2, 0, false, 0)]
    [InlineData(5, 6, false, 5)]
    public void Boxes_are_seen_from_the_front_and_touching_is_no_overlap(float x, float y, bool overlaps, float distance)
    {
        var (box, corner) = (new Bounds(Vector3.Zero, new(2)), new Vector3(x, y, 9));
        Assert.Equal(overlaps, MathHelper.AreOverlapping(box, new(corner, corner + Vector3.One)));
        Assert.Equal(distance, MathHelper.DistanceFromRect(corner, box));
    }

    [Fact]
    public void A_camera_keeps_as_far_from_a_ball_as_it_must_to_see_it_whole()
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.FieldOfView = 60;
        var place = MathHelper.GetAwayPosition(Vector3.Zero, new(10, 0, 0), MathHelper.DistanceToView(camera, radius: 1));
        Assert.Equal(new(8, 0, 0), place, Maths.Nearly);
    }

    [Fact]
    public void A_record_comes_back_from_its_xml_and_no_other_does()
    {
        var xml = Serializer.Serialize(new MultiData { dataFloat = 0.1f, dataStr = "<&>" });
        var read = Serializer.Deserialize<MultiData>(xml)!;
        Assert.Equal((0.1f, "<&>"), (read.dataFloat, read.dataStr));
        Assert.Throws<InvalidOperationException>(() => Serializer.Deserialize<Vector2>(xml));
    }

    [Fact]
    public void Only_a_program_that_runs_is_said_to()
    {
        Assert.True(ProcessUtil.IsProcessRunning($"{Environment.ProcessId}"));
        Assert.False(ProcessUtil.IsProcessRunning("none"));
        Assert.False(ProcessUtil.IsProcessRunning(int.MaxValue));
    }
}
