using static Menus;

/// <summary>
/// Somebody who has just installed the game, and plays it by nothing but what mouse and keyboard report. He reads a battle
/// from its objects, but changes nothing there.
/// </summary>
sealed class Newcomer : IDisposable
{
    const int mostRuns = 6, mostRounds = 80;

    readonly FrameClock clock = new();
    readonly ITestOutputHelper output;
    TestRun run;

    /// <param name="output">Takes the story of each wave battle.</param>
    public Newcomer(int seed, ITestOutputHelper output) => (this.output, run) = (output, Launch(seed, userFolder: null));

    static PlayerState Player => PlayerState.Instance;
    static List<string> Items =>
        Player.userInventory.data.inventory!.Inventory.ConvertAll(item => $"{item.RemainingUses} {item.ItemId}");

    public void Dispose() => run.Dispose();

    public void LearnTheFirstBattle()
    {
        var pupil = new Pupil(run);
        pupil.SignIn();
        pupil.StartBattle();
        pupil.FinishBattle();
        run.UntilBack(() => Shows("The hive is open"));
    }

    public void WinTheFirstLevel()
    {
        new Pupil(run).StartBattle();
        for (var runs = 1; PlayWaves() != GameState.Victory; runs++)
        {
            Assert.True(runs < mostRuns, $"He has lost {runs} runs.");
            ReachResult();
            run.Choose("Cover/Panel/Restart");
            run.UntilBack(() => !Raid.IsOver);
            run.ReachBattle();
        }
        Assert.Equal((10, true), (WaveRun.Arrived, WaveRun.Map.totalSectionUnlocked > 1));
        ReachResult();
        run.Choose("Cover/Panel/Leave");
        ReachHub();
        Assert.Equal(1, Player.userWaveLevelProgress);
    }

    GameState PlayWaves(int rounds = mostRounds)
    {
        run.UntilOrdersAreTaken();
        var player = new CarefulPlayer(run);
        try
        {
            return player.Play(rounds);
        }
        finally
        {
            output.WriteLine($"{string.Join('\n', player.Story)}\n{Raid.State}");
        }
    }

    /// <summary>As the hive's lesson leads him, and on through that of the hunting grounds.</summary>
    public void RaiseAGrunt()
    {
        run.Follow("HiveLesson/Welcome", "DISMISS");
        run.Choose("Buildings/Hive/Open", seconds: 1);
        run.Read("HiveLesson/Choose");
        run.Tap("Grunt");
        run.Choose("Bar/Abilities");
        run.Follow("HiveLesson/Level", "Levels/Panel/Buy");
        run.Follow("HiveLesson/Ability", "Tiles/First");
        run.Choose("Ability/Buy");
        run.Follow("HiveLesson/Done", "Bar/Close");
        Assert.Equal(2, Brood.Levels["Grunt"]);

        run.Follow("HuntLesson/Welcome", "DISMISS");
        run.Choose("Buildings/HuntingGrounds/Open", seconds: 1);
        run.Follow("HuntLesson/Start", "Panel/Start");
        run.Follow("HuntLesson/Claim", "Panel/Claim");
        run.Follow("HuntLesson/Hunters", "Bar/Close");
    }

    /// <summary>One that a boss has left him.</summary>
    public void OpenAChest()
    {
        var before = Items;
        run.Choose("HUD/Inventory");
        run.Choose("Tabs/Chests");
        run.Click(Scenes.All<InventoryItemTile>().First(tile => tile.itemData!.item.ItemId.Contains("BossChest")));
        run.Choose("Item/Use");
        run.Choose("Chest/Open", seconds: 2);
        for (var items = 0; items < 10 && Scenes.All<TotalItemTile>().Count == 0; items++)
            run.Choose("Item/Next");
        run.Choose("Totals/Done");
        run.Press(Key.Escape);
        run.Seconds(1);

        Assert.Contains(before.Except(Items), item => item.Contains("BossChest"));
        Assert.Null(HubRun.TopScreen);
    }

    public void LeaveInMidBattleAndComeBack()
    {
        new Pupil(run).StartBattle();
        Assert.Equal(7, HatchAGrunt().health.max.Value);
        Assert.Equal(GameState.InProgress, PlayWaves(rounds: 2));
        var (battle, items) = (WaveRun.Picture(), Items);

        Relaunch();
        run.Choose("Battle/Open");
        run.Choose("Saved/Continue", seconds: 0);
        run.ReachBattle();

        Assert.Equal(battle, WaveRun.Picture());
        Assert.Equal(items, Items);
        PlayWaves(rounds: 1);
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose("Panel/Leave");
        ReachHub();
    }

    Entity HatchAGrunt()
    {
        const string hatch = "abl_active_spawnGrunt";
        var matriarch = WaveRun.Matriarch;
        run.Orders.Use(matriarch.abilities!.GetFirstAbilityInstance(hatch)!, ProvingGround.Pickable(matriarch, hatch)[0]);
        return Raid.Swarm.Single(alien => alien != matriarch);
    }

    public void PlayTheCampaign()
    {
        OpenCampaign();
        var mutagenLeft = CampaignWay.UpToTheFirstMutations(run);
        Relaunch();
        OpenCampaign();
        CampaignWay.ContinueToTheEnd(run, mutagenLeft);
    }

    void OpenCampaign()
    {
        run.Choose("Campaign");
        run.Reach("MainMenu");
        run.Seconds(1);
    }

    TestRun Launch(int seed, string? userFolder)
    {
        var fresh = new TestRun(seed: seed, userFolder: userFolder);
        fresh.Orders = new PointerOrders(fresh);
        Backend.Client = new LocalBackend(clock: clock);
        fresh.Open(LoadLevel.FirstScene);
        return fresh;
    }

    /// <summary>The window is closed, and the program started again.</summary>
    void Relaunch()
    {
        run.Seconds(0.5f);
        var folder = UserFolder.Path;
        clock.Keep();
        run.Dispose();
        run = Launch(run.Seed, folder);
        ReachHub();
    }

    void ReachResult()
    {
        run.Until(() => EndScreen.IsAnyOpen);
        run.Seconds(1);
    }

    void ReachHub()
    {
        run.Reach(LoadLevel.MenuScene);
        run.UntilBack(() => Player.IsInitialized);
        run.Seconds(1);
    }
}
