namespace Game.Abilities.Effects;

/// <summary>Those who are in its area now take no orders for as long as it lasts. The computer's units walk on.</summary>
public sealed class ImmobilizeEffect : AbilityEffect
{
    public override IEnumerator OnActivate(Target target)
    {
        AddEffectInstance(new ImmobilizeForTime(), target);
        yield break;
    }
}

public sealed class ImmobilizeForTime : EffectInstance<ImmobilizeEffect>
{
    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        cachedEffectTargetGOs = source.TargetsAround(target);
    }
}
