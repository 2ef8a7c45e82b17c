public sealed class ClockTests
{
    const int Hour = 60, Day = 24 * Hour;

    [Theory]
    [InlineData(0.5, "less than a minute ago")]
    [InlineData(1.5, "a minute ago")]
    [InlineData(10, "10m ago")]
    [InlineData(50, "an hour ago")]
    [InlineData(5 * Hour, "5h ago")]
    [InlineData(30 * Hour, "yesterday")]
    [InlineData(10 * Day, "10d ago")]
    [InlineData(45 * Day, "a month ago")]
    [InlineData(100 * Day, "3 months ago")]
    [InlineData(362 * Day, "one year ago")]
    [InlineData(800 * Day, "2 years ago")]
    public void A_time_reads_as_how_long_ago_it_was(double minutes, string text) =>
        Assert.Equal(text, TimeAgo.GetString(DateTime.UtcNow.AddMinutes(-minutes)));

    [Fact]
    public void A_countdown_runs_in_real_time_and_tells_each_mark_once()
    {
        using var run = new TestRun();
        Time.Scale = 0;
        var countdown = new SceneObject("Bomb").Add<CountdownTimer>();
        var (mark, heard) = (new TimerThresholdTrigger { triggerSeconds = 5 }, new List<string>());
        (countdown.lengthInSeconds, countdown.timerThresholdTriggers) = (65, [mark]);
        mark.onThresholdTrigger.Add(() => heard.Add($"mark at {countdown.RemainingSeconds}"));
        countdown.onCountdownFinished.Add(() => heard.Add("end"));

        countdown.StartCountdown();
        run.Seconds(0.5f);
        countdown.Pause();
        run.Seconds(2);
        Assert.Equal("01:05", $"{countdown.MinutesString}:{countdown.SecondsString}");
        countdown.Resume();
        run.Seconds(66);
        countdown.StartCountdown();
        run.Seconds(66);

        Assert.Equal(["mark at 5", "end", "end"], heard);
    }
}
