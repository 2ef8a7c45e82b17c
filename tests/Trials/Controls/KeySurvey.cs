using Tarnwick;
using Tarnwick.Saving;

/// <summary>
/// A player without a mouse who tries what opens from one place: on each screen he goes all four ways from every control, and presses
/// each of them. <see cref="Faults"/> tells where the keys failed him, as "screen: what".
/// </summary>
/// <param name="seed">Says in which order he looks at the screens. With an even one he has a controller.</param>
sealed class KeySurvey(Func<TestRun> begin, int seed) : IDisposable
{
    /// <summary>Longer than any screen takes to come, to go, or to be read.</summary>
    const float settled = 0.8f;

    /// <summary>Opposite ones stand side by side.</summary>
    static readonly Vector2[] ways = [Vector2.UnitY, -Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];

    readonly (Key Wake, Key Submit, Key Back, Key[] Arrows) hand = seed % 2 == 0
        ? (Key.RightTrigger, Key.PadSouth, Key.PadEast, [Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight])
        : (Key.LeftShift, Key.Enter, Key.Escape, [Key.Up, Key.Down, Key.Left, Key.Right]);

    readonly Random dice = new(seed);

    /// <summary>The presses that lead to each view, and what it showed when they led there first.</summary>
    readonly List<(string[] Presses, View View)> unexplored = [];

    readonly HashSet<string> known = [];
    TestRun? run;

    /// <summary>What the player has before him.</summary>
    sealed record View(string Screen, string? Chosen, string Controls)
    {
        public string Name => $"{Screen} ({Controls})";

        /// <summary>A save that is made a second time has another name.</summary>
        public bool IsLike(View other) =>
            (Screen, Chosen, Controls.Count(' '.Equals)) == (other.Screen, other.Chosen, other.Controls.Count(' '.Equals));
    }

    public SortedSet<string> Faults { get; } = [];

    /// <summary>The screens that were found.</summary>
    public SortedSet<string> Screens { get; } = [];

    static Control? Chosen => Interface.Selected.OrNone()?.Get<Control>().OrNone();

    static View Seen => new(NameOf(FirstChoice.Top), Chosen.OrNone() is { } chosen ? NameOf(chosen) : null,
        string.Join(' ', Pressable().ConvertAll(NameOf).Distinct().Order()));

    /// <summary>What an Enter too many may take from the player: currencies and saves.</summary>
    static long Wealth => SaveManager.GetSlotNames().Count
        + (PlayerState.Instance.OrNone() is { IsInitialized: true } player ? player.Mutagen.data.Value + player.GlactoCoin.data.Value : 0);

    public void Dispose() => run?.Dispose();

    /// <param name="views">How many it looks at, at most.</param>
    public void Explore(int views)
    {
        Follow([]);
        Find([]);
        for (; views > 0 && unexplored.Count > 0; views--)
        {
            var next = unexplored[dice.Next(unexplored.Count)];
            unexplored.Remove(next);
            Return(next.Presses, next.View);
            var lead = GoAllWays();
            LockAll();
            if (lead is var (arrow, goal) && next.Presses.Length > 0)
                GoOnAtOnce(next.Presses, arrow, goal);
            Return(next.Presses, next.View);
            foreach (var control in Pressable().FindAll(IsForKeys).ConvertAll(NameOf))
                Press(control, next.Presses, next.View);
        }
    }

    /// <summary>Goes all four ways from each control to which the keys come, and back again.</summary>
    /// <returns>An arrow that leads on from where they begin, and where to.</returns>
    (Key Arrow, string Goal)? GoAllWays()
    {
        if (Chosen.OrNone() is not { } first)
        {
            if (Pressable().Exists(IsForKeys))
                Fail("the keys begin nowhere");
            return null;
        }
        (Key, string)? lead = null;
        List<Control> reached = [first];
        for (var i = 0; i < reached.Count; i++)
            foreach (var (side, key) in hand.Arrows.Index())
            {
                var from = reached[i];
                if (Step(from, key).OrNone() is not { } to || to == from)
                    continue;
                if (!reached.Contains(to))
                    reached.Add(to);
                if (from == first)
                    lead ??= (key, NameOf(to));
                var opposite = hand.Arrows[side ^ 1];
                if (Step(to, opposite).OrNone() is { } back && back != from
                    && !AreInOneRow(from, back) && LiesNearer(from, back, to, ways[side ^ 1]))
                    Fail($"{key} from {NameOf(from)} leads to {NameOf(to)}, and {opposite} from there to {NameOf(back)}");
            }
        // A small menu over the screen keeps the keys until it is closed.
        if (!reached.TrueForAll(control => control.OnlyNamedSides))
            foreach (var missed in Pressable().FindAll(IsForKeys).Except(reached))
                Fail($"no arrow leads to {NameOf(missed)}");
        // A field for a name locks itself when a controller leaves it.
        foreach (var outside in reached.FindAll(control => control.IsUsable && !IsUnderPointer(control) && !IsScrolledAway(control)))
            Fail($"the keys lead to {NameOf(outside)}, where the mouse can't click");
        first.Select();
        run!.Frames(1);
        return lead;
    }

    /// <summary>What waits for an answer is locked for a moment, and nobody should find himself elsewhere then.</summary>
    void LockAll()
    {
        foreach (var control in Pressable().FindAll(IsForKeys))
        {
            control.Select();
            run!.Frames(2);
            control.Interactable = false;
            run.Seconds(0.2f);
            control.Interactable = true;
            run.Seconds(0.2f);
            if (Chosen != control)
                Fail($"{NameOf(control)} is locked for a moment, and the keys are on {Seen.Chosen ?? "nothing"}");
        }
    }

    /// <summary>Opens a screen and presses an arrow at once, as who knows the way does. While the view glides, he waits.</summary>
    void GoOnAtOnce(string[] presses, Key arrow, string goal)
    {
        Follow(presses[..^1]);
        if (!Enter(presses[^1], wait: 0.1f))
            return;
        for (var eye = default(Vector3); eye != (eye = Camera.Main!.Transform.Position);)
            run!.Frames(1);
        run!.Press(arrow);
        run!.Seconds(settled);
        if (Chosen.OrNone() is { } chosen && NameOf(chosen) != goal)
            Fail($"{arrow}, pressed as it opens, leads to {NameOf(chosen)}, and later to {goal}");
    }

    Control? Step(Control from, Key arrow)
    {
        from.Select();
        run!.Press(arrow);
        return Chosen;
    }

    /// <summary>Presses a control once, closes what that opened, and presses it twice.</summary>
    void Press(string name, string[] presses, View view)
    {
        Return(presses, view);
        var wealth = Wealth;
        if (!Enter(name))
            return;
        var after = Seen;
        if (name == view.Chosen && Wealth < wealth)
            Fail(view, $"the keys begin on {name}, which costs something");
        if ((after.Screen, after.Chosen) == (view.Screen, name))
            return;
        string[] way = [.. presses, name];
        Find(way);
        if (after.Screen != view.Screen)
        {
            run!.Press(hand.Back);
            run!.Seconds(settled);
            if (Seen is var closed && closed.Screen == view.Screen && closed.Chosen != name && closed.Controls == view.Controls)
                Fail(view, $"who opens {after.Screen} by {name} and closes it stands on {closed.Chosen ?? "nothing"}");
        }
        if (after.Screen == view.Screen)
            End();
        Return(presses, view);
        if (Enter(name, presses: 2) && Seen is var twice && !twice.IsLike(after))
            Fail(view, $"Enter twice on {name} leads to {twice.Screen} {twice.Chosen}, and once to {after.Screen} {after.Chosen}");
        // The same panel may show something else by now.
        if (after.Screen == view.Screen)
            End();
    }

    /// <summary>Answers whether the player is still in these menus. A battle or another scene isn't followed.</summary>
    bool Enter(string name, int presses = 1, float wait = settled)
    {
        if (Pressable().Find(control => NameOf(control) == name).OrNone() is not { } control)
            return false;
        var scene = Scenes.Active;
        control.Select();
        // He looks before he presses.
        run!.Seconds(settled);
        for (; presses > 0; presses--)
        {
            run.Press(hand.Submit);
            run.Frames(6);
        }
        for (var frames = wait / TestRun.FrameTime; frames > 0; frames--)
        {
            if (Transitions.IsTransitioning || Scenes.Active != scene || Loop.IsQuitting)
            {
                End();
                return false;
            }
            run.Frames(1);
        }
        return true;
    }

    void Find(string[] presses)
    {
        var view = Seen;
        Screens.Add(view.Screen);
        if (known.Add(view.Name))
            unexplored.Add((presses, view));
    }

    void Return(string[] presses, View view)
    {
        if (run is not null && Seen.Name == view.Name)
            return;
        Follow(presses);
    }

    /// <summary>Begins anew, and goes that way.</summary>
    void Follow(string[] presses)
    {
        End();
        run = begin();
        run.Press(hand.Wake);
        run.Seconds(settled);
        foreach (var name in presses)
            Assert.True(Enter(name), $"{name} isn't there a second time, after {string.Join(", ", presses)}.");
    }

    void End()
    {
        run?.Dispose();
        run = null;
    }

    void Fail(string what) => Fail(Seen, what);
    void Fail(View view, string what) => Faults.Add($"{view.Screen}: {what}");

    static List<Control> Pressable() => Scenes.All<Control>().FindAll(control => control.IsUsable && IsUnderPointer(control));

    static bool IsForKeys(Control control) =>
        control.Reachable && (control.Above<FirstChoice>().OrNone() ?? FirstChoice.Top) == FirstChoice.Top;

    /// <summary>Some point of it takes a click.</summary>
    static bool IsUnderPointer(Control control)
    {
        var area = PlaceOf(control);
        for (var x = 0.1f; x < 1; x += 0.2f)
            for (var y = 0.1f; y < 1; y += 0.2f)
            {
                var hit = Interface.At(area.Low + area.Size * new Vector2(x, y));
                // Prices in a room let the click through to what they stand on.
                if (hit.Alive() ? Listeners.Above<IPressListener>(hit) == control.Object
                    : control.Above<Canvas>()!.Space == CanvasSpace.World)
                    return true;
            }
        return false;
    }

    static bool IsScrolledAway(Control control) => control.Above<ScrollView>().Alive();

    /// <summary>Screens are read in rows: who comes back to a row may find himself at its beginning.</summary>
    static bool AreInOneRow(Control one, Control other)
    {
        var (first, second) = (PlaceOf(one), PlaceOf(other));
        return MathF.Min(first.High.Y, second.High.Y) - MathF.Max(first.Low.Y, second.Low.Y) > MathF.Min(first.Size.Y, second.Size.Y) / 2;
    }

    /// <summary>The eye takes the nearest thing that lies straight ahead.</summary>
    static bool LiesNearer(Control one, Control other, Control from, Vector2 way)
    {
        var (expected, taken) = (Ahead(one), Ahead(other));
        return expected.IsStraight && (!taken.IsStraight || expected.Distance < taken.Distance - 4);

        (bool IsStraight, float Distance) Ahead(Control control)
        {
            var (start, end, side) = (PlaceOf(from), PlaceOf(control), new Vector2(way.Y, way.X));
            var shared = Vector2.Min(start.High, end.High) - Vector2.Max(start.Low, end.Low);
            var smaller = Vector2.Min(start.Size, end.Size);
            var across = MathF.Abs(Vector2.Dot(shared, side)) * MathF.Sign(way.X != 0 ? shared.Y : shared.X);
            return (across > MathF.Abs(Vector2.Dot(smaller, side)) / 2, -(way.X != 0 ? shared.X : shared.Y));
        }
    }

    /// <summary>Its pixels on the screen.</summary>
    static Area PlaceOf(Control control)
    {
        var (rect, canvas) = (control.Rect, control.Above<Canvas>()!);
        var (one, other) = (Seen(rect.Corner), Seen(rect.Corner + rect.Size));
        return new(Vector2.Min(one, other), Vector2.Max(one, other));

        Vector2 Seen(Vector2 corner) => canvas.ToScreen(rect.ToWorld(new(corner, 0)));
    }

    /// <summary>The last parts of its path, and which of several equal ones it is.</summary>
    static string NameOf(Component? part)
    {
        if (!part.Alive())
            return "no screen";
        var path = part.Object.Path();
        var equals = Scenes.All<Control>().FindAll(other => other.Object.Path() == path);
        var name = string.Join('/', path.Replace("(Clone)", "").Split('/').TakeLast(3));
        return equals.Count > 1 ? $"{name}#{equals.FindIndex(other => other.Object == part.Object)}" : name;
    }
}
