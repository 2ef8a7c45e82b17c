using Tarnwick.Saving;

/// <summary>Asks what the chosen slot is to be called, and writes it.</summary>
public sealed class SaveButton : Component
{
    /// <summary>The panel with the field for the name.</summary>
    public SceneObject nameInput = null!;

    /// <summary>The panel's title for a new slot, and for one that is written over.</summary>
    public SceneObject? newNameLabel, renameLabel;

    /// <summary>Knows which slot is chosen.</summary>
    public PrepareSaveSlotButtons prepSlotButtons = null!;

    /// <summary>The wave save is on the disk.</summary>
    public readonly EventList OnSaveSuccess = new();

    public string SaveName { get; set; } = "";

    static string ProposedName =>
        CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } open ? open.missionSaveID
        : CampaignProgress.Instance.OrNone()?.LastCompletedMission.OrNone() is { completed: true } won
            ? LocaliseUtil.GetTerm("campaign/checkpoint").Replace("%MissionNumber%", won.missionSaveID)
        : LocaliseUtil.GetTerm("campaign/board");

    protected override void OnEnable() => SaveManager.onSaveSuccessful.Add(OnSaveSuccess.Raise);
    protected override void OnDisable() => SaveManager.onSaveSuccessful.Remove(OnSaveSuccess.Raise);

    public void OnClick()
    {
        if (prepSlotButtons.SelectedFileName == "")
            return;
        nameInput.SetActive(true);
        if (nameInput.Below<InputField>().OrNone() is not { } field)
            return;
        var head = prepSlotButtons.lastSelectedSlot.OrNone()?.SaveInfo ?? new();
        newNameLabel.OrNone()?.SetActive(!head.exists);
        renameLabel.OrNone()?.SetActive(head.exists);
        field.Text = head is { exists: true, isAutosave: false } ? head.saveName : ProposedName;
        field.Select();
    }

    /// <summary>Answers, once the disk has, whether the slot is written.</summary>
    public async Task<bool> SaveGame()
    {
        if (prepSlotButtons.SelectedFileName == "")
            return false;
        try
        {
            await SaveManager.SaveGameToSlot(prepSlotButtons.SelectedFileName, SaveName, isAutosave: false, pretty: true);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The game can't be saved: {refusal.Message}");
            return false;
        }
        prepSlotButtons.OrNone()?.UpdateButtons();
        return true;
    }

    public async Task SaveHordeGame() => SaveName = await SaveManager.SaveGame() ?? "";

    public void ResetVariables()
    {
        SaveName = "";
        prepSlotButtons.Deselect();
    }
}

/// <summary>Confirms the name of a save, and tells how the saving went.</summary>
public sealed class AcceptSaveName : Component
{
    /// <summary>Does the saving.</summary>
    public SaveButton saveButton = null!;

    /// <summary>Takes the name of the save.</summary>
    public InputField saveName = null!;

    /// <summary>The panel around the field for the name.</summary>
    public SceneObject saveInput = null!;

    /// <summary>Shown for a blank name, and when the disk refuses.</summary>
    public SceneObject? emptySaveDialogue, saveFailedDialogue;

    /// <summary>Shown when the file is written; it fades by itself.</summary>
    public FadeCanvasGroup? saveSuccessfulDialogue;

    public void OnClick()
    {
        saveInput.SetActive(false);
        if (string.IsNullOrWhiteSpace(saveName.Text))
        {
            emptySaveDialogue.OrNone()?.SetActive(true);
            return;
        }
        (saveButton.SaveName, saveName.Text) = (saveName.Text, "");
        Report(saveButton.SaveGame()).Forget();
        saveButton.ResetVariables();
    }

    public void OnClickSave()
    {
        saveButton.SaveName = "";
        saveButton.SaveHordeGame().Forget();
    }

    async Task Report(Task<bool> saving)
    {
        if (await saving)
            saveSuccessfulDialogue.OrNone()?.Flash();
        else
            saveFailedDialogue.OrNone()?.SetActive(true);
    }
}
