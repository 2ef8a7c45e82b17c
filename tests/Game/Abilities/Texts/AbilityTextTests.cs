using Game.Abilities;
using static TargetConfig;

public sealed class AbilityTextTests
{
    [Fact]
    public void Without_a_description_it_writes_its_own_with_warnings_in_yellow()
    {
        using var run = new TestRun();
        var ability = Probe.Template(it =>
            {
                (it.description, it.apCost, it.attackActionCost, it.cooldown) = ("", 2, 2, 1);
                it.activatedAbilityConfig.pickMode = ActivatedAbilityConfig.PickMode.Manual;
                it.activatedAbilityConfig.pickConfig.targetConfig.targetTypes = EffectTargetTypes.Enemy;
                it.statThresholds = [new() { stat = AbilityThresholdRequirements.Stat.HP, thresholdValue = 50,
                    conditions = AbilityThresholdRequirements.Conditions.BelowThreshhold }];
            },
            probe => (probe.word, probe.delay, probe.duration) = ("it bites", 0.5f, 3),
            probe => (probe.word, probe.usePreviousAoE, probe.aoeConfig.origin) = ("it spits", false, TargetType.TriggerTarget));

        Assert.Equal("<b>Cost</b>\n\n2AP\n2Attack Actions\n\n<b>How to Use</b>\n\n"
            + "This ability can only work when the user is <color=#00ff00ff>alive</color>.\n\n"
            + "This ability will show up as a button on the ability bar.  When clicked, and the above cost(s) are satisfied,  "
            + "the player must choose an enemy within 0 tiles of the user, but not through walls.  "
            + "If the player picks a valid target, the ability activates, otherwise, the ability ends.  "
            + "<color=yellow>Warning: Your pick radius is 0.  You will only be able to target objects on the user's tile!</color>"
            + "\n\n <b>Stat Thresholds</b>\n\n The ability will only be activated if:"
            + "\n\nThe unit's <color=#00ff00ff>HP</color> value is: \n  * below 50% of the maximum value "
            + "\n\n<b>Upon activating:</b>\n\n - The costs are applied.\n\n - The ability can't be used for another 1 turn"
            + "\n\n - 0.5 seconds after activating, it bites at the start of the Opponent's turn for 3 turns."
            + "\n\n - Immediately, it spits.  <color=yellow>Warning: The ability does not provide a TriggerTarget target "
            + "to use as the origin for the effect!.  Ability Effect will not work!</color>", ability.Description);
    }

    [Theory]
    [InlineData(default(EffectTargetTypes), "something")]
    [InlineData(EffectTargetTypes.Enemy | EffectTargetTypes.IsDead, "an enemy corpse")]
    [InlineData(EffectTargetTypes.Friend | EffectTargetTypes.Enemy, "a unit")]
    [InlineData(EffectTargetTypes.NotUser, "a unit, but only units that aren't the user")]
    [InlineData(EffectTargetTypes.Tile | EffectTargetTypes.User, "the user, or a tile")]
    [InlineData(EffectTargetTypes.NotUserTile, "a tile that isn't the user's tile")]
    [InlineData(EffectTargetTypes.NotUserTile | EffectTargetTypes.UserTile, "a tile")]
    [InlineData(EffectTargetTypes.UserTile, "the user's tile")]
    public void A_filter_names_what_it_wants(EffectTargetTypes types, string expected) =>
        Assert.Equal(expected, FormatTargetTypes(types, "or", _usePlural: false));

    [Fact]
    public void All_that_players_read_of_an_ability_is_written_and_has_its_numbers()
    {
        using var run = new TestRun();
        var named = Content.Addresses.Where(address => address.StartsWith("abilities/"))
            .Select(address => Templates.Get(address)!.Get<Ability>()).Living().FindAll(ability => ability.displayName != "");

        Assert.NotEmpty(named);
        foreach (var ability in named)
        {
            Assert.DoesNotMatch(@"abilities/|Effect\.|Ability\.|Warning|How to Use",
                $"{ability.DisplayName} {ability.Description} {ability.Flavour} {ability.PassiveDescription}");
            // The waves' panel has a row for its attacks only.
            foreach (var (cost, sign) in ((int, string)[])[(ability.apCost, "ap"), (ability.biomassCost, "biomass")])
                if (cost > 0 && ability.abilityType == AbilityType.Activated && ability.displayOnAbilityBar)
                    Assert.Contains($"{cost} <sprite name=\"{sign}\">", ability.Description);
        }
        Assert.Equal("Cooldown: 2", Templates.Get("abilities/Lure")!.Get<Ability>()!.ChangedStatDescription);
    }

    [Theory]
    [InlineData("Ability: { abilityType: Triggered }, HealEffect", "it has no trigger")]
    [InlineData("Ability: { abilityType: Passive }", "it does nothing")]
    [InlineData("Ability, HealEffect", "You won't be able to pick anything")]
    [InlineData("Ability: { abilityType: Triggered, isBuff: true }, OnSpawnTrigger", "goes when the next turn starts")]
    [InlineData("Ability: { abilityType: Passive }, HealEffect, "
        + "HealEffect: { aoeConfig: { targetConfig: { targetTypes: User } } }",
        "counts only with usePreviousAoE: false")]
    [InlineData("Ability: { abilityType: Triggered }, OnPreHitTrigger: { attackerTypes: User }, "
        + "HealEffect: { aoeConfig: { origin: Attacker } }", "HealEffect works around the Attacker")]
    [InlineData("Ability: { abilityType: Passive, displayName: Thick }, HealEffect", "give it a passiveDescription")]
    [InlineData("Ability: { abilityType: Passive }, HealEffect", "give it a name")]
    public void The_content_check_tells_of_a_template_that_cannot_work(string components, string expected)
    {
        using var run = new TestRun();
        using var content = new TestContent(("abilities/Odd", $"components: [{components}]"));

        Content.Check();

        Assert.Contains(run.TakeErrors(), error => error.Contains("abilities/Odd") && error.Contains(expected));
    }
}
