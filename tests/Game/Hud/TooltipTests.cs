public sealed class TooltipTests : IDisposable
{
    readonly TestRun run = new();
    readonly SceneObject screen = new SceneObject("Screen").Add<Canvas>().Object;
    readonly Tooltips builder;

    public TooltipTests()
    {
        builder = Templates.Get("screens/tooltips/Tooltips")!.Copy(screen).Get<Tooltips>()!;
        run.Frames(1);
    }

    string Shown => string.Join('|', builder.AllBelow<Label>().Select(label => label.Text));

    public void Dispose() => run.Dispose();

    Tooltip Hovered(string text, float x = 600, float y = 300)
    {
        var tooltip = new SceneObject("Thing", screen).Add<Tooltip>();
        var rect = (RectTransform)tooltip.Transform;
        (rect.AnchorHigh, rect.Size, rect.Place) = (Vector2.Zero, new(40), new(x, y));
        tooltip.getTooltip = () => text;
        tooltip.OnHoverEnter();
        return tooltip;
    }

    [Theory]
    [InlineData("<template=passiveability><tooltip=name>A <b>bold</b> one</tooltip></template>", "A <b>bold</b> one")]
    [InlineData("<template=passiveability>lost<tooltip=name>a</tooltip>b<tooltip=nobody>c<tooltip=flavour>d", "abc|d")]
    [InlineData("<template=unknown>a", "<template=unknown>a")]
    [InlineData("a<font=title>b</font>c", "a|b|c")]
    [InlineData("<textbox=true>a</textbox>\r\n", "a")]
    [InlineData("a</textbox>b", "a")]
    [InlineData("2 < 3", "2 < 3")]
    public void A_text_fills_the_template_that_it_names_or_is_laid_out_in_boxes(string text, string shown)
    {
        Hovered(text);
        Assert.Equal(shown, Shown);
    }

    [Fact]
    public void A_break_is_a_faint_line_and_the_words_after_it_are_as_clear_as_before()
    {
        Hovered("Open%break%Shut");
        Assert.Equal($"Open<alpha=#55><size=140%>{new string('—', 13)}</size></color>Shut", Shown);
        Assert.All(RichText.Read(Shown, new(16), 1000), letter =>
            Assert.Equal(letter.Character == '—' ? (0x55 / 255f, 22.4f) : (1, 16), (letter.Style.Alpha, letter.Style.Size)));
    }

    [Fact]
    public void A_panel_keeps_nothing_of_the_one_before_and_none_pile_up()
    {
        for (var i = 0; i < 3; i++)
        {
            Hovered("plain");
            Hovered("<template=activeability><tooltip=flavour>old<tooltip=cooldown>3<enable=cooldown_graphic>");
            Hovered("<template=biomassupgrade><tooltip=name>other");
            Hovered("<template=activeability><tooltip=name>new");
            Assert.Equal("new", Shown);
        }
        Assert.Equal(2, builder.Object.Children.Count);
    }

    [Fact]
    public void It_stays_five_seconds_and_an_older_one_does_not_take_it_away()
    {
        var first = Hovered("first");
        run.Seconds(3);
        Hovered("second").OnHoverExit();
        first.Object.Destroy();
        run.Seconds(4.9f);
        Assert.Equal("second", Shown);
        run.Seconds(0.2f);
        Assert.Equal("", Shown);
    }

    [Theory]
    [InlineData(600, 300, 1, 1)]
    [InlineData(1250, 300, -1, 1)]
    [InlineData(600, 690, 1, -1)]
    public void It_stands_at_its_corner_of_the_thing_or_at_the_other_where_the_screen_ends(float x, float y, int sideX, int sideY)
    {
        Hovered("Some words", x, y);
        var expected = new Vector2(x, y) + new Vector2(sideX, sideY) * (new Vector2(40) + builder.Panel!.Size) / 2;
        Assert.InRange(Vector2.Distance(expected, Hand.MiddleOf(builder.Panel)), 0, 1.5f);
    }
}
