namespace Game.Abilities.Effects;

/// <summary>Lets biomass be seen to fly from its user to the first target of its area.</summary>
public sealed class BiomassAbsorbEffect : AbilityEffect
{
    public override string PlainEnglish => "Plays biomass absorb vfx.";

    public override IEnumerator OnActivate(Target target)
    {
        if (target.targetGO.Alive() && AoE.Targets(User!, User!.Transform) is [var eater, ..]
            && BiomassManager.Instance.biomassAbsorbVFXPrefab.OrNone() is { } template)
        {
            var flying = template.Copy(User.Transform.Position, Quaternion.Identity, eater);
            flying.Get<LerpPositionOverTime>().OrNone()?.target = eater.Transform;
        }
        yield break;
    }
}
