using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Tells of rewards, a page for each.</summary>
public sealed class ChallengeRewardView : HubScreen
{
    /// <summary>Show which page of how many it is, what was done, and what it pays.</summary>
    public Label itemNo = null!, points = null!, reward = null!;

    /// <summary>Turn the page, and close all pages, where there are several.</summary>
    public Button collectRewardBtn = null!, collectAllBtn = null!;

    List<(string Deed, string Reward)> itemsToShow = [];
    int count;

    /// <summary>Tells of challenges that are done. Their condition has risen since.</summary>
    public void UpdateView(List<Campaign> completed) => Begin(completed.Select(campaign => (
        LocaliseUtil.Format("challenges/completed", campaign.title, campaign.condition - campaign.addition),
        new CampaignItemData(campaign) { tier = Challenges.TierPaid(campaign) }.RewardText())));

    /// <summary>Tells of steps of the rewards that are reached, and grants them.</summary>
    public void UpdateView(List<Reward> steps)
    {
        var itemIds = steps.SelectMany(step => Enumerable.Repeat(step.reward, step.quantity)).SelectMany(ids => ids);
        PlayerState.Instance.GrantItem([.. itemIds], onError: reason => Log.Error(reason));
        Begin(steps.Select(step =>
            (LocaliseUtil.Format("challenges/earned", step.points), LocaliseUtil.Format("challenges/reward", step.description))));
    }

    protected override void OnCreate()
    {
        collectRewardBtn.OnClick.Add(() => TurnTo(count + 1));
        collectAllBtn.OnClick.Add(HideWidget);
    }

    void Begin(IEnumerable<(string, string)> pages)
    {
        itemsToShow = [.. pages];
        collectAllBtn.Object.SetActive(itemsToShow.Count > 1);
        TurnTo(0);
    }

    void TurnTo(int page)
    {
        if ((count = page) >= itemsToShow.Count)
        {
            HideWidget();
            return;
        }
        itemNo.Text = $"({count + 1}/{itemsToShow.Count})";
        (points.Text, reward.Text) = itemsToShow[count];
    }
}
