using ZORV_HORDE.Data;

/// <summary>The list of the player's mails.</summary>
public sealed class MailboxView : HubScreen
{
    /// <summary>A row for each mail that isn't deleted.</summary>
    public List mailContainer = null!;

    /// <summary>Act on all mails: collect what they bring, mark them as read, and delete those that are done with, after a question.</summary>
    public Button collectAll = null!, markAllAsRead = null!, deleteAllRead = null!;

    /// <summary>Stands in for the delete button while no mail is done with.</summary>
    public Button greyDeleteAllRead = null!;

    /// <summary>Asks before the read mails go.</summary>
    public SceneObject confirmDeletePanel = null!;

    /// <summary>The answers to whether the read mails are to go.</summary>
    public Button deleteAllReadConfirm = null!, deleteAllReadCancel = null!;

    /// <summary>Seen in place of an empty list.</summary>
    public Label noMailsText = null!;

    MailboxController controller = null!;

    public override void UpdateWidget() => controller.Update();

    protected override void OnCreate() => controller = new(this);
    protected override void OnEnable() => MainMenuEventManager.OnMailRead.Add(UpdateWidget);
    protected override void OnDisable() => MainMenuEventManager.OnMailRead.Remove(UpdateWidget);
}

public sealed class MailboxController : BaseController<MailboxView>
{
    public MailboxController(MailboxView view) : base(view)
    {
        view.collectAll.OnClick.Add(CollectAll);
        view.markAllAsRead.OnClick.Add(() => ChangeAll(mail => mail.read = true));
        view.deleteAllRead.OnClick.Add(() => view.confirmDeletePanel.SetActive(true));
        view.deleteAllReadCancel.OnClick.Add(() => view.confirmDeletePanel.SetActive(false));
        view.deleteAllReadConfirm.OnClick.Add(() => ChangeAll(mail => mail.deleted |= mail.IsDone()));
    }

    public override void Update()
    {
        var kept = Mails.All.FindAll(mail => !mail.deleted);
        var (isEmpty, canDelete) = (kept.Count == 0, kept.Exists(Mails.IsDone));
        View.mailContainer.Items =
            kept.ConvertAll(mail => new MailboxItemData(mail.NewsId, mail.Title, mail.Body, mail.Timestamp));
        View.noMailsText.Object.SetActive(isEmpty);
        View.confirmDeletePanel.SetActive(false);
        View.deleteAllRead.Object.SetActive(canDelete);
        View.greyDeleteAllRead.Object.SetActive(!isEmpty && !canDelete);
        View.markAllAsRead.Object.SetActive(!isEmpty && Mails.All.Exists(mail => !mail.read));
        View.collectAll.Object.SetActive(!isEmpty);
        View.collectAll.Interactable = Mails.All.Exists(Mails.CanBeCollected);
    }

    void CollectAll()
    {
        View.collectAll.Interactable = false;
        foreach (var mail in Mails.All.FindAll(Mails.CanBeCollected))
            mail.Collect((int)PlayerState.Instance.MetaData!.giftingMutugen, "mail/collected_all");
    }

    void ChangeAll(Action<PlayerDataMailbox> change)
    {
        Mails.All.ForEach(change);
        Mails.Write();
        Update();
    }
}
