namespace ZORV_HORDE.Data.ShopDataModels;

public sealed class UserChallenges
{
    public List<Challenge> userDailyEvents = [];
    public List<Challenge> userWeeklyEvents = [];
    public List<Reward> userDailyRewards = [];
    public List<Reward> userWeeklyRewards = [];
    public List<Campaign> userCampaignEvents = [];
}

/// <summary>A daily or weekly challenge, done once its progress reaches the condition.</summary>
public sealed class Challenge
{
    public string id = "";
    public string title = "";
    public int condition;
    public int progress;
    public int points;
    public string type = "";
    public bool rewardClaimed;
}

/// <summary>What the player gets for a number of points.</summary>
public sealed class Reward
{
    public List<string> reward = [];
    public string points = "";
    public int quantity;
    public bool acheived;
    public string description = "";
}

/// <summary>A challenge that goes on from tier to tier, each harder and better paid.</summary>
public sealed class Campaign
{
    public string id = "";
    public string title = "";
    public int condition;
    public int progress;

    /// <summary>Item ids without their ending, which <see cref="rarity"/> holds for each tier.</summary>
    public List<string> reward = [];
    public string rewardDescription = "";
    public List<string> rarity = [];
    public string currency = "";
    public float multiplier;
    public int addition;
    public int tierUpgrade;
    public bool accumulative;
    public string type = "";
    public int tier;
    public int completion;
    public bool completed;
    public bool tierUpgraded;
}
