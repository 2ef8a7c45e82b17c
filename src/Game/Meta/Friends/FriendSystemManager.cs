using QUON.Utils;
using ZORV_HORDE.Data;

namespace CustomFriendSystem;

/// <summary>The player's friends on the backend: the list, the search for more, and gifts.</summary>
public sealed partial class FriendSystemManager : Singleton<FriendSystemManager>
{
    const float displayDelay = 2;

    public static readonly EventList<List<FriendInfo>> OnDisplayUserFriends = new();

    /// <summary>A search by display name has found this player.</summary>
    public static readonly EventList<UserAccountInfo> OnSearchingUsersFound = new();

    /// <summary>A search has found nobody; gets the name of the backend's error.</summary>
    public static readonly EventList<string> OnNoPlayfabPlayerFound = new();
    public static readonly EventList<LeaderboardResult> OnGetLeaderboardResult = new();
    public static readonly EventList OnFriendAdded = new();

    /// <summary>A friend was added; gets the text by which they were found.</summary>
    public static readonly EventList<string> OnFriendAddedViewUpdate = new();
    public static readonly EventList<FriendInfo> OnFriendRemoved = new();

    /// <summary>The player's friends, as they were last read.</summary>
    public List<FriendInfo> _friends { get; private set; } = [];
    public LeaderboardResult? getLeaderboardResult { get; private set; }

    /// <summary>The player whom the last search found.</summary>
    public UserAccountInfo? userAccountInfo { get; private set; }

    public bool IsFriend(string id) => _friends.Exists(friend => friend.FriendPlayFabId == id);

    public void GetFriends() => Backend.Client.GetFriendsList(friends =>
    {
        _friends = friends;
        Run(DisplayLater());
        Scenes.First<ChatGui>(inactive: true).OrNone()?.UpdatePlayerConnectedFriends();
    }, DisplayPlayFabError);

    public void AddFriend(FriendIdType idType, string text) => Backend.Client.AddFriend(idType, text, () =>
    {
        Log.Info("Friend added successfully!");
        GetFriends();
        OnFriendAdded.Raise();
        OnFriendAddedViewUpdate.Raise(text);
    }, DisplayPlayFabError);

    public void RemoveFriend(FriendInfo friend) => Backend.Client.RemoveFriend(friend.FriendPlayFabId, () =>
    {
        _friends.RemoveAll(other => other.FriendPlayFabId == friend.FriendPlayFabId);
        OnFriendRemoved.Raise(friend);
    }, DisplayPlayFabError);

    public void RemoveAddedPlayer(FriendInfo friend)
    {
        RemoveFriend(friend);
        GetFriends();
    }

    public void SetFriendTags(FriendInfo friend, List<string> tags) =>
        Backend.Client.SetFriendTags(friend.FriendPlayFabId, tags, () => friend.Tags = tags, DisplayPlayFabError);

    public void SearchFriends(FriendIdType idType, string text) => Backend.Client.GetAccountInfo(idType, text, account =>
    {
        Log.Info($"Found the player {account.PlayFabId}");
        userAccountInfo = account;
        if (idType == FriendIdType.DisplayName)
            OnSearchingUsersFound.Raise(account);
    }, error =>
    {
        Log.Warning(error.ErrorName);
        OnNoPlayfabPlayerFound.Raise(error.ErrorName);
    });

    public void GetFriendsLeaderboard() => Backend.Client.GetFriendLeaderboard("WavesCleared", 0, 100, result =>
    {
        getLeaderboardResult = result;
        OnGetLeaderboardResult.Raise(result);
    }, DisplayPlayFabError);

    protected override void OnEnable() => FriendUIView.Add_A_Friend.Add(AddFriend);
    protected override void OnDisable() => FriendUIView.Add_A_Friend.Remove(AddFriend);

    /// <summary>The list as it is then: one that was read before a friend came or went would undo that.</summary>
    IEnumerator DisplayLater()
    {
        yield return Wait.RealSeconds(displayDelay);
        OnDisplayUserFriends.Raise(_friends);
        GetFriendsLeaderboard();
    }

    static void DisplayPlayFabError(BackendError error) => Log.Error(error.GenerateErrorReport());
}
