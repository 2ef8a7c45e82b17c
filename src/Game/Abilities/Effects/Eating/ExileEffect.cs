namespace Game.Abilities.Effects;

/// <summary>Takes the units in its area out of play without killing them.</summary>
public sealed class ExileEffect : AbilityEffect
{
    /// <summary>Before each unit it waits one frame for every other effect of the ability that is still at work.</summary>
    public bool waitForAllOtherEffectsFinish;

    public override string PlainEnglish => $"{DefaultDelayText}, The ability will exile {AreaText}.";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var unit in UnitsAround(target))
        {
            if (waitForAllOtherEffectsFinish)
                foreach (var other in Ability!.AbilityEffects)
                    if (other != this && other.InUse)
                        yield return null;
            unit.OrNone()?.Exile();
        }
    }
}
