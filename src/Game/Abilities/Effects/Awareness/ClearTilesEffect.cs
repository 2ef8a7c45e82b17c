namespace Game.Abilities.Effects;

/// <summary>Makes the target itself, whatever the area, forget where enemies were and what it wanted to search.</summary>
public sealed class ClearTilesEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the ability will clear all the investigate tiles this unit has";

    public override IEnumerator OnActivate(Target target)
    {
        target.targetGO.OrNone()?.Get<Unit>().OrNone()?.ClearAllMarkedTiles();
        yield break;
    }
}
