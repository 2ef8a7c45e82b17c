/*
 * Answers the requests that concern other players, and takes in the events that a player reports.
 * The work runs in functions handed to Answer, on the profiles in Players.Everyone and on Me, the
 * signed-in one. Leaderboard ranks whatever profiles it is given, so the global board and the
 * friends' board differ only in that set. Search finds a player by one account field, for adding a
 * friend and for account info. A friendship is one-sided: it is an id with tags in the signed-in
 * player's own list, and Named looks up the names afresh for each answer.
 */
using System.Globalization;
using ZORV_HORDE.Data;

public sealed partial class LocalBackend
{
    public void GetLeaderboard(string statisticName, int startPosition, int maxResultsCount,
        Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => Leaderboard(Players.Everyone, statisticName, startPosition, maxResultsCount), onSuccess, onFailed);

    public void GetFriendLeaderboard(string statisticName, int startPosition, int maxResultsCount,
        Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed) => Answer(() =>
    {
        var me = Me;
        // The player belongs to the circle too, and positions are ranks within it, not in the
        // whole game.
        var circle = Players.Everyone.Where(player => player == me || IsFriend(me, player.Id));
        return Leaderboard(circle, statisticName, startPosition, maxResultsCount);
    }, onSuccess, onFailed);

    public void WritePlayerEvent(string eventName, Dictionary<string, string> body, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() =>
    {
        if (eventName == ChallengeEventName.GENERIC_CHALLENGES_EVENT)
        {
            var value = int.Parse(body["EventValue"], CultureInfo.InvariantCulture);
            // The ledger is stored only after Advance answers true, so an event that it turns down
            // leaves the old entry in place. Events of other names change nothing and still get an
            // id.
            if (Challenges.Advance(Me, TitleId, body["Name"], value, Now))
                Me.Write(BattleLedger.Key, body[BattleLedger.Key], Now);
        }
        return $"{Guid.NewGuid():N}";
    }, onSuccess, onFailed);

    /// <summary>A game without a server has nobody who could send it messages.</summary>
    public void AndroidDevicePushNotificationRegistration(string deviceToken, bool sendPushNotificationConfirmation,
        string confirmationMessage, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => throw new Refusal("The local backend sends no messages."), onSuccess, onFailed);

    public void GetFriendsList(Action<List<FriendInfo>>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => Me.Friends.ConvertAll(friend => Named(friend)), onSuccess, onFailed);

    public void AddFriend(FriendIdType idType, string friend, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() =>
        {
            var me = Me;
            var found = Search(idType, friend);
            if (found == me)
                throw Refusal.Told("friend_yourself");
            if (IsFriend(me, found.Id))
                throw Refusal.Told("friends_already");
            me.Friends.Add(new() { FriendPlayFabId = found.Id });
        }, onSuccess, onFailed);

    public void RemoveFriend(string friendPlayFabId, Action? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => { Me.Friends.Remove(Friend(friendPlayFabId)); }, onSuccess, onFailed);

    /// <summary>
    /// The tags are copied, so later changes to the caller's list don't reach the profile.
    /// </summary>
    public void SetFriendTags(string friendPlayFabId, List<string> tags, Action? onSuccess,
        Action<BackendError>? onFailed) =>
        Answer(() => { Friend(friendPlayFabId).Tags = [.. tags]; }, onSuccess, onFailed);

    public void GetAccountInfo(FriendIdType idType, string player, Action<UserAccountInfo>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() =>
    {
        var found = Search(idType, player);
        return new UserAccountInfo
        {
            PlayFabId = found.Id,
            Username = found.KnownAs,
            TitleDisplayName = found.DisplayName,
        };
    }, onSuccess, onFailed);

    /// <summary>
    /// Positions are given after sorting and before the page is cut: on a long enough board, start
    /// 10 and count 5 give positions 10 to 14, counted from 0. Players without the statistic are
    /// left out; equal scores keep the circle's order but get different positions.
    /// </summary>
    static LeaderboardResult Leaderboard(IEnumerable<Profile> circle, string statistic, int start, int count) => new()
    {
        Leaderboard = [.. circle.Where(player => player.Statistics.ContainsKey(statistic))
            .OrderByDescending(player => player.Statistics[statistic])
            .Select((player, position) => new PlayerLeaderboardEntry
            {
                Position = position,
                StatValue = player.Statistics[statistic],
                DisplayName = player.DisplayName,
                PlayFabId = player.Id,
            }).Skip(start).Take(count)],
    };

    Profile Search(FriendIdType idType, string text)
    {
        Func<Profile, string> field = idType switch
        {
            FriendIdType.PlayFabId => player => player.Id,
            FriendIdType.Username => player => player.Username,
            FriendIdType.Email => player => player.Email,
            _ => player => player.DisplayName,
        };
        // An empty text finds nobody; without this test it would match the first player whose
        // field is empty.
        return Players.Everyone.FirstOrDefault(player => text != "" && IsSame(field(player), text))
            ?? throw Refusal.Told("no_player", BackendError.AccountNotFound);
    }

    /// <summary>
    /// A friend whose account can't be found stays in the list with empty names instead of failing
    /// the whole request.
    /// </summary>
    FriendInfo Named(FriendInfo friend)
    {
        var player = Players.Everyone.FirstOrDefault(player => player.Id == friend.FriendPlayFabId);
        return new()
        {
            FriendPlayFabId = friend.FriendPlayFabId,
            TitleDisplayName = player?.DisplayName ?? "",
            Username = player?.KnownAs ?? "",
            Tags = [.. friend.Tags],
        };
    }

    /// <summary>
    /// Looks only among the signed-in player's friends, so removing or tagging anyone else is
    /// refused before anything changes.
    /// </summary>
    FriendInfo Friend(string id) => Me.Friends.Find(friend => friend.FriendPlayFabId == id)
        ?? throw Refusal.Told("no_friend");

    static bool IsFriend(Profile player, string id) => player.Friends.Exists(friend => friend.FriendPlayFabId == id);
}
