namespace ZORV_HORDE.Data;

/// <summary>The player's mail: the news for all players, each with what this player has done with it.</summary>
public sealed class UserMailboxData() : SyncedData<Dictionary<string, object>>(
    static (service, onSuccess, onFailed) => service.GetUserMailbox(onSuccess, onFailed),
    new("Getting Data from User Inventory"))
{
    public const string USER_MAILBOX_DATA = "UserMailboxData";

    public TitleNewsResult mailbox = new();
    public List<PlayerDataMailbox> playerDataMailbox = [];

    protected override void Apply(Dictionary<string, object> payload, Action? onSuccess)
    {
        var (news, mail) = (new TitleNewsResult(), new List<PlayerDataMailbox>());
        Take(() =>
        {
            news = (TitleNewsResult)payload["mailbox"];
            mail = Merge(news.News, (string)payload["playerDataMailbox"]);
        }, () => (mailbox, playerDataMailbox) = (news, mail), () =>
        {
            OnMainThread(() => PlayerState.Instance.UpdatePlayerMailBox());
            OnMainThread(() => onSuccess?.Invoke());
        }).Forget();
    }

    /// <summary>Keeps the mail whose news is still out, and puts what is new in front, the last of it first.</summary>
    static List<PlayerDataMailbox> Merge(List<TitleNewsItem> news, string mail)
    {
        if (Json.ReadOrNone<List<PlayerDataMailbox>>(mail) is not { } kept)
            return [.. news.Select(Unread)];
        kept.RemoveAll(one => !news.Exists(item => item.NewsId == one.NewsId));
        foreach (var item in news)
            if (!kept.Exists(one => one.NewsId == item.NewsId))
                kept.Insert(0, Unread(item));
        return kept;
    }

    static PlayerDataMailbox Unread(TitleNewsItem item) => new()
    {
        Body = Json.Read<MailboxBody>(item.Body),
        NewsId = item.NewsId,
        Timestamp = item.Timestamp,
        Title = item.Title,
    };
}
