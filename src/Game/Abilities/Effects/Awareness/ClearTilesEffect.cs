namespace Game.Abilities.Effects;

/// <summary>
/// Makes the target itself, whatever the area, forget where enemies were and what it wanted to search. Whom it sees even now, it
/// notices anew.
/// </summary>
public sealed class ClearTilesEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the ability will clear all the investigate tiles this unit has";

    public override IEnumerator OnActivate(Target _target)
    {
        if (_target.targetGO.OrNone()?.Get<Unit>().OrNone() is not { } unit)
            yield break;
        unit.ClearAllMarkedTiles();
        if (unit.Get<EntityVision>().OrNone() is { } eyes)
            eyes.EnemiesInVision.ForEach(eyes.UpdateVisionForFactionChange);
    }
}
