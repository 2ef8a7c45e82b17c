/*
 * Checks the tables behind owning and buying: items, stores, challenges, news and what a new
 * player starts with. Run reaches Items, Stores, Challenges, News and Beginner by table name, and
 * the other methods serve these. Items works from its own nodes, since its table is still being
 * read, while the rest look items up through Designs and ItemIds. Beyond the tables, it asks
 * Content whether the pictures, figures and accessory abilities that an item relies on are there.
 */
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>What can be owned, bought and won.</summary>
static partial class TableChecks
{
    /// <summary>
    /// Hunters checks its costs against this list, too. "RM" is not in it and is allowed only in an
    /// item's price.
    /// </summary>
    static readonly string[] currencies = [Goods.Mutagen, Goods.Coins];

    static List<ItemDesign> Designs => DesignTable.Get<List<ItemDesign>>("Items");
    /// <summary>
    /// Lazy, so each lookup goes back to DesignTable for the current items.
    /// </summary>
    static IEnumerable<string> ItemIds => Designs.Select(item => item.id);

    static void Items(Node items)
    {
        var ids = Unique(items, "id");
        // Collected before the loop, so that a pack is recognised whether it stands above or below
        // the one that holds it.
        var packs = items.Items.Where(item => item["contains"].Exists).Select(item => item["id"].Text()).ToList();
        foreach (var item in items.Items)
        {
            Amounts(item["price"], [.. currencies, "RM"]);
            Amounts(item["gives"], currencies);
            foreach (var content in item["contains"].Items)
                if (packs.Contains(content.Text()))
                    content.Problem("a pack can't hold another pack");
                else
                    OneOf("item", content, ids);
            // The total is stored beside its factors and must match them: 30 days at 50 a day need
            // 1500.
            if (item["kind"].Text() == "subscriptions")
                Exactly(item["details"]["totalValue"],
                    item["details"]["totalDays"].Int() * item["details"]["perDayValue"].Int(), "all days together");
            if (item["draws"].Exists)
                Chest(item, items);
            Details(item["kind"].Text(), item["details"]);
            HasPicture(item["id"], ItemPictures.IconKey(item["kind"].Text(), item["id"].Text()));
            // An accessory that names no unit is looked for on the "Alien" figure. A skin without
            // a unit falls back to it here as well, besides the message from Details.
            if (item["kind"].Text() is "accessory" or "skin")
                Worn(item["id"], item["kind"].Text(), item["details"]["unit"].Text("Alien"));
        }
        // These pictures belong to no single item, so the message points at the whole table.
        foreach (var key in ItemPictures.SharedKeys)
            HasPicture(items, key);
    }

    /// <summary>Screens and battle read these as they are written.</summary>
    static void Details(string kind, Node details)
    {
        var rarities = Enum.GetNames<Rarity>();
        // Boosters write the rarity as the enum does, other kinds in lower case, and the
        // comparison minds the case.
        OneOf("rarity", details["rarity"], kind == "booster" ? rarities : rarities.Select(name => name.ToLowerInvariant()));
        // Kinds that are not listed need no further keys.
        string[] needed = kind switch { "skin" => ["unit", "OrderId"], "booster" => ["type", "amount", "turns"], _ => [] };
        foreach (var key in needed.Where(key => !details[key].Exists))
            details.Problem($"a {kind} needs '{key}'");
        if (kind == "skin" && details["unit"].Exists)
            IsUnit(details["unit"].Text(), details["unit"]);
    }

    /// <summary>What is worn is a part of the wearer's figure, at any depth, and an accessory brings an ability, too.</summary>
    static void Worn(Node item, string kind, string figure)
    {
        if (kind == "accessory" && !Content.Has($"AccessoryBuffs/{item.Text()}"))
            item.Problem($"it does nothing: the ability 'AccessoryBuffs/{item.Text()}' is missing");
        if (!Content.Read($"looks/{figure}").Anywhere("optionName").Any(name => name.Text() == item.Text()))
            item.Problem($"nobody would see it: 'looks/{figure}' has no ModelOption of this name");
    }

    static void HasPicture(Node who, string key)
    {
        if (!Content.Has($"{Sprite.Folder}/{key}"))
            who.Problem($"the picture '{Sprite.Folder}/{key}' is missing");
    }

    static void Chest(Node chest, Node items)
    {
        Exactly(chest["uses"], 1, "a chest opens once");
        if (chest["chances"].Entries.Count == 0)
            chest.Problem("a chest needs its chances");
        // Rarities are compared here without regard to case, because Details lets boosters spell
        // theirs differently from other items.
        foreach (var (rarity, chance) in chest["chances"].Entries)
        {
            // A chance of 0 is reported; a rarity that shouldn't be drawn is left out instead.
            Within(chance, 1);
            // Only what can be owned twice is sure to be there at the next draw.
            if (!items.Items.Any(other => other["inChests"].Bool(false)
                && other["details"]["rarity"].Text("").Equals(rarity, StringComparison.OrdinalIgnoreCase)
                && (other["uses"].Exists || other["gives"].Exists)))
                chance.Problem($"no item of rarity '{rarity}' lies in chests");
        }
    }

    static void Stores(Node stores)
    {
        // Goes from the names that Shop knows to the table, so a store missing altogether is
        // found, which the loop below couldn't do.
        foreach (var name in Shop.Stores.Where(name => !stores[name].Exists))
            stores.Problem($"the store {name} is missing");
        foreach (var (name, store) in stores.Entries)
        {
            Within(store["days"], 1);
            foreach (var offer in store["offers"].Items)
            {
                IsItem(offer["item"]);
                // Stops at 99, since 100 would make a priced item free.
                Within(offer["discount"], 0, 99);
                Price(offer, isFree: name == Shop.FreePacks, showsItsOwnDiscount: name is Shop.Accessories or Shop.Boosters);
            }
        }
    }

    static void Price(Node offer, bool isFree, bool showsItsOwnDiscount)
    {
        // An unknown item was already reported by IsItem, and without a price there is nothing to
        // compare.
        if (Designs.Find(item => item.id == offer["item"].Text())?.price is not { } price)
            return;
        // The RM price is tested first, in free stores too. After that, a free store wants every
        // amount at 0 and any other store at least one that isn't; an empty price counts as all 0.
        if (price.GetValueOrDefault("RM") > 0)
            offer["item"].Problem("nothing is sold for money: its RM price must be 0");
        else if (isFree != price.Values.All(amount => amount == 0))
            offer["item"].Problem(isFree ? "this store's offers are free, and it has a price" : "it has no price");
        // Such a tile works the discount out from the rounded price.
        var coins = price.GetValueOrDefault(Goods.Coins);
        // With 250 coins a discount of 10 gives 2500, which divides by 100, and the price is 225.
        // A discount of 15 gives 3750 and would leave 212.5, so it is reported.
        if (showsItsOwnDiscount && coins * offer["discount"].Int(0) % 100 != 0)
            offer["discount"].Problem($"this discount leaves no whole price of {coins}");
    }

    static void Challenges(Node challenges)
    {
        foreach (var kind in (string[])["daily", "weekly", "campaign"])
            Each(challenges[kind].Items, challenge => OneOf("deed", challenge["id"], ChallengeEventName.Counted));
        foreach (var period in (string[])["daily", "weekly"])
        {
            // The keys are put together from the period, such as "dailyShown" and "dailyRewards".
            var (shown, steps) = (challenges[period + "Shown"], challenges[period + "Rewards"]);
            // No more challenges can be shown than there are different ids; Unique reports
            // repeated ids on the way.
            Within(shown, 0, Unique(challenges[period], "id").Count);
            Each(challenges[period].Items, challenge => Within(challenge["condition"], 1));
            // With 4 shown and 3 reward steps, the fourth would have no step to pay it.
            if (shown.Int(0) > steps.Items.Count)
                shown.Problem($"each of them is paid by a step of {steps.Name}, which has {steps.Items.Count}");
            Each(steps.Items, step => Within(step["quantity"], 1));
            Each(steps.Items.SelectMany(step => step["reward"].Items), IsItem);
        }
        foreach (var campaign in challenges["campaign"].Items)
        {
            Each([campaign["condition"], campaign["addition"]], number => Within(number, 1));
            if (campaign["rarity"].Items.Count == 0)
                campaign.Problem("the reward needs at least one rarity");
            // The id looked up is the stem followed by the rarity, and each pair of the two must
            // be an item.
            foreach (var stem in campaign["reward"].Items)
                foreach (var rarity in campaign["rarity"].Items)
                    if (!ItemIds.Contains(stem.Text() + rarity.Text()))
                        stem.Unknown("item", stem.Text() + rarity.Text(), ItemIds);
        }
    }

    static void News(Node news)
    {
        Unique(news, "id");
        // The mailbox finds a mail again by its time.
        Unique(news, "date");
        Each(news.Items, one => IsItem(one["item"]));
    }

    static void Beginner(Node player)
    {
        Amounts(player["balances"], currencies);
        // Amounts sees only the currencies that are written down, so one left out has to be looked
        // for separately.
        foreach (var currency in currencies.Where(currency => !player["balances"][currency].Exists))
            player["balances"].Problem($"{currency} is missing");
        Each(player["items"].Items, IsItem);
        foreach (var (unit, level) in player["units"].Entries)
        {
            IsUnit(unit, level);
            // The upper end is the number of rows in PlayerTroopLevelData.
            Within(level, 1, UnitLevels);
        }
    }

    /// <summary>
    /// An unknown currency is reported by name, and its amount is then not looked at.
    /// </summary>
    static void Amounts(Node byCurrency, string[] valid)
    {
        foreach (var (currency, amount) in byCurrency.Entries)
            if (valid.Contains(currency))
                Within(amount, 0);
            else
                amount.Unknown("currency", currency, valid);
    }

    static void IsItem(Node id) => OneOf("item", id, ItemIds);
}
