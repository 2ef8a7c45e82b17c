using ZORV_HORDE.Data.ShopDataModels;

/// <summary>
/// Shows an item wherever a screen has one: icon, rarity, words and price, in the parts that its template has. Nothing stays
/// of the item before.
/// </summary>
public sealed class ItemLook : Component
{
    /// <summary>The card in the colour of the rarity.</summary>
    public Picture? rarityBG;

    /// <summary>Shows the item's icon.</summary>
    public Picture? ItemImage;

    /// <summary>Show the item's name, what it does, and its rarity in a word.</summary>
    public Label? itemName, itemDescription, rarityText;

    /// <summary>Show the price, and how much is taken off.</summary>
    public Label? costText, discountText;

    /// <summary>Marks a price in galactocoin.</summary>
    public SceneObject? currencyImage;

    /// <summary>Holds the discount; seen only while there is one.</summary>
    public SceneObject? discountImage;

    /// <summary>An id that the catalog doesn't know gets the default icon.</summary>
    public void Show(string itemId) => Show(Catalog.Find(itemId) ?? new() { ItemId = itemId });

    public void Show(CatalogItem item) => Show(item, Catalog.RarityIn(item.Details()));

    public void Show(CatalogItem item, Rarity rarity, string missingIcon = ItemPictures.DefaultIcon)
    {
        rarityBG.OrNone()?.Sprite = ItemPictures.Card(rarity);
        ItemImage.OrNone()?.Sprite = ItemPictures.Icon(item, missingIcon);
        itemName.OrNone()?.Text = item.DisplayName;
        itemDescription.OrNone()?.Text = item.Description;
        rarityText.OrNone()?.Text = LocaliseUtil.GetTerm($"items/rarity/{rarity}");
        ShowPrice("", isInCoins: false);
        ShowDiscount("");
    }

    public void ShowPrice(string price, bool isInCoins)
    {
        costText.OrNone()?.Text = price;
        currencyImage.OrNone()?.SetActive(isInCoins);
    }

    /// <param name="percent">Empty for none.</param>
    public void ShowDiscount(string percent)
    {
        discountText.OrNone()?.Text = percent == "" ? "" : $"-{percent}%";
        discountImage.OrNone()?.SetActive(percent != "");
    }
}
