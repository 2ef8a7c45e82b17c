using CustomFriendSystem;

/// <summary>The screen of the friends and of the chat with them.</summary>
public sealed class SocialFeatureViewController : HubScreen
{
    /// <summary>The screen's two halves: the chat and the friends.</summary>
    public SceneObject chatPanel = null!, friendPanel = null!;

    /// <summary>The tabs of the chat and of the friends, which follow whatever opens a half.</summary>
    public Toggle chatTab = null!, friendTab = null!;

    /// <summary>The template of the screen's questions and messages.</summary>
    public RemoveFriendConfirmationView removeFriendPopup = null!;

    readonly TabSwitch tabs = new();

    public void ShowChatPanelOnly(bool shown)
    {
        if (shown)
            DisplaySocialPanel(chatShown: true, friendsShown: false);
    }

    public void ShowFriendPanelOnly(bool shown)
    {
        if (shown)
            DisplaySocialPanel(chatShown: false, friendsShown: true);
    }

    public void DisplaySocialPanel(bool chatShown, bool friendsShown)
    {
        chatPanel.SetActive(chatShown);
        friendPanel.SetActive(friendsShown);
        // The screen may be hidden still, and then a tab that comes on doesn't put out the other.
        (chatTab.IsOn, friendTab.IsOn) = (chatShown, friendsShown);
        tabs.Mark(chatShown ? chatTab : friendTab);
    }

    public override void Init()
    {
        // A popup may have come just as the screen was closed.
        foreach (var popup in AllBelow<RemoveFriendConfirmationView>(inactive: true))
            popup.Object.Destroy();
        ShowFriendPanelOnly(true);
    }

    public void ShowConfirmationPanel(FriendInfo friendToRemove) => NewPopup().Ask(friendToRemove);
    public void ShowMessage(string text) => NewPopup().Tell(text);

    RemoveFriendConfirmationView NewPopup()
    {
        var popup = removeFriendPopup.Object.Copy(Object);
        popup.SetActive(true);
        return popup.Get<RemoveFriendConfirmationView>()!;
    }
}

/// <summary>Asks before a friend is removed, or only tells something.</summary>
public sealed class RemoveFriendConfirmationView : Component
{
    /// <summary>The question or the message.</summary>
    public Label removeFriendText = null!;

    /// <summary>The answers to the question.</summary>
    public Button yesRemoveFirend = null!, noDonotRemoveFriend = null!;

    /// <summary>Closes a message.</summary>
    public Button closePopup = null!;

    public void Tell(string text)
    {
        removeFriendText.Text = text;
        yesRemoveFirend.Object.SetActive(false);
        noDonotRemoveFriend.Object.SetActive(false);
        closePopup.Object.SetActive(true);
        Get<CloseOnCancel>().OrNone()?.button = closePopup;
        Get<FirstChoice>().OrNone()?.control = closePopup;
    }

    /// <summary>Asks whether to remove a friend. After a yes the question stays until the backend has done it.</summary>
    public void Ask(FriendInfo friendInfo)
    {
        removeFriendText.Text = LocaliseUtil.Format("friends/remove/question", friendInfo.ShownName());
        yesRemoveFirend.OnClick.Add(() => FriendSystemManager.Instance.RemoveAddedPlayer(friendInfo));
    }

    protected override void OnCreate()
    {
        noDonotRemoveFriend.OnClick.Add(Object.Destroy);
        closePopup.OnClick.Add(Object.Destroy);
    }

    protected override void OnEnable() => FriendSystemManager.OnFriendRemoved.Add(FriendRemovedFromList);
    protected override void OnDisable() => FriendSystemManager.OnFriendRemoved.Remove(FriendRemovedFromList);

    void FriendRemovedFromList(FriendInfo _) => Object.Destroy();
}

static class PlayerNames
{
    public static string Or(this string? name, string id) => string.IsNullOrEmpty(name) ? id : name;
    public static string ShownName(this FriendInfo friend) => friend.TitleDisplayName.Or(friend.FriendPlayFabId);

    public static string ShownName(this PlayerState player) => player.USER_NAME.Or(player.USER_ID);
}
