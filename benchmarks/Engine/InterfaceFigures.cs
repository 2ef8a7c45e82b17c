/// <summary>What an interface costs in each frame in which nothing on it changes.</summary>
static class InterfaceFigures
{
    public static IEnumerable<Figure> Figures { get; } =
    [
        new("a frame's share of 300 buttons in lists", TimeSpan.FromMilliseconds(1), () =>
        {
            // Calls the two steps directly, so the rest of a frame stays out of the time.
            Interface.Step();
            Arrangement.Step();
        }, Build),
    ];

    /// <summary>
    /// Runs before each measured run, and starts the loop anew each time. The five frames at the
    /// end take the first arranging of the new buttons out of the measured step.
    /// </summary>
    static void Build()
    {
        Loop.Start(seed: 1);
        var canvas = new SceneObject("Screen").Add<Canvas>().Object;
        for (var i = 0; i < 10; i++)
        {
            var list = Templates.Get("interface/List")!.Copy(canvas);
            for (var button = 0; button < 30; button++)
                Templates.Get("interface/Button")!.Copy(list.Find("Window/Rows")).Below<Label>()!.Text = $"Guard {button}";
        }
        for (var frame = 0; frame < 5; frame++)
            Loop.Frame(1 / 60f);
    }
}
