/*
 * Two rows of the friends screen, which FriendUIView copies from templates and fills through Show:
 * one for a friend, one for a player found by a search. Button presses go to the friend system or
 * to the screen above. The outcome comes back through the friend system's static events, which the
 * rows hear only while enabled. Those events reach each listening friend row, so a row compares
 * ids before it acts.
 */
using CustomFriendSystem;

/// <summary>A friend's row: chat, remove, and a gift a day.</summary>
public sealed class FriendObject : Component
{
    const float removePause = 2;

    /// <summary>Show who the friend is, and when they last played.</summary>
    public Label userNameText = null!, LastUpdatedOn = null!;

    /// <summary>Open the chat with the friend, remove them, and send them a gift.</summary>
    public Button chatBtn = null!, removeBtn = null!, giftBtn = null!;

    readonly Listening listening = new();
    FriendInfo? friendInfo;

    /// <summary>
    /// Empty until Show has run.
    /// </summary>
    public string FriendId => friendInfo?.FriendPlayFabId ?? "";

    static FriendSystemManager Friends => FriendSystemManager.Instance;
    SocialFeatureViewController Social => Above<SocialFeatureViewController>()!;

    public void Show(FriendInfo friend)
    {
        friendInfo = friend;
        userNameText.Text = LocaliseUtil.Format("friends/username", friend.Username.Or(FriendId));
        LastUpdatedOn.ShowLastOnline(FriendId);
        UpdateGiftButton();
    }

    protected override void OnEnable()
    {
        listening.Add(chatBtn.OnClick, ChatWithPlayer);
        listening.Add(removeBtn.OnClick, () => Run(RemoveFriend()));
        listening.Add(giftBtn.OnClick, GiftMutgenFriend);
        listening.Add(FriendSystemManager.OnFriendRemoved, RemoveThisFriend);
        listening.Add(FriendSystemManager.OnGiftSentActionComplete, id => GiftEnded(id, "friends/gift/sent"));
        listening.Add(FriendSystemManager.OnGiftSentActionFailed, id => GiftEnded(id, "friends/gift/failed"));
        // A row hidden during the pause in RemoveFriend comes back with a usable button.
        removeBtn.Interactable = true;
        UpdateGiftButton();
    }

    protected override void OnDisable() => listening.End();

    /// <summary>
    /// Off while a gift to this friend is under way or the last one is less than a day old.
    /// </summary>
    void UpdateGiftButton() => giftBtn.Interactable = Friends.MayGift(FriendId);

    void ChatWithPlayer()
    {
        var social = Social;
        // The panel has to open first: ChatGui selects the player's own channel when enabled,
        // which would undo an earlier choice.
        social.DisplaySocialPanel(chatShown: true, friendsShown: false);
        social.Below<ChatGui>()!.SubChatPlayer(friendInfo!.ShownName());
    }

    /// <summary>
    /// Only asks; the popup does the removing. The pause keeps quick presses from stacking popups.
    /// </summary>
    IEnumerator RemoveFriend()
    {
        removeBtn.Interactable = false;
        Social.ShowConfirmationPanel(friendInfo!);
        yield return Wait.RealSeconds(removePause);
        removeBtn.Interactable = true;
    }

    void RemoveThisFriend(FriendInfo removed)
    {
        if (removed.FriendPlayFabId == FriendId)
            Object.Destroy();
    }

    void GiftMutgenFriend()
    {
        Friends.GiftToFirend(friendInfo!);
        // The manager notes the gift as under way before it asks the backend, so this already
        // turns the button off.
        UpdateGiftButton();
    }

    void GiftEnded(string friendId, string message)
    {
        if (friendId != FriendId)
            return;
        // After a failure the button comes back; after a success the new time stamp keeps it off.
        UpdateGiftButton();
        Social.ShowMessage(LocaliseUtil.Format(message, friendInfo!.ShownName()));
    }
}

/// <summary>The row of a player whom a search has found.</summary>
public sealed class SearchedFriends : Component
{
    /// <summary>Adds the player who was found to the friends.</summary>
    public Button userBtn = null!;

    /// <summary>Show who the player is, and when they last played.</summary>
    public Label userId = null!, lastOnlineOn = null!;

    string shownName = "";

    public void Show(UserAccountInfo account)
    {
        var id = account.PlayFabId;
        shownName = account.TitleDisplayName.Or(id);
        userId.Text = account.Username.Or(id);
        lastOnlineOn.ShowLastOnline(id);
        // Nobody can add themselves. FriendUIView also reads a disabled button as settled and
        // removes the row when the next list arrives.
        userBtn.Interactable = id != PlayerState.Instance.USER_ID;
        // An existing friend gets the same label and message as one just added; shownName must be
        // set by now.
        if (FriendSystemManager.Instance.IsFriend(id))
            FriendAdditionComplete();
    }

    protected override void OnCreate() => userBtn.OnClick.Add(() => Above<FriendUIView>()!.AddFriend());
    protected override void OnEnable() => FriendSystemManager.OnFriendAdded.Add(FriendAdditionComplete);
    protected override void OnDisable() => FriendSystemManager.OnFriendAdded.Remove(FriendAdditionComplete);

    void FriendAdditionComplete()
    {
        userBtn.Interactable = false;
        userBtn.Below<Localize>()!.Term = "friends/added";
        Above<SocialFeatureViewController>()!.ShowMessage(LocaliseUtil.Format("friends/added/message", shownName));
    }
}
