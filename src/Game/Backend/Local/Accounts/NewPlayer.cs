/// <summary>What a player starts with.</summary>
public sealed class NewPlayer
{
    /// <summary>By currency; both must be named.</summary>
    public Dictionary<string, int> balances = [];

    /// <summary>The ids of what lies in the first inventory.</summary>
    public List<string> items = [];

    /// <summary>The units that are there from the beginning, with their levels.</summary>
    public Dictionary<string, int> units = [];

    internal void Begin(Profile player, DateTime now)
    {
        (player.Joined, player.Balances) = (now, new(balances));
        foreach (var item in items)
            Goods.Give(player, item, now);
        player.Write("UnitLevels", Json.Write(units), now);
    }
}
