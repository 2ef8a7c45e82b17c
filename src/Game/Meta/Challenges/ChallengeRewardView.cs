using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Tells of rewards, a page for each.</summary>
public sealed class ChallengeRewardView : HubScreen
{
    /// <summary>Which page of how many, what was done, and what it pays.</summary>
    public Label itemNo = null!, points = null!, reward = null!;

    /// <summary>Turns the page; and closes them all, where there are several.</summary>
    public Button collectRewardBtn = null!, collectAllBtn = null!;

    List<(string Deed, string Reward)> itemsToShow = [];
    int count;

    /// <summary>The condition has risen since; only the first page takes that back.</summary>
    public void UpdateView(List<Campaign> completed) => Begin(completed.Select((campaign, page) => (
        LocaliseUtil.Format("challenges/completed", campaign.title, campaign.condition - (page == 0 ? campaign.addition : 0)),
        new CampaignItemData(campaign) { tier = Challenges.TierPaid(campaign) }.RewardText())));

    /// <summary>These it grants as well.</summary>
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
