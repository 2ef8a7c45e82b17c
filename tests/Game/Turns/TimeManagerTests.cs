public sealed class TimeManagerTests
{
    [Fact]
    public void A_halt_is_stronger_than_the_speed_and_a_scene_that_is_skipped_stronger_than_both()
    {
        using var run = new TestRun();
        var time = new SceneObject("Time").Add<TimeManager>();
        time.currentTime = 2;
        Assert.Equal(2, Scale());
        time.Pause();
        time.currentTime = 3;
        Assert.Equal(0, Scale());
        Cutscene.current = new SceneObject("Scene").Add<Cutscene>();
        Cutscene.current.fastSkipTime = true;
        Assert.Equal(50, Scale());
        Cutscene.current.Object.DestroyNow();
        time.UnPause();
        Assert.Equal(3, Scale());

        // The player leaves for the menu.
        time.Pause();
        time.Object.Destroy();
        run.Frames(1);
        Assert.Equal((1, false), (Time.Scale, Sound.Paused));

        float Scale()
        {
            run.Frames(1);
            return Time.Scale;
        }
    }

    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(0.5f, 0.55f)]
    public void Slow_motion_comes_over_time_or_at_once(float seconds, float halfWay)
    {
        using var run = new TestRun();
        var time = new SceneObject("Time").Add<TimeManager>();
        run.Frames(1);
        time.SlowMo(seconds, 0.1f);
        run.Frames(14);
        Assert.Equal(halfWay, time.currentTime, 0.01f);
        run.Frames(20);
        Assert.Equal(0.1f, time.currentTime);

        time.Run(time.ResetTimeOverTime(seconds));
        run.Frames(34);
        Assert.Equal(1, time.currentTime);
    }

    [Fact]
    public void A_boss_falls_slowly_and_then_the_humans_are_as_fast_as_their_arrows_say()
    {
        using var ground = new ProvingGround();
        var (boss, arrows) = (ground.Place("Boss", 0, 0), Scenes.First<SpeedUpButton>(inactive: true)!);
        arrows.OnPointerClick();

        boss.health.data.Value = 0;
        ground.Run.Frames(10);
        Assert.InRange(TimeManager.Instance.currentTime, 0.1f, 1);
        arrows.OnPointerClick();
        ground.Run.Seconds(5);

        Assert.Equal(arrows.speedTierSettings[2].timeScale, TimeManager.Instance.currentTime);
    }
}
