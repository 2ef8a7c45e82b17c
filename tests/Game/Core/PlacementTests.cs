using Tarnwick;

public sealed class PlacementTests
{
    [Fact]
    public void A_copy_is_known_by_its_template_and_an_id_of_its_own()
    {
        using var run = new TestRun();
        var template = new SceneObject("Crate");
        template.Add<PrefabInstance>();
        PrefabInstance.Reset();

        var first = InstantiateWrapper.Instantiate(template, Vector3.UnitX, Quaternion.Identity).GetAll<PrefabInstance>();
        var second = InstantiateWrapper.Instantiate(template, Vector3.Zero, Quaternion.Identity).Get<PrefabInstance>()!;
        var saved = InstantiateWrapper.Instantiate(template, Vector3.Zero, Quaternion.Identity, "PI_7").Get<PrefabInstance>()!;

        Assert.Equal([Assert.Single(first), second, saved], PrefabInstance.Instances);
        Assert.Same(template, saved.prefab);
        Assert.Matches("^PI_[0-9a-f-]{36}$", second.hash);
        Assert.NotEqual(first[0].hash, second.hash);
        Assert.Equal("PI_7", saved.hash);
    }

    [Fact]
    public void A_placeholder_hands_its_place_and_children_to_a_copy_with_values_of_its_own()
    {
        using var run = new TestRun();
        var template = new SceneObject("Template");
        template.Add<FollowTargetCustom>().enabled = false;
        var level = new SceneObject("Level") { Transform = { Position = Vector3.UnitZ } };
        var place = new SceneObject("Lamp", level) { Transform = { LocalPosition = new(3, 0, 0), LocalScale = new(2) } };
        var child = new SceneObject("Shade", place) { Transform = { Position = new(5, 5, 5) } };
        var placeholder = place.Add<ReplaceWithPrefab>();
        placeholder.prefab = template;
        placeholder.setData.Add(new()
        {
            componentName = nameof(FollowTargetCustom),
            properties =
            {
                new() { fieldName = "offset", data = { vectorData = new(1, 2, 3, 4) } },
                new() { fieldName = "target", data = { objectData = level } },
                new() { fieldName = "noSuchMember" },
            },
        });

        placeholder.Spawn();
        placeholder.Spawn();
        run.Frames(1);

        var copy = Assert.Single(level.Children);
        Assert.Equal(("Lamp", new Vector3(3, 0, 0), new Vector3(2)),
            (copy.Name, copy.Transform.LocalPosition, copy.Transform.LocalScale));
        Assert.Equal(new Vector3(5, 5, 5), child.Transform.Position, Maths.Nearly);
        Assert.Same(copy, child.Parent);
        var settings = copy.Get<FollowTargetCustom>()!;
        Assert.Equal((new Vector3(1, 2, 3), level.Transform), (settings.offset, settings.target));
    }

    [Fact]
    public void The_camera_glides_to_a_point_even_if_that_moves()
    {
        using var run = new TestRun();
        var camera = new SceneObject("Camera").Transform;
        var point = new SceneObject("Point").Add<CameraPoint>();
        point.transitionType = CameraPoint.TransitionType.Lerp;
        point.lerpDuration = 2;
        point.Transform.Position = new(4, 0, 0);

        point.Run(point.DoCameraPoint(camera));
        run.Seconds(1);
        Assert.Equal(2, camera.Position.X, 0.001f);
        point.Transform.Position = new(8, 0, 0);
        run.Seconds(1.1f);

        Assert.Equal(8, camera.Position.X);
    }

    [Fact]
    public void Components_of_one_class_are_numbered_past_the_highest()
    {
        using var run = new TestRun();
        var holder = new SceneObject("Holder", new Transform());
        var first = holder.Add<Game.HidingSpot>();
        holder.Add<Game.HidingSpot>().BEHAVIOUR_INDEX = 4;

        Assert.Equal([0, 0, 5], new TarnwickBehaviour[] { first, holder.Add<Game.Vent>(), holder.Add<Game.HidingSpot>() }
            .Select(one => one.BEHAVIOUR_INDEX));
    }

    [Fact]
    public void Each_kind_of_value_has_a_place_of_its_own()
    {
        object[] values = ["text", 3, 1.5f, true, GameState.Loss, new Vector3(1, 2, 3)];
        var data = new Data();
        foreach (var value in values)
            data.SetData(value, value.GetType());
        Assert.Equal(values, values.Select(value => data.GetData(value.GetType())));
    }
}
