using Brisko.Widget;
using static Brood;
using static HubRun;

public sealed class LevelPanelTests
{
    [Theory]
    [InlineData("Grunt", 1, Second, 0, "Level 1 >> 2", "HP: \n6 >> 7", "Mutagen Cost: \n40", "Upgrade")]
    [InlineData("Grunt", 3, Second, 0, "Level 3 >> 4", "HP: \n8", "Mutagen Cost: \n280", "Not Enough Mutagen", "Upgrade at account level 3")]
    [InlineData("Grunt", 3, Second, 230, "Level 3 >> 4", "HP: \n8", "Level requirements not met", "Upgrade at account level 3")]
    [InlineData("Grunt", 12, Last, 900, "Level 12", "HP: \n<color=#7CC4FFFF>14", "Maxed Out", "Reached max level")]
    [InlineData("Striker", 0, Second, 70, "Level 1", "HP: \n9", "Level requirements not met", "Unlocks at account level 3")]
    [InlineData("Striker", 0, Third, 70, "Level 1", "HP: \n9", "Mutagen Cost: \n120", "Unlock")]
    public void It_says_what_the_next_step_brings_and_what_stands_in_its_way(string unit, int level, long xp, int mutagen,
        string levels, string health, string cost, string status, string also = "")
    {
        using var hub = new HubRun(xp, mutagen);
        if (level > 0)
            Levels[unit] = level;
        hub.Grow(unit);
        Assert.Equal((levels, health), (LevelPanel.unitLevelTextBox.Text, LevelPanel.hpText.Text));
        Assert.Equal((cost, status, also), (LevelPanel.MutagenCost.Text, LevelPanel.statusTextBox.Text, LevelPanel.alsoText!.Text));
        Assert.Equal(status is "Upgrade" or "Unlock", LevelPanel.upgradeButton.Interactable);
        Assert.Equal(level == 0, Menu.MainCharacter.lockImage.Active);
    }

    [Fact]
    public void What_a_unit_has_learned_counts_among_its_numbers()
    {
        using var hub = new HubRun(Second);
        Player.UserMutagenUpgrades.AddRange([new() { id = "GruntThickHide", currentLevel = 1 }, new() { id = "MatriarchLongStride" },
            new() { id = "GruntQuickReflexes" }]);
        hub.Grow("Grunt");
        Assert.Equal(("HP: \n10 >> 11", "AP: \n6", "Dodge: \n20"),
            (LevelPanel.hpText.Text, LevelPanel.APText.Text, LevelPanel.Dodge.Text));
    }

    [Theory]
    [InlineData(Device.Mouse)]
    [InlineData(Device.Keyboard)]
    public void A_double_press_buys_no_second_step_whose_price_nobody_has_seen(Device device)
    {
        using var hub = new HubRun(Last, mutagen: 1000);
        hub.Grow("Grunt");
        hub.Settle();
        LevelPanel.upgradeButton.Select();
        for (var presses = 0; presses < 2; presses++)
        {
            if (device == Device.Mouse)
                hub.Run.Click(Hand.MiddleOf(LevelPanel.upgradeButton));
            else
                hub.Run.Press(Key.Enter);
            hub.Run.Seconds(0.25f);
        }
        hub.Settle();
        Assert.Equal(2, Levels["Grunt"]);
        hub.Settle();
        hub.Run.Click(Hand.MiddleOf(LevelPanel.upgradeButton));
        hub.Settle();
        Assert.Equal(3, Levels["Grunt"]);
    }

    [Theory]
    [InlineData("Grunt", null, 2, 160)]
    [InlineData("Grunt", "UpdateUserData", 1, 200)]
    [InlineData("Grunt", "SubVirtualCurrency", 2, 200)]
    [InlineData("Grunt", "GetUserInventory", 2, 160)]
    [InlineData("Striker", null, 1, 80)]
    [InlineData("Striker", "UpdateUserData", 0, 200)]
    public void A_step_is_stored_before_it_is_paid_and_no_failure_leaves_the_overlay_up(string unit, string? failing, int level,
        int left)
    {
        using var hub = new HubRun(Third, mutagen: 150);
        hub.Grow(unit);
        var told = 0;
        LevelPanel.OnPlayerUnitUpdatedEvent.Add(() => told++);
        if (failing is not null)
            hub.Line.RefuseOnce(failing);
        LevelPanel.upgradeButton.OnClick.Raise();
        LevelPanel.upgradeButton.OnClick.Raise();
        hub.Settle();

        Assert.Equal((WidgetName.HIVE, level), (TopScreen, Levels.GetValueOrDefault(unit)));
        Assert.Equal(level == 0 ? "Level 1" : $"Level {level} >> {level + 1}", LevelPanel.unitLevelTextBox.Text);
        Assert.Equal(failing == "UpdateUserData" ? 0 : 1, told);
        Assert.Equal(failing is not (null or "GetUserInventory"), hub.Run.TakeErrors().Count > 0);
        Assert.Equal(unit == "Striker" && level > 0, CanEvolve());

        hub.Restart();
        // What was never paid is taken back.
        Assert.Equal((failing == "SubVirtualCurrency" ? level - 1 : level, left), (Levels.GetValueOrDefault(unit), Mutagen));
        Assert.Equal(unit == "Striker" && level > 0, CanEvolve());

        static bool CanEvolve() => Player.upgradesData.userUpgradeData.Exists(known => known.abilityName == "Transform To Striker");
    }
}
