using Brisko.Widget;
using Tarnwick;
using ZORV_HORDE.UI;
using Stat = Game.Abilities.Effects.StatModEffect.Stat;

public sealed class BattleItemTests : IDisposable
{
    readonly WaveMap map = new();

    static Entity Queen => LifeformManager.Instance.Matriarch!;
    static List<ItemInstance> Owned => PlayerState.Instance.userInventory.data.inventory!.Inventory;
    static BoosterManager Boosters => Scenes.First<BoosterManager>()!;
    static AccessoryManager Accessories => Scenes.First<AccessoryManager>()!;
    static Toggle Switch => Scenes.First<InGameInventory>(inactive: true)!.Below<Toggle>(inactive: true)!;
    static bool IsOpen => Scenes.First<InGameInventoryView>().Alive();

    TestRun Run => map.Run;

    public void Dispose() => map.Dispose();

    static int Uses(string id) => Owned.Find(item => item.ItemId == id)?.RemainingUses ?? 0;

    void Give(params List<string> items)
    {
        PlayerState.Instance.GrantItem(items);
        Run.Seconds(0.5f);
    }

    void Use(string id)
    {
        if (!IsOpen)
            Run.Choose("Button/Switch");
        Run.Choose(id.StartsWith("Booster", StringComparison.Ordinal) ? "Tabs/Boosters" : "Tabs/Items");
        Run.Click(Scenes.All<InventoryItemTile>().First(tile => tile.itemData!.item.ItemId == id));
        Run.Choose("Item/Use");
    }

    Entity Hatch(string kind)
    {
        var unit = InstantiateWrapper.Instantiate(Templates.Get($"units/{kind}")!.Get<Entity>()!,
            new(2, 0, 2), Quaternion.Identity);
        unit.OnSpawn();
        Run.Seconds(0.5f);
        return unit;
    }

    [Fact]
    public void A_controller_comes_from_each_booster_to_its_button_and_not_to_the_cross()
    {
        Give([.. "AP Armour AttackAction Health Biomass".Split().Select(stat => $"Booster{stat}Common")]);
        Run.Choose("Button/Switch");
        foreach (var tile in Scenes.All<InventoryItemTile>())
        {
            tile.Get<Toggle>()!.Select();
            // Whoever presses in a hurry means what was there before.
            Run.Seconds(0.6f);
            Run.Press(Key.PadSouth);
            for (var i = 0; i < 3; i++)
                Run.Press(Key.PadRight);
            Assert.Equal("Use", Interface.Selected!.Name);
        }
    }

    [Theory]
    [InlineData(Stat.AP)]
    [InlineData(Stat.Armour)]
    [InlineData(Stat.AttackAction)]
    [InlineData(Stat.Health)]
    [InlineData(Stat.Biomass)]
    public void Each_booster_does_what_its_text_says_and_replaces_a_commoner_one(Stat stat)
    {
        var (plain, amount, turns) = (Value(), 0, 0);
        List<string> boosters = [.. "Common Uncommon Rare Legendary".Split().Select(rarity => $"Booster{stat}{rarity}")];
        Give(boosters);
        foreach (var id in boosters)
        {
            Use(id);
            var numbers = Catalog.Find(id)!.Description.Split()
                .Where(word => int.TryParse(word, out _)).Select(int.Parse).ToList();
            (amount, turns) = (numbers[0], numbers[1]);
            Assert.Equal(Boosted(), Value());
        }
        Run.Choose("Panel/Close");
        for (var turn = 0; turn < turns; turn++)
        {
            Assert.Equal((Boosted(), false), (Value(), Boosters.LatestOf(stat)!.isExpired));
            map.PlayRound();
        }
        Assert.Equal((plain, true), (Value(), Boosters.LatestOf(stat)!.isExpired));

        float Boosted() => stat == Stat.Biomass ? amount : plain + amount;
        float Value() => stat switch
        {
            Stat.AP => Queen.ap.max.Value,
            Stat.Armour => Queen.armour.data.Value,
            Stat.AttackAction => Queen.attackActions.max.Value,
            Stat.Health => Queen.health.max.Value,
            _ => Queen.biomassConsumeMultiplier,
        };
    }

    [Fact]
    public void A_running_booster_keeps_an_equal_one_unused_also_over_a_load_until_it_ends()
    {
        Give("BoosterAPCommon");
        Use("BoosterAPCommon");
        Assert.True(Menus.Shows("Adrenaline works"));
        Assert.False(InfoNotificationManager.Place!.Value.Overlaps(FreePlace.Of(Scenes.First<InGameInventoryView>()!.panel)));
        Use("BoosterAPCommon");
        Assert.True(Menus.Shows("Only a rarer one replaces it."));
        Assert.Equal((1, false), (Uses("BoosterAPCommon"), Scenes.First<InGameInventoryDescription>()!.onClick.Interactable));
        map.Reload();
        Use("BoosterAPCommon");
        Assert.Equal(1, Uses("BoosterAPCommon"));
        Run.Choose("Panel/Close");
        map.PlayRound();
        Use("BoosterAPCommon");
        Assert.Equal(0, Uses("BoosterAPCommon"));
        Assert.True(Menus.Shows("No boosters."));
    }

    [Fact]
    public void A_booster_is_back_when_the_battle_goes_on_from_before_its_use_and_else_still_works()
    {
        Run.Save();
        Use("BoosterAPCommon");
        Run.Seconds(1);
        map.Load();
        Run.Seconds(1);
        Assert.Equal((1, null), (Uses("BoosterAPCommon"), Boosters.LatestOf(Stat.AP)));

        var points = Queen.ap.max.Value;
        Use("BoosterAPCommon");
        Run.Seconds(1);
        map.Reload();
        Assert.Equal((0, points + 1), (Uses("BoosterAPCommon"), Queen.ap.max.Value));
    }

    [Fact]
    public void A_booster_whose_numbers_are_unreadable_is_not_used_up()
    {
        Catalog.Find("BoosterAPCommon")!.CustomData = """{ "type": "AP", "amount": "40000", "turns": "1" }""";
        Use("BoosterAPCommon");
        Assert.Contains("BoosterAPCommon", Assert.Single(Run.TakeErrors()));
        Assert.Equal((1, null), (Uses("BoosterAPCommon"), Boosters.LatestOf(Stat.AP)));
    }

    [Fact]
    public void The_key_down_leads_from_a_tab_to_the_first_item()
    {
        Give("BossChestCommon", "BossChestUncommon", "BossChestRare");
        Run.Choose("Button/Switch");
        Run.Choose("Tabs/Items");
        Run.Press(Key.Down);
        Assert.Equal(Scenes.All<InventoryItemTile>()[0], Interface.Selected!.Above<InventoryItemTile>());
    }

    [Fact]
    public void A_refused_booster_or_accessory_is_told_in_a_popup_that_closes()
    {
        (InventoryItemData, string)[] cases =
            [(Unowned("BoosterAPRare"), "any more"), (Unowned("AccessoryQueensCrown"), "any more. Try again")];
        foreach (var (item, told) in cases)
        {
            var news = GlobalEventsManager.Instance;
            (item.item.ItemClass == "booster" ? news.onBoosterEquip : news.onAccessoryEquip).Raise(item);
            Queen.uiInfo!.Select();
            Accessories.confirm.Click();
            Run.Seconds(0.5f);
            Assert.True(Menus.Shows(told));
            Run.TakeErrors();
            Run.Choose("Ways/OK");
            Assert.Equal(0, WidgetManager.Instance!.TotalCount);
        }
        Assert.Equal((null, ""), (Boosters.LatestOf(Stat.AP), Queen.entityAccessory!.currentAccessoryName));

        static InventoryItemData Unowned(string id) =>
            InventoryItemData.Of(new() { ItemId = id, ItemClass = Catalog.Find(id)!.ItemClass, RemainingUses = 1 })!;
    }

    [Fact]
    public void An_accessory_waits_for_an_alien_brings_its_ability_and_leaves_with_it_for_another()
    {
        Give("AccessoryNightGoggles");
        Use("AccessoryNightGoggles");
        Assert.False(IsOpen || Switch.IsOn);
        var outline = Queen.Below<HighlighterController>()!;
        Assert.Equal(Accessories.highlightColour, outline.GlowColor);
        Run.Choose("Accessory/Cancel");
        Assert.Empty(outline.overrideColours);

        var sight = Queen.vision!.range.Value;
        Use("AccessoryNightGoggles");
        GlobalEventsManager.Instance.onEntitySelected.Raise(Templates.Get("units/LowGuard")!.Get<Entity>()!);
        Assert.True(Accessories.selectEntity.Active && !Accessories.confirmationPopUp.Active);
        Queen.uiInfo!.Select();
        Run.Choose("Ask/Confirm");
        Assert.Contains(Queen.animationConfig!.ActiveAccessories, worn => worn.optionName == "AccessoryNightGoggles");
        Assert.Equal((sight + 2, 0), (Queen.vision!.range.Value, WidgetManager.Instance!.TotalCount));

        var grunt = Hatch("Grunt");
        Use("AccessoryNightGoggles");
        grunt.uiInfo!.Select();
        Run.Choose("Ask/Confirm");
        Assert.Contains(grunt.animationConfig!.ActiveAccessories, worn => worn.optionName == "AccessoryNightGoggles");
        Assert.DoesNotContain(Queen.animationConfig.ActiveAccessories, worn => worn.optionName == "AccessoryNightGoggles");
        Assert.Equal(sight, Queen.vision.range.Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Escape_keeps_an_accessory_in_the_bag_before_it_opens_the_menu(bool isAsked)
    {
        Give("AccessoryNightGoggles");
        Use("AccessoryNightGoggles");
        if (isAsked)
            Queen.uiInfo!.Select();
        foreach (var isPaused in (bool[])[false, true])
        {
            Run.Press(Key.Escape);
            Run.Seconds(0.5f);
            Assert.Equal((false, isPaused), (Accessories.cancel.Object.Active, InGameMenu.IsMenuActive));
        }
    }

    [Theory]
    [InlineData("Matriarch", "MatriarchIvory")]
    [InlineData("Grunt", "GruntEmber")]
    [InlineData("Disruptor", "DisruptorAbyss")]
    [InlineData("Striker", "StrikerFrost")]
    [InlineData("Goliath", "GoliathMoss")]
    public void A_skin_goes_to_those_who_hatch_later_and_the_plain_one_takes_it_off(string kind, string skin)
    {
        Give(skin);
        Use(skin);
        var unit = kind == "Matriarch" ? Queen : Hatch(kind);
        Assert.Equal(skin, unit.animationConfig!.Skin);
        Use(kind);
        Assert.Equal(kind, unit.animationConfig.Skin);
    }

    [Fact]
    public void The_next_battle_begins_in_the_chosen_skin()
    {
        Run.Save();
        Give("MatriarchIvory");
        Use("MatriarchIvory");
        map.Load();
        Assert.Equal("MatriarchIvory", Queen.animationConfig!.Skin);
    }

    [Fact]
    public void Escape_shows_all_that_was_in_a_chest_then_closes_that_and_the_inventory_and_only_then_opens_the_menu()
    {
        Use("EncounterChestCommon");
        Assert.True(Scenes.First<ItemOpenView>().Alive());
        Run.Press(Key.Escape);
        Run.Seconds(0.5f);
        Assert.True(Scenes.All<TotalItemTile>().Count > 1);
        foreach (var (isOpen, isPaused) in ((bool, bool)[])[(true, false), (false, false), (false, true)])
        {
            Run.Press(Key.Escape);
            Run.Seconds(0.5f);
            Assert.Equal((isOpen, isOpen, isPaused), (IsOpen, Switch.IsOn, InGameMenu.IsMenuActive));
        }
    }

    [Fact]
    public void The_inventory_closes_with_the_turn()
    {
        Run.Choose("Button/Switch");
        map.PlayRound();
        Assert.False(IsOpen || Switch.IsOn);
    }

    [Theory]
    [InlineData(Wave.WaveFlag.HasBoss | Wave.WaveFlag.HasEncounter, "BossChestRare", "a boss")]
    [InlineData(Wave.WaveFlag.HasEncounter, "EncounterChestRare", "an encounter")]
    public void A_won_chest_is_granted_and_flies_to_the_button(Wave.WaveFlag flag, string item, string kind)
    {
        var button = Scenes.First<InventoryChestReceiveVFX>()!.Transform;
        VFXEventManager.OnBossChestGrant.Raise(Queen.Transform.Position, flag, BossChestTypes.Rare);
        var chest = Scenes.First<BossChestCollection>()!.Below<Picture>()!;
        Run.Until(() => button.LocalScale.X > 1, seconds: 1);
        Assert.True(Vector3.Distance(chest.Transform.Position, button.Position) < 1);
        Assert.True(Uses(item) == 1 && Menus.Shows($"Acquired {kind} reward chest."));
        Run.Seconds(0.7f);
        Assert.Equal((false, 1), (chest.Alive(), button.LocalScale.X));
    }
}
