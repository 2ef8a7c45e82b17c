namespace Game.Abilities.Effects;

/// <summary>Selects the first target of its area for the player.</summary>
public sealed class SelectUnitEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText} this ability will select the target.";

    public override IEnumerator OnActivate(Target target)
    {
        if (TargetsAround(target).FirstOrDefault().OrNone() is { } first)
            FindInteractableObjects.Instance.Select(first);
        yield break;
    }
}
