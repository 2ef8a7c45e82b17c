using Brisko.Widget;
using Tarnwick;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.UI;
using static HubRun;

public sealed class InventoryTests : IDisposable
{
    readonly HubRun hub = new(items: ["BoosterAPCommon", "BoosterHealthLegendary", "AccessoryNightGoggles", "BossChestUncommon"]);

    static List<InventoryItemTile> Tiles => Scenes.All<InventoryItemTile>();
    static List<string> Listed => Tiles.ConvertAll(tile => tile.itemData!.item.ItemId);
    static List<ItemInstance> Owned => Player.userInventory.data.inventory!.Inventory;
    static ItemPanel Panel => Scenes.First<ItemPanel>()!;
    static ItemOpenView Reveal => Scenes.First<ItemOpenView>()!;

    public void Dispose() => hub.Dispose();

    void Open(string tab)
    {
        hub.Choose("HUD/Inventory");
        hub.Choose("Tabs/" + tab);
    }

    void Pick(string id)
    {
        hub.Run.Click(Tiles[Listed.IndexOf(id)]);
        hub.Settle();
    }

    void Show(params ItemInstance[] items)
    {
        Popups.Open<ItemOpenView>(WidgetName.ITEMOPEN, reveal => reveal.SetItemsToShow([.. items]));
        hub.Settle();
    }

    static int Lit(List<SceneObject> glows) => glows.IndexOf(glows.Single(glow => glow.ActiveSelf));

    [Theory]
    [InlineData("Chests", "BossChestUncommon EncounterChestCommon")]
    [InlineData("Accessories", "AccessoryNightGoggles")]
    [InlineData("Boosters", "BoosterHealthLegendary BoosterAPCommon")]
    [InlineData("All", "BoosterHealthLegendary AccessoryNightGoggles BossChestUncommon BoosterAPCommon EncounterChestCommon")]
    public void A_tab_lists_its_kinds_with_the_rarest_first_and_is_the_one_that_opens_next_time(string tab, string items)
    {
        Open(tab);
        Assert.Equal(items.Split(), Listed);
        hub.Escape();
        Assert.True(Handler.HUDView!.currencyDisplay!.Active && StoreController.Instance!.allEntities[0].Object.Active);
        hub.Choose("HUD/Inventory");
        Assert.Equal(items.Split(), Listed);
    }

    [Fact]
    public void The_panel_follows_the_chosen_tile_and_only_a_chest_has_a_button()
    {
        Open("All");
        Assert.Equal(["1x", "", "1x", "2x", "1x"], Tiles.Select(tile => tile.countPlate.Active ? tile.remainingUses.Text : ""));
        (string, string)[] items = [("BoosterAPCommon", "Adrenaline"), ("BossChestUncommon", "Uncommon boss chest")];
        foreach (var (id, name) in items)
        {
            Pick(id);
            Assert.Equal((name, id.Contains("Chest")), (Panel.look.itemName!.Text, Panel.onClick.Object.Active));
            Assert.Single(Tiles, tile => tile.highlight.Active);
        }
        Pick("BossChestUncommon");
        Assert.True(Panel.defaultText.Active && !Panel.look.Object.Active);
    }

    [Fact]
    public void Keys_lead_from_the_chosen_chest_to_its_button_past_the_nearer_tabs()
    {
        Open("Chests");
        Pick("BossChestUncommon");
        var frame = Tiles[Listed.IndexOf("BossChestUncommon")].Object.Find("Focus")!;
        Assert.True(frame.Active);
        hub.Run.Press(Key.Right);
        hub.Run.Press(Key.Right);
        Assert.Equal((Panel.onClick.Object, false), (Interface.Selected, frame.Active));
    }

    [Fact]
    public void What_is_unknown_or_used_up_is_left_out_and_the_rest_goes_on()
    {
        Owned.Insert(0, new() { ItemId = "Relic", ItemClass = "chest" });
        Owned.Find(item => item.ItemId == "BoosterAPCommon")!.RemainingUses = 0;
        Catalog.Find("BoosterHealthLegendary")!.CustomData = "[not an object";
        Catalog.Find("EncounterChestCommon")!.CustomData = """{ "rarity": "common", "OrderId": 0 }""";
        Open("All");
        Assert.Equal(["EncounterChestCommon", "AccessoryNightGoggles", "BossChestUncommon", "BoosterHealthLegendary"], Listed);
        Assert.Equal("default", Tiles[^1].look.rarityBG!.Sprite!.Name);
    }

    [Theory]
    [InlineData("\"RARE\"", Rarity.Rare)]
    [InlineData("8", Rarity.Rare)]
    [InlineData("\"mythic\"", Rarity.None)]
    public void A_rarity_is_read_in_any_spelling(string written, Rarity rarity)
    {
        Catalog.Find("BoosterAPCommon")!.CustomData = $$"""{ "rarity": {{written}} }""";
        Assert.Equal(rarity, InventoryItemData.Of(new() { ItemId = "BoosterAPCommon" })!.rarity);
    }

    [Fact]
    public void A_chest_opens_with_its_timeline_and_shows_what_the_player_now_has()
    {
        Open("Chests");
        Pick("BossChestUncommon");
        var before = Worth();
        hub.Choose("Item/Use");
        Assert.Equal(2, Lit(Reveal.chestGlowControlAssets));
        hub.Choose("Chest/Open");
        Assert.False(Reveal.itemLook.Object.Active);
        hub.Run.Until(() => Reveal.itemLook.Object.Active, seconds: 2);

        List<string> shown = ["BossChestUncommon"];
        for (var i = 0; i < 3; i++)
        {
            shown.Add(Reveal.itemLook.ItemImage!.Sprite!.Name);
            hub.Choose("Item/Next");
        }
        var all = Scenes.All<TotalItemTile>();
        Assert.Equal(shown, all.Select(tile => tile.ItemImage.Sprite!.Name));
        Assert.Equal("Opened", all[0].itemName!.Text);
        Assert.Equal(before - 1 + shown.Skip(1).Sum(id => id.StartsWith("Mutagen", StringComparison.Ordinal)
            ? int.Parse(Catalog.Find(id)!.DisplayName.Split()[0]) : 1), Worth());
        hub.Choose("Totals/Done");
        Assert.Equal(["EncounterChestCommon"], Listed);

        static int Worth() => Mutagen + Owned.Sum(item => item.RemainingUses ?? 1);
    }

    [Fact]
    public void A_failed_unlock_says_why_and_no_later_screen_opens_a_chest()
    {
        Open("Chests");
        Pick("BossChestUncommon");
        hub.Line.RefuseOnce("UnlockContainerItem");
        hub.Choose("Item/Use");
        Assert.True(Menus.Shows("No connection."));
        hub.Escape();
        Popups.Tell("Anything");
        hub.Settle();
        hub.Escape();
        Assert.Equal(WidgetName.INVENTORY, TopScreen);
        Assert.Single(hub.Line.Asked, "UnlockContainerItem");
        Assert.Contains("BossChestUncommon", Listed);
    }

    [Fact]
    public void An_opened_chest_is_revealed_though_the_inventory_cannot_be_fetched()
    {
        Open("Chests");
        Pick("BossChestUncommon");
        hub.Line.RefuseOnce("GetInventory");
        hub.Choose("Item/Use");
        Assert.Single(hub.Run.TakeErrors());
        Assert.Equal((WidgetName.ITEMOPEN, 2), (TopScreen, Widgets.TotalCount));
    }

    [Fact]
    public void Items_without_a_chest_come_one_by_one_each_in_its_own_glow()
    {
        Show([.. "BoosterAPLegendary Relic Grunt AccessoryNightGoggles".Split().Select(id => new ItemInstance { ItemId = id })]);
        foreach (var glow in (int[])[1, 2, 3])
        {
            Assert.Equal(glow, Lit(Reveal.itemGlowControlAssets));
            hub.Choose("Item/Next");
        }
        Assert.Equal([true, false, true], Scenes.All<TotalItemTile>().Select(tile => tile.ItemImage.enabled));
    }

    [Fact]
    public void A_reveal_of_nothing_can_be_closed()
    {
        Show();
        hub.Choose("Totals/Done");
        Assert.Null(TopScreen);
    }

    [Fact]
    public void The_skins_of_the_chosen_creature_are_listed_once_and_tried_on()
    {
        hub.Give(items: ["GruntEmber", "GruntEmber", "StrikerFrost"]);
        Owned.Reverse();
        var grunt = StoreController.Instance!.allEntities.Find(creature => creature.HasLabel("Grunt"))!;
        FindInteractableObjects.Instance.Select(grunt.Object);
        Templates.Get("screens/inventory/Skins")!.Copy(Scenes.Tagged("Parent")[0]).Get<Widget>()!.Show(false);
        hub.Settle();
        Assert.Equal(["Grunt", "GruntEmber"], Listed);
        Pick("GruntEmber");
        Assert.Equal("Ember Grunt", Panel.look.itemName!.Text);
        Assert.Equal("GruntEmber", grunt.animationConfig!.Skin);
    }
}
