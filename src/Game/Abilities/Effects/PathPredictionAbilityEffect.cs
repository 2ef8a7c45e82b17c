namespace Game.Abilities.Effects;

/// <summary>Shows the way that an ability will take its unit.</summary>
public sealed class PathPredictionAbilityEffect : AbilityEffect
{
}
