using Brisko.Widget;
using ZORV_HORDE;
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The challenges that never end. The backend pays them; here they are only announced.</summary>
public sealed class CampaignView : HubScreen
{
    /// <summary>Holds the challenges' tiles. Challenges beyond them are neither shown nor announced.</summary>
    public SceneObject container = null!;

    CampaignController controller => field ??= new(this);

    public override void UpdateWidget() => controller.Update();
}

public sealed class CampaignController(CampaignView view) : BaseController<CampaignView>(view)
{
    public override void Update()
    {
        var tiles = View.container.AllBelow<CampaignTile>(inactive: true);
        var shown = PlayerState.Instance.userChallengesData.challenges.userCampaignEvents.Take(tiles.Count).ToList();
        foreach (var (i, tile) in tiles.Index())
            tile.Data = i < shown.Count ? new CampaignItemData(shown[i]) : null;
        Announce(shown.FindAll(campaign => campaign.completed));
    }

    static void Announce(List<Campaign> completed)
    {
        if (completed.Count == 0)
            return;
        foreach (var campaign in completed)
        {
            FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.CAMPAIGN_CHALLENGE, "campaign_name", campaign.title);
            campaign.completed = false;
        }
        NetworkManager.Instance.NetworkService.MarkCompletionsTold();
        Popups.Open<ChallengeRewardView>(WidgetName.CHALLENGESREWARDS, popup => popup.UpdateView(completed));
    }
}
