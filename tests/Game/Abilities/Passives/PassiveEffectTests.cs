using static PassiveEffect;

public sealed class PassiveEffectTests
{
    [Theory]
    [InlineData(UnitTypeEnum.AnyEnemy, ActionScopeEnum.AllActions, false)]
    [InlineData(UnitTypeEnum.AnyFriendly, ActionScopeEnum.AllActions, true)]
    [InlineData(UnitTypeEnum.Label, ActionScopeEnum.SpecificActions, true)]
    [InlineData(UnitTypeEnum.Specific, ActionScopeEnum.AllActions, false)]
    [InlineData(UnitTypeEnum.Any, ActionScopeEnum.AllActionsExcept, false)]
    public void A_rule_forbids_choosing_an_ability_while_it_is_on(UnitTypeEnum units, ActionScopeEnum scope, bool forbids)
    {
        using var arena = new Arena { Equip = unit => unit.Add<EntityAbilities>().isLoaded = true };
        var (ability, _) = Probe.Give(arena.Place(0, 0, Faction.Alien), null);
        List<SceneObject> named = [ability.Prefab!.Object];
        var rule = new DisableUnitActionPassiveEffect
        {
            config = new() { unitType = units, actionScope = scope, labels = ["Alien"], actions = named, exceptions = named },
        };
        rule.Init();
        Assert.True(ability.IsUsable);

        rule.enabled = true;

        Assert.Equal((!forbids, true), (ability.IsUsable, ability.IsUsableWithTargets([])));
    }

    [Theory]
    [InlineData(UnitTypeEnum.Label, "a b", true)]
    [InlineData(UnitTypeEnum.Label, "b a", false)]
    [InlineData(UnitTypeEnum.Any, "b a", true)]
    public void Rules_match_by_the_lists_that_count_for_them(UnitTypeEnum units, string labels, bool matches) =>
        Assert.Equal(matches, new DUAPEConfig { unitType = units, labels = ["a", "b"] }
            .Matches(new() { unitType = units, labels = [.. labels.Split(' ')] }));
}
