using Tarnwick.Saving;

/// <summary>Leaves the level for the newest save, if there is one.</summary>
public sealed class LoadLastSaveAction : GameAction
{
    public enum SaveType { Checkpoint, Any }

    /// <summary>Checkpoint takes only the autosaves of the mission that is being played.</summary>
    public SaveType saveType = SaveType.Any;

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <summary>When each slot was last written.</summary>
    public static List<DateTime> Saves =>
        [.. SaveManager.GetSlotNames().Select(slot => File.GetLastWriteTime(SaveManager.GetSlotPath(slot)))];

    protected override void OnAction()
    {
        if (!Transitions.AllowNewTransition)
            return;
        var slot = saveType == SaveType.Any ? SaveManager.MostRecentSaveSlot : SaveManager.MostRecentCheckpointSlot;
        if (slot == "")
            return;
        LoadLevelManager.slotToLoad = slot;
        Transitions.LoadSceneWithTransition(transitionType, "Loading");
    }
}
