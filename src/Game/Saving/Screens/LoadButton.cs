using Tarnwick.Saving;
using ZORV_HORDE;

/// <summary>Loads the chosen slot, after a question.</summary>
public sealed class LoadButton : Component
{
    /// <summary>Knows which slot is chosen.</summary>
    public PrepareLoadSlotButtons prepLoadButtons = null!;

    /// <summary>The whole screen, and the question.</summary>
    public SceneObject loadCanvas = null!, areYouSureLoad = null!;

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    public void OnClick() => areYouSureLoad.SetActive(prepLoadButtons.SelectedFileName != "");

    public void LoadSlot()
    {
        if (prepLoadButtons.SelectedFileName == "" || !Transitions.AllowNewTransition)
            return;
        if (!Input.Held(Key.LeftControl))
            LoadLevel.Enter("", prepLoadButtons.SelectedFileName, transitionType);
        prepLoadButtons.Deselect();
        loadCanvas.SetActive(false);
    }
}

/// <summary>Deletes the chosen slot, after a question.</summary>
public sealed class DeleteSlotButton : Component
{
    /// <summary>The list of slots to write over; a screen has one of the two lists, or both.</summary>
    public PrepareSaveSlotButtons? prepSaveSlots;

    /// <summary>The list of slots to load; its choice counts where the other list has none.</summary>
    public PrepareLoadSlotButtons? prepLoadSlots;

    /// <summary>Asks whether the slot is to be deleted.</summary>
    public SceneObject confirmDialogue = null!;

    List<SlotList> Lists => new SlotList?[] { prepSaveSlots, prepLoadSlots }.Living();
    string Chosen => Lists.Select(list => list.SelectedFileName).FirstOrDefault(name => name != "", "");

    public void DisplayDeleteConfirm()
    {
        if (Lists.Exists(list => list.IsActiveAndEnabled && list.SelectedFileName == ""))
            return;
        confirmDialogue.Below<Localize>(inactive: true).OrNone()?.Term =
            SaveManager.IsBoardKeptWithout(Chosen) ? "menus/saving/delete_question" : "menus/saving/delete_question/last";
        confirmDialogue.SetActive(true);
    }

    public void HandleDelete()
    {
        try
        {
            SaveManager.DeleteSlot(Chosen);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            ProblemNotice.Tell(LocaliseUtil.Format("menus/saving/not_deleted", refusal.Message));
        }
        Lists.ForEach(list => list.UpdateButtons());
    }
}

/// <summary>"Continue", for the campaign and for the waves.</summary>
public sealed class LoadMostRecentSave : Component
{
    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    public void Load()
    {
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.CONTINUES);
        if (!Transitions.AllowNewTransition)
            return;
        var slot = SaveManager.MostRecentCampaignSlot;
        Log.Info($"Most Recent Slot To Load {slot}");
        if (slot != "")
            LoadLevel.Enter("", slot, transitionType);
    }

    public void LoadHordeSlot()
    {
        PlayerState.Instance.isClickedNewGame = false;
        LoadLevel.Enter(SaveManager.HordeScene, PlayerState.Instance.UserSavedLevel.SaveFileName ?? "", transitionType);
    }
}
