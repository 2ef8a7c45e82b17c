/*
 * Tells a UnitEventTrigger when a unit uses or gains an ability, by comparing the template that
 * the event carries; the base class then judges the unit itself.
 */
using Game.Abilities;

public sealed class UnitEventTriggerUsesAbility : UnitEventTriggerBase
{
    /// <summary>The templates that count.</summary>
    public List<Ability> abilities = [];

    public override void SetUpTrigger() => uet.Listen(Bus.onAbilityActivate, OnUse);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onAbilityActivate, OnUse);

    /// <summary>
    /// With an empty list no template matches, so no use sets it off, unlike an empty list of
    /// attackers, which admits all.
    /// </summary>
    void OnUse(Ability template, Ability _, Entity user) => HappenedIf(abilities.Contains(template), user);
}

public sealed class UnitEventTriggerGainsAbility : UnitEventTriggerBase
{
    /// <summary>The template that counts.</summary>
    public Ability? ab;

    public override void SetUpTrigger() => uet.Listen(Bus.onAbilityGained, OnGain);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onAbilityGained, OnGain);

    void OnGain(Ability template, Ability _, Entity unit) => HappenedIf(template == ab, unit);
}
