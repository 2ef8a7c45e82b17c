using System.Diagnostics;
using System.Threading;

/// <summary>
/// A window on a test that plays at the speed of the game: <c>./test --watch --filter Door</c>. With <c>WATCH_TESTS=20</c> it
/// hurries, and shows every twentieth frame.
/// </summary>
sealed class Watcher : IDisposable
{
    readonly Window window = new(new() { Title = "A test" });
    readonly Action draw = Loop.Draw!;
    readonly Stopwatch sinceFrame = Stopwatch.StartNew();
    readonly int step = Setting.Of("WATCH_TESTS", 1);

    // Where the loop draws, work goes to other threads, and the test would take other frames than without a window.
    Watcher() => Loop.Draw = null;

    public static bool IsAsked => Environment.GetEnvironmentVariable("WATCH_TESTS") is not null;

    public static Watcher? IfAsked() => IsAsked ? new() : null;

    public void Show(float frameTime)
    {
        // Closing the window lets the test end in haste.
        if (window.IsClosing || Time.Frame % step != 0)
        {
            // A click means what the last pictures showed: it would else be one on a view of long ago.
            Camera.Running.ForEach(static camera => camera.NotePicture());
            return;
        }
        draw();
        if (step > 1)
            return;
        Thread.Sleep(Math.Max((int)(frameTime * 1000 - sinceFrame.ElapsedMilliseconds), 0));
        sinceFrame.Restart();
    }

    public void Dispose() => window.Dispose();
}
