using Tarnwick.Saving;

/// <summary>Goes back to the newest save; locked while there is none that it would take.</summary>
public sealed class LoadLastSaveButton : Component
{
    LoadLastSaveAction llsa = null!;

    protected override void OnCreate() => llsa = Get<LoadLastSaveAction>().OrNone() ?? Object.Add<LoadLastSaveAction>();

    protected override void OnEnable()
    {
        SaveManager.onSlotDeleted.Add(UpdateButtonState);
        UpdateButtonState();
    }

    protected override void OnDisable() => SaveManager.onSlotDeleted.Remove(UpdateButtonState);

    public void UpdateButtonState() => Get<Button>().OrNone()?.Interactable = llsa.saveType == LoadLastSaveAction.SaveType.Checkpoint
        ? SaveManager.MostRecentCheckpointSlot != ""
        : LoadLastSaveAction.Saves.Count > 0;

    public void LoadLastSave() => llsa.DoAction();
}

/// <summary>Leaves for a menu.</summary>
public sealed class MainMenuButton : Component
{
    /// <summary>The scene of the menu; the campaign's front menu unless said.</summary>
    public string menuSceneName = "MainMenu";

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    public void GoToMainMenu()
    {
        if (Transitions.AllowNewTransition)
            Transitions.LoadSceneWithTransition(transitionType, menuSceneName);
    }
}
