/*
 * Carries a use of the ability from chosen targets to its end. OnActivate checks the targets, then
 * calls Activate at once or hands it to the queue of reactions. Activate checks again, pays and
 * starts EffectQueue, which runs DoAbilityEffect for each living effect. The effects count
 * EffectsLeft down, and the one that brings it to 0 calls Finish. Uses that have begun and not
 * ended stand in openUses, which Finish and BreakOff empty.
 */
namespace Game.Abilities;

// One use, from its targets to the end of its last effect.
public sealed partial class Ability
{
    /// <summary>Uses may overlap: a trigger can fire again while the first still runs.</summary>
    sealed class Use(List<Target> targets)
    {
        public int EffectsLeft;
        public bool IsFinished;

        public List<Target> Targets => targets;

        public Target? Find(TargetType type) => targets.Find(target => target.targetType == type);

        /// <summary>
        /// The first match in the list's order wins, whichever of the three types it has. With none
        /// the result is null, and Show then copies nothing.
        /// </summary>
        public SceneObject? AimedAt => targets.Find(static target =>
            target.targetType is TargetType.PickTarget or TargetType.TriggerTarget or TargetType.CursorTile)?.targetGO;
    }

    readonly List<Use> openUses = [];

    /// <summary>A target of the latest use, for effects that need a second one.</summary>
    public Target? pickTarget { get; private set; }
    public Target? triggerTarget { get; private set; }

    /// <summary>Uses it on targets that are already chosen. A refusal is silent: the use ends, and nothing is paid.</summary>
    public void OnActivate(List<Target>? targets)
    {
        var isUsable = IsUsableWithTargets(targets);
        Log.Info($"{this} {targets is not null} {targets?.Count ?? 0} {isUsable}");
        if (targets is not [_, ..] || !isUsable)
        {
            HandleFinish();
            return;
        }
        OnEndPreview();
        cancelWatch?.Stop();
        // The use gets its own list, so a caller that clears or extends the one it passed doesn't
        // change a use that waits or runs.
        var use = new Use([.. targets]);
        if (isReactionAbility)
            Reactions.Instance.AddReaction(AsReaction(use));
        else
            Activate(use);
    }

    /// <summary>A use is over, however it went.</summary>
    public void HandleFinish()
    {
        // A refused use comes here too, so listeners can hear of a finish that no
        // onAbilityActivate came before.
        if (User.OrNone() is { } unit)
            unit.events.onAbilityFinish.Raise(Template, this, unit);
        GlobalEventsManager.Instance.onAbilityEnd.Raise();
        targets.Clear();
        UnmarkOrder();
    }

    /// <summary>
    /// The source point is read now, when the reaction is queued; the check, the payment and the
    /// effects wait for reactionStart. A destroyed ability counts as finished, since Activate then
    /// returns without marking the use.
    /// </summary>
    Reaction AsReaction(Use use) => new()
    {
        name = DisplayName,
        owner = User,
        primaryPriority = reactionConfig.primaryPriority,
        secondaryPriority = reactionConfig.secondaryPriority,
        overwritePriority = reactionConfig.overwritePriority,
        sourcePoint = use.Find(reactionConfig.targetType)?.targetGO.OrNone()?.Transform.Position,
        reactionStart = () => Activate(use),
        isReactionFinished = () => !this.Alive() || use.IsFinished,
    };

    void Activate(Use use)
    {
        if (!this.Alive())
            return;
        // Must come before the check below: Finish ignores a use that isn't in the list, and its
        // reaction would never count as finished.
        openUses.Add(use);
        // A reaction has waited for its moment: another may have settled the matter.
        if (!IsActiveAndEnabled || User.OrNone() is not { } unit || !IsUsableWithTargets(use.Targets))
        {
            Finish(use);
            return;
        }
        Pay(unit);
        hasBeenActivated = true;
        unit.events.onAbilityActivate.Raise(Template, this, unit);
        GlobalEventsManager.Instance.onAbilityActivate.Raise(Template, this, unit);
        Show(userEffect, unit.Object);
        Show(targetEffect, use.AimedAt);
        Run(EffectQueue(use));
    }

    static void Show(SceneObject? visual, SceneObject? on)
    {
        if (visual.Alive() && on.Alive())
            visual.Copy(on.Transform.Position, on.Transform.Rotation, on);
    }

    IEnumerator EffectQueue(Use use)
    {
        var timer = User!.enableProfiling ? new Tarnwick.Timer() : null;
        timer?.Start();
        (pickTarget, triggerTarget) = (use.Find(TargetType.PickTarget), use.Find(TargetType.TriggerTarget));
        var effects = AbilityEffects.Living();
        // Set before any effect starts, because each one lowers it when it ends. With 3 effects it
        // goes 3, 2, 1, 0, and the last to end finishes the use, even if another started later.
        use.EffectsLeft = effects.Count;
        if (effects.Count == 0)
            Finish(use);
        foreach (var effect in effects)
        {
            if (use.IsFinished)
                break;
            var run = Run(DoAbilityEffect(effect, use));
            if (effect.waitForFinish)
                yield return run;
        }
        timer?.Output($"{User} {Name}");
    }

    IEnumerator DoAbilityEffect(AbilityEffect effect, Use use)
    {
        var target = use.Find(effect.AoE.origin);
        effect.OnPrepare();
        if (effect.UseDefaultCameraPan)
            yield return effect.WithCamera(null);
        if (effect.delay > 0)
            yield return Wait.Seconds(effect.delay);
        // Without a target the effect only skips its work: it must still reach the countdown
        // below, or the use would never finish.
        if (target is null)
            Log.Info($"Ability: {Name} AbilityEffect: {effect.GetType().Name} did not choose a valid target.");
        else if (effect.Alive())
            yield return effect.Run(effect.OnActivate(target));
        effect.OnFinish();
        if (--use.EffectsLeft == 0)
            Finish(use);
    }

    void Finish(Use use)
    {
        // Lets a use end only once, and ignores one that BreakOff has already cleared.
        if (!openUses.Remove(use))
            return;
        HandleFinish();
        use.IsFinished = true;
    }

    /// <summary>Switched off in the middle of something, it leaves nobody waiting.</summary>
    void BreakOff()
    {
        EndPick();
        StopRoutines();
        // The stopped routines can't count down any more, so the uses are marked here for the
        // reactions that wait on them.
        openUses.ForEach(static use => use.IsFinished = true);
        openUses.Clear();
        foreach (var effect in AbilityEffects)
            effect.BreakOff();
        HandleFinish();
    }
}
