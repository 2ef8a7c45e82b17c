namespace Game.Abilities.Effects;

/// <summary>Hangs a visual on its target for as many turns as it lasts; one of no duration must remove itself.</summary>
public sealed class VFXAbilityEffect : AbilityEffect, IChecked
{
    /// <summary>The template of the visual.</summary>
    public SceneObject? vfxTemplate;

    /// <summary>The template that appears in the visual's place at the end, and must remove itself.</summary>
    public SceneObject? vfxEndTemplate;

    /// <summary>Metres between the visual and the place where it hangs.</summary>
    public Vector3 attachOffset;

    /// <summary>Where on the target's figure it hangs; None for at its feet.</summary>
    public AttachPointPosition targetAttach = AttachPointPosition.None;

    /// <summary>The trigger that is set in the target's state machine at the end.</summary>
    public string animationTriggerOnEnd = "";

    public override string PlainEnglish => vfxTemplate.Alive()
        ? $"Will play VFX {vfxTemplate.Name} on target {(duration < 0 ? "forever" : $"until the {duration} turn ticks")}."
        : "<warning>ERROR: Please assign the template of the visual effect.</warning>";

    public void Check(Mistakes mistakes)
    {
        if (duration == 0 && Stays(vfxTemplate))
            mistakes.Add(nameof(vfxTemplate), "without a duration the visual stays, unless it has a DestroyEffectAfterTime");
        if (Stays(vfxEndTemplate))
            mistakes.Add(nameof(vfxEndTemplate), "the visual of the end stays, unless it has a DestroyEffectAfterTime");

        static bool Stays(SceneObject? visual) => visual.Alive() && !visual.Get<DestroyEffectAfterTime>().Alive()
            && visual.Get<ParticleSystem>().OrNone() is not { DestroysAtEnd: true };
    }

    public override IEnumerator OnActivate(Target target)
    {
        if (target.targetGO.Alive() && vfxTemplate.Alive())
            AddEffectInstance(new VFXAbilityEffectInstance(), target);
        yield break;
    }

    public SceneObject SpawnVFXOnAttachPoint(SceneObject target, SceneObject template)
    {
        var point = AttachPointOn(target);
        var visual = InstantiateWrapper.Instantiate(template, point.Transform.ToWorld(attachOffset), point.Transform.Rotation);
        visual.Name = Ability!.DisplayName + "VFX";
        Hang(visual, point);
        return visual;
    }

    internal void Hang(SceneObject visual, SceneObject point)
    {
        visual.SetParent(point, keepWorld: false);
        (visual.Transform.LocalPosition, visual.Transform.LocalRotation) = (attachOffset, Quaternion.Identity);
    }

    internal SceneObject AttachPointOn(SceneObject target)
    {
        if (targetAttach == AttachPointPosition.None)
            return target;
        if (target.Get<EntityAnimationConfig>().OrNone()?.GetAttachPoint(targetAttach).OrNone() is { } point)
            return point;
        Log.Warning($"Attach point {targetAttach} is not found on target's rig");
        return target;
    }
}
