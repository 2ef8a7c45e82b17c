using Game;
using Tarnwick.Saving;

/// <summary>
/// Drives a unit's state machine and answers the events of its clips: their names beginning with Mec_ are what the clips
/// call. What a figure's machine lacks is left out.
/// </summary>
public sealed class AnimatorController : Component
{
    const string CutsceneLayer = "Cutscene";

    /// <summary>A clip calls out a name; <see cref="WaitForAniEvent"/> listens.</summary>
    public Action<string>? onAniEvent;

    readonly Dictionary<string, ParamController> paramTargets = [];
    readonly Dictionary<string, ParticleSystem> particleDictionary = [];
    Animator? animator;
    EnvironmentAudio? envAud;

    /// <summary>None for a figure that is no unit's.</summary>
    public Entity? entity { get; private set; }

    /// <summary>How often its idle clips have gone round.</summary>
    public int idleLoops { get; private set; }

    public Animator? AnimatorComponent => animator.OrNone() ?? (animator = Below<Animator>(inactive: true));

    public StateMachine? RuntimeController
    {
        get => AnimatorComponent.OrNone()?.Machine;
        set
        {
            if (AnimatorComponent.Alive())
                AnimatorComponent.Machine = value;
        }
    }

    EntityAnimationConfig? Config => entity.OrNone()?.animationConfig;
    static bool IsQuiet => LoadLevelManager.loadingFromSlot || InitialisationManager.initialising;

    protected override void OnCreate()
    {
        entity = Above<Entity>(inactive: true);
        if (!entity.Alive())
            return;
        entity.events.onDeathInternal.Add(StopAllParticles);
        entity.events.onDeathInternal.Add(StopAllAccessoryEffects);
    }

    protected override void OnLateStep()
    {
        foreach (var (name, param) in paramTargets)
            if (param.active)
                animator!.SetFloat(name, Maths.MoveToward(GetFloat(name), param.target, Time.Step * param.dampSpeed));
    }

    public void SetFloat(string name, float value)
    {
        if (!Has(name, ParameterKind.Float))
            return;
        animator!.SetFloat(name, value);
        StopDamping(name, value);
    }

    /// <summary>Moves toward the value by so much a second.</summary>
    public void SetDampedFloat(string name, float value, float dampSpeed)
    {
        if (paramTargets.TryGetValue(name, out var param))
            (param.active, param.target, param.dampSpeed) = (true, value, dampSpeed);
    }

    public float GetFloat(string name) => AnimatorComponent.OrNone()?.GetFloat(name) ?? 0;

    public void SetInt(string name, int value)
    {
        if (!Has(name, ParameterKind.Int))
            return;
        animator!.SetInt(name, value);
        StopDamping(name, value);
    }

    public int GetInteger(string name) => AnimatorComponent.OrNone()?.GetInt(name) ?? 0;
    public bool HasBool(string name) => Has(name, ParameterKind.Bool);
    public void SetBool(string name, bool value) => AnimatorComponent.OrNone()?.SetBool(name, value);
    public bool GetBool(string name) => AnimatorComponent.OrNone()?.GetBool(name) ?? false;

    /// <param name="resetTime">Seconds until it is taken back; -1 for never.</param>
    public void SetTrigger(string name, float resetTime = -1)
    {
        AnimatorComponent.OrNone()?.SetTrigger(name);
        if (float.IsFinite(resetTime) && resetTime >= 0)
            Run(ResetTriggerAfter(name, resetTime));
    }

    public void ResetTrigger(string name) => AnimatorComponent.OrNone()?.ResetTrigger(name);

    public IEnumerator ResetTriggerAfter(string name, float seconds)
    {
        yield return Wait.Seconds(seconds);
        ResetTrigger(name);
    }

    /// <summary>So many seconds into the state; far beyond its end is its last pose.</summary>
    public void PlayInFixedTime(string state, int layer, float seconds) =>
        AnimatorComponent.OrNone()?.PlayAt(state, layer, seconds);
    public void Play(string state, int layer, float normalisedTime) =>
        AnimatorComponent.OrNone()?.Play(state, layer, normalisedTime);
    public void Crossfade(string state, int layer, float seconds) =>
        AnimatorComponent.OrNone()?.CrossFade(state, seconds, layer);
    public void SetState(string state, int layer, float seconds, float normalisedTime) =>
        AnimatorComponent.OrNone()?.CrossFade(state, seconds, layer, normalisedTime);

    /// <summary>-1 for a name that no layer has.</summary>
    public int GetLayerIndex(string layer) => AnimatorComponent.OrNone()?.LayerIndex(layer) ?? -1;

    public void CancelCutsceneAnimation()
    {
        if (GetLayerIndex(CutsceneLayer) is var layer and >= 0)
            animator!.SetWeight(layer, 0);
    }

    /// <summary>
    /// Gets to know the machine's parameters. A walk asks for it again, since a figure may have changed.
    /// </summary>
    public void SetParams()
    {
        if (RuntimeController is null)
            return;
        foreach (var (name, kind) in animator!.Parameters)
            if (kind == ParameterKind.Float)
                paramTargets.TryAdd(name, new() { target = animator.GetFloat(name) });
        if (entity.OrNone()?.MainAttack.OrNone() is { } attack)
            SetFloat("WeaponType", (float)attack.attackAnimations);
    }

    /// <summary>The first of a name stays.</summary>
    public void AddParticleSystemToDict(string name, ParticleSystem particles) =>
        particleDictionary.TryAdd(name, particles);

    public void StopAllParticles()
    {
        foreach (var (name, particles) in particleDictionary)
        {
            particles.OrNone()?.Stop();
            Config.OrNone()?.activeParticleSystems.Remove(name);
        }
    }

    public void ToggleAccessoryEffect(string effectName, bool on)
    {
        foreach (var accessory in Config.OrNone()?.ActiveAccessories ?? [])
            foreach (var effect in accessory.AllBelow<AccessoryEffect>(inactive: true))
                effect.ToggleEffect(effectName, on);
    }

    public void StopAllAccessoryEffects()
    {
        foreach (var accessory in Config.OrNone()?.ActiveAccessories ?? [])
            foreach (var effect in accessory.AllBelow<AccessoryEffect>())
                effect.ToggleEffect(effect.effectName, false);
    }

    /// <summary>Until a clip calls out the name, or so many seconds have passed.</summary>
    public IEnumerator WaitForAniEvent(string eventName, float timeout)
    {
        if (HasNoFigure)
            yield break;
        var isCalled = false;
        onAniEvent += Listen;
        try
        {
            while (!isCalled)
            {
                timeout -= Time.Step;
                if (timeout < 0)
                {
                    Log.Info($"{eventName} Finished with Timeout");
                    break;
                }
                yield return null;
            }
        }
        finally
        {
            onAniEvent -= Listen;
        }

        void Listen(string called) => isCalled |= called == eventName;
    }

    /// <summary>
    /// Until a state has begun and ended, or so many seconds have passed; without a name, until any marked one has.
    /// </summary>
    public IEnumerator WaitForAniEnd(string stateName, float timeout)
    {
        if (HasNoFigure)
            yield break;
        yield return null;
        foreach (var isBegun in (bool[])[false, true])
            while (IsIn(stateName) == isBegun && timeout > 0)
            {
                timeout -= Time.Step;
                yield return null;
            }
        yield return Wait.Seconds(0.2f);
    }

    bool IsIn(string state)
    {
        var marked = Config.OrNone()?.currentAnimation ?? "";
        return state == "" ? marked != "" : marked == state || AnimatorComponent.OrNone()?.StateOf().Is(state) == true;
    }

    /// <summary>A unit whose model doesn't move: nothing to wait for.</summary>
    bool HasNoFigure => Config.OrNone() is { } config && !config.aniController.Alive();

    bool Has(string name, ParameterKind kind) => AnimatorComponent.OrNone()?.Has(name, kind) == true;

    void StopDamping(string name, float value)
    {
        if (paramTargets.TryGetValue(name, out var param))
            (param.active, param.target) = (false, value);
    }

    // ---- What clips call ----

    public void DoFootstep(string restriction) => entity.OrNone()?.entAudio.OrNone()?.DoFootstep(restriction);

    public void PlayAudio(AudioLibrary library, string text)
    {
        if (entity.OrNone()?.entAudio.OrNone() is { } voice)
            voice.PlayAudio(library, text);
        else if (Emitter.OrNone() is { } emitter)
        {
            emitter.audioLib = library;
            emitter.PlaySource();
        }
    }

    public void TriggerAnimationEvent(string eventName) => Config.OrNone()?.TriggerAnimationEvent(eventName);

    EnvironmentAudio? Emitter => envAud.OrNone() ?? (envAud = Get<EnvironmentAudio>());

    void Mec_DoFootstep(string restriction)
    {
        if (!IsQuiet)
            DoFootstep(restriction);
    }

    void Mec_IncreaseIdleCount() => idleLoops++;

    void Mec_PlayAudio_OBJ(ClipEvent call)
    {
        if (!IsQuiet && (Grid.Instance.Alive() || call.Int > 0)
            && call.Object.OrNone()?.Get<AudioLibrary>().OrNone() is { } library)
            PlayAudio(library, call.Text);
    }

    void Mec_StopAudio_OBJ(SceneObject? sounds)
    {
        if (IsQuiet || sounds.OrNone()?.Get<AudioLibrary>().OrNone() is not { } library || Emitter.OrNone() is not { } emitter)
            return;
        foreach (var source in emitter.AllBelow<AudioSource>())
            if (source.Clip is { } clip && library.clips.Contains(clip))
                source.Stop();
    }

    void Mec_PlayMumbletalkAudio(string emotion) => entity.OrNone()?.entAudio.OrNone()?.PlayMumbletalk(emotion);

    void Mec_FireWeapon(ClipEvent call) => GetWeapon(call).OrNone()?.FireWeapon(call.Int);
    void Mec_ReadyWeapon(ClipEvent call) => GetWeapon(call).OrNone()?.ReadyWeapon();

    void Mec_PlayInterestPointAudio() =>
        entity.OrNone()?.unit.OrNone()?.CivInterestPoint.OrNone()?.PlayInterestPointAudio();

    void Mec_LifeformEvent(string name) => onAniEvent?.Invoke(name);

    void Mec_StartParticle(string name)
    {
        if (!particleDictionary.TryGetValue(name, out var particles) || !particles.Alive())
            return;
        Follow(particles, true);
        particles.Play();
        Config.OrNone()?.activeParticleSystems.Add(name);
    }

    void Mec_StopParticle(string name)
    {
        if (!particleDictionary.TryGetValue(name, out var particles) || !particles.Alive())
            return;
        Follow(particles, false);
        particles.Stop();
        Config.OrNone()?.activeParticleSystems.Remove(name);
    }

    internal static void Follow(ParticleSystem particles, bool follows)
    {
        if (particles.Above<FollowTargetCustom>().OrNone() is { } follower)
            follower.followTransform = follows;
    }

    void Mec_ActivateAccessory(string name) => Config.OrNone()?.ToggleAccessory(name, true);
    void Mec_DisableAccessory(string name) => Config.OrNone()?.ToggleAccessory(name, false);
    void Mec_ToggleAccessoryEffectOn(string name) => ToggleAccessoryEffect(name, true);
    void Mec_ToggleAccessoryEffectOff(string name) => ToggleAccessoryEffect(name, false);
    void Mec_PlayAccessoryAnimation(string accessoryAndClip) => Config.OrNone()?.PlayAccessoryAnimation(accessoryAndClip);
    void Mec_DeparentAccessory(string name) => Config.OrNone()?.DeparentAccessory(name);

    /// <summary>Takes the weapon in hand that the clip speaks of: the main one, unless it names another kind.</summary>
    Weapon? GetWeapon(ClipEvent call)
    {
        var kind = call.Text switch
        {
            var text when Names(text, "main") => Weapon.WeaponType.Main,
            var text when Names(text, "secondary") => Weapon.WeaponType.Secondary,
            var text when Names(text, "thrown") => Weapon.WeaponType.Thrown,
            _ => Weapon.WeaponType.Main,
        };
        if (entity.OrNone()?.unit.OrNone() is not { } unit
            || !unit.equippedWeapons.TryGetValue(kind, out var weapon) || !weapon.Alive())
            return null;
        unit.EquipWeapon(weapon);
        return weapon;

        static bool Names(string text, string kind) => text.Contains(kind, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>How one parameter moves toward its value.</summary>
    sealed class ParamController
    {
        public bool active;
        public float target;
        public float dampSpeed = 1;
    }
}
