using System.Text.RegularExpressions;
using Game.Mutagen;
using Tarnwick;
using Tarnwick.Saving;
using static Menus;

/// <summary>All that he does.</summary>
enum Deed
{
    BeginCampaign, Continue, Load, Delete, SaveByHand, Deploy, BeginAnew, PlayTurn, Buy, Win, Lose, Restart, LastCheckpoint, Mutate, Leave, CloseWindow,
    Kill, FillDisk, Update, Waves,
}

/// <summary>
/// A player who goes through the campaign by its menus. Only his battles are short: he ends his turns without an order, and wins or loses
/// at once.
/// </summary>
sealed partial class Rover : IDisposable
{
    /// <summary>They lead back from whatever he has opened in vain, or read.</summary>
    static readonly string[] waysBack =
        ["Intro/Skip", "Evaluation/Panel/Continue", "Answers/No", "Panel/Back", "Details/Back", "Stats/Back", "Panel/Resume"];

    readonly Memory memory = new();
    readonly Dictionary<(string Slot, DateTime Written), Standing> read = [];
    (string Path, string Text)? lastTurn;
    string? takenBack;
    bool hasBought;
    FullDisk? full;
    TestRun run;

    public Rover()
    {
        TestRun.FrameTime = 1 / 20f;
        // He knows the hive, and its lessons.
        new WaveRun().Dispose();
        run = Launch(UserFolder.Path);
    }

    static bool IsInBattle => TurnManager.Instance.Alive() && !InitialisationManager.initialising;
    static bool MayAct => IsInBattle && !GameStateManager.IsOver && !TimeManager.Instance.paused;

    /// <summary>Answers whether he could.</summary>
    /// <param name="pick">Which, where he has a choice.</param>
    public bool Do(Deed deed, int pick)
    {
        var isRefused = full is not null;
        var isDone = Try(deed, pick);
        foreach (var way in waysBack)
            Choose(way);
        if (isDone && isRefused)
            FreeDisk();
        run.TakeErrors();
        return isDone;
    }

    /// <summary>Answers what is lost; none when nothing is.</summary>
    public string? FindLoss()
    {
        var saves = SaveManager.GetSlotNames().ToDictionary(slot => slot, Read);
        return takenBack ?? memory.FindLoss([.. saves.Values], saves.GetValueOrDefault(SaveManager.MostRecentCampaignSlot));
    }

    public void Dispose()
    {
        FreeDisk();
        run.TakeErrors();
        run.Dispose();
        TestRun.FrameTime = 1 / 60f;
    }

    bool Try(Deed deed, int pick) => deed switch
    {
        Deed.BeginCampaign => Choose("Ways/New") && Choose("Answers/Skip") && Reach(),
        Deed.Continue => Choose("Ways/Continue") && Open(),
        Deed.Load => Choose("Ways/Load", "Panel/Load") && ChooseSlot(pick) && Choose("Panel/Do") && Choose("Answers/Yes") && Open(),
        Deed.Delete => Choose("Ways/Load", "Panel/Load") && ChooseSlot(pick) && Delete(),
        Deed.SaveByHand => Choose("Ways/Save", "Panel/Save") && Choose("Rows/New") && Choose("Answers/Yes") && Reach(),
        Deed.Deploy => ChooseMission(pick) && GoOn("Details/Deploy", "Stats/GoOn"),
        Deed.BeginAnew => ChooseMission(0) && GoOn("Details/Anew"),
        Deed.PlayTurn => MayAct && PlayTurn(),
        Deed.Buy => MayAct && Buy(),
        Deed.Win => MayAct && End(static () => Scenes.All<GameOverAction>().First(static end => end.reason is GameOverAction.GameOverReason.Win
            or GameOverAction.GameOverReason.EndGameWin or GameOverAction.GameOverReason.TutorialWin).DoAction()),
        Deed.Lose => MayAct && End(static () => LifeformManager.Instance.Matriarch!.health.data.Value = 0),
        Deed.Restart => Restart(),
        Deed.LastCheckpoint => Choose("Panel/Checkpoint") && Open(),
        // He may also leave or close the window there.
        Deed.Mutate => Choose("Computer/Tree") && Learn(pick) & (pick % 2 > 0 || Choose("Panel/Keep")) && Reach(),
        Deed.Leave => Leave(),
        Deed.CloseWindow => (!hasBought || Reach()) && Relaunch(CloseWindow),
        Deed.Kill => Relaunch(static run => run.Kill()),
        Deed.Update => lastTurn is not null && Relaunch(LeaveOldSaves),
        Deed.Waves => Choose("Ways/Back") && PlayWaves(),
        _ => FillDisk(),
    };

    Standing Read(string slot)
    {
        var key = (slot, File.GetLastWriteTimeUtc(SaveManager.GetSlotPath(slot)));
        return read.TryGetValue(key, out var known) ? known : read[key] = Standing.Of(SaveManager.GetRawSlotData(slot)!);
    }

    bool Open()
    {
        // A battle begins behind a cover, which takes the first clicks.
        run.Seconds(2);
        hasBought = false;
        memory.Open(Standing.Now);
        return true;
    }

    bool Reach()
    {
        hasBought = false;
        if (full is null)
            memory.Reach(Standing.Now);
        else
            memory.ReachUnsaved(Standing.Now);
        return true;
    }

    /// <summary>Into a battle that waits, or through the mutations into a new one.</summary>
    bool GoOn(params string[] ways)
    {
        var before = Standing.Now;
        if (!Choose(ways) || !IsInBattle && !Choose("Panel/Deploy") || !IsInBattle)
            return false;
        if (TurnManager.Instance.turnsPassed == 0)
            return PlayTurn();
        // That what he has learnt since isn't there, the board has told him.
        var missing = before.Gains.Except(Standing.Now.Gains).Where(static gain => gain.Contains("won", StringComparison.Ordinal)).ToList();
        takenBack = missing.Count == 0 ? null : $"'Go on' takes back: {string.Join(", ", missing)}";
        return Open();
    }

    bool PlayTurn()
    {
        LifeformManager.Instance.Matriarch!.SetHealth(999);
        run.EndTurn();
        Rest();
        if (SaveManager.GetSlotNamesByAge().Find(SaveManager.IsCampaignSlot) is { } slot && SaveManager.GetSlotPath(slot) is var path)
            lastTurn = (path, File.ReadAllText(path));
        return Reach();
    }

    /// <summary>An upgrade, which keeps nobody busy. It is saved with the next turn, or when he leaves.</summary>
    bool Buy()
    {
        BiomassManager.Instance.globalBiomass.Value = 50;
        foreach (var alien in Raid.Swarm)
        {
            FindInteractableObjects.Instance.Select(alien.Object);
            run.Seconds(0.2f);
            if (HUD.Instance!.AllBelow<BiomassUpgradeButton>().Find(static offer => offer.Button.IsUsable).OrNone() is not { } offer)
                continue;
            offer.OnSubmit();
            return hasBought = true;
        }
        return false;
    }

    /// <summary>A turn in a battle against the waves, whose save brings an older campaign along, and back to the front menu.</summary>
    bool PlayWaves()
    {
        run.UntilBack(static () => PlayerState.Instance.IsInitialized);
        run.Seconds(1);
        Assert.True(Choose("Battle/Open") && (Choose("Saved/Continue") || Choose("Saved/New")) && MayAct, "There is no way to the waves.");
        LifeformManager.Instance.Matriarch!.SetHealth(999);
        run.EndTurn();
        Rest();
        run.Press(Key.Escape);
        run.Seconds(1);
        Choose("Options/Panel/Leave");
        while (IsInBattle && Choose("Answers/Yes")) { }
        return Choose("Ways/Campaign");
    }

    bool End(Action how)
    {
        how();
        run.Seconds(5);
        return Reach();
    }

    bool Restart()
    {
        if (!Choose("Panel/Restart"))
            return false;
        // Who has won or lost isn't asked.
        if (Choose("Answers/Yes"))
            memory.GiveUp();
        return MayAct && PlayTurn();
    }

    bool Delete()
    {
        var gone = Read(Scenes.First<PrepareLoadSlotButtons>()!.SelectedFileName);
        if (!Choose("Panel/Delete") || !Choose("Answers/Yes"))
            return false;
        memory.Delete(gone);
        return true;
    }

    bool Learn(int pick)
    {
        var offers = Scenes.All<MutagenUpgradeSlotUI>().FindAll(static offer =>
            offer.mutagenUpgradeSlot.OrNone() is { active: false } && CanClick(offer.Get<Control>()!));
        return offers.Count > 0 && Click(offers[pick % offers.Count]);
    }

    bool Leave()
    {
        var isUnderWay = MayAct;
        if (hasBought)
            Reach();
        if (!Choose("Panel/Leave", "Ways/Leave", "Panel/Finish", "Panel/Keep"))
            return false;
        // A disk that refuses is a second question.
        while (IsInBattle && Choose("Answers/Yes")) { }
        if (isUnderWay)
            memory.Leave();
        return true;
    }

    bool ChooseMission(int pick)
    {
        var open = Scenes.All<MissionButton>().FindAll(static button => button.IsCurrent || SaveManager.FindLeft(button.mission!) != "");
        return open.Count > 0 && Click(open[pick % open.Count]);
    }

    bool ChooseSlot(int pick)
    {
        var rows = Scenes.All<LoadSlotButton>().FindAll(static row => !SaveManager.IsHordeSlot(row.fileName) && CanClick(row.Button));
        return rows.Count > 0 && Click(rows[pick % rows.Count]);
    }

    /// <summary>The first of the ways that is there. In a battle they stand in the menu.</summary>
    bool Choose(params string[] ways)
    {
        if (MayAct && ways[0] is var first && (first.StartsWith("Ways/", StringComparison.Ordinal) || first is "Panel/Leave" or "Panel/Restart"))
        {
            run.Press(Key.Escape);
            run.Seconds(1);
        }
        var found = Scenes.All<Control>().Find(control => $"/{control.Object.Path()}" is var path
            && ways.Any(way => path.EndsWith($"/{way}", StringComparison.Ordinal)) && CanClick(control));
        return found.Alive() && Click(found);
    }

    static bool CanClick(Control control) =>
        control.IsUsable && Interface.At(Hand.PlaceOf(control)).OrNone()?.Above<Control>() == control;

    bool Click(Component control)
    {
        run.Click(control);
        Rest();
        return true;
    }

    void Rest()
    {
        run.Until(static () => !Transitions.IsTransitioning && !IsIn("Loading") && !InitialisationManager.initialising, seconds: 60);
        if (IsInBattle && !TimeManager.Instance.paused)
        {
            run.SkipCutscenes();
            run.UntilOrdersAreTaken();
        }
        run.Seconds(0.7f);
    }

    static TestRun Launch(string? folder)
    {
        var run = new TestRun("MainMenu", userFolder: folder);
        var player = PlayerState.Instance;
        player.isTutorialComplete = player.firstTimeCritDone = player.firstTimeDodgeDone = true;
        run.Seconds(1);
        return run;
    }

    bool Relaunch(Action<TestRun> end)
    {
        var folder = UserFolder.Path;
        run.TakeErrors();
        hasBought = false;
        end(run);
        FreeDisk();
        run = Launch(folder);
        return true;
    }

    /// <summary>Who is asked first closes it a second time, once he can have read that.</summary>
    static void CloseWindow(TestRun run)
    {
        if (!run.CloseWindow())
        {
            run.Seconds(1);
            Assert.True(run.CloseWindow(), "The window doesn't close.");
        }
        run.Dispose();
    }

    /// <summary>He has played an older version until now: it counted no victories, and kept the last turn of a mission that was won.</summary>
    void LeaveOldSaves(TestRun run)
    {
        run.Kill();
        FreeDisk();
        if (!File.Exists(lastTurn!.Value.Path))
        {
            File.WriteAllText(lastTurn.Value.Path, lastTurn.Value.Text);
            File.SetLastWriteTimeUtc(lastTurn.Value.Path, DateTime.UtcNow.AddMinutes(-1));
        }
        foreach (var file in Directory.GetFiles(SaveManager.folderPath, "*.txt"))
            File.WriteAllText(file, VictoryCount().Replace(File.ReadAllText(file), ""));
    }

    // More than one stay, since no save of that version could tell of them.
    [GeneratedRegex("\"victories\":\"[01]\",?\\s*")]
    private static partial Regex VictoryCount();

    bool FillDisk()
    {
        full ??= new();
        return true;
    }

    void FreeDisk()
    {
        full?.Dispose();
        full = null;
    }
}
