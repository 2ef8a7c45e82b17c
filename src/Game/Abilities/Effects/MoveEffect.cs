namespace Game.Abilities.Effects;

/// <summary>Makes a unit walk.</summary>
public sealed class MoveEffect : AbilityEffect
{
    public bool isRunning;
}
