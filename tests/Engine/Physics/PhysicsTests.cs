public sealed class PhysicsTests
{
    static T Shape<T>(Vector3 at, Action<T>? set = null, int layer = 0) where T : Collider, new()
    {
        var shape = new SceneObject(typeof(T).Name) { Layer = layer }.Add<T>();
        shape.Transform.Position = at;
        set?.Invoke(shape);
        shape.Touch();
        return shape;
    }

    static readonly Mesh Sheet = new(
        [new(-1, -1, 0), new(1, -1, 0), new(0, 1, 0)], [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ], [0, 1, 2]);

    [Theory]
    [InlineData("Box", -5f, 4.5f)]
    [InlineData("Box", 0f, float.NaN)]
    [InlineData("Capsule", -5f, 4.5f)]
    [InlineData("Capsule", 0f, float.NaN)]
    [InlineData("Sheet", -5f, 5f)]
    [InlineData("Sheet", 5f, 5f)]
    public void A_ray_hits_from_outside_and_ignores_the_shape_it_starts_in(string shape, float fromZ, float distance)
    {
        using var run = new TestRun();
        Collider target = shape switch
        {
            "Box" => Shape<BoxCollider>(default),
            "Capsule" => Shape<CapsuleCollider>(default),
            _ => Shape<MeshCollider>(default, sheet => sheet.Mesh = Sheet),
        };
        var way = new Vector3(0, 0, fromZ > 0 ? -1 : 1);
        var isHit = Physics.Ray(new(0, 0, fromZ), way, out var hit);
        Assert.Equal(!float.IsNaN(distance), isHit);
        if (!isHit)
            return;
        Assert.Same(target, hit.Collider);
        Assert.Equal(distance, hit.Distance, 0.0001f);
        Assert.True(Maths.Nearly(-way, hit.Normal), $"{hit.Normal}");
    }

    [Fact]
    public void A_ray_sees_what_moved_turned_left_or_changed_its_layer_in_this_very_frame()
    {
        using var run = new TestRun();
        var door = Shape<BoxCollider>(new(0, 0, 3), box => box.Size = new(4, 2, 0.2f), layer: 5);
        bool IsBlocked(float length = 10) => Physics.Ray(default, Vector3.UnitZ, out _, length, 1 << 5);
        var changes = new List<(int Layer, float West)>();
        Physics.WhenChanged.Add((layer, box) => changes.Add((layer, box.Low.X)));
        Assert.True(IsBlocked());
        Assert.False(IsBlocked(2.5f));
        door.Transform.Position = new(3, 0, 3);
        Assert.False(IsBlocked());
        Assert.Equal([(5, -2), (5, 1)], changes.Distinct());
        door.Transform.Position = new(1.5f, 0, 3);
        Assert.True(IsBlocked());
        door.Transform.Angles = new(0, 90, 0);
        Assert.False(IsBlocked());
        door.Transform.Angles = default;
        door.Object.Layer = 6;
        Assert.False(IsBlocked());
        door.Object.Layer = 5;
        door.enabled = false;
        Assert.False(IsBlocked());
        door.enabled = true;
        Assert.True(IsBlocked());
    }

    sealed class Visitors : Component
    {
        public readonly List<string> Seen = [];

        protected internal override void OnTriggerEnter(Collider other) => Seen.Add("in");
        protected internal override void OnTriggerExit(Collider other) => Seen.Add("out");
    }

    [Theory]
    [InlineData(0.25f)]
    [InlineData(7f)]
    public void A_volume_reports_each_visit_once_at_any_speed(float step)
    {
        using var run = new TestRun();
        var volume = Shape<BoxCollider>(default, box => box.IsTrigger = true);
        var visitors = volume.Object.Add<Visitors>();
        var walker = Shape<CapsuleCollider>(new(-5, 0, 0));
        for (var x = -5f; x < 6; x += step)
        {
            walker.Transform.Position = new(x, 0, 0);
            run.Frames(2);
        }
        Assert.Equal(["in", "out"], visitors.Seen);
        Assert.False(Physics.Ray(new(0, 5, 0), -Vector3.UnitY, out _));
    }

    [Fact]
    public void Who_is_switched_off_inside_a_volume_has_left_it()
    {
        using var run = new TestRun();
        var visitors = Shape<BoxCollider>(default, box => box.IsTrigger = true).Object.Add<Visitors>();
        var walker = Shape<CapsuleCollider>(default);
        run.Frames(1);
        walker.Object.SetActive(false);
        Assert.Equal(["in", "out"], visitors.Seen);
    }
}
