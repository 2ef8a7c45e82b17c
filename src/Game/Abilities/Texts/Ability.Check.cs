/*
 * Adds to the caller's Mistakes whatever in an ability's settings can't work together, and changes
 * nothing in the ability. Check looks at the ability as a whole, then at its thresholds, its
 * effects, the taking back of a use, and the texts that players see. One finding doesn't stop the
 * later checks, so an ability can collect several. Part of the tests come from AbilityDescription,
 * which keeps these reports in step with the text that the ability writes of itself.
 */
using Game.Abilities.Effects;
using Game.Abilities.Triggers;

namespace Game.Abilities;

// What the content check can see in a template: the warnings of its description, and settings that defeat each other.
public sealed partial class Ability : IChecked
{
    public void Check(Mistakes mistakes)
    {
        var text = new AbilityDescription(this);
        // The comparison below reads from the left: whether the type is Triggered, against whether
        // a live trigger is there. A mismatch either way is reported.
        var trigger = Get<AbilityTrigger>().OrNone();
        if (abilityType == AbilityType.Triggered != trigger.Alive())
            mistakes.Add(nameof(abilityType),
                trigger.Alive() ? "only a Triggered ability listens to its trigger" : "it has no trigger");
        // Some triggers give and take abilities by themselves.
        if (text.DoesNothing && !trigger.Alive())
            mistakes.Add("it does nothing: give it an effect, a userEffect or a targetEffect");
        // Neighbouring effects are compared, so durations of 2, 2 and 3 are reported for their
        // second pair.
        if (text.HasUnequalDurations)
            mistakes.Add("its effects last for different times, and the grid of passives shows only one");
        if (abilityType == AbilityType.Activated && IsAimed)
            foreach (var warning in text.PickWarnings)
                mistakes.Add(nameof(activatedAbilityConfig), warning);
        if (abilityType == AbilityType.Triggered && (isBuff || isDebuff))
            mistakes.Add(nameof(abilityType), "a buff or debuff that waits for its trigger goes when the next turn starts");
        // OfType also drops empty entries of the list, so the check of a gate can read its fields
        // at once.
        foreach (var gate in statThresholds.OfType<AbilityThresholdRequirements>())
            Check(gate, mistakes);
        foreach (var effect in AbilityEffects)
            Check(effect, trigger, mistakes);
        CheckCancelling(mistakes);
        CheckTexts(mistakes);
    }

    static void Check(AbilityThresholdRequirements gate, Mistakes mistakes)
    {
        if (gate.stat == AbilityThresholdRequirements.Stat.None || gate.conditions == 0)
            mistakes.Add(nameof(statThresholds), "a threshold without a stat or a condition holds nothing back");
        // The description words this pair the same way: it prints in red that the below check
        // won't apply.
        if (gate.Asks(AbilityThresholdRequirements.Conditions.AboveThreshold)
            && gate.Asks(AbilityThresholdRequirements.Conditions.BelowThreshhold))
            mistakes.Add(nameof(statThresholds), "below isn't asked together with above: write two thresholds");
    }

    void Check(AbilityEffect effect, AbilityTrigger? trigger, Mistakes mistakes)
    {
        var (name, area) = (effect.GetType().Name, effect.AoE);
        // The price of a door works by being there.
        if (effect.IsIdleIn(this) && effect is not DoorUnlockCostEffect)
            mistakes.Add($"{name} does nothing in an ability that is {abilityType}");
        // The User needs no trigger to supply it. Other origins must be among the targets really
        // handed over: with a BiomassAbsorbEffectTrigger an effect around the Attacker is
        // reported, since that trigger passes only a TriggerTarget.
        if (area.origin != TargetType.User && !HandedOver(trigger).Contains(area.origin))
            mistakes.Add($"{name} works around the {area.origin}, and no use of this ability has one");
        if (area != effect.aoeConfig && effect.aoeConfig.targetConfig.targetTypes != 0)
            mistakes.Add($"{name} has an area of its own, which counts only with usePreviousAoE: false");
        // Asked only when the effect's own area is the one in force. Widths of 2 or 4 are
        // reported, and so is 0; 3 passes.
        if (area == effect.aoeConfig && area.area == AoEConfig.AoEArea.FrontBox && area.dimensions.x % 2 == 0)
            mistakes.Add($"the box of {name} is lopsided: give it an odd width");
    }

    /// <summary>Some triggers hand over other targets than they declare.</summary>
    TargetType[] HandedOver(AbilityTrigger? trigger) => trigger.OrNone() switch
    {
        OnPreHitChanceTrigger or BiomassAbsorbEffectTrigger => [TargetType.TriggerTarget],
        OnPreHitTrigger => [TargetType.Defender],
        OnDeathTrigger => [TargetType.Attacker],
        _ => AvailableTargets,
    };

    void CheckCancelling(Mistakes mistakes)
    {
        var settings = activatedAbilityConfig.cancelSettings;
        // With neither set there is nothing to take back, and no report. The second test runs only
        // when both are there, which is why cancel can be read without a check for null.
        var (check, cancel) = (settings.cancelCheckAbility, settings.cancelAbility);
        if (check.Alive() != cancel.Alive())
            mistakes.Add(nameof(activatedAbilityConfig), "taking a use back needs both cancelCheckAbility and cancelAbility");
        else if (check.Alive()
            && !cancel!.GetAll<RemoveAbilityEffect>().Exists(effect => effect.abilitiesToRemove.Contains(check)))
            mistakes.Add(nameof(activatedAbilityConfig),
                $"{cancel.Name} must remove {check.Name}, or every click gives the costs back");
    }

    /// <summary>The defaults are notes to the designer, which no player should read.</summary>
    void CheckTexts(Mistakes mistakes)
    {
        // A fresh Ability supplies the default texts to compare with, so a changed default needs
        // no change here.
        var (blank, isActivated) = (new Ability(), abilityType == AbilityType.Activated);
        if (!(isActivated ? displayOnAbilityBar : shouldDisplayInPassives))
            return;
        if (displayName == "")
            mistakes.Add(nameof(displayName), "players see it: give it a name, or hide it");
        // An empty description passes, because Description then shows the text made from the
        // settings.
        if (description == blank.description)
            mistakes.Add(nameof(description), "players see it: give it a description, or an empty one to have it written");
        if (flavour == blank.flavour)
            mistakes.Add(nameof(flavour), "players see it: give it a flavour, if only an empty one");
        if (!isActivated && passiveDescription == blank.passiveDescription)
            mistakes.Add(nameof(passiveDescription), "players see it: give it a passiveDescription");
    }
}
