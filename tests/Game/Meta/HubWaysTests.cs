using Brisko.Widget;
using UI.MainMenu;
using static HubRun;

public sealed class HubWaysTests
{
    [Fact]
    public void Every_way_opens_its_screen_and_Escape_gives_the_whole_hub_back()
    {
        using var hub = new HubRun(xp: 1000);
        (string Button, WidgetName Screen)[] ways =
        [
            ("Battle/Open", WidgetName.BATTLE), ("Hive/Open", WidgetName.HIVE), ("Challenges/Open", WidgetName.CHALLENGES),
            ("Store/Open", WidgetName.INSHOP), ("HuntingGrounds/Open", WidgetName.SCAVENGINGHUNT),
            ("HUD/Inventory", WidgetName.INVENTORY), ("Ways/Mail", WidgetName.MAILBOX), ("Ways/Friends", WidgetName.FRIENDS),
            ("Ways/Leaderboard", WidgetName.LEADERBOARD),
        ];
        // The second time round, the kept screens come back as they were left.
        foreach (var (button, screen) in ways.Concat(ways))
        {
            hub.Choose(button);
            Assert.Equal(screen, TopScreen);
            hub.Escape();
            var hud = Handler.HUDView!;
            Assert.True(TopScreen is null && Handler.MainMenuCanvas!.Active && hud.playerName!.Active && hud.currencyDisplay!.Active,
                $"The hub isn't whole after {screen}.");
        }
    }

    [Theory]
    [InlineData("Store/Open", WidgetName.INSHOP)]
    [InlineData("HUD/Inventory", WidgetName.INVENTORY)]
    [InlineData("Ways/Friends", WidgetName.FRIENDS)]
    public void A_double_click_opens_a_screen_and_leaves_it_open(string button, WidgetName screen)
    {
        using var hub = new HubRun(xp: 1000);
        var place = Hand.MiddleOf(Menus.Named(button));
        hub.Run.Click(place);
        hub.Run.Seconds(0.25f);
        hub.Run.Click(place);
        hub.Settle();
        Assert.Equal(screen, TopScreen);

        hub.Choose("Panel/Close");
        Assert.Null(TopScreen);
    }

    [Fact]
    public void A_screen_closes_the_side_menu_and_then_Escape_closes_the_screen()
    {
        using var hub = new HubRun(xp: 1000);
        var menu = Handler.HUDView!.sideMenuView!;
        foreach (var way in (string[])["Battle/Open", "Hive/Open", "Challenges/Open", "Store/Open", "HuntingGrounds/Open", "HUD/Inventory"])
        {
            hub.Choose("HUD/More");
            Assert.True(menu.Object.Active, $"The menu didn't open before {way}.");
            hub.Choose(way);
            Assert.False(menu.Object.Active);
            hub.Escape();
            Assert.True(TopScreen is null, $"Escape was dead after {way}.");
        }
    }

    [Fact]
    public void A_building_opens_at_its_very_level()
    {
        using var hub = new HubRun();
        var (rules, levels) = (Player.MetaData!.GameplayData!, Player.MetaData.Player_XPs!);
        var signs = Scenes.First<BuildingWidget>()!;
        foreach (var (button, sign, level) in new[]
            {
                (Handler.hiveBtn!, signs.hive!, rules.unlockHiveAt),
                (Handler.huntingGroundsBtn!, signs.huntingGrounds!, rules.unlockHuntingGroundsAt),
            })
            foreach (var missing in (int[])[1, 0])
            {
                Player.userXP.userXP.playerXP = levels.Single(row => row.Account_Level == level).Accumulated_XP - missing;
                Handler.enabled = false;
                Handler.enabled = true;
                signs.UpdateWidget();
                Assert.Equal((missing == 0, missing == 0, missing == 1),
                    (button.Interactable, sign.unlockedUI!.Active, sign.lockedUI!.Active));
            }
    }
}
