using Tarnwick.Saving;

/// <summary>
/// Brings a battle to life in a fixed order. What fails for one subscriber or component is logged and costs nobody else
/// its turn; without a grid, or with half a save, there is no battle.
/// </summary>
public sealed class InitialisationManager : Component
{
    static InitialisationManager? instance;

    // How many of the components have been through the first pass, and how many through the second.
    int prepared, settled;

    /// <summary>The screen that says why a battle doesn't start.</summary>
    public StartTrouble trouble = null!;

    /// <summary>It starts a room of the menus: that is no mission, has no save, and the turn stays the player's.</summary>
    public bool isMenu;

    /// <summary>True until the battle has started: whoever would announce its changes keeps quiet.</summary>
    public static bool initialising;

    /// <summary>How far the start has come, from 0 to 1.</summary>
    public static float progress;

    /// <summary>The hooks in their order. Units and environment follow the save, when there is one.</summary>
    public readonly EventList onManagerInitialise = new();
    public readonly EventList onTileInitialise = new();
    public readonly EventList onFOWinit = new();
    public readonly EventList onUnitInitialise = new();
    public readonly EventList onEnviroInitialise = new();

    /// <summary>The battle starts for the first time, not from a save.</summary>
    public readonly EventList onGameStartOnce = new();

    /// <summary>The battle starts, from a save too.</summary>
    public readonly EventList onGameStartEvery = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static InitialisationManager Instance => instance!;

    /// <summary>The loading screen still covers everything.</summary>
    public static bool IsLoadingActive => Scenes.Loaded.Any(scene => scene.Name == "Loading");

    /// <summary>Everybody who finishes its set-up after the load, in the order of creation; who comes later does that alone.</summary>
    public List<TarnwickBehaviour> tarnwickBehaviours { get; } = [];

    // Asking for the active scene while the last one ends would make a new one.
    static string SceneName => Scenes.Loaded.Count > 0 ? Scenes.Active.Name : "";

    protected override void OnCreate()
    {
        Log.Info($"------ IniManager Awake :  {SceneName}");
        if (!TheOne.FirstWins(ref instance, this))
            Log.Info("------ Destorying Initialisation Manager ");
        initialising = true;
        progress = 0;
    }

    protected override void OnFirstStep()
    {
        Log.Info($"------ IniManager Start :  {SceneName}");
        // A routine ends with its manager: a start that is broken off can't reach into the next battle's.
        Run(isMenu ? StartMenuRoom() : Starte());
    }

    protected override void OnDisable() => Log.Info($"------ IniManager Disable :  {SceneName}");

    protected override void OnDestroy()
    {
        Log.Info($"------ IniManager Destory:  {SceneName}");
        // Broken off: the menus are no battle about to start.
        if (instance == this)
            initialising = false;
    }

    IEnumerator Starte()
    {
        Log.Info("***d** Initialization Manager Start ***d**");
        while (LoadLevel.isLoadingSceneLevel)
            yield return null;

        var mission = BeginMission();
        var fadePanel = mission.Alive() ? Singleton.GetSingletonOfType<FadePanel>() : null;
        // Nothing else would hide the half-made battle.
        if (!IsLoadingActive)
            fadePanel.OrNone()?.FadeIn(0);
        yield return LoadGameState();
        // Units come with the scene, and may be there before the player's levels.
        if (!LoadLevelManager.loadingFromSlot)
            foreach (var unit in LifeformManager.Instance.AllEntities.Living())
                unit.SetUnitStats();
        progress = 0.2f;

        onManagerInitialise.Raise();
        onTileInitialise.Raise();
        if (Grid.Instance.OrNone() is { IsReady: false })
            yield return trouble.Tell(LocaliseUtil.GetTerm("loading/trouble/bad_level"));
        onFOWinit.Raise();
        progress = 0.4f;

        if (LoadLevelManager.loadingFromSlot)
            yield return LoadSlot();
        progress = 0.6f;

        yield return PostGameSaveLoad();
        progress = 1;

        yield return fadePanel.OrNone()?.FadeInPanel(1);
        // The camera opens its eyes before a cutscene tells it what to leave out.
        yield return null;
        if (!Screen.IsWhole)
            yield return Wait.Until(static () => Screen.IsWhole, 30, "the first picture of the battle");
        // A script may have brought somebody meanwhile: a unit that isn't set up never finishes dying.
        yield return Settle();
        GameStart();

        // The film that opens a mission takes the stage in the next frame, and is the first thing to be seen.
        yield return null;
        while (IsLoadingActive)
            yield return Wait.FrameEnd;
        Log.Info("***d** Loading Unloaded ***d**");
        SFXAudioManager.Instance.OrNone()?.GameStartTransition(1);
        Log.Info($"***d** Mission : + {mission.Alive()} ***d**");
        if (mission.Alive())
            yield return Uncover(fadePanel);
        Log.Info("Initialization Manager Complete");
    }

    static Mission? BeginMission()
    {
        var mission = CampaignProgress.Instance.OrNone()?.LoadedMission;
        Log.Info($"***d** Loaded Mission {mission.OrNone()?.missionName} ***d**");
        if (!mission.Alive())
            return null;
        mission.played = true;
        mission.TimesMissionLoaded += LoadLevelManager.loadingFromSlot ? 0 : 1;
        return mission;
    }

    IEnumerator LoadSlot()
    {
        var load = SaveManager.LoadGameFromSlot(LoadLevelManager.slotToLoad);
        yield return load;
        LifeformManager.Instance.SortByArrival();
        if (load.IsCompletedSuccessfully)
            yield break;
        Report("the saved battle", load.Exception!);
        yield return trouble.Tell(LocaliseUtil.GetTerm("loading/trouble/bad_battle"));
    }

    /// <summary>It leaves alone what says how the next scene is loaded: the player may be choosing that already.</summary>
    IEnumerator StartMenuRoom()
    {
        TurnManager.GiveTurnToPlayer();
        yield return Wait.Until(() => PlayerState.Instance.IsInitialized);
        foreach (var hook in (EventList[])[onManagerInitialise, onTileInitialise, onFOWinit, onUnitInitialise, onEnviroInitialise])
            hook.Raise();
        yield return Settle();
        onGameStartOnce.Raise();
        onGameStartEvery.Raise();
        initialising = false;
    }

    static IEnumerator Uncover(FadePanel? fadePanel)
    {
        Log.Info($"***d** Fade Panel 2 : {fadePanel.Alive()} ***d**");
        // A cutscene that hides its first camera moves uncovers the screen by itself.
        var inCutscene = CutsceneManager.CutscenePlaying;
        if (fadePanel.Alive() && !(inCutscene && Cutscene.current!.hidePreCutsceneCamChanges))
            yield return fadePanel.FadeOutPanel(inCutscene ? 0.5f : 1);
    }

    /// <summary>Waits for the player's data; whoever comes by the menus has it already.</summary>
    IEnumerator LoadGameState()
    {
        var player = PlayerState.Instance;
        player.OnPSInit.Add(player.LoginIfNeeded);
        try
        {
            yield return trouble.WaitForPlayerData();
        }
        finally
        {
            // The player outlives a battle that is left for the menu.
            player.OnPSInit.Remove(player.LoginIfNeeded);
        }
        yield return null;
    }

    IEnumerator PostGameSaveLoad()
    {
        onUnitInitialise.Raise();
        onEnviroInitialise.Raise();
        yield return Wait.FrameEnd;
        yield return Prepare();
        yield return Wait.FrameEnd;
        yield return Settle();
        try
        {
            FogOfWarManager.Instance.OrNone()?.Recalculate();
        }
        catch (Exception exception)
        {
            Report("the fog of war", exception);
        }
    }

    /// <summary>Prepares all, one after the other, those too that join meanwhile. A save brings what this would do.</summary>
    async Task Prepare()
    {
        for (; prepared < tarnwickBehaviours.Count && this.Alive(); prepared++)
            if (isMenu || !LoadLevelManager.loadingFromSlot)
                await Finish(tarnwickBehaviours[prepared], static behaviour => behaviour.OnPostLoadFirst());
    }

    /// <summary>Finishes the set-up of all, one after the other; who joins only now is prepared first.</summary>
    async Task Settle()
    {
        for (; settled < tarnwickBehaviours.Count && this.Alive(); settled++)
        {
            await Prepare();
            await Finish(tarnwickBehaviours[settled], SetUp);
        }
    }

    static async Task SetUp(TarnwickBehaviour behaviour)
    {
        // Saved before it was set up, it has to be prepared after all.
        if (LoadLevelManager.loadingFromSlot && !behaviour.isLoaded)
            await behaviour.OnPostLoadFirst();
        if (behaviour.Alive())
            await behaviour.OnPostLoad();
    }

    static async Task Finish(TarnwickBehaviour behaviour, Func<TarnwickBehaviour, Task> setUp)
    {
        try
        {
            if (behaviour.Alive())
                await setUp(behaviour);
        }
        catch (Exception exception)
        {
            Report($"{behaviour.GetType().Name} on {behaviour}", exception);
        }
    }

    void GameStart()
    {
        if (!LoadLevelManager.loadingFromSlot)
            onGameStartOnce.Raise();
        onGameStartEvery.Raise();
        (LoadLevelManager.stage, initialising) = (LoadLevelManager.Stage.Done, false);
    }

    static void Report(string who, Exception exception) => Log.Error($"****** Exception ****** {who}", exception);
}
