using Tarnwick;
using Tarnwick.Saving;
using Xunit.Sdk;
using static Menus;

/// <summary>
/// Plays whatever is on the screen. In a battle he takes shortcuts, since only what it pays matters here: whoever is to die
/// drops dead, and a mission that is to be won is won by its own script's last word.
/// </summary>
sealed class Wanderer : IDisposable
{
    const string mission = "the next mission", slot = "a slot";

    /// <summary>For so many seconds nothing on the screen may lead on.</summary>
    const int patience = 20;

    /// <summary>
    /// All that leads somewhere, by the end of its path; what leads on stands before what leads back, and is chosen more often.
    /// What he could buy or put on isn't his battles' doing.
    /// </summary>
    static readonly List<string> ways =
    [
        "Answers/Yes", "Ways/Next", "Details/Deploy", "Details/Anew", mission, "Panel/Deploy", "Panel/Do", slot, "Panel/Checkpoint",
        "Later/Start", "Tabs/Later", "Saved/Continue", "Saved/New", "Ways/Continue", "Intro/Skip", "Panel/Continue", "Panel/Finish",
        "Battle/Open", "Ways/Campaign", "Panel/Leave", "Panel/Load", "Panel/Resume", "Panel/Save", "Panel/Restart", "Ways/Menu",
        "Answers/Skip", "Ways/Load", "Ways/New", "Ways/Save", "Rows/New", "Ways/Leave", "Computer/Tree", "Panel/Keep", "Tabs/Saved",
        "Panel/Close", "Ways/Back", "Panel/Back", "Answers/No",
    ];

    static readonly List<string> boosters = ["BoosterAPCommon", "BoosterArmourCommon", "BoosterHealthCommon"];

    readonly Books books;
    readonly Random dice;
    readonly List<string> diary = [];
    readonly Dictionary<string, int> deeds = [];
    TestRun run;

    /// <summary>The wave battle as he left it; none if it couldn't be saved then.</summary>
    string? left;

    public Wanderer(int seed)
    {
        dice = new(seed);
        TestRun.FrameTime = 1 / 20f;
        run = new WaveRun(seed, inHub: () => PlayerState.Instance.GrantItem(boosters[1..])).Run;
        books = new();
        books.Attend();
    }

    /// <summary>How often he did what.</summary>
    public string Story =>
        $"{books}; {string.Join(", ", deeds.OrderByDescending(deed => deed.Value).Select(deed => $"{deed.Value} {deed.Key}"))}";

    static bool IsInBattle => TurnManager.Instance.Alive() && !InitialisationManager.initialising;

    static string? SavedPicture => IsInBattle && IsIn(SaveManager.HordeScene) && SaveManager.IsSavingAllowed && !GameStateManager.IsOver
        ? WaveRun.Picture() : null;

    static bool MayOrder => IsInBattle && !Raid.IsOver && !TimeManager.Instance.paused && TurnManager.Instance.waitsForPlayer
        && !TurnManager.IsSomeoneDoingSomething && LifeformManager.Instance.Matriarch.OrNone() is { IsAlive: true };

    static List<Control> Ways => [.. Scenes.All<Control>().Where(control => control.IsUsable && Rank(control) >= 0
        && Interface.At(Hand.PlaceOf(control)).OrNone()?.Above<Control>() == control).OrderBy(Rank)];

    public void Live(int steps)
    {
        try
        {
            for (var step = 1; step <= steps; step++)
            {
                Act();
                // He doesn't always wait to see what comes of it.
                if (dice.Next(4) > 0)
                    Rest();
                else
                    run.Frames(dice.Next(60));
                Assert.Empty(run.TakeErrors());
                books.Check();
            }
        }
        catch (Exception fault)
        {
            throw new XunitException($"{fault}\nWhat he did, the latest last:\n{string.Join('\n', diary.TakeLast(40))}");
        }
    }

    public void Dispose()
    {
        books.Dispose();
        run.TakeErrors();
        run.Dispose();
        TestRun.FrameTime = 1 / 60f;
    }

    void Act()
    {
        var chance = dice.Next(100);
        if (chance < 2)
            Relaunch("kills the program", Kill);
        else if (chance < 4)
            Relaunch("closes the window", CloseWindow);
        else if (MayOrder && chance < 85)
            Fight();
        // In a cutscene the same key halts it, and lets it go on.
        else if (IsInBattle && !Raid.IsOver && (!TimeManager.Instance.paused || Cutscene.current.OrNone() is { paused: true }))
            Do("opens the menu", () => run.Press(Key.Escape));
        else if (Ways is { Count: > 0 } open)
            Choose(open[Math.Min(dice.Next(open.Count), dice.Next(open.Count))]);
        else
            Wait();
    }

    void Wait()
    {
        Do("waits", () => run.Seconds(1));
        Assert.False(diary.Count > patience && diary.TakeLast(patience).All(deed => deed.StartsWith("waits", StringComparison.Ordinal)),
            "Nothing leads on. On the screen: "
            + string.Join(", ", Scenes.All<Control>().Where(control => control.IsUsable).Select(control => control.Object.Path())));
    }

    void Fight()
    {
        var isInWaves = IsIn(SaveManager.HordeScene);
        switch (dice.Next(20))
        {
            case 0:
                Do("loses her", () => LifeformManager.Instance.Matriarch!.health.data.Value = 0);
                break;
            case < 4 when !isInWaves:
                Do("wins the mission", WinMission);
                break;
            case 4 when isInWaves:
                Do("plays on", () =>
                {
                    for (var turns = 0; turns < 12 && !Raid.IsOver; turns++)
                        PlayTurn();
                });
                break;
            case < 7 when isInWaves && boosters.Find(Books.Owns) is { } booster:
                Do("uses a booster", () => Use(booster));
                break;
            case < 10 when Raid.Garrison is { Count: > 0 } humans:
                Do("kills one", () => humans[dice.Next(humans.Count)].health.data.Value = 0);
                break;
            default:
                Do("plays a turn", PlayTurn);
                break;
        }
    }

    void Use(string booster)
    {
        run.Choose("Button/Switch");
        run.Choose("Tabs/Boosters");
        run.Click(Scenes.All<InventoryItemTile>().First(tile => tile.itemData!.item.ItemId == booster));
        run.Choose("Item/Use");
        run.Choose("Panel/Close");
    }

    void PlayTurn()
    {
        run.UntilOrdersAreTaken();
        if (Raid.IsOver)
            return;
        LifeformManager.Instance.Matriarch!.SetHealth(999);
        if (IsIn(SaveManager.HordeScene))
            WaveRun.Attackers.ForEach(unit => unit.health.data.Value = 0);
        run.UntilOrdersAreTaken();
        run.EndTurn();
    }

    static void WinMission() => Scenes.All<GameOverAction>().First(end => end.reason is GameOverAction.GameOverReason.Win
        or GameOverAction.GameOverReason.EndGameWin or GameOverAction.GameOverReason.TutorialWin).DoAction();

    void Choose(Control way)
    {
        var path = way.Object.Path();
        if (path.EndsWith("Options/Panel/Leave", StringComparison.Ordinal))
            left = SavedPicture;
        Do($"chooses {path[(path.IndexOf('/') + 1)..]}", () => run.Click(way));
        books.Follow(path);
        if (!path.EndsWith("Saved/Continue", StringComparison.Ordinal))
            return;
        Rest();
        Assert.Equal(left ?? WaveRun.Picture(), WaveRun.Picture());
        left = null;
    }

    void Relaunch(string how, Action<TestRun> end) => Do(how, () =>
    {
        var folder = UserFolder.Path;
        run.TakeErrors();
        end(run);
        run = Hub(folder);
        books.Attend();
    });

    void Kill(TestRun run)
    {
        left = IsInBattle ? null : left;
        run.Kill();
    }

    /// <summary>
    /// Whoever is asked first closes it a second time, once he can have read that. Else a program that has ended would play on, and save.
    /// </summary>
    void CloseWindow(TestRun run)
    {
        left = IsInBattle ? SavedPicture : left;
        if (!run.CloseWindow())
        {
            run.Seconds(1);
            Assert.True(run.CloseWindow(), "The window doesn't close.");
        }
        run.Dispose();
    }

    void Do(string deed, Action act)
    {
        diary.Add($"{deed}, in {string.Join(" and ", Scenes.Loaded.Select(scene => scene.Name))}");
        var kind = deed.Contains("/Rows/", StringComparison.Ordinal) ? slot : deed.Split('/')[^1];
        deeds[kind] = deeds.GetValueOrDefault(kind) + 1;
        act();
    }

    void Rest()
    {
        run.Until(() => !Transitions.IsTransitioning && !IsIn("Loading") && !InitialisationManager.initialising, seconds: 60);
        if (IsInBattle && !TimeManager.Instance.paused)
        {
            run.SkipCutscenes();
            run.UntilOrdersAreTaken();
        }
        run.Seconds(0.6f);
    }

    /// <summary>Below 0 it leads nowhere.</summary>
    static int Rank(Control control)
    {
        var path = control.Object.Path().Split('/');
        return control.Get<MissionButton>().OrNone() is { IsCurrent: true } ? ways.IndexOf(mission)
            : control.Get<LoadSlotButton>().Alive() ? ways.IndexOf(slot)
            : path.Length > 1 ? ways.IndexOf($"{path[^2]}/{path[^1]}") : -1;
    }
}
