/// <summary>Goes through what came out of a chest.</summary>
public sealed class ItemOpenController(ItemOpenView view) : BaseController<ItemOpenView>(view)
{
    /// <summary>
    /// Index into the glow lists for an item that names no rarity; it is the same slot that
    /// uncommon uses.
    /// </summary>
    const int glowWithoutRarity = 2;

    readonly List<TotalItemOpenData> totalItems = [];
    Queue<CatalogItem> toShow = [];
    /// <summary>
    /// Starts at 0, so an unknown rarity that comes before any known one gets the common card and
    /// glow.
    /// </summary>
    int glowIndex;

    public void Begin(List<ItemInstance> items)
    {
        toShow = new(items.Select(item => Catalog.Find(item.ItemId)).OfType<CatalogItem>());
        // Ids that the catalog doesn't know were dropped above, so the head of the queue may be a
        // later item. Comparing the ids keeps that item from being shown as the chest.
        if (items is [{ BundleContents.Count: > 0 } chest, ..] && toShow.FirstOrDefault()?.ItemId == chest.ItemId)
            ShowChest(toShow.Dequeue());
        else
            ShowNextItem();
    }

    public void ShowNextItem()
    {
        var director = View.itemOpenGlowDirector;
        director.Stop();
        View.itemGlowControlAssets.ForEach(glow => glow.SetActive(false));
        // Counted before the dequeue: with one item left the director stays on to present it, with
        // none it is hidden and the totals follow.
        director.Object.SetActive(toShow.Count > 0);
        if (!toShow.TryDequeue(out var item))
        {
            // SkipToTotals calls this method until the panel is active, so this line is what ends
            // its loop.
            View.totalItemsPanel.SetActive(true);
            View.totalItemsParent.Items = totalItems;
            return;
        }
        Reveal(item, RarityOf(item)?.ToLowerInvariant(), View.itemLook, View.itemGlowControlAssets);
        director.Play();
    }

    /// <summary>The player wants to be done: he still sees what he has got, all of it together.</summary>
    public void SkipToTotals()
    {
        View.chestOpenGlowDirector.Stop();
        View.chestOpenGlowDirector.Object.SetActive(false);
        while (!View.totalItemsPanel.ActiveSelf)
            ShowNextItem();
    }

    static string? RarityOf(CatalogItem item) => item.Details()?.GetValueOrDefault("rarity");

    void ShowChest(CatalogItem chest)
    {
        View.chestOpenGlowDirector.Object.SetActive(true);
        // Reveal adds the entry that is renamed next, so it has to run first.
        Reveal(chest, RarityOf(chest), View.chestLook, View.chestGlowControlAssets);
        // It stands before what was in it, and is no gain.
        totalItems[^1] = totalItems[^1] with { name = LocaliseUtil.GetTerm("items/reveal/opened") };
        View.chestLid.OrNone()?.Sprite = ItemPictures.Icon(chest);
    }

    /// <summary>A rarity that is none of the four keeps the glow of the one before.</summary>
    void Reveal(CatalogItem item, string? rarity, ItemLook look, List<SceneObject> glows)
    {
        look.Show(item);
        if (rarity is null)
        {
            glows[glowWithoutRarity].SetActive(true);
            // The icon is left null, which makes the item's tile in the totals turn its picture
            // off.
            totalItems.Add(new(View.chestLook.rarityBG.OrNone()?.Sprite, null, item.DisplayName));
            return;
        }
        glowIndex = rarity switch { "common" => 0, "legendary" => 1, "uncommon" => 2, "rare" => 3, _ => glowIndex };
        look.rarityBG.OrNone()?.Sprite = View.bgRaritySprites[glowIndex];
        glows[glowIndex].SetActive(true);
        totalItems.Add(new(View.bgRaritySprites[glowIndex], ItemPictures.Icon(item), item.DisplayName));
    }
}
