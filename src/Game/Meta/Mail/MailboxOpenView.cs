/*
 * Shows one mail and lets the player collect its attachment or delete it. The screen passes the
 * mail to its controller, which keeps it and writes the labels and buttons from it. Whether it is
 * collected isn't kept here but looked up through Mails at each update.
 */
using ZORV_HORDE.Data;

/// <summary>One mail, opened.</summary>
public sealed class MailboxOpenView : HubScreen
{
    /// <summary>Show what the mail says, its subject, and how long ago it came.</summary>
    public Label description = null!, title = null!, timeStamp = null!;

    /// <summary>Pays what comes with the mail.</summary>
    public Button collectRewardBtn = null!;

    /// <summary>Throws the mail away, with what came with it.</summary>
    public Button deleteMailBtn = null!;

    /// <summary>Seen when something comes with the mail; its label says how much.</summary>
    public SceneObject attachmentIcon = null!;

    /// <summary>
    /// Made in OnCreate, which must run before either UpdateWidget.
    /// </summary>
    MailboxOpenController controller = null!;

    public void UpdateWidget(MailboxItemData mail) => controller.UpdateDataOnWidget(mail);
    public override void UpdateWidget() => controller.Update();

    protected override void OnCreate() => controller = new(this);
}

public sealed class MailboxOpenController : BaseController<MailboxOpenView>
{
    /// <summary>
    /// Goes both into the attachment's label and to Collect, so the two amounts agree.
    /// </summary>
    const int mutagenOfOneMail = 10;

    MailboxItemData? data;

    public MailboxOpenController(MailboxOpenView view) : base(view)
    {
        view.collectRewardBtn.OnClick.Add(Collect);
        view.deleteMailBtn.OnClick.Add(Delete);
    }

    /// <summary>
    /// Null before a mail is given, and also when Mails finds no match.
    /// </summary>
    PlayerDataMailbox? Mail => data is null ? null : Mails.Find(data);

    public void UpdateDataOnWidget(MailboxItemData mail)
    {
        data = mail;
        Update();
    }

    public override void Update()
    {
        // The screen can be updated before it has been given a mail.
        if (data is null)
            return;
        (View.title.Text, View.timeStamp.Text) = (data.title, TimeAgo.GetString(data.timeStamp));
        View.description.Text = data.Body?.itemDescription.description ?? "";
        View.attachmentIcon.SetActive(data.Body.HasAttachment());
        var (attachment, action) = Mail is { collected: true }
            ? ("mail/attachment/collected", "mail/reward_collected") : ("mail/attachment", "mail/collect");
        // The label is sought among inactive objects too, because the icon may just have been
        // switched off.
        View.attachmentIcon.Below<Label>(inactive: true)!.Text = LocaliseUtil.Format(attachment, mutagenOfOneMail);
        var button = View.collectRewardBtn;
        button.Object.SetActive(data.Body.HasAttachment());
        // A mail that isn't found gives null here, which disables the button.
        button.Interactable = Mail?.CanBeCollected() == true;
        button.Object.Below<Label>(inactive: true)!.Text = LocaliseUtil.GetTerm(action);
    }

    void Collect()
    {
        Mail?.Collect(mutagenOfOneMail, "mail/collected");
        // Writes the wording and the button's state again from what Collect has left.
        Update();
    }

    void Delete()
    {
        Mail?.Delete();
        View.HideWidget();
    }
}
