public sealed class PrototypeTests
{
    [Fact]
    public void A_fan_grows_by_its_keys_and_faces_the_camera()
    {
        using var run = new TestRun();
        var cursor = new SceneObject("Cursor").Add<RadialFillCursor>();
        cursor.meshFilter = cursor.Object.Add<MeshRenderer>();
        Signals.Press(Key.W);
        run.Seconds(0.5f);

        var fan = cursor.meshFilter.Mesh!;
        Assert.Equal((52, 153), (fan.Positions.Length, fan.Triangles.Length));
        Assert.Equal(12, fan.Positions[26].X, 0.01f);
        Assert.True(Vector3.Cross(fan.Positions[fan.Triangles[1]], fan.Positions[fan.Triangles[2]]).Z < 0);
    }

    [Fact]
    public void A_walker_finds_its_goal_with_a_camera_above_it()
    {
        using var level = new DrawnLevel(Arena.Room);
        new SceneObject("Goal") { Tag = "Respawn" }.Transform.Position = new(5, 0, 2);
        var camera = new SceneObject("Camera") { Transform = { Position = new(0, 9, 0) } }.Add<CameraController>();
        camera.m_Target = new SceneObject("Walker").Add<AINPC>().Transform;

        level.Run.Until(() => Vector3.Distance(camera.Transform.Position, new(5, 9, 2)) < 0.01f);
    }

    [Fact]
    public void A_player_stops_at_a_wall_and_puts_up_a_camera_that_sweeps()
    {
        using var level = new DrawnLevel(Arena.Room);
        var player = new SceneObject("Player").Add<PlayerController>();
        player.m_CameraPrefab = new SceneObject("Eye", new Transform()).Add<CCTVCamera>().Object;

        level.Run.Press(Key.Space);
        Signals.Press(Key.D);
        level.Run.Seconds(2);

        Assert.InRange(player.Transform.Position.X, 4.9f, 5.1f);
        var eye = Assert.Single(Scenes.All<CCTVCamera>()).Transform;
        Assert.Equal(Vector3.UnitZ, eye.Position);
        Assert.Equal(45, eye.Angles.Y, 0.01f);
    }
}
