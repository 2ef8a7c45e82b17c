using ZORV_HORDE.Data;

/// <summary>The next step that a unit can take: to be unlocked, or to gain a level.</summary>
/// <param name="Level">That of the unit; 1 for one that is still locked.</param>
/// <param name="Next">None at the table's end, and for a locked unit, which begins with <paramref name="Now"/>.</param>
/// <param name="AccountLevel">From which the step is allowed.</param>
sealed record LevelOffer(string Unit, bool IsOwned, int Level, Stat Now, Stat? Next, int AccountLevel)
{
    public bool IsMaxed => IsOwned && Next is null;
    public int Price => (Next ?? Now).Mutagen_Cost;

    /// <summary>What the player can buy for a unit; none for a unit that the table doesn't know.</summary>
    public static LevelOffer? For(string unit)
    {
        var rows = PlayerState.Instance.MetaData?.playerTroopLevelDatas ?? [];
        var isOwned = PlayerState.Instance.playerUnitLevels.unitLevels.TryGetValue(unit, out var level);
        level = Math.Min(Math.Max(level, 1), rows.Count);
        if (StatsAt(level) is not { } now)
            return null;
        return isOwned
            ? new(unit, true, level, now, StatsAt(level + 1), FirstLevelThat(row => HighestLevel(row.TroopLevel[0], unit) > level))
            : new(unit, false, level, now, null, FirstLevelThat(row => Unlocks(row, unit)));

        Stat? StatsAt(int level) => rows.ElementAtOrDefault(level - 1)?.UnitStats.GetValueOrDefault(unit);
        int FirstLevelThat(Predicate<PlayerTroopLevelData> allows) => rows.FindIndex(allows) + 1;
    }

    static int HighestLevel(TroopLevel caps, string unit) => unit switch
    {
        "Matriarch" => caps.Matriarch_Level,
        "Grunt" => caps.Grunt_Level,
        "Disruptor" => caps.Disruptor_Level,
        "Striker" => caps.Striker_Level,
        "Goliath" => caps.Goliath_Level,
        _ => 0,
    };

    static bool Unlocks(PlayerTroopLevelData row, string unit) => unit switch
    {
        "Matriarch" => row.Matriarch,
        "Grunt" => row.Grunt,
        "Disruptor" => row.Disruptor,
        "Striker" => row.Striker,
        "Goliath" => row.Goliath,
        _ => false,
    };
}
