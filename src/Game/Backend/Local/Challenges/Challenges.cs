using ZORV_HORDE.Data.ShopDataModels;

/// <summary>A player's challenges: set anew each day and week, advanced by what the player does.</summary>
public static class Challenges
{
    // The game writes the first two back under the same keys when a reward is claimed.
    const string Daily = "userDailyEvents";
    const string Weekly = "userWeeklyEvents";

    static ChallengeDesign Design => DesignTable.Get<ChallengeDesign>("Challenges");

    /// <summary>
    /// Counts an event for every challenge it advances. The answer is the campaign challenge that it completed, if any:
    /// the first of the list is done when a value is hit, the others when enough has come together.
    /// </summary>
    public static Campaign? Advance(UserChallenges challenges, string id, int value)
    {
        foreach (var challenge in challenges.userDailyEvents.Concat(challenges.userWeeklyEvents))
            if (challenge.id == id)
                challenge.progress += value;
        var place = challenges.userCampaignEvents.FindIndex(campaign => campaign.id == id);
        return place is >= 0 and < 5 && Complete(challenges.userCampaignEvents[place], place, value)
            ? challenges.userCampaignEvents[place]
            : null;
    }

    /// <summary>The tier that its last completion paid: the one that the player was promised, not the one it rose to.</summary>
    public static int TierPaid(Campaign campaign) => campaign.tier - (campaign.tierUpgraded ? 1 : 0);

    /// <summary>The ids of the rewards of a tier; one beyond the rarities takes the last of them.</summary>
    public static IEnumerable<string> RewardsOf(List<string> stems, List<string> rarities, int tier) =>
        stems.Select(stem => stem + rarities[Math.Min(tier, rarities.Count - 1)]);

    static bool Complete(Campaign campaign, int place, int value)
    {
        if (place > 0)
            campaign.progress += value;
        if (place == 0 ? value != campaign.condition : campaign.progress < campaign.condition)
            return false;
        campaign.progress = place == 0 ? campaign.condition : 0;
        campaign.completion++;
        campaign.tierUpgraded = place < 2 || campaign.tierUpgrade > 0 && campaign.completion % campaign.tierUpgrade == 0;
        if (campaign.tierUpgraded)
            campaign.tier++;
        campaign.condition += campaign.addition;
        return campaign.completed = true;
    }

    internal static UserChallenges Of(Profile player, string titleId, DateTime now)
    {
        Renew(player, titleId, now);
        var (daily, weekly) = (player.Read<List<Challenge>>(Daily) ?? [], player.Read<List<Challenge>>(Weekly) ?? []);
        return new()
        {
            userDailyEvents = daily,
            userWeeklyEvents = weekly,
            userDailyRewards = Ladder(Design.dailyRewards, player.DailyRewards, daily),
            userWeeklyRewards = Ladder(Design.weeklyRewards, player.WeeklyRewards, weekly),
            userCampaignEvents = player.Campaign,
        };
    }

    /// <summary>Answers whether any challenge counts the event. Else the profile is as it was, and needs no trip to the disk.</summary>
    internal static bool Advance(Profile player, string titleId, string eventName, int value, DateTime now)
    {
        var (challenges, id) = (Of(player, titleId, now), Id(titleId, eventName));
        if (Advance(challenges, id, value) is { } completed)
            foreach (var item in RewardsOf(completed.reward, completed.rarity, TierPaid(completed)))
                Goods.Give(player, item, now);
        return Keep(Daily, challenges.userDailyEvents) | Keep(Weekly, challenges.userWeeklyEvents)
            | challenges.userCampaignEvents.Exists(campaign => campaign.id == id);

        bool Keep(string key, List<Challenge> list)
        {
            var isCounted = list.Exists(challenge => challenge.id == id);
            if (isCounted)
                player.Write(key, Json.Write(list), now);
            return isCounted;
        }
    }

    static void Renew(Profile player, string titleId, DateTime now)
    {
        if (player.Day != Period.Day.Start(now))
        {
            (player.Day, player.DailyRewards) = (Period.Day.Start(now), 0);
            var next = Turn(Design.daily, Design.dailyShown, Period.Day.Number(now), titleId);
            player.Write(Daily, Json.Write(next), now);
        }
        if (player.Week != Period.Week.Start(now))
        {
            (player.Week, player.WeeklyRewards) = (Period.Week.Start(now), 0);
            var next = Turn(Design.weekly, Design.weeklyShown, Period.Week.Number(now), titleId);
            player.Write(Weekly, Json.Write(next), now);
        }
        if (player.Campaign.Count == 0)
            player.Campaign = Copy(Design.campaign, campaign => campaign.id = Id(titleId, campaign.id));
    }

    static List<Challenge> Turn(List<Challenge> all, int shown, long number, string titleId) =>
        Copy([.. Enumerable.Range(0, shown).Select(i => all[(int)((number * shown + i) % all.Count)])],
            challenge => challenge.id = Id(titleId, challenge.id));

    /// <summary>The game tells the steps after the challenges that paid them, and may never get to it.</summary>
    static List<Reward> Ladder(List<Reward> steps, int told, List<Challenge> challenges)
    {
        var ladder = Copy(steps, _ => { });
        foreach (var step in ladder.Take(Math.Max(told, challenges.Count(challenge => challenge.rewardClaimed))))
            step.acheived = true;
        return ladder;
    }

    static List<T> Copy<T>(List<T> design, Action<T> change)
    {
        var copy = Json.Read<List<T>>(Json.Write(design));
        copy.ForEach(change);
        return copy;
    }

    public static string Id(string titleId, string eventName) => $"title.{titleId}.{eventName}";
}
