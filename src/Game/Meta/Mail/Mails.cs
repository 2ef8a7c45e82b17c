using ZORV_HORDE.Data;

/// <summary>The player's mails, and the payment of what they bring.</summary>
static class Mails
{
    /// <summary>Asked for and not yet answered.</summary>
    static readonly List<PlayerDataMailbox> beingPaid = [];

    public static List<PlayerDataMailbox> All => PlayerState.Instance.userMailboxData.playerDataMailbox;

    public static PlayerDataMailbox? Find(MailboxItemData row) => All.Find(mail => mail.Timestamp == row.timeStamp);

    public static void Write() => PlayerState.Instance.UpdatePlayerMailBox();

    public static bool HasAttachment(this MailboxBody? body) => !string.IsNullOrEmpty(body?.itemDescription.itemId);

    public static bool CanBeCollected(this PlayerDataMailbox mail) =>
        mail.Body.HasAttachment() && !mail.collected && !beingPaid.Contains(mail);

    /// <summary>It was read, and brings nothing more.</summary>
    public static bool IsDone(this PlayerDataMailbox mail) => mail.read && (mail.collected || !mail.Body.HasAttachment());

    public static void Delete(this PlayerDataMailbox mail)
    {
        mail.deleted = true;
        Write();
        MainMenuEventManager.OnMailRead.Raise();
    }

    /// <summary>
    /// Pays what a mail brings, and tells the player how it went. Only a mail that was paid counts as collected.
    /// </summary>
    /// <param name="success">The term of the good news.</param>
    public static void Collect(this PlayerDataMailbox mail, int mutagen, string success)
    {
        beingPaid.Add(mail);
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("MT", mutagen, () =>
        {
            mail.collected = true;
            Write();
            PlayerState.Instance.UserWallet.UpdateVirtualCurrency();
            End(success);
        }, error => End(error.ErrorMessage));

        void End(string message)
        {
            beingPaid.Remove(mail);
            Popups.Tell(message);
        }
    }
}
