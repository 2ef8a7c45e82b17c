/// <summary>The rules on waiting: a battle hangs when one of them is off.</summary>
public sealed class RoutineTests
{
    sealed class Host : Component;

    readonly List<string> heard = [];

    string Heard => string.Join(' ', heard);

    IEnumerator Say(string word)
    {
        heard.Add(word);
        yield break;
    }

    IEnumerator Rest(int frames)
    {
        for (var i = 0; i < frames; i++)
            yield return null;
        heard.Add("rested");
    }

    [Fact]
    public void A_routine_runs_at_once_up_to_its_first_wait_and_a_nested_one_without_waits_costs_no_frame()
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Host>();
        IEnumerator Steps()
        {
            yield return Say("a");
            yield return host.Run(Say("b"));
            heard.Add("c");
            yield return null;
            heard.Add("d");
        }
        host.Run(Steps());
        Assert.Equal("a b c", Heard);
        run.Frames(1);
        Assert.Equal("a b c d", Heard);
    }

    sealed class Faulty : Component
    {
        public Action? late;

        protected internal override void OnStep() => throw new InvalidOperationException("on purpose");
        protected internal override void OnLateStep() => late?.Invoke();
    }

    [Fact]
    public void Each_wait_for_the_end_of_a_frame_ends_after_the_late_steps_even_when_steps_fail()
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Faulty>();
        host.Object.Add<Faulty>().late = () => heard.Add("late");
        IEnumerator Steps()
        {
            for (var i = 0; i < 2; i++)
            {
                yield return Wait.FrameEnd;
                heard.Add("end");
            }
        }
        host.Run(Steps());
        run.Frames(3);
        Assert.Equal("late end late end late", Heard);
        Assert.Equal(6, run.TakeErrors().Count);
    }

    public enum Ending { ByItself, Stopped, OwnerDestroyed, ObjectDeactivated, Failed, NeverStarted }

    [Theory]
    [InlineData(Ending.ByItself)]
    [InlineData(Ending.Stopped)]
    [InlineData(Ending.OwnerDestroyed)]
    [InlineData(Ending.ObjectDeactivated)]
    [InlineData(Ending.Failed)]
    [InlineData(Ending.NeverStarted)]
    public void However_a_routine_ends_whoever_waits_for_it_goes_on(Ending ending)
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Host>();
        var other = new SceneObject("Other").Add<Host>();
        if (ending == Ending.NeverStarted)
            other.Object.SetActive(false);
        var inner = other.Run(ending == Ending.Failed ? Fail() : Rest(ending == Ending.ByItself ? 3 : 1000));
        IEnumerator Outer()
        {
            yield return inner;
            heard.Add("on");
        }
        host.Run(Outer());
        async Task Await()
        {
            await inner;
            heard.Add("too");
        }
        Await().Forget();
        switch (ending)
        {
            case Ending.Stopped: inner.Stop(); break;
            case Ending.OwnerDestroyed: other.Destroy(); break;
            case Ending.ObjectDeactivated: other.Object.SetActive(false); break;
        }
        run.Frames(4);
        Assert.Contains("on", heard);
        Assert.Contains("too", heard);
        Assert.Equal(ending == Ending.Failed ? 1 : 0, run.TakeErrors().Count);

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }
    }

    [Fact]
    public void A_disabled_component_keeps_its_routines()
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Host>();
        host.Run(Rest(2));
        host.enabled = false;
        run.Frames(2);
        Assert.Equal("rested", Heard);
    }

    [Fact]
    public void A_routine_that_ends_its_own_object_finishes_its_present_step_and_cleans_up()
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Host>();
        IEnumerator Steps()
        {
            try
            {
                yield return null;
                host.Object.SetActive(false);
                heard.Add("step");
                yield return null;
                heard.Add("never");
            }
            finally
            {
                heard.Add("cleaned");
            }
        }
        host.Run(Steps());
        run.Frames(3);
        Assert.Equal("step cleaned", Heard);
    }

    [Fact]
    public void Frozen_game_time_stops_timed_waits_but_not_frames_or_real_time()
    {
        using var run = new TestRun();
        var host = new SceneObject("Host").Add<Host>();
        IEnumerator After(Wait? wait, string word)
        {
            yield return wait;
            heard.Add(word);
        }
        Time.Scale = 0;
        host.Run(After(Wait.Seconds(0.1f), "game"));
        host.Run(After(Wait.RealSeconds(0.1f), "real"));
        host.Run(After(null, "frame"));
        host.After(0.1f, () => heard.Add("call"));
        run.Seconds(1);
        Assert.Equal("frame real", Heard);
        Time.Scale = 1;
        run.Seconds(0.1f);
        Assert.Equal("frame real call game", Heard);
    }

    [Fact]
    public void Tasks_go_on_on_the_main_thread_and_one_that_nobody_awaits_reaches_the_log()
    {
        using var run = new TestRun();
        async Task Work()
        {
            await Task.Run(() => heard.Add("aside")).ConfigureAwait(true);
            heard.Add($"main {MainThread.IsCurrent}");
            await Wait.Seconds(0.05f);
            throw new InvalidOperationException("on purpose");
        }
        Work().Forget();
        run.UntilBack(() => heard.Count == 2);
        run.Seconds(0.1f);
        Assert.Equal("aside main True", Heard);
        Assert.Contains("on purpose", Assert.Single(run.TakeErrors()));
    }

    [Fact]
    public void A_wait_with_a_limit_gives_up_and_says_so()
    {
        using var run = new TestRun();
        var lines = new List<string>();
        void Listen(LogKind kind, string line) => lines.Add(line);
        Log.Written += Listen;
        IEnumerator Steps()
        {
            yield return Wait.Until(() => false, limit: 1, what: "the camera");
            heard.Add("on");
        }
        new SceneObject("Host").Add<Host>().Run(Steps());
        run.Seconds(1.1f);
        Log.Written -= Listen;
        Assert.Equal("on", Heard);
        Assert.Contains("the camera", Assert.Single(lines));
    }

    [Fact]
    public void Hurried_time_doesnt_use_up_a_limit_in_one_frame()
    {
        using var run = new TestRun();
        var frames = 0;
        IEnumerator Steps()
        {
            yield return Wait.Until(() => ++frames == 4, limit: 1, what: "four frames");
            heard.Add("came");
        }
        Time.Scale = 100;
        new SceneObject("Host").Add<Host>().Run(Steps());
        run.Frames(5);
        Assert.Equal(("came", 4), (Heard, frames));
    }

    public enum Mishap { InnerSteps, TestOfAWait, CleaningUp }

    [Theory]
    [InlineData(Mishap.InnerSteps)]
    [InlineData(Mishap.TestOfAWait)]
    [InlineData(Mishap.CleaningUp)]
    public void What_fails_within_a_routine_is_logged_and_leaves_nothing_half_done(Mishap mishap)
    {
        using var run = new TestRun();
        static bool Fail() => throw new InvalidOperationException("on purpose");
        IEnumerator Inner()
        {
            try
            {
                yield return mishap switch
                {
                    Mishap.InnerSteps => Fail(),
                    Mishap.TestOfAWait => Wait.Until(Fail),
                    _ => Wait.Seconds(100),
                };
            }
            finally
            {
                if (mishap == Mishap.CleaningUp)
                    Fail();
            }
        }
        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                heard.Add("cleaned");
            }
        }
        var routine = new SceneObject("Host").Add<Host>().Run(Outer());
        if (mishap == Mishap.CleaningUp)
            routine.Stop();
        run.Frames(2);
        Assert.Equal((true, "cleaned"), (routine.IsDone, Heard));
        Assert.Contains("on purpose", Assert.Single(run.TakeErrors()));
    }

    [Fact]
    public void A_task_goes_on_when_the_test_that_it_waits_for_fails()
    {
        using var run = new TestRun();
        static async Task Work() => await Wait.Until(() => throw new InvalidOperationException("on purpose"));
        var work = Work();
        run.Frames(2);
        Assert.True(work.IsCompleted);
        Assert.Contains("on purpose", Assert.Single(run.TakeErrors()));
    }
}
