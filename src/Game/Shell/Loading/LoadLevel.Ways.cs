using Tarnwick.Saving;

// The ways into a level and out of it.
public sealed partial class LoadLevel
{
    public const string FirstScene = "Language", MenuScene = "MainMenu_UI";

    const string loadingScene = "Loading", masterScene = "Master";

    /// <summary>Whether a scene is a level: those need all that a battle has besides.</summary>
    public static bool IsLevel(string scene) => scene.StartsWith("Level_", StringComparison.Ordinal);

    /// <summary>The player's way, behind a fade and the loading screen. A slot names its scene itself.</summary>
    /// <returns>False, and nothing changes, while the scene is changing already.</returns>
    public static bool Enter(string scene, string slot = "", string transitionType = Transitions.defaultTransition)
    {
        if (!Transitions.AllowNewTransition)
            return false;
        (LoadLevelManager.sceneToLoad, LoadLevelManager.slotToLoad) = (scene, slot);
        Transitions.LoadSceneWithTransition(transitionType, loadingScene);
        return true;
    }

    /// <summary>The player's way back to the hub, behind a fade.</summary>
    public static void Leave()
    {
        if (Transitions.AllowNewTransition)
            Transitions.LoadSceneWithTransition(Transitions.defaultTransition, MenuScene, onProcess: ForgetRequest);
    }

    /// <summary>Opens a level at once, fresh or as a slot has it. Its battle starts over the coming frames.</summary>
    public static void Open(string level, string slot = "")
    {
        (LoadLevelManager.sceneToLoad, LoadLevelManager.slotToLoad) = (level, slot);
        ForgetLastBattle();
        Scenes.Load(masterScene);
        RaiseWalls(Scenes.Active = Scenes.Load(level, additive: true));
        LoadLevelManager.stage = LoadLevelManager.Stage.Starting;
    }

    /// <summary>Leaves for the menu at once, from whatever state a load was left in.</summary>
    public static void LeaveForMenu()
    {
        ForgetRequest();
        Scenes.Load(MenuScene);
    }

    static void ForgetRequest() =>
        (LoadLevelManager.slotToLoad, LoadLevelManager.stage) = ("", LoadLevelManager.Stage.Done);

    static void ForgetLastBattle()
    {
        LoadLevelManager.stage = LoadLevelManager.Stage.Opening;
        Reactions.Reset();
        PrefabInstance.Reset();
    }

    /// <summary>Sight is worked out against the walls, so they stand before the battle's first frame.</summary>
    static void RaiseWalls(Scene scene)
    {
        if (scene.Name == LoadLevelManager.sceneToLoad && Scenes.First<GreyboxManager>().Alive())
            Generation.Generate();
    }
}
