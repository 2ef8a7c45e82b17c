using Brisko.Widget;
using Game.Abilities;
using static Brood;
using static HubRun;

public sealed class AbilityMenuTests
{
    static AbilityDescriptionView Panel => Menu.descriptionView;
    static AbilityItem Reflexes => Menu.ActiveAbilites[0];

    [Theory]
    [InlineData(0, 1, 0, "40", "Level 1 Dodge +5%", "Mutagen cost:\n40", "Unlock")]
    [InlineData(1, 1, 0, "180", "Level 1 Dodge +5% Level 2 Dodge +10%", "Mutagen cost:\n180", "Not enough mutagen")]
    [InlineData(1, 3, 130, "180", "Level 1 Dodge +5% Level 2 Dodge +10%", "Level requirements not met", "UPGRADE AT UNIT LEVEL 4")]
    [InlineData(1, 4, 130, "180", "Level 1 Dodge +5% Level 2 Dodge +10%", "Mutagen cost:\n180", "Upgrade")]
    [InlineData(3, 9, 900, "360", "Level 3 Dodge +15%", "Maxed Out", "REACHED MAX LEVEL")]
    public void Tile_and_panel_tell_how_far_an_ability_has_come(int bought, int unitLevel, int mutagen, string price,
        string columns, string cost, string button)
    {
        using var hub = new HubRun(Second, mutagen);
        Levels["Grunt"] = unitLevel;
        if (bought > 0)
            Player.UserMutagenUpgrades.Add(new() { id = "GruntQuickReflexes", isActive = true, currentLevel = bought - 1 });
        hub.Grow("Grunt");
        Assert.Equal(($"{bought}", price, bought == 0), (Reflexes.LevelNo.Text, Reflexes.price.Text, Reflexes.Lock.Active));
        Assert.Equal((bought == 1 && mutagen > 0, bought == 3), (Reflexes.UpgradeBadge.Active, Reflexes.FullyUpgraded));
        Assert.Equal(!Reflexes.FullyUpgraded, Reflexes.PriceTag!.Active);
        Assert.NotNull(Reflexes.PortraitImage.Sprite);

        hub.Choose("Tiles/First");
        var shown = Panel.Object.Children.Single(part => part.Name == "Columns").AllBelow<Label>();
        Assert.Equal(columns, string.Join(' ', shown.Select(label => label.Text)));
        Assert.Equal((cost, button), (Panel.unlockRequirementsText.Text, Panel.upgradeButtonText.Text));
        Assert.Equal(button is "Unlock" or "Upgrade", Panel.upgradeButton.Interactable);
        Assert.False(LevelPanel.unitUpgradeGO.Active);
    }

    [Theory]
    [InlineData(null, "1", 10)]
    [InlineData("SubVirtualCurrency", "0", 50)]
    public void After_either_answer_the_panel_is_open_on_the_same_ability(string? failing, string level, int left)
    {
        using var hub = new HubRun(Second);
        hub.Grow("Grunt");
        hub.Choose("Tiles/Second");
        var isTold = false;
        Panel.OnAbilityUpdatedEvent.Add(() => isTold = true);
        if (failing is not null)
            hub.Line.RefuseOnce(failing);
        hub.Choose("Ability/Buy");

        Assert.Equal((WidgetName.HIVE, level, left), (TopScreen, Menu.ActiveAbilites[1].LevelNo.Text, Mutagen));
        Assert.True(Panel.abilityName.OrNone() is { Text: "Thick hide", Object.Active: true });
        Assert.Equal((failing is null, failing is null), (isTold, Panel.nextLevelText.Object.Active));
        Assert.Equal(failing is not null, hub.Run.TakeErrors().Contains("Failed to upgrade player ability"));
    }

    [Fact]
    public void A_locked_unit_is_sold_no_ability()
    {
        using var hub = new HubRun(Second, mutagen: 500);
        hub.Grow("Goliath");
        hub.Choose("Tiles/First");
        Assert.Equal(["Unit not unlocked before ability"], hub.Run.TakeErrors());
        Assert.True(Panel.defaultText.Active && !Panel.upgradeButton.IsUsable);
        hub.Choose("Tiles/Creature");
        Assert.True(LevelPanel.unitUpgradeGO.Active && !Panel.Object.Active);
    }

    [Fact]
    public void Only_as_many_tiles_and_branches_are_shown_as_there_are_upgrades()
    {
        using var hub = new HubRun(Second);
        hub.Grow("Grunt");
        var (tiles, branches) = (Menu.ActiveAbilites.ToList(), Menu.MainCharacter.HexBranches);
        Assert.Equal([true, true, false], tiles.Select(tile => tile.Object.Active));
        Assert.Equal([true, true, false], branches.Select(branch => branch.Active));

        // Split by type: the third tile and its branch serve as the first passive ones.
        Player.MetaData!.GetMutagenUpgradesByName("Grunt")!["GruntThickHide"].abilityType = AbilityType.Activated;
        (Menu.ActiveAbilites, Menu.PassiveAbilities) = (tiles[..2], tiles[2..]);
        branches.Insert(2, new SceneObject("Unused"));
        Menu.InitAbilies("Grunt");
        Assert.Equal(["Thick hide", "Quick reflexes"], Menu.AllBelow<AbilityItem>().Select(tile => tile.upgradeName.Text));
        Assert.Equal((true, false, true), (branches[0].Active, branches[1].Active, branches[3].Active));
    }

    [Fact]
    public void The_entry_screen_makes_way_for_the_menu_of_the_unit_that_is_picked()
    {
        using var hub = new HubRun(Second);
        hub.Grow("Grunt");
        var screen = new SceneObject("Entry");
        screen.SetActive(false);
        var (entry, tile) = (screen.Add<MutagenMenuCharacter>(), Menu.MainCharacter.Object.Copy(screen).Get<CharacterItem>()!);
        (entry.characters, entry.entityInfos, entry.MutagenAbilities) = ([tile], [new() { Entity = Store.allEntities[0] }], Menu);
        screen.SetActive(true);
        tile.SelectButton.OnClick.Raise();
        Assert.Equal((false, "MatriarchThickHide"), (screen.Active, Reflexes.MutagenUpgrade!.id));
    }

    [Fact]
    public void The_popup_sells_a_level_that_can_be_paid_and_the_tiles_follow()
    {
        using var hub = new HubRun(Second);
        hub.Grow("Grunt");
        var holder = new SceneObject("Popup");
        holder.SetActive(false);
        var popup = Menu.confirmationPopUp = holder.Add<ConfirmationPopUp>();
        (popup.AbilityName, popup.Price, popup.Description) = (Part<Label>(), Part<Label>(), Part<Label>());
        (popup.Confirm, popup.Cancel) = (Part<Button>(), Part<Button>());
        hub.Choose("Bar/Skins");
        hub.Choose("Bar/Abilities");

        popup.UpdateConent(null, Reflexes.MutagenUpgrade!);
        Assert.Equal(("40", "+5% dodge.", true), (popup.Price.Text, popup.Description.Text, popup.Confirm.Interactable));
        popup.Confirm.Click();
        hub.Settle();
        popup.UpdateConent(Reflexes.UserMutagen, Reflexes.MutagenUpgrade!);
        Assert.Equal(("1", "180", false), (Reflexes.LevelNo.Text, popup.Price.Text, popup.Confirm.Interactable));

        T Part<T>() where T : Component, new() => new SceneObject("Part", holder).Add<T>();
    }

    [Fact]
    public void The_notice_of_an_empty_wallet_goes_after_two_seconds()
    {
        using var run = new TestRun();
        var notice = new SceneObject("Notice").Add<OutOfMutagen>();
        notice.NotEnoughMutagen = new SceneObject("Text").Add<Label>();
        notice.OutOfMutagenMethod();
        run.Seconds(1.9f);
        Assert.True(Menus.Shows("Out Of Mutagen"));
        run.Seconds(0.2f);
        Assert.False(Menus.Shows("Out Of Mutagen"));
    }
}
