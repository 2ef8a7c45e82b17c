public sealed class TimelineTests : IDisposable
{
    readonly TestRun run = new();
    readonly Timeline timeline = new SceneObject("Chest").Add<Timeline>();

    public void Dispose() => run.Dispose();

    float Size => timeline.Transform.LocalScale.X;

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(1.5f, 3)]
    [InlineData(2.5f, 8)]
    [InlineData(3.5f, 11)]
    public void Clips_that_overlap_fade_into_each_other_and_where_none_plays_the_value_stays(float time, float size)
    {
        Scale(Grow(1, 2, from: 2, to: 6), Grow(2, 2, from: 11, to: 11));
        timeline.Time = time;

        timeline.Play();

        Assert.Equal(size, Size, 0.001f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(50)]
    public void It_ends_once_on_the_last_values_however_long_its_frames_are(float speed)
    {
        var ends = 0;
        timeline.OnEnd.Add(() => ends++);
        Scale(Grow(0, 0.2f, from: 0, to: 2), Grow(0.2f, 0.3f, from: 2, to: 5));
        Time.Scale = speed;

        timeline.Play();
        run.Seconds(1);

        Assert.Equal((5, 1, false), (Size, ends, timeline.IsPlaying));
    }

    [Theory]
    [InlineData(TimeMachineClip.Condition.Always, true)]
    [InlineData(TimeMachineClip.Condition.Never, false)]
    public void A_jump_back_to_the_first_marker_of_a_name_loops_that_stretch(TimeMachineClip.Condition condition, bool loops)
    {
        timeline.Object.Add<TimeMachineTrack>().Clips =
        [
            new() { Start = 1, Duration = 0.1f, markerLabel = "Again" },
            new() { Start = 1.8f, Duration = 0.1f, markerLabel = "Again" },
            new() { Start = 2, action = TimeMachineAction.JumpToMarker, markerToJumpTo = "Again", condition = condition },
        ];

        timeline.Play();
        run.Seconds(5.5f);

        Assert.Equal(loops, timeline.IsPlaying);
        Assert.Equal(loops ? 1.5f : 0, timeline.Time, 0.1f);
    }

    [Fact]
    public void The_content_check_tells_where_a_track_is_wrong()
    {
        using var _ = new TestContent(("Chest", """
            components:
              - Timeline
              - ScaleTweenTrack:
                  target: /
                  clips: [{ duration: 0 }]
              - TimeMachineTrack: { clips: [{ action: JumpToMarker, markerToJumpTo: Lid }] }
            """));

        Content.Check();

        Assert.Equal(
            [
                "content/Chest.yaml:5:14: ScaleTweenTrack of Chest: A TransformTween cannot have a duration of zero.",
                "content/Chest.yaml:6:32: TimeMachineTrack of Chest: no marker 'Lid' to jump to",
            ],
            run.TakeErrors());
    }

    void Scale(params List<ScaleTweenClip> clips)
    {
        var track = timeline.Object.Add<ScaleTweenTrack>();
        (track.target, track.Clips) = (timeline.Transform, clips);
    }

    static ScaleTweenClip Grow(float start, float duration, float from, float to) =>
        new() { Start = start, Duration = duration, StartScale = new(from), EndScale = new(to) };
}
