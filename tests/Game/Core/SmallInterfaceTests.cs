using Tarnwick.UI;

public sealed class SmallInterfaceTests
{
    [Fact]
    public void A_field_takes_only_legal_characters_and_only_so_many()
    {
        using var run = new TestRun();
        var field = new SceneObject("Name", new SceneObject("Screen").Add<Canvas>().Object).Add<InputField>();
        var validator = field.Object.Add<InputValidator>();
        (validator.inputField, validator.characterLimit) = (field, 3);
        run.Frames(1);
        field.Select();
        run.Type("a-b?cd");
        Assert.Equal("abc", field.Text);
    }

    [Fact]
    public void A_list_glides_to_what_a_controller_selects_until_somebody_takes_the_bar()
    {
        using var run = new TestRun();
        var list = new SceneObject("List", new SceneObject("Screen").Add<Canvas>().Object);
        var heading = new SceneObject("Heading", list);
        var buttons = Enumerable.Range(0, 5).Select(i => new SceneObject("Button", new SceneObject("Item", list)).Add<Button>()).ToList();
        var bar = new SceneObject("Bar", list.Parent).Add<ScrollBar>();
        var scroll = bar.Object.Add<AutoScroll>();
        scroll.scrollRect = (RectTransform)list.Transform;
        scroll.ignoreChildren.Add(heading);

        run.Press(Key.PadNorth);
        buttons[2].Select();
        run.Frames(2);
        Assert.InRange(bar.Value, 0.51f, 0.99f);
        run.Seconds(2);
        Assert.Equal(0.5f, bar.Value);

        buttons[4].Select();
        run.Frames(2);
        bar.Value = 0.8f;
        run.Seconds(1);
        Assert.Equal(0.8f, bar.Value);
    }
}
