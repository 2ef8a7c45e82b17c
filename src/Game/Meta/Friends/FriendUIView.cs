using CustomFriendSystem;
using ZORV_HORDE.Data;

/// <summary>The list of friends, and the search for another.</summary>
public sealed class FriendUIView : Component
{
    public static readonly EventList<FriendIdType, string> Add_A_Friend = new();

    /// <summary>Takes the name or text to look for.</summary>
    public InputField searchField = null!;

    /// <summary>Starts the search.</summary>
    public Button searchNow = null!;

    /// <summary>Which field of an account the text names. Only a search by display name shows whom it found.</summary>
    public FriendIdType searchingFriendType = FriendIdType.DisplayName;

    /// <summary>The template of the row of a player who was found.</summary>
    public SearchedFriends searchingFriends = null!;

    /// <summary>The template of a friend's row.</summary>
    public FriendObject addedFriends = null!;

    /// <summary>Where the rows go: those of the players who were found, and those of the friends.</summary>
    public SceneObject searchingFriendsTransform = null!, addedFriendsTransform = null!;

    /// <summary>Says why the list is empty.</summary>
    public Localize? emptyNote;

    readonly Listening listening = new();
    string searchingPlayer = "";
    SceneObject? spawnedFriendObject;

    public void AddFriend() => Add_A_Friend.Raise(searchingFriendType, searchingPlayer);

    protected override void OnEnable()
    {
        listening.Add(searchNow.OnClick, SearchNow);
        listening.Add(searchField.OnEnter, _ => SearchNow());
        listening.Add(FriendSystemManager.OnDisplayUserFriends, FriendsListUpdated);
        listening.Add(FriendSystemManager.OnSearchingUsersFound, SearchedFriends);
        listening.Add(FriendSystemManager.OnNoPlayfabPlayerFound, NoPlayerFoundOnPlayfab);
        // Each time: a list that came while the chat was open found nobody here.
        FriendSystemManager.Instance.GetFriends();
    }

    protected override void OnDisable() => listening.End();

    void SearchNow()
    {
        if (searchField.Text.Trim() == "")
        {
            Log.Warning("Unable to search field empty");
            return;
        }
        spawnedFriendObject.OrNone()?.Destroy();
        (searchingPlayer, searchField.Text) = (searchField.Text.Trim(), "");
        FriendSystemManager.Instance.SearchFriends(searchingFriendType, searchingPlayer);
    }

    void SearchedFriends(UserAccountInfo account)
    {
        spawnedFriendObject.OrNone()?.Destroy();
        spawnedFriendObject = searchingFriends.Object.Copy(searchingFriendsTransform);
        spawnedFriendObject.Get<SearchedFriends>()!.Show(account);
    }

    void NoPlayerFoundOnPlayfab(string error) => Above<SocialFeatureViewController>()!.ShowMessage(
        error == nameof(BackendError.AccountNotFound)
            ? LocaliseUtil.Format("friends/search/nobody", searchingPlayer)
            : LocaliseUtil.Format("friends/search/failed", error));

    void FriendsListUpdated(List<FriendInfo> friends)
    {
        // One that the player has yet to answer stays.
        if (spawnedFriendObject.OrNone()?.Get<SearchedFriends>().OrNone() is { userBtn.Interactable: false })
            spawnedFriendObject!.Destroy();
        var shown = addedFriendsTransform.AllBelow<FriendObject>().ConvertAll(row => row.FriendId);
        foreach (var friend in friends.Where(friend => !shown.Contains(friend.FriendPlayFabId)))
            addedFriends.Object.Copy(addedFriendsTransform).Get<FriendObject>()!.Show(friend);
        emptyNote.OrNone()?.Term = "friends/none";
        emptyNote.OrNone()?.Object.SetActive(friends.Count == 0);
    }
}
