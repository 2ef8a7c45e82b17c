/*
 * Carries out the purchase that UpdateView put on sale. Buy passes the offer to LevelUp or Unlock,
 * which change the player's data in memory and give Store the way to undo it. Store sends that
 * data, and charges mutagen only after the backend has accepted it.
 */
using ZORV_HORDE.Data;

// The level is changed here first, and taken back if the backend doesn't keep it.
public sealed partial class PlayerUnitUpgradeView
{
    static Dictionary<string, int> Levels => PlayerState.Instance.playerUnitLevels.unitLevels;

    void Buy()
    {
        if (onSale is not { } offer)
            return;
        // Cleared before anything is sent, so a second click finds no offer to buy again.
        onSale = null;
        if (offer.IsOwned)
            LevelUp(offer);
        else
            Unlock(offer);
    }

    void LevelUp(LevelOffer offer)
    {
        Levels[offer.Unit]++;
        Store(offer, [], takeBack: () => Levels[offer.Unit]--);
    }

    void Unlock(LevelOffer offer)
    {
        var evolutions = PlayerState.Instance.upgradesData.userUpgradeData;
        var evolution = new UserUnitUpgradeData(offer.Unit, $"Transform To {offer.Unit}", true);
        Levels[offer.Unit] = 1;
        evolutions.Add(evolution);
        Store(offer, new() { [UserUnitUpgradesData.USER_UNITUPGRADE_DATA] = Json.Write(evolutions) }, takeBack: () =>
        {
            // The key must go, not drop to 0: LevelOffer.For counts a unit with any entry as
            // owned.
            Levels.Remove(offer.Unit);
            evolutions.Remove(evolution);
        });
    }

    /// <summary>When the overlay goes, the hive shows its page again, and so this panel anew.</summary>
    void Store(LevelOffer offer, Dictionary<string, string> data, Action takeBack)
    {
        var overlay = Overlay.Show();
        // Written after the caller's change: a unit going from 2 to 3 is sent as 3.
        data[UserPlayerUnitLevels.PLAYERUNITLEVELS] = Json.Write(Levels);
        NetworkManager.Instance.NetworkService.UpdateUserData(data, _ =>
        {
            // The level is already stored, so a failed charge doesn't take it back.
            Payment.Charge(CurrencyType.MT, offer.Price, () => overlay.Close(),
                "Updating of mutagen failed while upgrading unit level. Upgrade will be free");
            OnPlayerUnitUpdatedEvent.Raise();
        }, error =>
        {
            Log.Error(error.GenerateErrorReport());
            takeBack();
            overlay.Close();
        });
    }
}
