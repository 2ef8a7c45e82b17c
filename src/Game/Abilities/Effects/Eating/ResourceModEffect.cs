namespace Game.Abilities.Effects;

/// <summary>Gives or takes biomass: at once, and again for each target of its area in every turn that it lasts.</summary>
public sealed class ResourceModEffect : AbilityEffect
{
    public enum Res { Biomass }
    public enum Src { Value, PickTarget }
    public enum Modifier { Add, Subtract }

    /// <summary>What the player gains or loses.</summary>
    public Res resource;

    /// <summary>How much: the amount below, or what the units in its area are worth.</summary>
    public Src source;

    /// <summary>Gain or loss; a loss can leave less than nothing.</summary>
    public Modifier modifier;

    /// <summary>Biomass each time.</summary>
    public int amount;

    public override string PlainEnglish => $"THIS ABILITY EFFECT IS INCOMPLETE. \n\n{DefaultDelayText}, the ability "
        + $"{(modifier == Modifier.Add ? "increases" : "decreases")} {resource} by "
        + (source == Src.Value ? $"{amount}" : $"the Biomass value of {AreaText}")
        + DefaultDurationText + StatModEffect.NoTypesText(this);

    public override IEnumerator OnActivate(Target target)
    {
        // The note of the sum alone doesn't say what has brought it.
        if (Ability.OrNone() is { miniTooltip: not "" and var occasion })
            InfoNotificationManager.Tell(occasion);
        var change = new ResourceModInstance();
        AddEffectInstance(change, target);
        change.HandleBiomass();
        yield break;
    }
}

public sealed class ResourceModInstance : EveryTurnInstance<ResourceModEffect>
{
    [GameSave] ResourceModEffect.Modifier mod;
    [GameSave] ResourceModEffect.Src src;
    [GameSave] ResourceModEffect.Res res;
    [GameSave] int amount;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        var effect = abilityEffect!;
        (mod, src, res, amount) = (effect.modifier, effect.source, effect.resource, effect.amount);
    }

    public override void ApplyEffect(SceneObject target) => HandleBiomass();

    public void HandleBiomass()
    {
        var size = src == ResourceModEffect.Src.Value
            ? amount
            : AreaTargets.Sum(target => target.Get<Entity>().OrNone()?.biomassWorth ?? 0);
        BiomassManager.Instance.globalBiomass.Add(mod == ResourceModEffect.Modifier.Add ? size : -size);
    }
}
