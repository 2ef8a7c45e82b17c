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
        var buttons = Enumerable.Range(0, 5)
            .Select(i => new SceneObject("Button", new SceneObject("Item", list)).Add<Button>()).ToList();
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

    [Theory]
    [InlineData(400, 0.25f)]
    [InlineData(50, 1)]
    [InlineData(0, 1)]
    public void A_handle_is_as_long_as_the_share_that_is_seen(float content, float share)
    {
        using var run = new TestRun();
        var screen = new SceneObject("Screen").Add<Canvas>().Object;
        var bar = new SceneObject("Bar", screen).Add<ScrollBar>();
        var resizer = bar.Object.Add<ScrollBarHandleResizer>();
        (resizer.maskedRect, resizer.contentRect, bar.Size) = (High(100), High(content), 0.5f);
        run.Frames(1);
        Assert.Equal(share, bar.Size);

        RectTransform High(float height)
        {
            var rect = (RectTransform)new SceneObject("Rect", screen).Transform;
            rect.Size = new(100, height);
            return rect;
        }
    }

    [Fact]
    public void A_text_comes_letter_by_letter()
    {
        using var run = new TestRun();
        var writer = new SceneObject("Screen").Add<Canvas>().Object.Add<TypewriterText>();
        var label = writer.text = new SceneObject("Text", writer.Object).Add<Label>();
        label.Text = "Hi";
        run.Frames(1);
        Assert.False(label.Object.Active);

        writer.ShowText();
        foreach (var shown in new[] { "", "H", "Hi", "Hi" })
        {
            Assert.Equal(shown, label.Text);
            run.Seconds(0.1f);
        }
    }
}
