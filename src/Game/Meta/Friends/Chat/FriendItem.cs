using CustomFriendSystem;

/// <summary>A name in the chat's list, which opens that player's channel.</summary>
public sealed class FriendItem : Icon
{
    const int offlineStatus = 0, onlineNow = 2, lastStatus = 6;

    /// <summary>Show who the friend is, and when they last played.</summary>
    public Label NameLabel = null!, LastUpdatedOn = null!;

    /// <summary>Shows whether they are playing.</summary>
    public Picture onlineStatus = null!;

    /// <summary>What the status shows for a friend who is playing, and for one who isn't.</summary>
    public Sprite? online, offline;

    /// <summary>Opens the friend's channel.</summary>
    public Button subChannel = null!;

    /// <summary>The item's tint while another channel is open.</summary>
    public Colour restingTint = Colour.White;

    public string FriendId { get => NameLabel.Text; set => NameLabel.Text = value; }

    public override void Refresh()
    {
        FriendId = (string?)Data ?? "";
        var friends = FriendSystemManager.Instance._friends;
        var friendInfo = friends.Find(friend => friend.FriendPlayFabId == FriendId)
            ?? friends.Find(friend => friend.TitleDisplayName == FriendId);
        if (friendInfo is null)
            LastUpdatedOn.Text = LocaliseUtil.GetTerm("chat/you");
        else
            LastUpdatedOn.ShowLastOnline(friendInfo.FriendPlayFabId);
        // One game runs at a time, so only the player is ever online.
        OnFriendStatusUpdate(friendInfo is null ? onlineNow : offlineStatus);
    }

    public void ShowChosen(bool isChosen) => Get<Picture>()!.Tint = isChosen ? Colour.White : restingTint;

    /// <summary>Shows whether the friend is playing. The codes between, such as away or busy, change nothing.</summary>
    public void OnFriendStatusUpdate(int status)
    {
        if (status == onlineNow)
            onlineStatus.Sprite = online;
        else if (status is <= offlineStatus or > lastStatus)
            onlineStatus.Sprite = offline;
    }

    protected override void OnCreate() => subChannel.OnClick.Add(() => Above<ChatGui>()!.SubChatPlayer(FriendId));
}
