/// <summary>Opens a chest before the player's eyes: the chest, then each thing in it, then all of them together.</summary>
public sealed class ItemOpenView : HubScreen, IChecked
{
    /// <summary>Opens the chest; shows the next item; closes the screen.</summary>
    public Button openBtn = null!, confirmBtn = null!, totalConfirmBtn = null!;

    /// <summary>The chest's opening. Its end must call <see cref="AfterChestOpen"/>.</summary>
    public Timeline chestOpenGlowDirector = null!;

    /// <summary>The entry of one item.</summary>
    public Timeline itemOpenGlowDirector = null!;

    /// <summary>One for each rarity, in this order: common, legendary, uncommon, rare.</summary>
    public List<SceneObject> chestGlowControlAssets = [], itemGlowControlAssets = [];

    /// <summary>The cards, in the same order.</summary>
    public List<Sprite> bgRaritySprites = [];

    /// <summary>Show the chest and the present item, each with its card.</summary>
    public ItemLook chestLook = null!, itemLook = null!;

    /// <summary>Shows the chest's icon again: the part of it that comes off.</summary>
    public Picture? chestLid;

    /// <summary>Takes a tile for all that was shown.</summary>
    public List totalItemsParent = null!;

    /// <summary>Holds the list of all that was shown; off until the end.</summary>
    public SceneObject totalItemsPanel = null!;

    ItemOpenController controller => field ??= new(this);

    public void Check(Mistakes mistakes)
    {
        if (Math.Min(bgRaritySprites.Count, Math.Min(chestGlowControlAssets.Count, itemGlowControlAssets.Count)) < 4)
            mistakes.Add("cards and glows need an entry for each of the four rarities");
        if (chestOpenGlowDirector.OrNone()?.OnEnd.HasListeners != true)
            mistakes.Add(nameof(chestOpenGlowDirector), "nothing hears its end, so the chest would never open");
    }

    /// <param name="items">What the backend gave; a chest stands first, and names what was in it.</param>
    public void SetItemsToShow(List<ItemInstance> items) => controller.Begin(items);

    public override void Back()
    {
        if (totalItemsPanel.ActiveSelf)
            base.Back();
        else
            controller.SkipToTotals();
    }

    public void AfterChestOpen()
    {
        chestOpenGlowDirector.Stop();
        chestOpenGlowDirector.Object.SetActive(false);
        controller.ShowNextItem();
    }

    protected override void OnCreate()
    {
        confirmBtn.OnClick.Add(controller.ShowNextItem);
        totalConfirmBtn.OnClick.Add(HideWidget);
        openBtn.OnClick.Add(() =>
        {
            openBtn.Object.SetActive(false);
            chestOpenGlowDirector.Play();
        });
    }
}

/// <summary>What was shown of one item.</summary>
public sealed record TotalItemOpenData(Sprite? background, Sprite? itemImage, string name);

public sealed class TotalItemTile : Icon
{
    /// <summary>Show the item's card, and its icon on that.</summary>
    public Picture Background = null!, ItemImage = null!;

    /// <summary>Shows what the item is called.</summary>
    public Label? itemName;

    public override void Refresh()
    {
        if (Data is not TotalItemOpenData shown)
            return;
        (Background.Sprite, ItemImage.Sprite, ItemImage.enabled) = (shown.background, shown.itemImage, shown.itemImage != null);
        itemName.OrNone()?.Text = shown.name;
    }
}
