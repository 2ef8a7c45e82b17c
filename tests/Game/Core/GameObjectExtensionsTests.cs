using Tarnwick;

public class GameObjectExtensionsTests
{
    [Fact]
    public void A_name_is_found_at_any_depth_but_a_child_only_right_below()
    {
        using var run = new TestRun();
        var door = new SceneObject("Door");
        var leaf = new SceneObject("Leaf", door);
        var sign = new SceneObject("Locked", leaf);
        sign.SetActive(false);

        Assert.Same(sign, door.FindDescendant("Locked"));
        var child = door.FindChildOrCreate("Locked");
        Assert.NotSame(sign, child);
        Assert.Same(child, door.FindChildOrCreate("Locked"));
        Assert.Null(door.FindDescendant("Open"));
    }

    [Fact]
    public void Tagged_pieces_are_found_by_their_component()
    {
        using var run = new TestRun();
        var unit = new SceneObject("Unit");
        var head = new SceneObject("Bone", unit) { Tag = "Head" };
        new SceneObject("Hidden", unit) { Tag = "Head" }.SetActive(false);
        Assert.Equal([head.Transform], unit.GetComponentsInChildrenWithTag<Transform>("Head"));
        Assert.Equal(2, unit.GetComponentsInChildrenWithTag<Transform>("Head", includeInactive: true).Count);
    }

    [Fact]
    public void Objects_know_their_way_from_the_root_and_their_order()
    {
        using var run = new TestRun();
        var level = new SceneObject("Level");
        var (hall, office) = (new SceneObject("Hall", level), new SceneObject("Office", level));
        var (door, desk) = (new SceneObject("Door", hall), new SceneObject("Desk", office));

        Assert.Equal("Level/Hall/Door", door.Path());
        Assert.Equal([level], door.GetCommonAncestors(desk));
        Assert.Equal(-1, TransformExtensions.TransformSortOrder(door, desk));
        Assert.Equal(0, TransformExtensions.TransformSortOrder(level, desk));
    }

    [Fact]
    public void A_copied_component_has_the_values_but_its_own_object()
    {
        using var run = new TestRun();
        var (from, to) = (new SceneObject("From"), new SceneObject("To"));
        var original = from.Add<FollowTargetCustom>();
        (original.target, original.followRotation) = (from.Transform, true);

        var copy = (FollowTargetCustom)original.CopyTo(to)!;

        Assert.Equal((from.Transform, true, to), (copy.target, copy.followRotation, copy.Object));
        Assert.Null(from.Transform.CopyTo(to));
    }
}
