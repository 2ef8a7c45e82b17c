using Brisko.Widget;
using ZORV_HORDE.Data;

/// <summary>A mail's row. Pulled to the left, it uncovers its delete button.</summary>
public sealed class MailboxItemTile : Icon
{
    const float pulledAside = -165, slideTime = 0.5f;

    /// <summary>What the row looks like when the mail has been read, and when it hasn't.</summary>
    public SceneObject read_ = null!, unread = null!;

    /// <summary>Show the mail's subject, and how long ago it came.</summary>
    public Label title = null!, time_ = null!;

    /// <summary>Seen when something comes with the mail.</summary>
    public SceneObject attachmentIcon = null!;

    /// <summary>The part of the row that slides.</summary>
    public RectTransform rectTransform = null!;

    /// <summary>Open the mail, and delete it.</summary>
    public Button OnClick = null!, deleteBtn = null!;

    MailboxItemData itemData => (MailboxItemData)Data!;

    public override void Refresh()
    {
        if (Data is null)
            return;
        (title.Text, time_.Text) = (itemData.title, TimeAgo.GetString(itemData.timeStamp));
        attachmentIcon.SetActive(itemData.Body.HasAttachment());
        ChangeReadStatus(Mails.Find(itemData) is { read: true });
    }

    protected override void OnCreate()
    {
        OnClick.OnClick.Add(Open);
        deleteBtn.OnClick.Add(() => Mails.Find(itemData)?.Delete());
    }

    protected override void OnEnable() => SwipeManager.OnSwipeDetected.Add(SwipeDetected);
    protected override void OnDisable() => SwipeManager.OnSwipeDetected.Remove(SwipeDetected);

    void ChangeReadStatus(bool isRead)
    {
        read_.SetActive(isRead);
        unread.SetActive(!isRead);
    }

    void Open()
    {
        if (Mails.Find(itemData) is { read: false } mail)
        {
            mail.read = true;
            ChangeReadStatus(true);
            Mails.Write();
        }
        Popups.Open<MailboxOpenView>(WidgetName.MAILOPEN, letter => letter.UpdateWidget(itemData));
    }

    void SwipeDetected(Swipe direction, Vector2 velocity, SceneObject? swiped)
    {
        if (swiped.OrNone()?.Above<MailboxItemTile>() != this || direction is Swipe.None or Swipe.Up or Swipe.Down)
            return;
        var x = direction is Swipe.Left or Swipe.UpLeft or Swipe.DownLeft ? pulledAside : 0;
        Tween.StopAll(rectTransform);
        rectTransform.SlideTo(rectTransform.Place with { X = x }, slideTime).Eased(Ease.InOutQuad);
    }
}
