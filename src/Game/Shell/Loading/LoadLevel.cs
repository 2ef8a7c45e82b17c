using Tarnwick.Saving;

/// <summary>Opens levels and leaves them.</summary>
public sealed class LoadLevel : Component
{
    public const string MenuScene = "MainMenu_UI";
    const string masterScene = "Master";

    /// <summary>Until the level's scene is there and active.</summary>
    public static bool isLoadingSceneLevel;

    /// <summary>Whether a scene is a level: those need all that a battle has besides.</summary>
    public static bool IsLevel(string scene) => scene.StartsWith("Level_", StringComparison.Ordinal);

    /// <summary>Opens a level at once. Its battle starts over the coming frames.</summary>
    public static void Open(string level)
    {
        LoadLevelManager.sceneToLoad = level;
        LoadLevelManager.loadingFromMenu = true;
        Reactions.Reset();
        PrefabInstance.Reset();
        Scenes.Load(masterScene);
        Scenes.Active = Scenes.Load(level, additive: true);
        // Sight is worked out against the walls, so they stand before the battle's first frame.
        if (Scenes.First<GreyboxManager>().Alive())
            Generation.Generate();
    }

    public static void LeaveForMenu()
    {
        LoadLevelManager.loadingFromMenu = LoadLevelManager.loadingFromSlot = false;
        Scenes.Load(MenuScene);
    }
}
