/// <summary>A frame of the stage, as <c>./play --scene Stage</c> shows it.</summary>
static class DrawingFigures
{
    static bool HasDisplay => !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public static IEnumerable<Figure> Figures
    {
        get
        {
            if (!HasDisplay)
            {
                Console.Error.WriteLine("The stage is left out for want of a display; benchmarks/run brings one.");
                yield break;
            }
            Window? window = null;
            yield return new("a frame of the stage at 1280 × 720, 4 lamps, shadows", TimeSpan.FromMilliseconds(55),
                () => Loop.Frame(1 / 60f), () => window ??= Open()) { Runs = 61 };
            // Or every figure after this one would be drawn, too.
            window?.Dispose();
        }
    }

    static Window Open()
    {
        // With a number of frames it doesn't wait for the screen.
        var window = new Window(new() { Title = "Stage", Frames = int.MaxValue });
        Loop.Start(seed: 1);
        Scenes.Load("Stage");
        return window;
    }
}
