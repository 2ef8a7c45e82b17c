using CustomFriendSystem;

/// <summary>
/// The chat. Each player has a channel of their name, where friends leave messages and find the answers; it opens on the
/// player's own.
/// </summary>
public sealed class ChatGui : Component
{
    /// <summary>The player's own channel, then the friends'.</summary>
    public List friendList = null!;

    /// <summary>The messages of the open channel.</summary>
    public List log = null!;

    /// <summary>The window on the messages.</summary>
    public ScrollView logView = null!;

    /// <summary>Names the open channel.</summary>
    public Label channelName = null!;

    /// <summary>Takes a new message.</summary>
    public InputField input = null!;

    readonly ChatChannels channels = new();
    List<string> friendNames = [];

    public string Channel { get; private set; } = "";

    static string OwnName => PlayerState.Instance.ShownName();

    public void UpdatePlayerConnectedFriends()
    {
        friendNames = FriendSystemManager.Instance._friends.ConvertAll(friend => friend.ShownName());
        if (Object.Active)
            FillList();
    }

    public void SubChatPlayer(string name)
    {
        Channel = name;
        channelName.Text = LocaliseUtil.Format(name == OwnName ? "chat/own_channel" : "chat/channel", name);
        log.Items = channels.History(name);
        logView.Content!.LayOut();
        logView.Offset = logView.Spare;
        friendList.Icons<FriendItem>().ForEach(item => item.ShowChosen(item.FriendId == name));
    }

    public void Send()
    {
        if (input.Text.Trim() is { Length: > 0 } text)
            channels.Publish(Channel, OwnName, text);
        input.Text = "";
        SubChatPlayer(Channel);
        Run(GoOnWriting());
    }

    protected override void OnCreate() => input.OnEnter.Add(_ => Send());

    protected override void OnEnable()
    {
        Channel = OwnName;
        FillList();
    }

    /// <summary>Not sooner, or the letters that shared this frame with Enter would be written again.</summary>
    IEnumerator GoOnWriting()
    {
        yield return Wait.FrameEnd;
        input.Select();
    }

    void FillList()
    {
        friendList.Items = friendNames.Prepend(OwnName).ToList();
        SubChatPlayer(Channel);
    }
}

/// <summary>A message in the log.</summary>
public sealed class ChatLine : Icon
{
    /// <summary>Show who wrote the message, and what.</summary>
    public Label sender = null!, text = null!;

    public override void Refresh()
    {
        if (Data is ChatMessage message)
            (sender.Text, text.Text) = (message.Sender, message.Text);
    }
}
