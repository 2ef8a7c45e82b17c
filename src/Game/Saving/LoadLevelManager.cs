namespace Tarnwick.Saving;

/// <summary>What is being loaded, for all who keep quiet meanwhile.</summary>
public static class LoadLevelManager
{
    public static string sceneToLoad = "";

    /// <summary>The slot to load into the level; empty for a fresh start.</summary>
    public static string slotToLoad = "";
    public static bool loadingFromMenu;

    /// <summary>True while a level is put back as a slot has it, until the game starts.</summary>
    public static bool loadingFromSlot;

    /// <summary>A level is being opened, fresh or from a slot.</summary>
    public static bool IsUnderWay => loadingFromMenu || loadingFromSlot;
}
