using System.Text.Json;
using QUON.Utils;
using Tarnwick.Saving;

/// <summary>The work of the scene "Loading": it opens what <see cref="LoadLevelManager"/> names, and goes.</summary>
public sealed partial class LoadLevel : Component
{
    const float masterShare = 0.2f, levelShare = 0.5f, startShare = 0.3f;

    /// <summary>True until the level's scene is there and active.</summary>
    public static bool isLoadingSceneLevel => LoadLevelManager.stage == LoadLevelManager.Stage.Opening;

    /// <summary>Told when the scenes of this load are there: who listened before it began is forgotten.</summary>
    public static readonly EventList onPostLoad = new();

    /// <summary>The campaign's menu: opened when nothing else is asked for, and for a save that was made there.</summary>
    public string defaultLevel = "";

    /// <summary>The template that knows the missions, for a save names its own by number.</summary>
    public CampaignProgress? campaign;

    /// <summary>Shows how far it has come.</summary>
    public LoadingBar? loadingBar;

    /// <summary>Plays until the scenes are there.</summary>
    public MoviePlayer? splashVideo;

    /// <summary>Says why nothing can be opened, and leads back.</summary>
    public StartTrouble? trouble;

    /// <summary>A slot is about to be loaded.</summary>
    public readonly EventList onLoadScene = new();

    bool isSplashCompleted;

    public bool LoadingToMenu => LoadLevelManager.sceneToLoad == defaultLevel;

    public float LoadingProgress
    {
        get;
        set
        {
            field = value;
            OnProgressChanged(value);
        }
    }

    public void Load(string slot) => Run(LoadCo(slot));

    protected override void OnFirstStep()
    {
        isSplashCompleted = false;
        splashVideo.OrNone()?.Play();
        Load(LoadLevelManager.slotToLoad);
    }

    protected override void OnDestroy()
    {
        Scenes.WhenLoaded.Remove(RaiseWalls);
        // The player may have chosen what comes next: that stays.
        if (isLoadingSceneLevel)
            LoadLevelManager.stage = LoadLevelManager.Stage.Done;
    }

    IEnumerator LoadCo(string slot)
    {
        onPostLoad.Clear();
        (LoadingProgress, Time.Scale) = (0, 1);
        if (ChooseScene(slot) is { } refusal)
        {
            yield return GiveUp(refusal);
            yield break;
        }
        Timer.StartTimer("loading");
        ForgetLastBattle();
        while (Transitions.IsTransitioning)
            yield return Wait.FrameEnd;
        yield return LoadScenes();
        LoadLevelManager.stage = LoadLevelManager.Stage.Starting;
        Timer.OutputTimer("loading");

        if (!LoadingToMenu)
            yield return FollowStartUp();
        else if (LoadLevelManager.loadingFromSlot)
            yield return RestoreMenu();
        LoadingProgress = 1;
        yield return Wait.FrameEnd;
        onPostLoad.Raise();
        if (LoadingToMenu)
            LoadLevelManager.stage = LoadLevelManager.Stage.Done;
        // Not by its name: the player may have asked for the next loading screen already.
        Scenes.Unload(Object.Scene!);
    }

    /// <summary>Answers why there is none.</summary>
    string? ChooseScene(string slot)
    {
        if (LoadLevelManager.sceneToLoad == "")
            LoadLevelManager.sceneToLoad = defaultLevel;
        if (slot != "")
        {
            LoadLevelManager.slotToLoad = slot;
            onLoadScene.Raise();
            if (!SaveManager.DoesSlotExist(slot))
                return "loading/trouble/no_slot";
            if (SceneOf(slot) is not { } scene)
                return "loading/trouble/bad_slot";
            LoadLevelManager.sceneToLoad = scene;
        }
        return Scenes.Exists(LoadLevelManager.sceneToLoad) ? null : "loading/trouble/no_scene";
    }

    /// <summary>From the whole document: a head that is too long for the lists of saves still names its scene.</summary>
    string? SceneOf(string slot)
    {
        try
        {
            if (SaveManager.GetRawSlotData(slot)?["SLOTINFO"] is not { } head)
                return null;
            var mission = SaveManager.ReadHead(head).missionIndex;
            return mission != -1 ? campaign.OrNone()?.GetMissionWithIndex(mission).OrNone()?.sceneName
                : SaveManager.IsHordeSlot(slot) ? SaveManager.HordeScene
                : defaultLevel;
        }
        catch (Exception damage) when (damage is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The slot '{slot}' can't be read: {damage.Message}");
            return null;
        }
    }

    /// <summary>Both come to life in one frame: nothing of a battle has to cope without its level.</summary>
    IEnumerator LoadScenes()
    {
        var master = LoadingToMenu ? null : Begin(masterScene, "Loading Master Scene");
        if (master is not null)
        {
            master.AllowActivation = false;
            yield return Wait.Until(() => master.Progress > 0);
            LoadingProgress += masterShare;
        }
        var from = LoadingProgress;
        var level = Begin(LoadLevelManager.sceneToLoad, $"Loading Level {LoadLevelManager.sceneToLoad}");
        Scenes.WhenLoaded.Add(RaiseWalls);
        while (!level.IsDone)
        {
            master?.AllowActivation = level.Progress > 0;
            LoadingProgress = from + level.Progress * levelShare;
            yield return Wait.FrameEnd;
        }
        LoadingProgress = from + levelShare;

        static SceneLoad Begin(string scene, string line)
        {
            Log.Info(line);
            var load = ResourceHelper.LoadScene(scene, additive: true);
            // Else what is made on demand would belong to this scene, and go with it.
            load.BecomesActive = true;
            return load;
        }
    }

    IEnumerator FollowStartUp()
    {
        var start = LoadingProgress;
        Timer.StartTimer("init");
        while (LoadLevelManager.loadingFromMenu)
        {
            LoadingProgress = start + startShare * Math.Clamp(InitialisationManager.progress, 0, 1);
            yield return Wait.FrameEnd;
        }
        Timer.OutputTimer("init");
        yield return Wait.FrameEnd;
    }

    IEnumerator RestoreMenu()
    {
        var restore = SaveManager.LoadGameFromSlot(LoadLevelManager.slotToLoad);
        var transition = Transitions.LoadSceneWithTransition(Transitions.defaultTransition, restore);
        yield return Wait.Until(() => transition.Alive() ? transition.HasProcessed : restore.IsCompleted);
        if (!restore.IsCompletedSuccessfully)
            yield return GiveUp("loading/trouble/bad_slot");
    }

    /// <summary>The only way on leads to the menu, which ends this scene.</summary>
    IEnumerator GiveUp(string term)
    {
        ForgetRequest();
        if (trouble.Alive())
            yield return trouble.Tell(LocaliseUtil.GetTerm(term));
        LeaveForMenu();
    }

    void OnProgressChanged(float percent)
    {
        if (percent >= masterShare + levelShare && !isSplashCompleted)
        {
            isSplashCompleted = true;
            splashVideo.OrNone()?.Stop();
        }
        loadingBar.OrNone()?.SetLoadingBar(percent);
    }
}
