using Brisko.Widget;
using Tarnwick;
using static Brood;
using static HubRun;

public sealed class HiveTests
{
    static readonly string[] brood = ["Brood/Matriarch", "Brood/Grunt", "Brood/Disruptor", "Brood/Striker", "Brood/Goliath"];

    [Fact]
    public void Each_tab_shows_its_part_of_the_room_and_keeps_the_choice()
    {
        using var hub = new HubRun(Second);
        hub.Run.Tap("Goliath");
        Assert.False(Store.SelectedEntity.Alive());

        hub.OpenHive();
        Assert.Equal("Matriarch", Store.SelectedEntity!.Name);
        hub.Run.Tap("Striker");
        foreach (var tab in (string[])["Abilities", "Skins"])
        {
            hub.Choose($"Bar/{tab}");
            Assert.Equal(["TabUnits/Striker"], InSight);
        }
        hub.Choose("Bar/Units");
        Assert.Equal(brood, InSight);
        Assert.Same(Store.allEntities[3].Object, FindInteractableObjects.Instance.Selectable);
    }

    [Fact]
    public void Every_creature_can_be_chosen_by_keys_alone()
    {
        using var hub = new HubRun(Second);
        hub.OpenHive();
        hub.Run.Press(Key.Down);
        foreach (var kind in (string[])["Grunt", "Disruptor", "Striker", "Goliath", "Matriarch"])
        {
            for (var steps = 0; steps < 6 && Interface.Selected.OrNone()?.Name != "Next"; steps++)
                hub.Run.Press(steps < 3 ? Key.Down : Key.Right);
            hub.Run.Press(Key.Enter);
            hub.Settle();
            Assert.Equal(kind, Store.SelectedEntity!.Name);
            Assert.True(Menus.Shows(Store.SelectedEntity.DisplayName));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_gives_the_hub_its_room_and_its_view_back(bool byEscape)
    {
        using var hub = new HubRun(Second);
        var eye = Camera.Main!;
        var (place, size) = (eye.Transform.Position, eye.Size);
        foreach (var open in (Action[])[() => hub.Grow("Grunt"), hub.OpenHunt, () => hub.Grow("Goliath")])
        {
            open();
            Assert.NotEqual(size, eye.Size);
            if (byEscape)
                hub.Escape();
            else
                hub.Choose("Bar/Close");
            hub.Settle();
            Assert.Null(TopScreen);
            Assert.Equal(brood, InSight);
            Assert.True(Menus.Shows("Campaign") && Vector3.Distance(place, eye.Transform.Position) < 0.001f && eye.Size == size);
        }
        Assert.Equal("Goliath", Store.SelectedEntity!.Name);
    }

    [Fact]
    public void Close_views_can_be_dragged_too_so_a_narrow_window_reaches_the_outermost_hunter()
    {
        using var hub = new HubRun(Second);
        var (eye, usual) = (Camera.Main!, Screen.Width);
        hub.Grow("Grunt");
        var (place, size) = (eye.Transform.Position, eye.Size);
        hub.Run.Pull(new(100, 400), new(250, 400));
        Assert.InRange(Vector3.Distance(place, eye.Transform.Position), 0.3f, 1);
        Assert.Equal(size, eye.Size);
        hub.Escape();

        try
        {
            Screen.Width = Screen.Height / 2;
            hub.OpenHunt();
            hub.Run.Pull(new(300, 300), new(20, 300));
            Assert.Equal(WidgetName.SCAVENGINGHUNT, TopScreen);
            hub.Run.Tap("Matriarch");
            Assert.Equal(WidgetName.HNTINGGROUNDS_CONFIRMATION, TopScreen);
        }
        finally
        {
            Screen.Width = usual;
        }
    }

    [Theory]
    [InlineData("Wave 3", true, true)]
    [InlineData("Wave 3", false, false)]
    [InlineData("", true, false)]
    public void A_saved_battle_is_warned_of_once_the_lesson_is_over(string save, bool hadLesson, bool warns)
    {
        using var hub = new HubRun(Second);
        Menus.HaveWaves(save);
        Player.isHiveTutorialComplete = hadLesson;
        hub.OpenHive();
        Assert.Equal((warns, warns), (Menus.Shows("still going on"), InSight.Count == 0));
        if (warns)
            hub.Choose("Warning");
        Assert.Equal(brood, InSight);
        Assert.False(Menus.Shows("still going on"));

        hub.Run.Tap("Grunt");
        hub.Choose("Bar/Abilities");
        Assert.Equal(save != "", Menus.Shows("A battle waits"));
        if (save == "")
            return;
        // The panels hang from the upper edge, which is further from the lower one in a tall window.
        hub.Run.Resize(720, 1080);
        var line = PlaceOf(Scenes.All<Label>().Find(label => label.Text.StartsWith("A battle waits"))!);
        Assert.Equal(line, line.Cut(PlaceOf(LevelPanel.unitUpgradeGO.Get<Picture>()!)));

        static Area PlaceOf(Graphic part) => SizeTests.PlaceOf(Arrangement.Shown.Find(shown => shown.Graphic == part));
    }

    [Fact]
    public void A_popup_over_the_room_leaves_the_creatures_in_it()
    {
        using var hub = new HubRun(Second);
        hub.OpenHive();
        Popups.Tell("News");
        hub.Settle();
        hub.Escape();
        Assert.Equal(WidgetName.HIVE, TopScreen);
        Assert.Equal(brood, InSight);
    }

    [Fact]
    public void Skins_and_accessories_are_tried_on_by_the_model_alone()
    {
        using var hub = new HubRun(Second);
        Store.EquipAccessory("AccessoryQueensCrown");
        hub.Grow("Grunt");
        Store.EquipSkin("GruntEmber");
        Store.EquipAccessory("AccessoryQueensCrown");
        Store.EquipAccessory("AccessoryGuardHelmet");
        Assert.Equal(["AccessoryGuardHelmet", "GruntEmber"], Worn(Store.SelectedEntity!));
        hub.Escape();
        Assert.Equal(["Grunt"], Worn(Store.allEntities[1]));

        static IEnumerable<string> Worn(Entity unit) => unit.AllBelow<ModelOption>().Select(option => option.optionName).Order();
    }

    [Fact]
    public void What_is_bought_counts_in_the_next_battle()
    {
        using var hub = new HubRun(Second, mutagen: 70);
        hub.Grow("Grunt");
        hub.Choose("Levels/Panel/Buy");
        foreach (var tile in (string[])["First", "Second"])
        {
            hub.Choose($"Tiles/{tile}");
            hub.Choose("Ability/Buy");
        }
        Assert.Equal(0, Mutagen);

        hub.Restart();
        hub.Run.Open("Level_Outpost");
        var grunt = LifeformManager.Instance.AlienEntities.First(alien => alien.Name == "Grunt");
        Assert.Equal((7 + 2, 7 + 2, 15 + 5), (grunt.health.max.Value, grunt.health.data.Value, grunt.dodge));
    }
}
