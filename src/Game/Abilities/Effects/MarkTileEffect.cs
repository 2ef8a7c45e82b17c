namespace Game.Abilities.Effects;

/// <summary>Makes units want to search tiles.</summary>
public sealed class MarkTileEffect : AbilityEffect
{
    public enum InvestigateTypes { Sound, BloodAndCorpses, EnemyPosition }
}
