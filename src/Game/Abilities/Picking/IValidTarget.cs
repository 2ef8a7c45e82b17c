/// <summary>Notices when an ability could choose it.</summary>
public interface IValidTarget
{
    void OnBecomeValidTarget(TargetConfig.EffectTargetTypes _targetTypes);
    void OnEndValidTarget();
}
