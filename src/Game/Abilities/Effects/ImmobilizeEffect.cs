namespace Game.Abilities.Effects;

/// <summary>Keeps its targets where they are.</summary>
public sealed class ImmobilizeEffect : AbilityEffect
{
}

public sealed class ImmobilizeForTime : EffectInstance<ImmobilizeEffect>
{
}
