using Game.Abilities;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;

/// <summary>How far a unit's passive abilities reach can be seen on the floor.</summary>
public sealed class PassiveReachTests : HudTest
{
    [Theory]
    [InlineData("abilities/grunt/Burst")]
    [InlineData("abilities/grunt/Pack")]
    [InlineData("abilities/matriarch/Court")]
    [InlineData("abilities/matriarch/Rally")]
    [InlineData("abilities/striker/Loner")]
    [InlineData("abilities/striker/Stalker")]
    [InlineData("AccessoryBuffs/AccessoryQueensCrown")]
    [InlineData("abilities/humans/Drill", true)]
    [InlineData("abilities/humans/abl_passive_strikerDeathExplosion", true, "Range Area")]
    public void One_that_is_pointed_at_shows_its_reach_in_place_of_where_the_unit_can_go(string address, bool isHuman = false,
        string area = "AOE Range")
    {
        var (unit, highlight) = (isHuman ? guard : grunt, TileHighlightPlayer.Instance!);
        unit.abilities!.AddAbility(ProvingGround.Template(address));
        Select(unit);
        run.Frames(2);
        var moves = highlight.isMoveAreaActive;
        var icon = PassiveAbilityGrid.Instance!.ActiveNodes.Find(node => node.Ability!.Name.StartsWith(ProvingGround.Template(address).Name))!;

        run.Point(Hand.MiddleOf(icon));
        run.Frames(2);
        Assert.Equal((true, false), (Reach() > 8, highlight.isMoveAreaActive));
        run.Point(new(640, 360));
        run.Frames(2);

        Assert.Equal((0, moves), (Reach(), highlight.isMoveAreaActive));

        int Reach() => Pointing.Area(area).Count();
    }

    /// <summary>Its template says it twice: to the trigger, and to what is shown.</summary>
    [Fact]
    public void One_that_waits_for_somebody_near_shows_the_area_that_it_watches()
    {
        Compare<OnTurnChangedAndOtherInAreaTrigger>("grunt/Pack", trigger => trigger.triggerArea);
        Compare<OnTurnChangedAndOtherInAreaTrigger>("matriarch/Court", trigger => trigger.triggerArea);
        Compare<OnOthersLeaveAreaTrigger>("striker/Loner", trigger => trigger.triggerArea);
        Compare<OnTurnChangeAreaTrigger>("striker/Stalker", trigger => trigger.triggerArea);

        static void Compare<T>(string name, Func<T, AoEConfig> watched) where T : AbilityTrigger
        {
            var ability = ProvingGround.Template($"abilities/{name}");
            Assert.Equal(watched(ability.Get<T>()!).AreaString, ability.Get<AoERangeEffect>()!.AoE.AreaString);
        }
    }
}
