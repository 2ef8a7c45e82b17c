using ZORV_HORDE.Data;
using Upgrade = ZORV_HORDE.Data.MutagenUpgrade;

/// <summary>Asks before the next level of an ability is bought.</summary>
public sealed class ConfirmationPopUp : Component
{
    /// <summary>Show what the ability is called, what its next level costs and what it does.</summary>
    public Label AbilityName = null!, Price = null!, Description = null!;

    /// <summary>The buttons for yes and for no.</summary>
    public Button Confirm = null!, Cancel = null!;

    /// <summary>Told when the level was bought, and when it was declined or couldn't be bought.</summary>
    public readonly EventList OnConfirmClick = new(), OnCancelClick = new();

    readonly Listening listening = new();
    Upgrade? refUpgrade;

    /// <summary>An ability at its last level has nothing to offer, and the popup stays away.</summary>
    public void UpdateConent(UserMutagenUpgrade? bought, Upgrade upgrade)
    {
        if (upgrade.effects.ElementAtOrDefault(bought?.CurrentLevel ?? 0) is not { } next)
            return;
        refUpgrade = upgrade;
        Confirm.Interactable = PlayerState.Instance.UserWallet.MutagenAvailable(next.cost);
        Object.SetActive(true);
        (AbilityName.Text, Price.Text) = (upgrade.upgradeName, $"{next.cost}");
        Description.Text = MutagenUpgradeDB.AbilityOf(next).OrNone()?.Description ?? next.description;
    }

    public void OnConfirm()
    {
        if (refUpgrade is not null)
            PlayerState.Instance.UpdateUserMutagenUpgrade(refUpgrade, () => OnConfirmClick.Raise(), OnCancel);
    }

    public void OnCancel() => OnCancelClick.Raise();

    protected override void OnEnable()
    {
        listening.Add(Confirm.OnClick, OnConfirm);
        listening.Add(Cancel.OnClick, OnCancel);
    }

    protected override void OnDisable() => listening.End();
}
