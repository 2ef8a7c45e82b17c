using System.Security.Cryptography;

/// <summary>The rules of owning: how things are paid, given, used up and unpacked.</summary>
static class Goods
{
    /// <summary>Galactocoin, the currency of the shop.</summary>
    public const string Coins = "GC";
    public const string Mutagen = "MT";

    static List<ItemDesign> Items => DesignTable.Get<List<ItemDesign>>("Items");

    public static CatalogResult Catalog() => new() { Catalog = Items.ConvertAll(item => item.Listed(Shop.DiscountOf(item.id))) };

    public static ItemDesign Find(string id) =>
        Items.Find(item => item.id == id) ?? throw new Refusal($"There is no item '{id}'.");

    /// <summary>Adds to a balance, or takes from it; never below nothing.</summary>
    public static void Add(Profile player, string currency, int amount)
    {
        if (!player.Balances.TryGetValue(currency, out var balance))
            throw new Refusal($"There is no currency '{currency}'.");
        var sum = (long)balance + amount;
        if (sum < 0)
            throw Refusal.Told("too_dear");
        player.Balances[currency] = (int)Math.Min(sum, int.MaxValue);
    }

    public static void Pay(Profile player, string currency, int price)
    {
        if (price < 0)
            throw new Refusal($"{price} is no price.");
        Add(player, currency, -price);
    }

    /// <summary>What lasts for ever is worth having once.</summary>
    public static bool WouldBeSpare(Profile player, ItemDesign item) =>
        item is { IsKept: true, uses: 0 } && player.Items.Exists(owned => owned.ItemId == item.id);

    /// <summary>Gives the player one item. A pack comes first in the answer, then what was in it.</summary>
    public static List<ItemInstance> Give(Profile player, string id, DateTime now)
    {
        var item = Find(id);
        if (item.IsKept)
            return [Keep(player, item, now)];
        foreach (var (currency, amount) in item.gives)
            Add(player, currency, amount);
        var pack = Instance(item, now);
        pack.BundleContents = item.contains.Count > 0 ? [.. item.contains] : null;
        return [pack, .. item.contains.SelectMany(content => Give(player, content, now))];
    }

    /// <summary>Uses an item; the last use takes it away.</summary>
    public static ConsumeResult Use(Profile player, string instanceId, int times)
    {
        var owned = player.Items.Find(item => item.ItemInstanceId == instanceId)
            ?? throw Refusal.Told("gone");
        if (times < 1 || owned.RemainingUses is not { } uses || uses < times)
            throw new Refusal($"{owned.DisplayName} can't be used {times} times.");
        owned.RemainingUses = uses - times;
        if (uses == times)
            player.Items.Remove(owned);
        return new() { ItemInstanceId = instanceId, RemainingUses = uses - times };
    }

    /// <summary>Opens a chest. It comes first in the answer, so that the screen can show it opening.</summary>
    public static UnlockContainerResult Open(Profile player, string id, DateTime now)
    {
        var design = Find(id);
        var chest = player.Items.Find(item => item.ItemId == id) ?? throw Refusal.Told("gone");
        if (design.draws == 0)
            throw new Refusal($"{design.name} can't be opened.");
        Use(player, chest.ItemInstanceId, times: 1);
        var opened = Instance(design, now);
        var found = new List<ItemInstance>();
        for (var i = 0; i < design.draws; i++)
            found.AddRange(Give(player, Draw(player, design).id, now));
        opened.BundleContents = found.ConvertAll(item => item.ItemId);
        return new() { UnlockedItemInstanceId = chest.ItemInstanceId, GrantedItems = [opened, .. found] };
    }

    static ItemDesign Draw(Profile player, ItemDesign chest)
    {
        // Not by the battle's chance: opening a chest must not change how the next fight goes.
        var draw = RandomNumberGenerator.GetInt32(chest.chances.Values.Sum());
        var rarity = chest.chances.First(chance => (draw -= chance.Value) < 0).Key;
        var choices = Items.FindAll(item => item.inChests && item.Rarity.Equals(rarity, StringComparison.OrdinalIgnoreCase)
            && !WouldBeSpare(player, item));
        return choices[RandomNumberGenerator.GetInt32(choices.Count)];
    }

    static ItemInstance Keep(Profile player, ItemDesign item, DateTime now)
    {
        var owned = player.Items.Find(owned => owned.ItemId == item.id && owned.RemainingUses != null);
        if (owned == null)
            player.Items.Add(owned = Instance(item, now));
        else
            owned.RemainingUses += item.uses;
        // The caller gets its own: ours goes on changing.
        return owned with { };
    }

    static ItemInstance Instance(ItemDesign item, DateTime now) => new()
    {
        ItemId = item.id,
        ItemInstanceId = $"{Guid.NewGuid():N}",
        ItemClass = item.kind,
        DisplayName = item.name,
        PurchaseDate = now,
        RemainingUses = item.uses > 0 ? item.uses : null,
    };
}
