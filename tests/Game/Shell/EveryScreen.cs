using Tarnwick;

/// <summary>A player who opens all that can be opened from one place, by pressing everything there once.</summary>
/// <param name="begin">Leads there, each time anew.</param>
/// <param name="look">Gets what has been pressed on the way to the view, and looks at each once.</param>
sealed class EveryScreen(Func<TestRun> begin, Action<TestRun, string> look) : IDisposable
{
    /// <summary>Longer than any screen takes to come or to go.</summary>
    const float settled = 0.8f;

    readonly HashSet<string> views = [], pressed = [];
    readonly Stack<string[]> ways = [];
    TestRun? run;

    public int Count => views.Count;

    static List<Control> Choices => Scenes.All<Control>().FindAll(control => control.IsUsable && IsUnderPointer(control));

    /// <summary>What can be done tells one view from another.</summary>
    static string View => string.Join(' ', Choices.ConvertAll(NameOf).Distinct().Order());

    /// <summary>A battle or another scene isn't followed.</summary>
    static bool IsLeaving => Transitions.IsTransitioning || Loop.IsQuitting;

    public void Dispose() => run?.Dispose();

    /// <param name="presses">In a battle they would lead on for ever.</param>
    public void Open(bool presses = true)
    {
        Go([]);
        Look([]);
        while (presses && ways.TryPop(out var way))
            for (var view = Go(way); Choices.ConvertAll(NameOf).Find(pressed.Add) is { } name; Return(way, view))
                if (Press(name))
                    Look([.. way, name]);
    }

    void Look(string[] way)
    {
        if (!views.Add(View))
            return;
        ways.Push(way);
        look(run!, string.Join(", ", way));
    }

    string Go(string[] way)
    {
        run?.Dispose();
        run = begin();
        run.Seconds(settled);
        foreach (var name in way)
            Assert.True(Press(name), $"{name} isn't there a second time, after {string.Join(", ", way)}.");
        return View;
    }

    void Return(string[] way, string view)
    {
        if (!IsLeaving && View != view)
        {
            run!.Press(Key.Escape);
            run!.Seconds(settled);
        }
        if (IsLeaving || View != view)
            Go(way);
    }

    /// <summary>Answers whether he is still in these menus.</summary>
    bool Press(string name)
    {
        if (Choices.Find(control => NameOf(control) == name).OrNone() is not { } control)
            return false;
        run!.Click(control);
        for (var frames = settled / TestRun.FrameTime; frames > 0 && !IsLeaving; frames--)
            run!.Frames(1);
        return !IsLeaving;
    }

    static bool IsUnderPointer(Control control)
    {
        var hit = Interface.At(Hand.PlaceOf(control));
        return hit.Alive() && Listeners.Above<IPressListener>(hit) == control.Object;
    }

    /// <summary>The rows of a list count as one.</summary>
    static string NameOf(Control control)
    {
        List<string> path = [];
        for (var at = control.Object; at.Alive(); at = at.Parent)
            path.Insert(0, at.Above<ScrollView>().Alive() && at.Parent.OrNone()?.Get<Layout>().Alive() == true ? "Row" : at.Name.Replace("(Clone)", ""));
        return string.Join('/', path);
    }
}
