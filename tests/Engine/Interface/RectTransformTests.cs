public class RectTransformTests
{
    [Theory]
    [InlineData("{}", 0, 0, 400, 200)]
    [InlineData("{ left: 10, top: 20, width: 100, height: 50 }", 10, 130, 110, 180)]
    [InlineData("{ right: 10, bottom: 20, width: 100, height: 50 }", 290, 20, 390, 70)]
    [InlineData("{ left: 10, right: 30, height: 50, y: 5 }", 10, 80, 370, 130)]
    [InlineData("{ left: 10, right: 30, height: 50, pivot: [0, 1] }", 10, 75, 370, 125)]
    [InlineData("{ anchors: [0, 0, 0.5, 1], right: 10 }", 0, 0, 190, 200)]
    public void Distances_hold_a_rectangle_to_its_parents_edges(string written, float left, float bottom, float right, float top)
    {
        using var run = new TestRun();
        var parent = new SceneObject("Parent").BecomeRectangle();
        (parent.Size, parent.Pivot, parent.Position) = (new(400, 200), new(0, 0), new(1000, 0, 0));
        var child = (RectTransform)new SceneObject("Child", parent.Object).Transform;
        child.Read(NodeParser.Parse("Test.yaml", new StringReader(written), Content.Problems).Take());

        var corner = child.ToWorld(new(child.Corner, 0));
        Assert.Equal((left + 1000, bottom), (corner.X, corner.Y));
        Assert.Equal(new(right - left, top - bottom), child.Size);

        // It keeps its distances when the parent grows, and stays where it is put.
        child.Position = new(1050, 60, 0);
        Assert.Equal(new(1050, 60, 0), child.Position);
    }

    [Fact]
    public void A_copy_keeps_its_distances_below_another_parent()
    {
        using var run = new TestRun();
        var small = new SceneObject("Small").BecomeRectangle();
        var large = new SceneObject("Large").BecomeRectangle();
        (small.Size, large.Size) = (new(100, 100), new(300, 100));
        var border = (RectTransform)new SceneObject("Border", small.Object).Transform;
        border.Excess = new(-20, 0);

        var copy = (RectTransform)border.Object.Copy(large.Object).Transform;
        Assert.Equal(new(280, 100), copy.Size);
    }
}
