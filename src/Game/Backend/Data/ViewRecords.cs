/*
 * Copies the values of a challenge once, at construction, so progress made or a reward claimed
 * later shows only in a row built anew.
 */
using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.Data;

/// <summary>A daily or weekly challenge as its screen lists it.</summary>
public sealed class ChallengesItemData(Challenge challenge)
{
    public string id = challenge.id;
    public string title = challenge.title;
    public int condition = challenge.condition;
    public int points = challenge.points;
    public int progress = challenge.progress;
    public string type = challenge.type;
    public bool rewardClaimed = challenge.rewardClaimed;
    /// <summary>
    /// On the right stands the constructor's parameter, not the field; the challenge stays at hand
    /// beside the values copied from it.
    /// </summary>
    public Challenge challenge = challenge;
}

/// <summary>A campaign challenge as its screen lists it.</summary>
public sealed class CampaignItemData(Campaign campaign)
{
    public string id = campaign.id;
    public string title = campaign.title;
    public int condition = campaign.condition;
    public int progress = campaign.progress;
    /// <summary>
    /// Takes the list that the campaign hands out, without copying its entries.
    /// </summary>
    public List<string> reward = campaign.reward;
    public string rewardDescription = campaign.rewardDescription;
    public List<string> rarity = campaign.rarity;
    public int tier = campaign.tier;
}
