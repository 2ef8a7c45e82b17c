using QUON.Utils;
using ZORV_HORDE.Data;

namespace CustomFriendSystem;

/// <summary>The player's friends on the backend: the list, the search for more, and gifts.</summary>
public sealed partial class FriendSystemManager : Singleton<FriendSystemManager>
{
    const float displayDelay = 2;

    public static Action<List<FriendInfo>>? OnDisplayUserFriends;

    /// <summary>Only for a search by display name.</summary>
    public static Action<UserAccountInfo>? OnSearchingUsersFound;

    /// <summary>Gets the name of the backend's error.</summary>
    public static Action<string>? OnNoPlayfabPlayerFound;
    public static Action<LeaderboardResult>? OnGetLeaderboardResult;
    public static Action? OnFriendAdded;

    /// <summary>Gets the text by which the friend was added.</summary>
    public static Action<string>? OnFriendAddedViewUpdate;
    public static Action<FriendInfo>? OnFriendRemoved;

    /// <summary>As last read.</summary>
    public List<FriendInfo> _friends { get; private set; } = [];
    public LeaderboardResult? getLeaderboardResult { get; private set; }

    /// <summary>Whom the last search found.</summary>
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
        OnFriendAdded?.Invoke();
        OnFriendAddedViewUpdate?.Invoke(text);
    }, DisplayPlayFabError);

    public void RemoveFriend(FriendInfo friend) => Backend.Client.RemoveFriend(friend.FriendPlayFabId, () =>
    {
        _friends.RemoveAll(other => other.FriendPlayFabId == friend.FriendPlayFabId);
        OnFriendRemoved?.Invoke(friend);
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
            OnSearchingUsersFound?.Invoke(account);
    }, error =>
    {
        Log.Warning(error.ErrorName);
        OnNoPlayfabPlayerFound?.Invoke(error.ErrorName);
    });

    public void GetFriendsLeaderboard() => Backend.Client.GetFriendLeaderboard("WavesCleared", 0, 100, result =>
    {
        getLeaderboardResult = result;
        OnGetLeaderboardResult?.Invoke(result);
    }, DisplayPlayFabError);

    protected override void OnEnable() => FriendUIView.Add_A_Friend += AddFriend;
    protected override void OnDisable() => FriendUIView.Add_A_Friend -= AddFriend;

    /// <summary>The list as it is then: one that was read before a friend came or went would undo that.</summary>
    IEnumerator DisplayLater()
    {
        yield return Wait.RealSeconds(displayDelay);
        OnDisplayUserFriends?.Invoke(_friends);
        GetFriendsLeaderboard();
    }

    static void DisplayPlayFabError(BackendError error) => Log.Error(error.GenerateErrorReport());
}
