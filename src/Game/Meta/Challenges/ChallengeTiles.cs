using ZORV_HORDE.Data;

/// <summary>A daily or weekly challenge: under way, to be claimed, or claimed.</summary>
public sealed class QuestTile : Icon
{
    /// <summary>Show what the challenge is worth, what it asks, and how far it has come.</summary>
    public Label points = null!, title = null!, progress = null!;

    /// <summary>Seen while the challenge can be claimed; before that; and after it.</summary>
    public SceneObject completedGO = null!, statusParent = null!, claimedGO = null!;

    /// <summary>Claims the challenge, on the tab that it stands in.</summary>
    public Button claimButton = null!;

    /// <summary>Fills with the challenge's progress.</summary>
    public Picture? bar;

    public override void Refresh()
    {
        if (Data is not ChallengesItemData task)
            return;
        var canBeClaimed = task.progress >= task.condition && !task.rewardClaimed;
        (points.Text, title.Text, progress.Text) = ($"{task.points}", task.title, $"{task.progress}/{task.condition}");
        bar.OrNone()?.Fill = Math.Min((float)task.progress / Math.Max(task.condition, 1), 1);
        progress.Object.SetActive(!canBeClaimed);
        completedGO.SetActive(canBeClaimed);
        statusParent.SetActive(!task.rewardClaimed);
        claimedGO.SetActive(task.rewardClaimed);
        claimButton.Object.SetActive(canBeClaimed || task.rewardClaimed);
        claimButton.Interactable = canBeClaimed;
    }

    protected override void OnCreate() =>
        claimButton.OnClick.Add(() => Above<TimedChallengesView>().OrNone()?.ClaimChallenge((ChallengesItemData)Data!));
}

/// <summary>A campaign challenge, with what its present tier pays.</summary>
public sealed class CampaignTile : Icon
{
    /// <summary>Show what the challenge asks, how far it has come, and what it pays.</summary>
    public Label title = null!, progress = null!, reward = null!;

    /// <summary>Show the first two items that the challenge pays.</summary>
    public Picture reward1 = null!, reward2 = null!;

    /// <summary>Fills with the challenge's progress.</summary>
    public Picture? bar;

    public override void Refresh()
    {
        Object.SetActive(Data is not null);
        if (Data is not CampaignItemData task)
            return;
        (title.Text, progress.Text) = ($"{task.title} {task.condition}", $"({task.progress}/{task.condition})");
        bar.OrNone()?.Fill = Math.Min((float)task.progress / Math.Max(task.condition, 1), 1);
        reward.Text = task.rarity.Count == 0 ? task.PlainReward() : task.RewardText();
        Show(reward1, task.RewardIds().ElementAtOrDefault(0));
        Show(reward2, task.RewardIds().ElementAtOrDefault(1));
    }

    static void Show(Picture picture, string? itemId)
    {
        picture.Sprite = itemId is not null && Catalog.Find(itemId) is { } item ? ItemPictures.OwnIcon(item) : null;
        picture.Object.SetActive(picture.Sprite is not null);
    }
}

/// <summary>What a campaign challenge pays: items by tier or, without rarities, whatever its description says.</summary>
static class CampaignRewards
{
    public static IEnumerable<string> RewardIds(this CampaignItemData task) =>
        task.rarity.Count == 0 ? [] : Challenges.RewardsOf(task.reward, task.rarity, task.tier);

    public static string PlainReward(this CampaignItemData task) => $"{task.rewardDescription} {task.reward.FirstOrDefault()}";

    public static string RewardText(this CampaignItemData task) => LocaliseUtil.Format("challenges/reward", task.rarity.Count == 0
        ? task.PlainReward()
        : string.Concat(task.RewardIds().Select(id => $"\n{Catalog.Find(id)?.DisplayName}")));
}
