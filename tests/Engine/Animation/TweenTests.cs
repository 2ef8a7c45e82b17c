public sealed class TweenTests : IDisposable
{
    readonly TestRun run = new();
    readonly Transform box = new SceneObject("Box").Transform;

    public void Dispose() => run.Dispose();

    [Fact]
    public void Every_ease_goes_from_one_end_to_the_other_without_a_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
            for (var i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.At((i + 1) / 1000f) - ease.At(i / 1000f)) < 0.01f, $"{ease} jumps at {i}");
        Assert.True(Ease.InBack.At(0.3f) < 0);
        Assert.Equal(0.75f, Ease.OutBounce.At(1.5f / 2.75f), 0.001f);
    }

    [Fact]
    public void In_a_sequence_each_starts_from_where_the_one_before_ended()
    {
        var ended = new List<string>();
        var first = box.MoveTo(new(4, 0, 0), 1).Eased(Ease.Linear).After(0.5f).Then(() => ended.Add("replaced"));
        var second = box.MoveTo(new(4, 0, 8), 1).Eased(Ease.Linear).After(first).Then(() => ended.Add("second"));
        first.Then(() => ended.Add("first"));

        run.Seconds(1);
        Assert.Equal(2, box.Position.X, 0.01f);
        run.Seconds(1);
        Assert.Equal(4, box.Position.X);
        Assert.Equal(4, box.Position.Z, 0.2f);
        Assert.True(second.IsPlaying && !first.IsPlaying);
        run.Seconds(1);

        Assert.Equal(new(4, 0, 8), box.Position);
        Assert.Equal(["first", "second"], ended);
    }

    [Fact]
    public void A_pause_holds_only_those_in_game_time()
    {
        Time.Scale = 0;
        box.MoveTo(Vector3.One, 0.5f);
        box.ScaleTo(new(3), 0.5f).InRealTime();

        run.Seconds(0.5f);

        Assert.Equal((Vector3.Zero, new Vector3(3)), (box.Position, box.LocalScale));
    }

    [Theory]
    [InlineData(false, 1.25f, 2.5f)]
    [InlineData(true, 1.25f, 7.5f)]
    [InlineData(false, 5, 10)]
    [InlineData(true, 5, 0)]
    public void A_loop_begins_again_or_goes_back(bool backAndForth, float seconds, float expected)
    {
        var value = 0f;
        var tween = Tween.Number(box, 0, 10, 1, now => value = now).Eased(Ease.Linear);
        _ = backAndForth ? tween.BackAndForth(2) : tween.Looping(2);

        run.Seconds(seconds);

        Assert.Equal(expected, value, 0.01f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stopped_or_without_its_target_it_ends_quietly_and_so_does_what_follows(bool destroyed)
    {
        var other = new SceneObject("Other").Transform;
        var first = box.MoveTo(Vector3.One, 1).Then(() => Assert.Fail("It wasn't complete."));
        var follower = other.MoveTo(Vector3.One, 1).After(first);
        other.ScaleTo(new(2), 1);
        run.Seconds(0.5f);

        if (destroyed)
            box.Object.DestroyNow();
        else
            Tween.StopAll(box);
        run.Seconds(2);

        Assert.False(first.IsPlaying || follower.IsPlaying);
        Assert.Equal((Vector3.Zero, new Vector3(2)), (other.Position, other.LocalScale));
    }

    [Fact]
    public void Curves_and_gradients_are_read_from_content_and_stay_level_beyond_their_ends()
    {
        using var _ = new TestContent(("Shapes", """
            curve: [{ at: 1, value: 10 }, { at: 3, value: 20 }, { at: 5, value: 24, ease: InQuad }]
            gradient: [{ at: 0, colour: ff0000 }, { at: 1, colour: 0000ff00 }]
            """));
        var curve = Content.Read("Shapes")["curve"].Record<Curve>();
        var gradient = Content.Read("Shapes")["gradient"].Record<Gradient>();

        Assert.Equal([10, 15, 21, 24], new float[] { 0, 2, 4, 9 }.Select(curve.At));
        Assert.Equal([new(1, 0, 0), new(0.5f, 0, 0.5f, 0.5f), new(0, 0, 1, 0)], new[] { -1, 0.5f, 2 }.Select(gradient.At));
    }
}
