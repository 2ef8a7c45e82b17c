/// <summary>What a camera sees, told without a window.</summary>
public class CameraTests
{
    static readonly Mesh cube = new([-Vector3.One / 2, Vector3.One / 2], [Vector3.UnitY, Vector3.UnitY], [0, 1, 0]);

    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 0, 1)]
    [InlineData(false, 0.5f, 0.5f)]
    public void A_point_and_its_pixel_lead_to_each_other(bool orthographic, float left, float width)
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = orthographic;
        camera.Viewport = new(left, 0, width, 1);
        camera.Transform.Position = new(3, 6, -4);
        camera.Transform.LookAlong(new(-0.4f, -1, 0.7f));

        var (east, north) = (camera.ToScreen(new(2, 0, 0)), camera.ToScreen(new(0, 0, 2)));
        var middle = camera.ToScreen(Vector3.Zero);
        Assert.True(east.X > middle.X && north.Y > middle.Y, "East is to the right, north is up.");
        Assert.True(middle.X >= left * Screen.Width);

        Assert.True(Vector3.Distance(Vector3.Zero, camera.ToWorld(middle)) < 0.001f);
        var floor = camera.RayAt(new(east.X, east.Y)).AtHeight(0);
        Assert.True(Vector3.Distance(new(2, 0, 0), floor!.Value) < 0.001f);
    }

    [Theory]
    [InlineData(1280, 1024, true)]
    [InlineData(1080, 1920, false)]
    [InlineData(3440, 1440, false)]
    public void A_picture_of_any_shape_shows_all_that_the_usual_one_does(int width, int height, bool orthographic)
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = orthographic;
        var (low, high) = (camera.ToWorld(new(1, 1, 8)), camera.ToWorld(new(Screen.Width - 1, Screen.Height - 1, 8)));
        run.Resize(width, height);
        Assert.All([camera.ToScreen(low), camera.ToScreen(high)], pixel =>
        {
            Assert.InRange(pixel.X, 0, width);
            Assert.InRange(pixel.Y, 0, height);
        });
    }

    [Fact]
    public void Objects_hear_when_they_come_into_view_and_leave_it()
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Add<Camera>();
        var box = new SceneObject("Box") { Layer = 3 };
        box.Add<MeshRenderer>().Mesh = cube;
        var watcher = box.Add<Watcher>();

        void Heard(int times, Action change)
        {
            change();
            run.Frames(2);
            Assert.Equal(times, watcher.Changes);
        }
        Heard(0, () => box.Transform.Position = new(0, 0, -5));
        Heard(1, () => box.Transform.Position = new(0, 0, 5));
        Heard(2, () => camera.Mask = ~(1 << 3));
        Heard(3, () => camera.Mask = Layers.All);
        Heard(4, () => box.Get<MeshRenderer>()!.enabled = false);
        Heard(5, () => box.Get<MeshRenderer>()!.enabled = true);
        Heard(6, () => box.Get<MeshRenderer>()!.Shade = FogShade.Hidden);
    }

    sealed class Watcher : Component
    {
        public int Changes;

        protected internal override void OnBecameVisible() => Assert.Equal(1, ++Changes % 2);
        protected internal override void OnBecameInvisible() => Assert.Equal(0, ++Changes % 2);
    }
}
