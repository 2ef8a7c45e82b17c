using ZORV_HORDE;
using ZORV_HORDE.Data;

namespace CustomFriendSystem;

/// <summary>A gift is a mail that is added to the friend's list; the friend finds it at the next start.</summary>
public sealed partial class FriendSystemManager
{
    /// <summary>The news that all gifts belong to, in the table of news.</summary>
    const string giftNews = "76112d19-7da1-4726-9802-c68f07377148";

    /// <summary>Told when a gift was sent, and when it couldn't be: both get the friend's id.</summary>
    public static readonly EventList<string> OnGiftSentActionComplete = new(), OnGiftSentActionFailed = new();

    readonly HashSet<string> giftsUnderWay = [];

    static PlayerState Player => PlayerState.Instance;

    /// <summary>Whether the friend may get a gift: once in 24 hours.</summary>
    public bool MayGift(string friendId) => !giftsUnderWay.Contains(friendId) && !Player.sentMutugen.giftedMutugen.Exists(sent =>
        sent.PlayerPlayFabId == friendId && TimeUtlity.CalculateTimeEndCountDown(sent.LastSentTimestamp).Days == 0);

    public void GiftToFirend(FriendInfo friend) => GiftMutgenToFriend(friend.FriendPlayFabId);

    public void GiftMutgenToFriend(string friendId)
    {
        var amount = (int)Player.MetaData!.giftingMutugen;
        giftsUnderWay.Add(friendId);
        Player.GetGiftPlayerMail(friendId, friendData =>
        {
            if (MailsIn(friendData) is { } mails)
                Player.GiftPlayerMutgen(friendId, Json.Write(mails.Append(Gift(amount)), indented: true), _ => Sent(), Fail);
            else
                Fail($"The mail of {friendId} can't be read, and a gift would replace it.");
        }, Fail);

        void Sent()
        {
            giftsUnderWay.Remove(friendId);
            FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.FRIEND_GIFTING, "mutagen_value", $"{amount}");
            UpdateGiftTimers(friendId);
            OnGiftSentActionComplete.Raise(friendId);
        }

        void Fail(string reason)
        {
            giftsUnderWay.Remove(friendId);
            Log.Error(reason);
            OnGiftSentActionFailed.Raise(friendId);
        }
    }

    /// <summary>Who has no mailbox yet has an empty one; none when it can't be read.</summary>
    static List<PlayerDataMailbox>? MailsIn(string friendData)
    {
        try
        {
            var text = Json.Read<UserDataResult>(friendData).Data.GetValueOrDefault("mailbox")?.Value ?? "";
            return Json.ReadOrNone<List<PlayerDataMailbox>>(text) ?? [];
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    static PlayerDataMailbox Gift(int amount) => new()
    {
        NewsId = giftNews,
        Timestamp = TimeUtlity.Now,
        Title = LocaliseUtil.GetTerm("friends/gift/title"),
        Body = new()
        {
            itemDescription = new()
            {
                description = LocaliseUtil.Format("friends/gift/text", Player.ShownName(), amount),
                itemId = "MutagenBoosterUncommon",
            },
        },
    };

    static void UpdateGiftTimers(string friendId)
    {
        var all = Player.sentMutugen.giftedMutugen;
        all.RemoveAll(sent => sent.PlayerPlayFabId == friendId);
        all.Add(new() { PlayerPlayFabId = friendId, LastSentTimestamp = TimeUtlity.Now });
        Player.UpdateGiftedData(Json.Write(all, indented: true), onFailed: reason => Log.Error(reason));
    }
}
