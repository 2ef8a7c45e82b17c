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
}
