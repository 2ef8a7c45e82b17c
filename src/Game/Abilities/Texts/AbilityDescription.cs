/*
 * Writes the description from the ability's settings anew whenever Text is read, and stores
 * nothing. Each section brings its own blank lines and is an empty string when it doesn't apply,
 * so Text can simply join them in reading order. DoesNothing, HasUnequalDurations and PickWarnings
 * also serve the content check, so a change to one of them alters both the text and the reported
 * mistakes. Most warnings go through WarnIf, whose tags Ability.ParseWarnings later turns into
 * yellow.
 */
using static AbilityThresholdRequirements;
using static Game.Abilities.AbilityEffect;

namespace Game.Abilities;

/// <summary>Puts an ability's settings into plain English.</summary>
sealed class AbilityDescription(Ability ability)
{
    public const string NoTrigger = "The ability is set to trigger type but no trigger type has been selected!";
    public const string NoEffects = "This ability does nothing!  Add an ability effect, or a user or target visual effect.";
    public const string UnequalDurations = "ability effects have different durations and will not display properly in UI.";

    public string Text => Costs + "<b>How to Use</b>\n\n" + Life + Start + Thresholds + Outcome;

    /// <summary>
    /// Only the presence of an effect counts, not whether it can work here. What a trigger does by
    /// itself isn't seen, so the content check asks for the trigger as well.
    /// </summary>
    public bool DoesNothing => ability.AbilityEffects.Count == 0 && !ability.userEffect.Alive() && !ability.targetEffect.Alive();

    /// <summary>The grid of passives has one number for all of an ability's effects.</summary>
    public bool HasUnequalDurations => ability.abilityType == AbilityType.Passive && ability.ShouldDisplayInPassives
        && ability.AbilityEffects.Zip(ability.AbilityEffects.Skip(1))
            .Any(pair => pair.First.duration > 0 && pair.Second.duration != pair.First.duration);

    /// <summary>
    /// The warnings don't exclude each other: an empty filter with a Circle of radius 0 yields two.
    /// Callers ask only for aimed abilities.
    /// </summary>
    public IEnumerable<string> PickWarnings
    {
        get
        {
            const string onlyOwnTile = "You will only be able to target objects on the user's tile!";
            var area = ability.activatedAbilityConfig.pickConfig;
            if (area.targetConfig.targetTypes == 0)
                yield return "You have not selected any target types to pick.  You won't be able to pick anything!";
            if (area is { area: AoEConfig.AoEArea.Circle, radius: 0 })
                yield return $"Your pick radius is 0.  {onlyOwnTile}";
            // The pattern takes in all three shapes before the && applies, so the size is tested
            // for each of them.
            if (area.area is AoEConfig.AoEArea.Box or AoEConfig.AoEArea.Cross or AoEConfig.AoEArea.FrontBox
                && area.dimensions == default)
                yield return $"Your pick dimensions are 0.  {onlyOwnTile}";
        }
    }

    string Costs => ability.abilityType != AbilityType.Activated ? ""
        : Section("Cost",
                Amount(ability.apCost, "AP") + Amount(ability.biomassCost, "Biomass") + Attacks(ability.attackActionCost))
            + Section("Requirements", Attacks(ability.attackActionRequirement));

    /// <summary>
    /// Amount leaves out what is zero or less, and a section left without lines loses its title
    /// too: an ability that costs only 2 AP shows no Requirements.
    /// </summary>
    static string Section(string title, string lines) => lines == "" ? "" : $"<b>{title}</b>\n{lines}\n\n";
    static string Amount(int amount, string what) => amount > 0 ? $"\n{amount}{what}" : "";
    static string Attacks(int amount) => Amount(amount, amount > 1 ? "Attack Actions" : "Attack Action");
    static string Green(string text) => text.SetColor("#00ff00ff");
    static string Red(string text) => text.SetColor("#ff0000ff");

    string Life => ability.onlyIfAlive
        ? $"This ability can only work when the user is {Green("alive")}.\n\n"
        : $"This ability can work when the user is {Green("alive")} or {Red("dead")}.\n\n";

    /// <summary>
    /// WarnIf starts with two spaces, meant for appending to a sentence. Here the warning opens the
    /// paragraph, so they are trimmed.
    /// </summary>
    string Start => ability.abilityType switch
    {
        AbilityType.Passive => "This ability is passive, and therefore activated as soon as it is added to the unit.",
        AbilityType.Triggered => ability.Get<AbilityTrigger>().OrNone()?.PlainEnglish ?? WarnIf(true, NoTrigger).TrimStart(),
        _ => "This ability will show up as a button on the ability bar.  When clicked, "
            + (ability.apCost > 0 || ability.BiomassCost > 0 || ability.attackActionCost > 0
                ? "and the above cost(s) are satisfied, "
                : "")
            + (ability.IsAimed ? Pick : " the ability will activate."),
    };

    /// <summary>
    /// The player picks one target, hence "or" and the singular, where an effect's AreaText asks
    /// for "and" and the plural.
    /// </summary>
    string Pick => $" the player must choose {ability.activatedAbilityConfig.pickConfig.PlainEnglish("or", _usesPlural: false)}"
        + ".  If the player picks a valid target, the ability activates, otherwise, the ability ends."
        + string.Concat(PickWarnings.Select(warning => WarnIf(true, warning)));

    string Thresholds => ability.statThresholds.Count == 0 ? ""
        : "\n\n <b>Stat Thresholds</b>\n\n The ability will only be activated if:"
            + string.Concat(ability.statThresholds.Select(Threshold));

    /// <summary>
    /// The index counts from 0 and is the place in the list: an empty entry prints nothing but
    /// still uses up its number.
    /// </summary>
    static string Threshold(AbilityThresholdRequirements? gate, int index)
    {
        const string idle = "This ability will not be restricted by this.";
        if (gate is null)
            return "";
        if (gate.stat == Stat.None)
            return "\n" + Red($"Stat Threshold element {index} has no stat selected. {idle}");
        if (gate.conditions == 0)
            return "\n" + Red($"Stat threshold element {index} has no conditions set. {idle} ");
        // A thresholdValue of 50 reads "50% of the maximum value" as a Percentage, and plain "50"
        // otherwise.
        var value = $"{gate.thresholdValue}{(gate.thresholdType == ThresholdType.Percentage ? "% of the maximum value" : "")}";
        // Conditions are flags, and each one asked for gets a line of its own.
        return $"\n\nThe unit's {Green($"{gate.stat}")} value is: "
            + Line(Conditions.AboveThreshold, $"above {value} ")
            + Line(Conditions.BelowThreshhold, gate.Asks(Conditions.AboveThreshold)
                ? Red("BELOW THRESHOLD CHECK WILL NOT APPLY BECAUSE ABOVE THRESHOLD IS ALSO CHECKED")
                : $"below {value} ")
            + Line(Conditions.NotAtMax, "not at the maximum value ")
            + Line(Conditions.NotAtMin, "not at the minimum value ");

        string Line(Conditions condition, string text) => gate.Asks(condition) ? $"\n  * {text}" : "";
    }

    /// <summary>
    /// An ability that does nothing gets the warning alone, without costs or cooldown: all that
    /// follows the colon belongs to the other case.
    /// </summary>
    string Outcome => DoesNothing ? WarnIf(true, NoEffects)
        : (ability.abilityType == AbilityType.Triggered ? "\n\nWhen triggered, the ability will activate." : "")
            + "\n\n<b>Upon activating:</b>\n\n - The costs are applied." + Cooldown
            + string.Concat(ability.AbilityEffects.Select(effect => $"\n\n - {effect.PlainEnglish}{effect.Warning(ability)}"))
            + (HasUnequalDurations ? $"\n\n<warning>Warning: {UnequalDurations}</warning>" : "");

    string Cooldown => ability.cooldown <= 0 ? ""
        : $"\n\n - The ability can't be used for another {ability.cooldown} turn{(ability.cooldown == 1 ? "" : "s")}";
}
