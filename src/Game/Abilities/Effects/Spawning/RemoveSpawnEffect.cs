namespace Game.Abilities.Effects;

/// <summary>Takes one kind of spawned visual off the targets of its area.</summary>
public sealed class RemoveSpawnEffect : AbilityEffect, IChecked
{
    const string red = "#ff0000ff";

    /// <summary>The visual's template, with EffectSettings at the top; copies are known by its name.</summary>
    public SceneObject? effectToRemove;

    public override string PlainEnglish => !effectToRemove.Alive()
        ? "Effect to remove has not been set. This ability will do nothing.".SetColor(red)
        : $"{DefaultDelayText}, the ability will attempt to remove {effectToRemove.Name} from {AreaText}."
            + (effectToRemove.Get<EffectSettings>().Alive()
                ? ""
                : "\n\n" + ("The ability does NOT contain an EffectSettings so the ability will not be found. "
                    + "Please check the ability and apply EffectSettings.").SetColor(red));

    public void Check(Mistakes mistakes)
    {
        if (effectToRemove.OrNone()?.Get<EffectSettings>().Alive() != true)
            mistakes.Add(nameof(effectToRemove), "it finds only visuals with EffectSettings at their top");
    }

    public override IEnumerator OnActivate(Target target)
    {
        if (!effectToRemove.Alive())
            yield break;
        foreach (var found in TargetsAround(target))
            foreach (var visual in found.AllBelow<EffectSettings>(inactive: true))
                if (visual.Name == effectToRemove.Name)
                {
                    visual.Object.SetActive(false);
                    visual.Object.Destroy();
                }
    }
}
