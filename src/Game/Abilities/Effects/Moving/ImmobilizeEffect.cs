namespace Game.Abilities.Effects;

/// <summary>Those who are in its area now take no orders for as long as it lasts. The computer's units walk on.</summary>
public sealed class ImmobilizeEffect : AbilityEffect
{
    public override IEnumerator OnActivate(Target _target)
    {
        AddEffectInstance(new ImmobilizeForTime(), _target);
        yield break;
    }
}

public sealed class ImmobilizeForTime : EffectInstance<ImmobilizeEffect>
{
    public override void Init(AbilityEffect _effect, Target _target)
    {
        base.Init(_effect, _target);
        cachedEffectTargetGOs = _effect.TargetsAround(_target);
    }
}
