/*
 * Times the shop and the inventory in the running hub. OpenColdHub starts the game, signs the
 * player in and unloads the icons; the first figure does this as its preparation, and the iterator
 * does it again for the rest. Those later figures build on one another: the shop stays open for
 * its frame and its pictures, then is closed before the inventory opens.
 */
using Brisko.Widget;
using QUON.Utils;

/// <summary>The inventory and the shop over the hub's room, for a player who has one of everything. Nothing is drawn.</summary>
static class ShopFigures
{
    static readonly string folder = Directory.CreateTempSubdirectory("shop").FullName;

    /// <summary>
    /// Looked up at each use, since a restart of the loop can bring another instance.
    /// </summary>
    static PlayerState Player => PlayerState.Instance;
    static List<CatalogItem> Items => Player.userCatalogItems.totalCatalogItems;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            yield return new("shop: three frames of its first opening, icons unread", TimeSpan.FromMilliseconds(50), () =>
            {
                MainUIHandler.Instance!.ShowShopUIWidget();
                Frames(3);
            }, OpenColdHub) { Runs = 5 };

            OpenColdHub();
            MainUIHandler.Instance!.ShowShopUIWidget();
            // A second of game time lets the opening pass, so that the figure below times a shop
            // at rest.
            Frames(60);
            yield return new("shop: a frame of the hub while it is open", TimeSpan.FromMicroseconds(200), () => Frames(1))
                { MayAllocate = false };

            // A picture shown twice at the same whole height is kept once; at two heights it
            // counts twice. The height serves as both sides when it is painted.
            var icons = Scenes.First<InShopView>()!.AllBelow<Picture>().Where(shown => shown.Sprite is not null)
                .Select(shown => (Sprite: shown.Sprite!, Height: (int)shown.Rect.Size.Y)).Distinct().ToList();
            yield return new($"shop: paint the {icons.Count} pictures of its first page", TimeSpan.FromMilliseconds(50),
                () => icons.ForEach(icon => icon.Sprite.Paint(icon.Height, icon.Height)));

            WidgetManager.Instance!.Top!.Back();
            Player.GrantItem([.. Items.Where(item => item.ItemClass is "booster" or "accessory" or "chest")
                .Select(item => item.ItemId)]);
            MainUIHandler.Instance.ShowInventory();
            Frames(60);
            var inventory = Scenes.First<InventoryView>()!;
            // The tab is chosen before the figure is made, because its name already reads the
            // number of items in that view.
            inventory.AllBelow<Toggle>().Find(tab => tab.Name == "All")!.IsOn = true;
            yield return new($"shop: refill the inventory with all {inventory._allView.list.Count} items, with layout",
                TimeSpan.FromMilliseconds(4), () =>
                {
                    inventory.UpdateWidget();
                    Frames(1);
                });
        }
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Loop.Frame(1 / 60f);
    }

    /// <summary>As after a start: the files are parsed, but nothing of the shop was made from them.</summary>
    static void OpenColdHub()
    {
        // Assigning the folder to itself counts for what the setter does, so it isn't idle; it has
        // to precede the reading ahead.
        Content.Folder = Content.Folder;
        Content.ReadAhead();
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        Scenes.Load(LoadLevel.MenuScene);
        while (!Player.IsInitialized)
            Frames(1);
        Frames(60);
        // Comes after the hub's frames, or icons loaded during them would still be there when the
        // shop opens.
        foreach (var key in Items.Select(item => ItemPictures.IconKey(item.ItemClass, item.ItemId))
            .Concat(ItemPictures.SharedKeys))
            ResourceHelper.UnLoadAsset(key + ".png");
    }
}
