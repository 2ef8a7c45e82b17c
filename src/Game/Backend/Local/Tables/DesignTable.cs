using System.Collections.Frozen;
using ZORV_HORDE.Data;

/// <summary>
/// A table that designers fill: prices, waves, levels, challenges. Its file is named after it, "tables/LevelData".
/// </summary>
public sealed class DesignTable : IAsset<DesignTable>
{
    /// <summary>The tables that the game reads as title data, under these very keys.</summary>
    static readonly FrozenDictionary<string, Type> titleData = new Dictionary<string, Type>
    {
        ["GameplayData"] = typeof(GameplayData),
        ["MutagenUpgrades"] = typeof(Dictionary<string, Dictionary<string, MutagenUpgrade>>),
        ["BuyLimit"] = typeof(PlayerDailyBuyLimit),
        ["WaveXP"] = typeof(List<WaveXP>),
        ["WaveMutagen"] = typeof(List<WaveMutagen>),
        ["XPMetadata"] = typeof(List<Player_XP>),
        ["PlayerTroopLevelData"] = typeof(List<PlayerTroopLevelData>),
        ["GiftingMutgen"] = typeof(int),
        ["PlayerUnitUpgrades"] = typeof(List<UnitUpgrades>),
        ["HumanUnitData"] = typeof(List<HumanUnitData>),
        ["LevelData"] = typeof(List<LevelData>),
    }.ToFrozenDictionary();

    /// <summary>The tables that only the backend reads.</summary>
    static readonly FrozenDictionary<string, Type> own = new Dictionary<string, Type>
    {
        ["Items"] = typeof(List<ItemDesign>),
        ["Stores"] = typeof(Dictionary<string, StoreDesign>),
        ["Challenges"] = typeof(ChallengeDesign),
        ["News"] = typeof(List<NewsDesign>),
        ["NewPlayer"] = typeof(NewPlayer),
    }.ToFrozenDictionary();

    readonly object? value;
    string? json;

    DesignTable(object? value) => this.value = value;

    public static string Folder => "tables";

    public static DesignTable Read(Node file)
    {
        if (titleData.GetValueOrDefault(file.Name) is { } type || own.TryGetValue(file.Name, out type))
        {
            var table = RecordReader.Read(file, type);
            TableChecks.Run(file);
            return new(table);
        }
        file.Unknown("table", file.Name, titleData.Keys.Concat(own.Keys));
        return new(null);
    }

    /// <summary>An empty one when its file can't be read.</summary>
    public static T Get<T>(string name) where T : class, new() => Of(name).value as T ?? new();

    /// <summary>Every table that the game reads, as JSON text, and the latest resets of the challenges.</summary>
    public static Dictionary<string, string> TitleData(DateTime now)
    {
        var all = titleData.Keys.Where(key => Of(key).value != null).ToDictionary(key => key, key => Of(key).Text);
        all["TimeResetDailyEvents"] = $"{Period.Day.Start(now)}";
        all["TimeResetWeeklyEvents"] = $"{Period.Week.Start(now)}";
        return all;
    }

    static DesignTable Of(string name) => Content.Get<DesignTable>($"{Folder}/{name}");

    string Text => json ??= Json.Write(value);
}
