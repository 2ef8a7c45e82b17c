/// <summary>What one player wrote.</summary>
public sealed class ChatMessage
{
    public string Sender = "";
    public string Text = "";
}

/// <summary>Named channels with their last messages, in a file beside the players of this computer.</summary>
public sealed class ChatChannels
{
    public const int MessagesKept = 50;

    readonly string path = Path.Combine(UserFolder.SharedPath, "chat.json");

    Dictionary<string, List<ChatMessage>> All =>
        field ??= SafeFile.Read(path, Json.Read<Dictionary<string, List<ChatMessage>>>) ?? [];

    /// <summary>A channel's messages, the oldest first.</summary>
    public List<ChatMessage> History(string channel) => All.GetValueOrDefault(channel) ?? [];

    public void Publish(string channel, string sender, string text)
    {
        All[channel] = [.. History(channel).TakeLast(MessagesKept - 1), new() { Sender = sender, Text = text }];
        try
        {
            SafeFile.Write(path, Json.Write(All));
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            ProblemNotice.Tell(LocaliseUtil.Format("chat/not_kept", refusal.Message));
        }
    }
}
