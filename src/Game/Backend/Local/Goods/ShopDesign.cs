using ZORV_HORDE.Data;

/// <summary>Something that a player can own, buy or win.</summary>
public sealed class ItemDesign
{
    /// <summary>How stores, rewards and saved profiles name it; never change one that players own.</summary>
    public string id = "";

    /// <summary>chest, booster, accessory, skin, mutagen, gcpacks, subscriptions, dailypackage, monthlypackage.</summary>
    public string kind = "";

    /// <summary>What the player reads as its title.</summary>
    public string name = "";

    /// <summary>What the player reads below the title.</summary>
    public string text = "";

    /// <summary>What screens and battle read: rarity; for a booster also type, amount and turns.</summary>
    public Dictionary<string, string> details = [];

    /// <summary>The list price by currency, GC or MT; RM is real money in cents.</summary>
    public Dictionary<string, int> price = [];

    /// <summary>IAP marks what the device's own store would sell.</summary>
    public List<string> tags = [];

    /// <summary>Used up after that many times; 0 lasts for ever.</summary>
    public int uses;

    /// <summary>The items that a pack turns into once it is owned.</summary>
    public List<string> contains = [];

    /// <summary>What a pack adds to the balances once it is owned, by currency.</summary>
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

    /// <param name="discount">Percent off, for the tiles of single offers: they show only what the catalog names.</param>
    public CatalogItem Listed(int discount) => new()
    {
        ItemId = id,
        ItemClass = kind,
        DisplayName = name,
        Description = text,
        CustomData = discount > 0 ? Json.Write(new Dictionary<string, string>(details) { ["disc"] = $"{discount}" })
            : details.Count > 0 ? Json.Write(details) : "",
        Tags = [.. tags],
        VirtualCurrencyPrices = price.ToDictionary(entry => entry.Key, entry => (uint)entry.Value),
    };
}

/// <summary>One store of the shop.</summary>
public sealed class StoreDesign
{
    /// <summary>How many offers stand in it at a time; the others take their turn. 0 shows all.</summary>
    public int show;

    /// <summary>After how many days the next offers take their turn.</summary>
    public int days = 1;

    /// <summary>The offers of the store, in the order in which they take their turn.</summary>
    public List<OfferDesign> offers = [];
}

public sealed class OfferDesign
{
    /// <summary>The id of what is sold.</summary>
    public string item = "";

    /// <summary>Percent off the list price.</summary>
    public int discount;
}

/// <summary>A piece of news that every player finds in the mailbox.</summary>
public sealed class NewsDesign
{
    /// <summary>By this a mailbox remembers what was read and collected.</summary>
    public string id = "";

    /// <summary>The day that the mail shows, such as 2025-03-31. Who joins later gets it on that later day.</summary>
    public DateTime date;

    /// <summary>The line in the list of mails.</summary>
    public string title = "";

    /// <summary>What the opened mail says.</summary>
    public string text = "";

    /// <summary>The id of the item that comes with the mail; collecting it pays mutagen.</summary>
    public string item = "";

    public TitleNewsItem Told(DateTime earliest) => new()
    {
        NewsId = id,
        Timestamp = date > earliest ? date : earliest,
        Title = title,
        Body = Json.Write(new MailboxBody { itemDescription = new() { description = text, itemId = item } }),
    };
}
