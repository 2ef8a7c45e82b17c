namespace Game.Abilities.Effects;

/// <summary>Takes abilities from a unit, and what they did to it.</summary>
public sealed class RemoveAbilityEffect : AbilityEffect
{
    public List<Ability> abilitiesToRemove = [];

    /// <summary>Of each: one, or all that the unit has.</summary>
    public EntityAbilities.RemovalAmount removalAmount;

    public override IEnumerator OnActivate(Target _target)
    {
        if (_target.targetGO.OrNone()?.Get<EntityAbilities>().OrNone() is { } abilities)
            foreach (var ability in abilitiesToRemove)
                abilities.RemoveAbilityPrefab(ability, removalAmount);
        yield break;
    }
}
