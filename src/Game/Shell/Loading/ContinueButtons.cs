using Tarnwick.Saving;

/// <summary>Hides the campaign's "Continue" while it has no save.</summary>
public sealed class DisplayContinueButton : Component
{
    /// <summary>What is hidden.</summary>
    public SceneObject? continueButton;

    public readonly EventList onButtonDisable = new();

    protected override void OnEnable()
    {
        SaveManager.onSlotDeleted.Add(UpdateButton);
        UpdateButton();
    }

    protected override void OnDisable() => SaveManager.onSlotDeleted.Remove(UpdateButton);

    void UpdateButton()
    {
        var hasSave = SaveManager.MostRecentCampaignSlot != "";
        if (!hasSave)
            onButtonDisable.Raise();
        continueButton.OrNone()?.SetActive(hasSave);
    }
}

/// <summary>Locks the waves' "Continue" while the player has no wave save.</summary>
public sealed class GreyOutContinueButton : Component
{
    /// <summary>What is locked.</summary>
    public Button? continueButton;

    public readonly EventList onButtonDisable = new();

    protected override void OnEnable()
    {
        var player = PlayerState.Instance;
        var hasSave = player.IsInitialized
            ? !string.IsNullOrEmpty(player.UserSavedLevel.SaveFileName) : SaveManager.GetSlotNames().Count > 0;
        if (!hasSave && !player.IsInitialized)
            onButtonDisable.Raise();
        continueButton.OrNone()?.Interactable = hasSave;
    }
}
