using ZORV_HORDE.Data;

/// <summary>Reads the player's daily purchases from the backend's answer.</summary>
public sealed class PlayerBuyLimitResponse(string result)
{
    public PlayerDailyBuyLimit userBuyLimit = Json.Read<PlayerDailyBuyLimit>(result);
}

/// <summary>Reads the player's monthly purchases from the backend's answer.</summary>
public sealed class PlayerMonthlyLimitResponse(string result)
{
    public PlayerMonthlyBuyLimit monthlyBuyLimit = Json.Read<PlayerMonthlyBuyLimit>(result);
}
