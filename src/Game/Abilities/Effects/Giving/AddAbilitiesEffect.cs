namespace Game.Abilities.Effects;

/// <summary>Gives abilities to the units in its area.</summary>
public sealed class AddAbilitiesEffect : AbilityEffect
{
    /// <summary>Templates; a unit gets a second of one only if that allows it.</summary>
    public List<Ability> abilitiesToAdd = [];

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

    public override IEnumerator OnActivate(Target _target)
    {
        foreach (var unit in UnitsAround(_target))
            if (unit.abilities.Alive())
                abilitiesToAdd.ForEach(unit.abilities.AddAbility);
        yield break;
    }
}
