using ZORV_HORDE.Data;
using static Brood;
using static HubRun;

/// <summary>Where the arrow keys lead on real screens: from each control up, down, left and right, as its player would say.</summary>
public sealed class KeyWaysTests
{
    static readonly Key[] arrows = [Key.Up, Key.Down, Key.Left, Key.Right];

    /// <summary>Parts that many controls have: what lies above them says which is meant.</summary>
    static readonly string[] parts = ["Open", "Tag", "Signs", "Buy", "Offer", "Sheet", "Slider", "Panel"];

    [Theory]
    [InlineData("hive", """
        Close: - Previous - Units
        Units: - Previous Close Abilities
        Abilities: - Previous Units Skins
        Skins: - Previous Abilities -
        Previous: Abilities - - Next
        Next: Abilities - Previous -
        """)]
    [InlineData("growth", """
        Close: - Creature - Units
        Units: - Creature Close Abilities
        Abilities: - Creature Units Skins
        Skins: - Creature Abilities Creature
        Creature: Skins Levels Skins First
        First: Skins Levels Creature Second
        Second: Skins Levels First -
        Levels: Second - Abilities -
        """)]
    [InlineData("hunting grounds", """
        Grunt: Close Claim - Disruptor
        Disruptor: Close Claim Grunt Striker
        Striker: Close Claim Disruptor Goliath
        Goliath: Close Claim Striker Matriarch
        Matriarch: Close Claim Goliath -
        Close: - Grunt - Claim
        Claim: Goliath - Striker -
        """)]
    [InlineData("store", """
        Promotions: - BlackMarket - Items
        Items: - Pack6 Promotions Coins
        Coins: - Pack6 Items Subscriptions
        Subscriptions: - Pack6 Coins Close
        Special: Promotions - - BlackMarket
        BlackMarket: Promotions - Special Pack8
        Pack6: Coins Pack8 BlackMarket Pack7
        Pack7: Subscriptions Pack9 Pack6 -
        Pack8: Pack6 - BlackMarket Pack9
        Pack9: Pack7 - Pack8 -
        Close: - Pack7 Subscriptions -
        """)]
    [InlineData("mail", """
        Row0: Close Row1 - -
        Row1: Row0 Read - -
        Read: Row1 - - Collect
        Collect: Row1 - Read -
        Close: - Row0 - -
        """)]
    [InlineData("friends", """
        Friends: - Name Name Chat1
        Chat1: - Search Friends Close
        Name: Friends - - -
        Search: Friends - Name Gift
        Gift: Chat1 - Search Chat5
        Chat5: Chat1 - Gift Remove
        Remove: Close - Chat5 -
        Close: - Gift Chat1 -
        """)]
    [InlineData("options", """
        Sound: - Keys - Master
        Keys: Sound Language - Music
        Language: Keys Account - Effects
        Account: Language Credits - Menus
        Credits: Account Back - Mute
        Back: Credits - - Mute
        Master: - Music - -
        Music: Master Effects - -
        Effects: Music Menus - -
        Menus: Effects Mute - -
        Mute: Menus Back Credits -
        """)]
    public void In_the_hub_each_arrow_leads_where_it_points(string screen, string ways)
    {
        using var hub = new HubRun(Last, mutagen: 5000, coins: 5000);
        switch (screen)
        {
            case "hive":
                hub.OpenHive();
                break;
            case "growth":
                hub.Grow("Grunt");
                break;
            case "hunting grounds":
                hub.Pass(TimeSpan.FromHours(9));
                hub.OpenHunt();
                break;
            case "store":
                Handler.ShowShopUIWidget();
                break;
            case "mail":
                Handler.ShowMailBoxWidget();
                break;
            case "friends":
                var first = Player.USER_NAME!;
                hub.Restart("second");
                CustomFriendSystem.FriendSystemManager.Instance.AddFriend(FriendIdType.DisplayName, first);
                hub.Settle();
                Handler.ShowFriends();
                break;
            case "options":
                Handler.ShowOption();
                break;
        }
        hub.Run.Seconds(2);
        Follow(hub.Run, ways);
    }

    [Theory]
    [InlineData("pause menu", """
        Resume: - Save - -
        Save: Resume Load - -
        Load: Save Sound - -
        Sound: Load Restart - -
        Restart: Sound Leave - -
        Leave: Restart - - -
        """)]
    [InlineData("defeat", """
        Restart: - Load - -
        Load: Restart Leave - -
        Leave: Load - - -
        """)]
    public void In_a_battle_too(string screen, string ways)
    {
        using var run = new TestRun("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        if (screen == "defeat")
            LifeformManager.Instance.Matriarch!.Kill();
        else
            run.Press(Key.Escape);
        run.Seconds(20);
        Follow(run, ways);
    }

    /// <summary>The table has all that can be used on the screen, and the keys come to all of it from where they begin.</summary>
    static void Follow(TestRun run, string ways)
    {
        run.Press(Key.LeftShift);
        var controls = Scenes.All<Control>().FindAll(control => control.IsUsable && control.Reachable);
        var names = controls.ConvertAll(Name);
        for (var i = 0; i < names.Count; i++)
            if (names.LastIndexOf(names[i]) is var last && last > i)
                (names[i], names[last]) = ($"{names[i]}{i}", $"{names[i]}{last}");
        List<Control> reached = [Interface.Selected!.Get<Control>()!];
        var leads = controls.ToDictionary(control => control, control => Array.ConvertAll(arrows, arrow =>
        {
            control.Select();
            run.Press(arrow);
            return Interface.Selected!.Get<Control>()!;
        }));
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange(leads[reached[i]].Distinct().Except(reached).ToList());
        var rows = controls.Select(control =>
            $"{NameOf(control)}: {string.Join(' ', leads[control].Select(next => next == control ? "-" : NameOf(next)))}");
        Assert.Equal(ways.Split('\n'), rows);
        Assert.Equal(controls.Count, reached.Count);

        string NameOf(Control control) => names[controls.IndexOf(control)];
    }

    static string Name(Control control)
    {
        var at = control.Object;
        while (parts.Contains(at.Name))
            at = at.Parent!;
        return at.Name.Replace("(Clone)", "");
    }
}
