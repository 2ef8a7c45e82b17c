using System.Threading;

public class MainThreadDispatcherTests
{
    [Fact]
    public void Requests_from_other_threads_run_one_a_frame_also_after_one_that_fails()
    {
        using var content = new TestContent(("scenes/Next", ""));
        using var run = new TestRun();
        var dispatcher = MainThreadDispatcher.Instance;
        var told = new List<string>();
        var worker = new Thread(() =>
        {
            dispatcher.Add(() => told.Add("first"));
            dispatcher.Add(() => throw new InvalidOperationException("broken"));
            dispatcher.Add(() => told.Add("last"));
        });
        worker.Start();
        worker.Join();

        run.Frames(1);
        Assert.Equal(["first"], told);
        Scenes.Load("Next");
        run.Frames(1);
        Assert.Contains("broken", Assert.Single(run.TakeErrors()), StringComparison.Ordinal);
        run.Frames(1);
        Assert.Equal(["first", "last"], told);
    }
}
