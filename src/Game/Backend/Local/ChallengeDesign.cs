using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The challenges, and what they pay. Their ids are the names of the events that advance them.</summary>
public sealed class ChallengeDesign
{
    /// <summary>How many of the daily and the weekly ones are set at a time; the others take their turn.</summary>
    public int dailyShown;
    public int weeklyShown;
    public List<Challenge> daily = [];
    public List<Challenge> weekly = [];
    public List<Reward> dailyRewards = [];
    public List<Reward> weeklyRewards = [];
    public List<Campaign> campaign = [];
}
