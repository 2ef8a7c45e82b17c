namespace Game.Abilities.Effects;

/// <summary>Gives abilities to its targets.</summary>
public sealed class AddAbilitiesEffect : AbilityEffect
{
    public List<Ability> abilitiesToAdd = [];
}
