using Brisko.Widget;

/// <summary>The challenges of the day, of the week and of the whole campaign, and the leaderboard, as tabs.</summary>
public sealed class ChallengesView : TabbedScreen
{
    /// <summary>The tabs' pages.</summary>
    public Widget dailyChallengesView = null!, weeklyChallengesView = null!, campaignView = null!, leaderboardView = null!;

    public void ShowDailyEvents(Toggle tab) => Tabs.Show(tab, dailyChallengesView);
    public void ShowWeeklyEvents(Toggle tab) => Tabs.Show(tab, weeklyChallengesView);
    public void ShowCampaign(Toggle tab) => Tabs.Show(tab, campaignView);
    public void ShowLeaderBoard(Toggle tab) => Tabs.Show(tab, leaderboardView);
    public void ShowClans(Toggle tab) => Tabs.Mark(tab);

    public override void HideWidget() => ReturnToHub();
}
