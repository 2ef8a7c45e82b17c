namespace Tarnwick.Saving;

/// <summary>What is to be opened, and how far that has come: the loading screen and the battle's start both go by it.</summary>
public static class LoadLevelManager
{
    /// <summary>First the scenes are opened, then the game in them starts.</summary>
    public enum Stage { Done, Opening, Starting }

    /// <summary>The scene that is opened next, or was opened last.</summary>
    public static string sceneToLoad = "";

    /// <summary>The slot to load into the scene; empty for a fresh start.</summary>
    public static string slotToLoad = "";

    public static Stage stage;

    /// <summary>A level is being opened, fresh or from a slot.</summary>
    public static bool loadingFromMenu => stage != Stage.Done;

    /// <summary>True while a level is put back as a slot has it, until the game starts.</summary>
    public static bool loadingFromSlot => loadingFromMenu && slotToLoad != "";
}
