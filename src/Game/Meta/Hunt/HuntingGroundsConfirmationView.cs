using ZORV_HORDE.Data;

/// <summary>Asks before a hunter is paid for, and buys it.</summary>
public sealed class HuntingGroundsConfirmationView : HubScreen
{
    /// <summary>Shows who is hired, the question and the price.</summary>
    public Label hunterName = null!, confirmationText = null!, costText = null!;

    /// <summary>Buys the hunter; locked while the player can't pay.</summary>
    public Button confirmButton = null!;

    /// <summary>The signs of the two currencies, of which the price's is shown.</summary>
    public SceneObject gcImage = null!, mtImage = null!;

    UnitSlot? slot;
    ScavengingPartyView? hunt;

    static PlayerState Player => PlayerState.Instance;

    public void UpdateView(UnitSlot offered, ScavengingPartyView opener)
    {
        (slot, hunt) = (offered, opener);
        (confirmationText.Text, costText.Text) = (LocaliseUtil.GetTerm("hunt/question"), slot.cost.Text);
        hunterName.Text = slot.Get<Entity>()!.DisplayName;
        gcImage.SetActive(slot.CostsCoins);
        mtImage.SetActive(!slot.CostsCoins);
        if (slot.UpgradeInfo is null)
            Log.Error($"Unable to parse cost from text: \"{slot.cost.Text}\"");
        confirmButton.Interactable = slot.OrNone() is { isUnlocked: false, UpgradeInfo.Cost: var price }
            && (slot.CostsCoins ? Player.UserWallet.GlactoCoinAvailable(price) : Player.UserWallet.MutagenAvailable(price));
    }

    public override void HideWidget()
    {
        hunt.OrNone()?.allow = true;
        base.HideWidget();
    }

    protected override void OnCreate() => confirmButton.OnClick.Add(Unlock);

    void Unlock()
    {
        var hunters = Player.huntingGroundsData.userHuntingunits;
        if (slot.OrNone() is not { UpgradeInfo.Cost: var price } || hunters.Exists(known => known.unitName == slot!.Name))
        {
            HideWidget();
            return;
        }
        var (hunter, overlay) = (new UserHuntingGrounds(slot!.Name, true), Overlay.Show());
        var currency = slot.CostsCoins ? CurrencyType.GC : CurrencyType.MT;
        hunters.Add(hunter);
        // A slot finds its state whenever it is shown.
        RevealSlots(false);
        Player.UpdateHuntingGrounds(Json.Write(hunters),
            _ => Payment.Charge(currency, price, () => overlay.Close(Finish), $"The hunter {hunter.unitName} stays unpaid."),
            reason =>
            {
                hunters.Remove(hunter);
                RevealSlots(true);
                overlay.Fail(reason);
            });
    }

    void Finish()
    {
        RevealSlots(true);
        hunt.OrNone()?.scavengingPartyController.UpdateGatheredMutagen();
        HideWidget();
    }

    static void RevealSlots(bool reveal) => HuntingGroundsController.Instance.OrNone()?.Revealunits(reveal);
}
