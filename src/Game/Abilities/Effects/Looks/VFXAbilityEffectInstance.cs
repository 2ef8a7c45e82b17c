/*
 * Puts a visual on one target when the effect begins and destroys it when the effect ends, at
 * which point a second visual and an animation trigger may follow. Init and Undo are the usual
 * course. After a load, OnPostLoad first has to find the visual again, or Undo would have nothing
 * to destroy.
 */
namespace Game.Abilities.Effects;

/// <summary>One visual on one target.</summary>
public sealed class VFXAbilityEffectInstance : UndoneInstance<VFXAbilityEffect>
{
    SceneObject? visual;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        visual = abilityEffect!.SpawnVFXOnAttachPoint(targetGO!, abilityEffect.vfxTemplate!);
    }

    /// <summary>A save brings the visuals back, but not whose each one is, nor the joint at which it hung.</summary>
    public override void OnPostLoad()
    {
        if (visual.Alive() || !IsActive || !targetGO.Alive() || abilityEffect.OrNone() is not { } effect)
            return;
        // Takes a copy of the template that no other instance holds, so two instances never share
        // one. It may have hung on another target before, hence the hanging anew.
        visual = PrefabInstance.Instances.Living()
            .Find(copy => copy.prefab == effect.vfxTemplate && !IsTaken(copy.Object)).OrNone()?.Object;
        if (visual.Alive())
            effect.Hang(visual, effect.AttachPointOn(targetGO));
    }

    static bool IsTaken(SceneObject copy) => EffectInstanceManager.Instance.effectInstances.Exists(other =>
        (other as VFXAbilityEffectInstance)?.visual == copy
        || (other as SpawnEffectInstance)?.objectsSpawned.Contains(copy) == true);

    protected override void Undo()
    {
        visual.OrNone()?.Destroy();
        if (!targetGO.Alive() || abilityEffect.OrNone() is not { } effect)
            return;
        if (effect.vfxEndTemplate.Alive())
            effect.SpawnVFXOnAttachPoint(targetGO, effect.vfxEndTemplate);
        if (effect.animationTriggerOnEnd != "")
            targetGO.Get<EntityAnimationConfig>().OrNone()?.SetTrigger(effect.animationTriggerOnEnd);
    }
}
