using Tarnwick;
using static Script;

public sealed class InterfaceEffectTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_text_takes_a_second_to_change_its_opacity_and_keeps_its_colour()
    {
        var text = Make<Label>(it => it.Colour = new(1, 0.5f, 0, 0));

        text.Object.Add<TextColourChanger>().SetAlpha(255);
        run.Seconds(0.25f);
        Assert.Equal(0.25f, text.Colour.A, tolerance: 0.03f);
        run.Seconds(1);

        Assert.Equal(new(1, 0.5f, 0), text.Colour);
    }

    [Fact]
    public void Glows_run_along_each_side_of_a_frame_until_it_is_switched_off()
    {
        Transform Corner(float x, float y) =>
            Make<GridObject>(it => (it.enabled, it.Transform.Position) = (false, new(x, y, 0))).Transform;
        var frame = Make<ShimmerBoxEffect>(it =>
            (it.corner1, it.corner2, it.corner3, it.corner4) = (Corner(0, 0), Corner(100, 0), Corner(100, 100), Corner(0, 100)));

        run.Seconds(1.1f);
        Assert.Equal(4, frame.Object.Children.Count);
        Assert.Equal(55, Trail()[^1], tolerance: 2f);
        Assert.Equal(Trail().Order(), Trail());
        Assert.InRange(Trail()[0], 30, 50);
        run.Seconds(0.2f);
        Assert.Equal(5, Trail()[^1], tolerance: 2f);
        Assert.Equal(0, Trail()[0]);
        frame.enabled = false;
        run.Seconds(1);

        Assert.Empty(frame.Object.Children);

        List<float> Trail() => [.. frame.Object.Children[0].Children.Select(part => part.Transform.Position.X)];
    }
}
