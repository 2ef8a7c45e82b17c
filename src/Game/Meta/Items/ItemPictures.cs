/*
 * Turns an item's class and id, or a rarity, into a resource key and loads the picture under that
 * key through ResourceHelper.CachedPng.
 */
using QUON.Utils;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The icons of items, and the cards that they stand on.</summary>
public static class ItemPictures
{
    public const string DefaultIcon = "ItemIcons/default", PackageIcon = "ItemIcons/package/package";

    /// <summary>The pictures that belong to no one item.</summary>
    public static IEnumerable<string> SharedKeys => [DefaultIcon, PackageIcon, .. Enum.GetValues<Rarity>().Select(CardKey)];

    /// <summary>
    /// An item of class "chest" with the id "a1" gives "ItemIcons/chest/a1".
    /// </summary>
    public static string IconKey(string itemClass, string itemId) => $"ItemIcons/{itemClass}/{itemId}";

    public static Sprite? OwnIcon(CatalogItem item) => Load(IconKey(item.ItemClass, item.ItemId));
    /// <summary>
    /// The fallback is loaded only when the item's own picture is null, and the result can still be
    /// null.
    /// </summary>
    public static Sprite? Icon(CatalogItem item, string otherwise = DefaultIcon) => OwnIcon(item) ?? Load(otherwise);
    public static Sprite? Card(Rarity rarity) => Load(CardKey(rarity));
    public static Sprite? Load(string key) => ResourceHelper.CachedPng(key);

    static string CardKey(Rarity rarity) =>
        "Shop/UI/Rarity/" + (rarity == Rarity.None ? "default" : $"{rarity}".ToLowerInvariant());
}
