namespace Game.Abilities.Effects;

/// <summary>Lets its user aim some of its abilities further, or less far, for good.</summary>
public sealed class StatModAbilityEffect : AbilityEffect
{
    /// <summary>The templates whose instances change.</summary>
    public List<Ability> abilities = [];

    /// <summary>Their new range in tiles, or one of an area's codes below 0.</summary>
    [GameSave, Data] float radius;

    public override IEnumerator OnActivate(Target target)
    {
        SetRanges();
        yield break;
    }

    public override Task OnPostLoad()
    {
        // A save doesn't keep the range of an ability.
        if (Ability.OrNone() is { hasBeenActivated: true })
            SetRanges();
        return base.OnPostLoad();
    }

    void SetRanges()
    {
        foreach (var template in abilities.Living())
            foreach (var held in User!.abilities!.GetAbility(template))
                held.activatedAbilityConfig.pickConfig.radius = radius;
    }
}
