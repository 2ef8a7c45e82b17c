/// <summary>Takes buttons of the battle's screen away, and the end of the turn with them.</summary>
public sealed class DisableUIPassiveEffect : PassiveEffect
{
    public static bool IsInForce =>
        PassiveEffectManager.Instance.passiveEffects.Exists(static rule => rule is DisableUIPassiveEffect { enabled: true });
}
