public sealed partial class LocalBackend
{
    public void GetTitleData(Action<Dictionary<string, string>>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => DesignTable.TitleData(Now), onSuccess, onFailed);

    public void GetUserData(List<string> keys, string? playFabId, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() =>
    {
        var player = string.IsNullOrEmpty(playFabId) ? Me : Player(playFabId);
        return DataOf(player, player.Data.Where(entry => keys.Contains(entry.Key)
            && (player.Id == signedIn || entry.Value.Permission == UserDataPermission.Public)));
    }, onSuccess, onFailed);

    public void UpdateUserData(Dictionary<string, string> data, UserDataPermission? permission,
        Action<UpdateUserDataResult>? onSuccess, Action<BackendError>? onFailed)
    {
        // The caller may change its own at once.
        var entries = new Dictionary<string, string>(data);
        Answer(() =>
        {
            var me = Me;
            me.HalfPurchase.BeforeWriting(me, entries);
            foreach (var (key, value) in entries)
                me.Write(key, value, Now, permission);
            return new UpdateUserDataResult { DataVersion = ++me.DataVersion };
        }, onSuccess, onFailed);
    }

    public void GetTitleNews(Action<TitleNewsResult>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() =>
        {
            var (all, joined) = (DesignTable.Get<List<NewsDesign>>("News"), Players.Find(signedIn)?.Joined ?? default);
            // The mailbox tells mails apart by their time.
            return new TitleNewsResult { News = [.. all.Select((news, place) => news.Told(joined.AddMilliseconds(place)))] };
        }, onSuccess, onFailed);

    static UserDataResult DataOf(Profile player, IEnumerable<KeyValuePair<string, UserDataRecord>> entries) => new()
    {
        PlayFabId = player.Id,
        DataVersion = player.DataVersion,
        // The caller gets its own records: ours go on changing.
        Data = entries.ToDictionary(entry => entry.Key, entry => new UserDataRecord
        {
            Value = entry.Value.Value,
            LastUpdated = entry.Value.LastUpdated,
            Permission = entry.Value.Permission,
        }),
    };
}
