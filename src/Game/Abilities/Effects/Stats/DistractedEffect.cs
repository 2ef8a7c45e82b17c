namespace Game.Abilities.Effects;

/// <summary>Makes the units in its area think again about where to search, without a new place to look at.</summary>
public sealed class DistractedEffect : AbilityEffect
{
    public override string PlainEnglish =>
        "The target becomes distracted, updating their investigations without going through the Mark Tile Effect method.";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var entity in UnitsAround(target))
            entity.unit.OrNone()?.onInvestigateTileChanged.Raise();
        yield break;
    }
}
