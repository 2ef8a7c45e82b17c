using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The challenges, and what they pay. Their ids are the names of the events that advance them.</summary>
public sealed class ChallengeDesign
{
    /// <summary>How many daily challenges are set at a time; the others take their turn.</summary>
    public int dailyShown;

    /// <summary>How many weekly challenges are set at a time; the others take their turn.</summary>
    public int weeklyShown;

    /// <summary>All that a day may ask for, in the order of their turns.</summary>
    public List<Challenge> daily = [];

    /// <summary>All that a week may ask for, in the order of their turns.</summary>
    public List<Challenge> weekly = [];

    /// <summary>The steps of the daily rewards: each claimed challenge pays the next one.</summary>
    public List<Reward> dailyRewards = [];

    /// <summary>The steps of the weekly rewards: each claimed challenge pays the next one.</summary>
    public List<Reward> weeklyRewards = [];

    /// <summary>Challenges that never end: each time one is done it gets harder. Only the first five count.</summary>
    public List<Campaign> campaign = [];
}
