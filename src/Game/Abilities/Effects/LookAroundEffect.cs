namespace Game.Abilities.Effects;

/// <summary>A unit looks around on a tile before it is done with it.</summary>
public sealed class LookAroundEffect : AbilityEffect
{
}
