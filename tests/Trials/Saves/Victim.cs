using Tarnwick.Saving;
using ZORV_HORDE.Data;
using static WaveRun;

/// <summary>
/// A process that continues the wave battle of a user folder, says what it finds, and then saves and buys until it is killed,
/// with a line for each thing that the game has called done.
/// </summary>
static class Victim
{
    const int riches = 1_000_000;

    static List<MutagenUpgrade> Upgrades =>
        [.. Player.MetaData!.Metadata.mutagenUpgrades!.Values.SelectMany(unit => unit.Values)];

    static List<ItemInstance> Boosters =>
        Player.userInventory.data.inventory!.Inventory.FindAll(item => item.ItemClass == "booster");

    static int LevelsOf(MutagenUpgrade upgrade) =>
        Player.UserMutagenUpgrades.Find(own => own.id == upgrade.id)?.currentLevel + 1 ?? 0;

    static CatalogItem Listed(string id) => Player.userCatalogItems.totalCatalogItems.Single(item => item.ItemId == id);

    public static void Live(string userFolder)
    {
        Log.ConsoleFrom = LogKind.Error;
        var isNew = !Directory.Exists(userFolder);
        var battle = new WaveRun(inHub: isNew ? Enrich : null, userFolder: userFolder);
        var run = battle.Enter(isNew ? "Saved/New" : "Saved/Continue").Run;
        Report();

        // As with a window: other threads write, slot and profile at the same time.
        Loop.Draw = () => { };
        // Nobody reads on when the trial itself has been ended.
        for (var rounds = 0; rounds < 1000; rounds++)
        {
            var waiting = 2;
            Save(() => Say("saved", ref waiting));
            BuyBooster(() => Say("booster", ref waiting));
            if (Upgrades.Find(upgrade => LevelsOf(upgrade) < upgrade.effects.Count) is { } next)
            {
                waiting++;
                Player.UpdateUserMutagenUpgrade(next, () => Say("upgrade", ref waiting));
            }
            run.UntilBack(() => waiting == 0);
        }
    }

    static void Enrich()
    {
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("GC", riches, null);
        NetworkManager.Instance.NetworkService.AddVirtualCurrency("MT", riches, null);
    }

    /// <summary>Saves, boosters, upgrades; and coins and mutagen as they would be if all were given back.</summary>
    static void Report() => Console.WriteLine(string.Join(' ', "found", BiomassManager.Instance.globalBiomass.Value,
        Boosters.Sum(Bought), Upgrades.Sum(LevelsOf),
        Player.GlactoCoin.data.Value + Boosters.Sum(item => Bought(item) * Listed(item.ItemId).VirtualCurrencyPrices["GC"]),
        Player.Mutagen.data.Value + Upgrades.Sum(upgrade => upgrade.effects.Take(LevelsOf(upgrade)).Sum(level => level.cost))));

    /// <summary>One use each.</summary>
    static int Bought(ItemInstance booster) => booster.RemainingUses ?? 0;

    /// <summary>The biomass counts the saves.</summary>
    static void Save(Action done)
    {
        BiomassManager.Instance.globalBiomass.Value++;
        SaveManager.onSaveSuccessful.Clear();
        SaveManager.onSaveSuccessful.Add(done);
        SaveManager.SaveGame().Forget();
    }

    static void BuyBooster(Action done)
    {
        var offer = Player.userItemStore.itemStoreItems.ItemStoreBooster[0];
        Player.StartPurchaseRequest(new(Listed(offer.ItemId), offer.VirtualCurrencyPrices, "BoosterStore", offer),
            _ => done(), null);
    }

    static void Say(string deed, ref int waiting)
    {
        Console.WriteLine(deed);
        waiting--;
    }
}
