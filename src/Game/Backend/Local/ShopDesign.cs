using ZORV_HORDE.Data;

/// <summary>Something that a player can own, buy or win.</summary>
public sealed class ItemDesign
{
    public string id = "";

    /// <summary>chest, booster, accessory, skin, mutagen, gcpacks, subscriptions, dailypackage, monthlypackage.</summary>
    public string kind = "";
    public string name = "";
    public string text = "";

    /// <summary>What screens and battle read: rarity; for a booster also type, amount and turns.</summary>
    public Dictionary<string, string> details = [];

    /// <summary>The list price by currency, GC or MT; RM is real money in cents.</summary>
    public Dictionary<string, int> price = [];
    public List<string> tags = [];

    /// <summary>Used up after that many times; 0 lasts for ever.</summary>
    public int uses;

    /// <summary>What a pack turns into once it is owned: items, and amounts by currency.</summary>
    public List<string> contains = [];
    public Dictionary<string, int> gives = [];

    /// <summary>For a chest: how many things lie in it.</summary>
    public int draws;

    /// <summary>For a chest: how often a thing of each rarity lies in it, against the other rarities.</summary>
    public Dictionary<string, int> chances = [];

    /// <summary>Whether chests may hold it.</summary>
    public bool inChests;

    public string Rarity => details.GetValueOrDefault("rarity", "");

    /// <summary>A pack is opened while it is handed over; a subscription runs on its own.</summary>
    public bool IsKept => contains.Count == 0 && gives.Count == 0 && kind != "subscriptions";

    public CatalogItem Listed() => new()
    {
        ItemId = id,
        ItemClass = kind,
        DisplayName = name,
        Description = text,
        CustomData = details.Count > 0 ? Json.Write(details) : "",
        Tags = [.. tags],
        VirtualCurrencyPrices = price.ToDictionary(entry => entry.Key, entry => (uint)entry.Value),
    };
}

/// <summary>One store of the shop.</summary>
public sealed class StoreDesign
{
    /// <summary>How many offers stand in it at a time; the others take their turn. 0 shows all.</summary>
    public int show;

    /// <summary>After how many days the next ones take their turn.</summary>
    public int days = 1;
    public List<OfferDesign> offers = [];
}

public sealed class OfferDesign
{
    public string item = "";

    /// <summary>Percent off the list price.</summary>
    public int discount;
}

/// <summary>A piece of news that every player finds in the mailbox.</summary>
public sealed class NewsDesign
{
    public string id = "";
    public DateTime date;
    public string title = "";
    public string text = "";

    /// <summary>What comes with it; collecting it pays mutagen.</summary>
    public string item = "";

    public TitleNewsItem Told() => new()
    {
        NewsId = id,
        Timestamp = date,
        Title = title,
        Body = Json.Write(new MailboxBody { itemDescription = new() { description = text, itemId = item } }),
    };
}
