namespace Game.Abilities.Effects;

/// <summary>Gives abilities to the units in its area.</summary>
public sealed class AddAbilitiesEffect : AbilityEffect
{
    /// <summary>Templates; a unit gets a second of one only if that allows it.</summary>
    public List<Ability> abilitiesToAdd = [];

    /// <summary>Who has one gets it anew; nobody is a target who has just got it.</summary>
    public bool renews;

    public override string PlainEnglish
    {
        get
        {
            if (abilitiesToAdd.Count == 0 || abilitiesToAdd is [var only] && !only.Alive())
                return "<warning>NO ABILITIES ADDED.</warning>";
            var names = abilitiesToAdd.ConvertAll(ability =>
                !ability.Alive() ? "NO ENTRY" : ability.DisplayName == "" ? ability.Name : $"\"{ability.DisplayName}\"");
            var gifts = names.Count == 2 ? string.Join(" and ", names) : names.FormatList("and");
            return $"{DefaultDelayText}: the effect gives {gifts} to {AreaText}.";
        }
    }

    public override bool IsUsableWithTargets(List<Target>? targets) =>
        !renews || targets?.Find(target => target.targetType == AoE.origin) is not { } aim || UnitsAround(aim).Any(unit =>
            unit.abilities.OrNone() is { } kit && !abilitiesToAdd.Exists(ability => kit.GetAbility(ability).Exists(IsNew)));

    static bool IsNew(Ability ability) => ability.AbilityEffects.Exists(static effect =>
        effect.effectInstances.Exists(given => given.turnsRemaining == effect.duration));

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var unit in UnitsAround(target))
            if (unit.abilities.OrNone() is { } kit)
            {
                if (renews)
                    kit.RemoveAbility(abilitiesToAdd);
                abilitiesToAdd.ForEach(kit.AddAbility);
            }
        yield break;
    }
}
