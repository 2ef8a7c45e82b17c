/*
 * Goes through the units around the target and cancels the movement of each, except those with
 * free movement; it ends without waiting for a frame.
 */
namespace Game.Abilities.Effects;

/// <summary>Stops whoever walks in its area.</summary>
public sealed class CancelMovementEffect : AbilityEffect
{
    public override string PlainEnglish =>
        $"{DefaultDelayText}, {AreaText} will be stopped in their tracks unless they have Free Movement.";

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var unit in UnitsAround(target))
            if (!unit.movement.IsFreeMovement)
                unit.movement.CancelMovement();
        yield break;
    }
}
