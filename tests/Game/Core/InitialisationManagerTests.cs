using Tarnwick.Saving;

public sealed class InitialisationManagerTests
{
    static InitialisationManager Start => InitialisationManager.Instance;

    [Fact]
    public void A_battle_comes_to_life_step_by_step_and_no_failure_stops_it()
    {
        using var run = Opened();
        var steps = new List<string>();
        Start.onManagerInitialise.Add(() => throw new InvalidOperationException("One fails."));
        Start.onManagerInitialise.Add(Note("managers"));
        Start.onTileInitialise.Add(Note("tiles"));
        Start.onFOWinit.Add(Note("fog"));
        Start.onUnitInitialise.Add(Note("units"));
        Start.onEnviroInitialise.Add(Note("environment"));
        Start.onGameStartOnce.Add(Note("once"));
        Start.onGameStartEvery.Add(Note("every"));

        run.Until(() => !InitialisationManager.initialising);

        Assert.Equal(["managers 0.2", "tiles 0.2", "fog 0.2", "units 0.6", "environment 0.6", "once 1", "every 1"], steps);
        Assert.False(LoadLevelManager.loadingFromMenu);
        Assert.Contains("One fails.", Assert.Single(run.TakeErrors()));

        Action Note(string step) => () => steps.Add($"{step} {InitialisationManager.progress}");
    }

    [Fact]
    public void Each_component_finishes_its_set_up_once_and_one_after_another()
    {
        using var run = Opened();
        new SceneObject("Slow").Add<Settler>().Waits = 5;
        new SceneObject("Gone").Add<Settler>().Object.Destroy();
        new SceneObject("Broken").Add<Settler>().Fails = true;
        var (late, saved) = (new SceneObject("Late"), new SceneObject("Saved"));
        late.SetActive(false);
        late.Add<Settler>();
        saved.SetActive(false);
        saved.Add<Settler>().isLoaded = true;
        run.Until(() => !InitialisationManager.initialising);
        Assert.Contains("Broken", Assert.Single(run.TakeErrors()));

        late.SetActive(true);
        run.Frames(2);
        saved.SetActive(true);
        run.Frames(2);

        Assert.Equal(
            ["Slow first", "Broken first", "Slow begins", "Slow is done", "Broken begins",
                "Late first", "Late begins", "Late is done", "Saved begins", "Saved is done"],
            Settler.Heard);
    }

    [Fact]
    public void Who_joins_while_a_mission_starts_finishes_its_set_up_too()
    {
        using var run = Opened();
        _ = Campaign.Of(Campaign.OutpostScene);
        new SceneObject("Host").Add<Settler>().Brings = "Guest";
        Start.onGameStartOnce.Add(() => new SceneObject("Starter").Add<Settler>());

        run.Until(() => InitialisationManager.progress == 1);
        Assert.True(InitialisationManager.initialising);
        new SceneObject("Latecomer").Add<Settler>();
        run.Until(() => !InitialisationManager.initialising);
        run.Frames(2);

        Assert.Equal(
            ["Host first", "Host begins", "Host is done", "Guest first", "Guest begins", "Guest is done",
                "Latecomer first", "Latecomer begins", "Latecomer is done", "Starter first", "Starter begins", "Starter is done"],
            Settler.Heard);
    }

    [Fact]
    public void A_newcomer_whose_set_up_fails_says_so_in_the_log()
    {
        using var run = new TestRun();
        new SceneObject("Broken").Add<Settler>().Fails = true;
        run.Frames(2);
        Assert.Contains("It doesn't settle.", Assert.Single(run.TakeErrors()));
    }

    /// <param name="cutsceneUncovers">None when no cutscene plays.</param>
    [Theory]
    [InlineData(null, 1.1f, 0)]
    [InlineData(false, 0.6f, 0)]
    [InlineData(true, 1.1f, 1)]
    public void A_mission_starts_behind_a_black_screen(bool? cutsceneUncovers, float seconds, float blackAfterwards)
    {
        using var run = Opened();
        var mission = Campaign.Of(Campaign.OutpostScene);
        var black = Singleton.GetSingletonOfType<FadePanel>()!.Below<Picture>()!;
        var atTheStart = 0f;
        Start.onGameStartOnce.Add(() => atTheStart = black.Tint.A);
        if (cutsceneUncovers is { } uncovers)
        {
            var opening = Cutscene.current = new SceneObject("Opening").Add<Cutscene>();
            (opening.isPlaying, opening.hidePreCutsceneCamChanges) = (true, uncovers);
        }

        run.Until(() => !InitialisationManager.initialising);
        run.Seconds(seconds);

        Assert.Equal((true, 1, blackAfterwards), (mission.played, atTheStart, black.Tint.A));
    }

    [Theory]
    [InlineData("Level_1_Mission01")]
    [InlineData("Level_Outpost")]
    public void The_film_that_opens_a_mission_is_the_first_that_is_seen_of_it(string level)
    {
        using var run = new TestRun();
        Campaign.SkipTo(level);
        LoadLevel.Open(level);
        run.Frames(1);
        var (black, screen) = (Singleton.GetSingletonOfType<FadePanel>()!.Below<Picture>()!, HUD.Instance!.Get<Canvas>()!);

        run.Until(() =>
        {
            Assert.True(black.Tint.A == 1 || CutsceneManager.CutscenePlaying && !screen.enabled);
            return black.Tint.A == 0;
        }, seconds: 60);
    }

    [Fact]
    public void Units_that_were_there_before_the_players_data_fight_at_his_levels()
    {
        using var run = Opened();
        var player = PlayerState.Instance;
        player.OnInitialized.Add(() => player.playerUnitLevels.unitLevels["Grunt"] = 5);
        run.Until(() => !InitialisationManager.initialising);

        var level = player.MetaData!.playerTroopLevelDatas!.Single(row => row.Account_Level == 5).UnitStats["Grunt"];
        var grunt = Scenes.Object("Grunt")!.Get<Entity>()!;
        Assert.Equal((level.HP, level.AP, level.AttackDamage),
            (grunt.health.data.Value, grunt.ap.data.Value, grunt.MainAttack!.damage));
    }

    [Fact]
    public void Without_its_grid_there_is_no_battle()
    {
        using var run = Opened();
        Tarnwick.Grid.Instance.tilePrefab = null;

        run.Until(() => Start.trouble.Object.Active);

        // Doors and vents complain of their missing tiles.
        run.TakeErrors();
        Assert.Equal((0.2f, "This level can't be opened."), (InitialisationManager.progress, Start.trouble.reason!.Text));
    }

    [Fact]
    public void A_save_that_cannot_be_opened_leads_back_to_the_menu()
    {
        using var run = Opened();
        SafeFile.Write(SaveManager.GetSlotPath("cut"), """{"SLOTINFO":{},"LEVELDATA":{"GAMEOBJ""");
        LoadLevelManager.slotToLoad = "cut";
        var hasStarted = false;
        Start.onGameStartEvery.Add(() => hasStarted = true);

        run.Until(() => Start.trouble.Object.Active);
        Assert.Contains("****** Exception ******", Assert.Single(run.TakeErrors()));
        Assert.False(Start.trouble.retry!.Object.Active);
        run.Click(Scenes.Object("StartTrouble/Panel/Ways/Menu")!.Transform);

        Assert.Equal("MainMenu_UI", Assert.Single(Scenes.Loaded).Name);
        Assert.Equal((false, false, false),
            (hasStarted, InitialisationManager.initialising, LoadLevelManager.loadingFromSlot));
    }

    [Fact]
    public void A_battle_waits_for_a_connection_and_goes_on_when_the_player_tries_again()
    {
        using var run = Opened();
        var line = Line.To(new LocalBackend());
        line.IsCut = true;
        Backend.Client = (IBackendClient)(object)line;

        run.Until(() => Start.trouble.Object.Active, seconds: 40);
        line.IsCut = false;
        run.Click(Start.trouble.retry!);

        run.Until(() => !InitialisationManager.initialising, seconds: 40);
    }

    [Fact]
    public void A_part_of_the_data_that_was_refused_is_asked_for_anew_when_the_player_tries_again()
    {
        using var run = Opened();
        var line = Line.To(new LocalBackend());
        line.Answer("GetTutorials", new BackendError(BackendError.UnknownError, "No."));
        Backend.Client = (IBackendClient)(object)line;

        run.Until(() => Start.trouble.Object.Active, seconds: 40);
        line.Answer("GetTutorials", null);
        run.Click(Start.trouble.retry!);

        run.Until(() => !InitialisationManager.initialising, seconds: 20);
        run.TakeErrors();
    }

    static TestRun Opened()
    {
        Settler.Heard.Clear();
        var run = new TestRun();
        LoadLevel.Open("Level_Outpost");
        return run;
    }

    sealed class Settler : GameBehaviour
    {
        public static readonly List<string> Heard = [];

        public int Waits;
        public bool Fails;
        public string Brings = "";

        public override Task OnPostLoadFirst()
        {
            Heard.Add($"{Name} first");
            return Task.CompletedTask;
        }

        public override async Task OnPostLoad()
        {
            Heard.Add($"{Name} begins");
            if (Fails)
                throw new InvalidOperationException("It doesn't settle.");
            for (var i = 0; i < Waits; i++)
                await Wait.Frame;
            await base.OnPostLoad();
            Heard.Add($"{Name} is done");
            if (Brings != "")
                new SceneObject(Brings).Add<Settler>();
        }
    }
}
