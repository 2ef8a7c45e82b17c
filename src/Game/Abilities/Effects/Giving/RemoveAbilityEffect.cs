namespace Game.Abilities.Effects;

public enum RemovalAmount { One, All }

/// <summary>Takes abilities from the units in its area, and what they did that still lasts.</summary>
public class RemoveAbilityEffect : AbilityEffect
{
    /// <summary>Templates; the effect's own may be among them, and then it stands last.</summary>
    public List<Ability> abilitiesToRemove = [];

    /// <summary>How many of each template go: the oldest, or all that the unit has.</summary>
    public RemovalAmount removalAmount;

    public override string PlainEnglish
    {
        get
        {
            var names = abilitiesToRemove.Living().ConvertAll(each => each.DisplayName == "" ? each.Name : each.DisplayName);
            if (names is not [.. var others, var last])
                return "<warning>Warning: No abilities specified to remove. Nothing will happen!</warning>";
            var all = others.Count == 0 ? last : $"{string.Join(", ", others)} and {last}";
            var noun = others.Count > 0 || removalAmount == RemovalAmount.All ? "abilities" : "ability";
            return $"{DefaultDelayText}, this ability will attempt to remove {removalAmount.ToString().ToLowerInvariant()} "
                + $"{all} {noun} from {AreaText}.";
        }
    }

    public override bool WorksOn(Entity unit) =>
        abilitiesToRemove.Living().Exists(each => unit.abilities.OrNone()?.HasAbility(TemplateOf(each)) == true);

    public override IEnumerator OnActivate(Target target)
    {
        var templates = abilitiesToRemove.Living().ConvertAll(TemplateOf);
        foreach (var unit in UnitsAround(target))
            foreach (var template in templates)
                unit.abilities.OrNone()?.RemoveAbilityPrefab(template, removalAmount);
        yield break;
    }
}

/// <summary>
/// Takes abilities as <see cref="RemoveAbilityEffect"/> does, under another name for content that tells the two purposes apart.
/// </summary>
public sealed class RemoveAbilityAfterTurn : RemoveAbilityEffect;
