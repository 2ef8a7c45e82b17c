using Brisko.Widget;
using static Brood;
using static HubRun;

public sealed class HuntTests
{
    static bool AreScavenging => Scenes.First<ScavengingAlienMovement>()!.AllBelow<Animator>().TrueForAll(one => one.GetBool("Scavenging"));

    static UnitSlot Slot(string name) => Scenes.All<UnitSlot>().Single(slot => slot.Name == name);

    [Theory]
    [InlineData(60, 0, "07:00:00", 100)]
    [InlineData(60, 2, "07:00:00", 144)]
    [InlineData(540, 0, "00:00:00", 800)]
    [InlineData(540, 1, "00:00:00", 960)]
    public void A_claim_brings_what_is_shown_and_a_fifth_more_for_each_hunter(int minutes, int hunters, string left, int gain)
    {
        using var hub = new HubRun(Second);
        var party = Player.huntingGroundsData.userHuntingunits;
        party.AddRange(((string[])["Grunt", "Striker"]).Take(hunters).Select(name => new ZORV_HORDE.Data.UserHuntingGrounds(name, true)));
        Player.UpdateHuntingGrounds(Json.Write(party));
        // The hunt has run since the sign-in, and goes on while its screen is made.
        var began = Player.userScavengingData.scavengingData["timeDifference"];
        hub.Pass(TimeSpan.FromMinutes(minutes) - TimeSpan.FromMilliseconds(Backend.Moment - began + 500));
        Handler.ShowScavengingUIWidget();
        hub.Settle();
        Assert.Equal((left, $"{gain}"), (HuntScreen.timerText.Text, HuntScreen.mutagenGathered.Text));
        Assert.Equal(Math.Min(minutes / 480f, 1), HuntScreen.huntingBarFill.Fill, tolerance: 0.001f);
        hub.Run.Seconds(1.5f);
        Assert.Equal($"{gain}", HuntScreen.mutagenGathered.Text);

        HuntScreen.claimBtn.OnClick.Raise();
        HuntScreen.claimBtn.OnClick.Raise();
        hub.Settle();
        Assert.Single(hub.Line.Asked, "ClaimGatheredMutagen");
        Assert.Equal((50 + gain, WidgetName.SCAVENGINGHUNT), (Mutagen, TopScreen));
        Assert.Equal(("0", false), (HuntScreen.mutagenGathered.Text, HuntScreen.claimBtn.Interactable));
    }

    [Fact]
    public void Who_is_hired_after_the_hunt_adds_to_what_is_shown_as_to_what_is_paid()
    {
        using var hub = new HubRun(Second, mutagen: 30);
        hub.Pass(TimeSpan.FromHours(9));
        hub.OpenHunt();
        hub.Run.Tap("Grunt");
        hub.Choose("Panel/Unlock");
        Assert.Equal(("960", 0), (HuntScreen.mutagenGathered.Text, Mutagen));
        hub.Choose("Panel/Claim");
        Assert.Equal(960, Mutagen);
    }

    [Fact]
    public void A_claim_that_fails_can_be_made_again()
    {
        using var hub = new HubRun(Second);
        hub.Pass(TimeSpan.FromHours(9));
        hub.OpenHunt();
        hub.Line.RefuseOnce("ClaimGatheredMutagen");
        hub.Choose("Panel/Claim");
        Assert.Equal((50, WidgetName.SCAVENGINGHUNT), (Mutagen, TopScreen));
        hub.Choose("Panel/Claim");
        Assert.Equal(850, Mutagen);
    }

    [Fact]
    public void The_scavengers_rest_from_the_end_of_a_hunt_until_it_is_claimed()
    {
        using var hub = new HubRun(Second);
        hub.Pass(TimeSpan.FromHours(8) - TimeSpan.FromSeconds(8));
        hub.Restart();
        Assert.True(AreScavenging);
        hub.Run.Until(() => !AreScavenging, seconds: 8);
        hub.OpenHunt();
        hub.Choose("Panel/Claim");
        Assert.True(AreScavenging);
    }

    [Theory]
    [InlineData("Grunt", 29, 900, false, 79, 1000)]
    [InlineData("Grunt", 30, 0, true, 0, 100)]
    [InlineData("Goliath", 900, 49, false, 950, 149)]
    [InlineData("Goliath", 0, 50, true, 50, 0)]
    public void A_hunter_is_paid_for_in_its_own_currency(string unit, int mutagen, int coins, bool isBought, int mutagenLeft,
        int coinsLeft)
    {
        using var hub = new HubRun(Second, mutagen, coins);
        hub.OpenHunt();
        var sign = Slot(unit).status.Sprite;
        hub.Run.Tap(unit);
        var question = Scenes.First<HuntingGroundsConfirmationView>()!;
        Assert.Equal((unit, unit == "Goliath"), (question.hunterName.Text, question.gcImage.Active));
        hub.Choose("Panel/Unlock");
        if (!isBought)
            hub.Escape();
        Assert.Equal((WidgetName.SCAVENGINGHUNT, mutagenLeft, coinsLeft), (TopScreen, Mutagen, Coins));
        Assert.Equal((isBought, !isBought), (Slot(unit).status.Sprite != sign, Slot(unit).parent.Active));

        hub.Run.Tap(unit);
        Assert.Equal(isBought ? WidgetName.SCAVENGINGHUNT : WidgetName.HNTINGGROUNDS_CONFIRMATION, TopScreen);
        hub.Restart();
        Assert.Equal(isBought ? [unit] : [], Player.huntingGroundsData.userHuntingunits.Select(hunter => hunter.unitName));
    }

    [Fact]
    public void Every_hunter_is_hired_by_keys_alone_and_the_keys_stay_on_the_screen()
    {
        using var hub = new HubRun(Second, mutagen: 5000, coins: 500);
        hub.OpenHunt();
        var keys = Grip.Of(Device.Keyboard, hub.Run);
        foreach (var hunter in (string[])["Disruptor", "Matriarch", "Striker", "Grunt", "Goliath"])
        {
            Choose(Slot(hunter).parent.Get<Button>()!);
            Assert.Equal((WidgetName.HNTINGGROUNDS_CONFIRMATION, "Cancel"), (TopScreen, Interface.Selected!.Name));
            Choose(Menus.Named("Panel/Unlock"));
            Assert.Equal((WidgetName.SCAVENGINGHUNT, "Claim", true), (TopScreen, Interface.Selected.OrNone()?.Name, Slot(hunter).isUnlocked));
        }

        void Choose(Component control)
        {
            keys.Choose(control);
            hub.Settle();
        }
    }

    [Fact]
    public void A_hunter_that_cannot_be_stored_costs_nothing_and_can_be_tried_again()
    {
        using var hub = new HubRun(Second, mutagen: 30);
        hub.OpenHunt();
        hub.Run.Tap("Grunt");
        hub.Line.RefuseOnce("UpdateUserData");
        hub.Choose("Panel/Unlock");
        Assert.True(Menus.Shows("No connection."));
        Assert.Equal((80, false, 5), (Mutagen, Slot("Grunt").isUnlocked, InSight.Count));
        hub.Escape();
        hub.Choose("Panel/Unlock");
        Assert.Equal((0, true), (Mutagen, Slot("Grunt").isUnlocked));
    }
}
