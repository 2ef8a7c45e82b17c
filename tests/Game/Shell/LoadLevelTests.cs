using Tarnwick;
using Tarnwick.Saving;
using static Menus;

public class LoadLevelTests
{
    [Fact]
    public void A_double_click_makes_one_way_through_the_loading_screen_and_leaves_nothing_of_it()
    {
        using var run = Campaign.Board();
        run.Choose(Campaign.OutpostScene);
        run.Choose("Details/Deploy");
        run.Reach("MutagenMenu");
        List<string> loaded = [];
        Scenes.WhenLoaded.Add(scene => loaded.Add(scene.Name));
        run.Choose("Deploy", seconds: 0);
        run.Choose("Deploy", seconds: 0);

        List<float> progress = [];
        run.UntilBack(() => IsIn("Loading"));
        var (loader, made) = (Scenes.First<LoadLevel>()!, Scenes.Active.Roots.Count);
        run.UntilBack(() =>
        {
            progress.Add(loader.LoadingProgress);
            Assert.True(!loader.Alive() || loader.Object.Scene!.Roots.Count <= made,
                "Something was made in a scene that will go.");
            Assert.True(!loader.Alive() || Arrangement.HidesWorld, "The half-made battle can be seen.");
            return !loader.Alive();
        });
        run.ReachBattle();

        Assert.Equal(["Loading", "Master", "Level_Outpost"], loaded);
        Assert.Equal(progress.Order(), progress);
        Assert.Equal(1, progress[^1]);
        Assert.Equal("Level_Outpost", Scenes.Active.Name);
        Assert.NotEqual(0, Camera.Main!.Mask);
    }

    [Fact]
    public void A_battle_waits_behind_the_loading_bar_until_its_picture_is_whole()
    {
        using var run = Hub();
        LoadLevel.Enter("Level_Outpost");
        Screen.IsWhole = false;
        run.UntilBack(() => IsIn("Loading") && InitialisationManager.progress == 1);
        run.Seconds(3);
        Assert.True(IsIn("Loading") && InitialisationManager.initialising);
        Screen.IsWhole = true;
        run.ReachBattle();
    }

    [Fact]
    public void A_paused_battle_restarts_and_is_left()
    {
        using var run = new TestRun("Level_Outpost");
        var first = TurnManager.Instance;
        TimeManager.Instance.Pause();
        LoadLevel.Enter("Level_Outpost");
        run.Until(() => !first.Alive());
        run.ReachBattle();
        Assert.Equal(1, Time.Scale);

        LoadLevel.Leave();
        run.Reach(LoadLevel.MenuScene);
    }

    [Fact]
    public void A_slot_opens_on_the_scene_that_its_head_names_however_long_that_is()
    {
        using var run = new TestRun("Level_Outpost");
        run.ReachBattle();
        var mission = new SceneObject("Mission").Add<Mission>();
        (mission.missionIndex, mission.sceneName) = (7, "Level_Outpost");
        mission.Object.Survive();
        Templates.Get("campaign/Campaign")!.Get<CampaignProgress>()!.missions.Add(mission);
        Grunt().ap.data.Value = 3;
        var document = SaveManager.SaveGame("slot", new string('é', 600), isAutosave: false).ToString();
        Write("slot", System.Text.RegularExpressions.Regex.Replace(document, "(\"missionIndex\":\\s*\"?)-?\\d+", "${1}7"));

        var before = TurnManager.Instance;
        LoadLevel.Enter("Stage", "slot");
        run.Until(() => !before.Alive());
        run.ReachBattle();
        Assert.Equal(3, Grunt().ap.data.Value);

        static Entity Grunt() => Scenes.All<Entity>().First(unit => unit.Name == "Grunt");
    }

    [Theory]
    [InlineData("slot", "CampaignMenu")]
    [InlineData("me_ZORV_HORDE_SAVE", SaveManager.HordeScene)]
    public void A_slot_of_no_mission_belongs_to_the_waves_or_to_the_menu(string slot, string scene)
    {
        using var run = Hub();
        Write(slot, SaveManager.SaveGame(slot, "", isAutosave: false).ToString());
        LoadLevel.Enter("Level_Outpost", slot);
        run.Until(() => IsIn("Loading"));
        run.Frames(2);
        Assert.Equal(scene, LoadLevelManager.sceneToLoad);
        if (scene == SaveManager.HordeScene)
            return;
        run.UntilBack(() => !IsIn("Loading"));
        Assert.False(LoadLevelManager.loadingFromMenu || LoadLevelManager.loadingFromSlot);
    }

    [Theory]
    [InlineData("Level_Outpost", "missing", null, "isn't there")]
    [InlineData("Level_Outpost", "slot", "{ \"SLOTINFO\": { \"missionI", "can't be opened")]
    [InlineData("Level_Outpost", "slot", "{ \"shopping\": 1 }", "can't be opened")]
    [InlineData("Level_Outpost", "slot", "[1, 2]", "can't be opened")]
    [InlineData("Level_Outpost", "slot", "{ \"SLOTINFO\": { \"missionIndex\": 99 } }", "can't be opened")]
    [InlineData("Level_Nowhere", "", null, "is missing")]
    public void What_can_not_be_opened_ends_in_a_message_and_the_menu(string scene, string slot, string? file, string message)
    {
        using var run = Hub();
        if (file is not null)
            Write(slot, file);
        LoadLevel.Enter(scene, slot);
        run.Until(() => Shows(message) && !Transitions.IsTransitioning);
        Assert.False(LoadLevelManager.loadingFromMenu || LoadLevelManager.loadingFromSlot || LoadLevel.isLoadingSceneLevel);
        Assert.Empty(LoadLevelManager.slotToLoad);

        run.Choose("Ways/Menu");
        Assert.Equal([LoadLevel.MenuScene], Scenes.Loaded.Select(open => open.Name));
        if (file is not null)
            Assert.Equal(file, File.ReadAllText(SaveManager.GetSlotPath(slot)));
    }

    static void Write(string slot, string text) => SafeFile.Write(SaveManager.GetSlotPath(slot), text);
}
