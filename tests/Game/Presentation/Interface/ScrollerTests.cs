public sealed class ScrollerTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    void Tap(Key key)
    {
        Signals.Press(key);
        run.Frames(1);
        Signals.Release(key);
        run.Frames(1);
    }

    [Theory]
    [InlineData(TextScroller.SpeedChangeType.Percentage, 1, 12.5f)]
    [InlineData(TextScroller.SpeedChangeType.Value, 1, 35)]
    [InlineData(TextScroller.SpeedChangeType.Value, 3, 60)]
    public void A_key_hurries_a_text_up_to_its_limit(TextScroller.SpeedChangeType kind, int presses, float percent)
    {
        var text = new SceneObject("Text").Add<TextScroller>();
        (text.baseScrollSpeed, text.maxScrollSpeed, text.speedChangeType) = (10, 70, kind);
        text.StartScrolling();
        for (var i = 0; i < presses; i++)
            Tap(Key.E);
        var before = text.Transform.Position.Y;

        run.Seconds(1);

        Assert.Equal(Screen.Height * percent / 100, text.Transform.Position.Y - before, 0.5f);
    }

    [Theory]
    [InlineData(TextScroller.TextResetType.ImmediateReset, 0, 1)]
    [InlineData(TextScroller.TextResetType.StopThenFade, 1, 0)]
    [InlineData(TextScroller.TextResetType.FadeThenStop, 1.5f, 0)]
    public void When_its_time_is_up_a_text_is_put_back(TextScroller.TextResetType kind, float screensHalfASecondLater, float alpha)
    {
        var label = new SceneObject("Text", new RectTransform()).Add<Label>();
        var copy = label.Object.Copy().Add<TextScroller>();
        (copy.scrollOnStart, copy.maxScrollTime, copy.textResetType) = (true, 1, kind);

        run.Seconds(1.5f);
        Assert.Equal(screensHalfASecondLater, copy.Transform.Position.Y / Screen.Height, 0.05f);
        run.Seconds(1);

        Assert.Equal((0, alpha), (copy.Transform.Position.Y, copy.Get<Label>()!.Colour.A));
    }

    [Fact]
    public void A_bar_is_drawn_once_and_waits_when_told()
    {
        var (scroller, ends) = (Templates.Get("interface/ScrollBar")!.Copy().Add<AutoScroller>(), 0);
        var bar = scroller.verticalScrollBar = scroller.Get<ScrollBar>()!;
        (scroller.scrollTime, scroller.currentTimeStep, scroller.DoScrolling) = (6, 9, true);
        scroller.scrollDirection = AutoScroller.ScrollDirection.BottomToTop;
        scroller.onScrollComplete.Add(() => ends++);

        run.Seconds(0.5f);
        scroller.DoScrolling = false;
        run.Seconds(1);
        Assert.Equal(0.75f, bar.Value, 0.02f);
        for (var i = 0; i < 2; i++)
        {
            scroller.DoScrolling = true;
            run.Seconds(2);
        }

        Assert.Equal((0, 1), (bar.Value, ends));
    }
}
