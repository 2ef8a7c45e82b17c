/// <summary>Drives a unit's state machine and answers the events of its clips. What a machine lacks is left out.</summary>
public sealed partial class AnimatorController : Component
{
    public const string CutsceneLayer = "Cutscene";

    /// <summary>A clip calls out a name; <see cref="WaitForAniEvent"/> listens.</summary>
    public readonly EventList<string> onAniEvent = new();

    readonly Dictionary<string, ParamController> paramTargets = [];
    Animator? animator;

    /// <summary>The unit that the figure belongs to; none for a figure that is no unit's.</summary>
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

    /// <summary>Waits until a clip calls out the name, or so many seconds have passed.</summary>
    public IEnumerator WaitForAniEvent(string eventName, float timeout)
    {
        if (HasNoFigure)
            yield break;
        var isCalled = false;
        onAniEvent.Add(Listen);
        try
        {
            while (!isCalled)
            {
                timeout -= Time.PatientStep;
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
            onAniEvent.Remove(Listen);
        }

        void Listen(string called) => isCalled |= called == eventName;
    }

    /// <summary>
    /// Waits until a state has begun and ended, or so many seconds have passed; without a name, until any marked one has.
    /// </summary>
    public IEnumerator WaitForAniEnd(string stateName, float timeout) => WaitOut(stateName, timeout, phases: [false, true]);

    /// <summary>
    /// Waits for the end of a state that may be over already, or never come: nobody should stand and wait for it to begin.
    /// </summary>
    public IEnumerator WaitWhileIn(string stateName, float timeout) => WaitOut(stateName, timeout, phases: [true]);

    IEnumerator WaitOut(string stateName, float timeout, bool[] phases)
    {
        if (HasNoFigure)
            yield break;
        yield return null;
        foreach (var isBegun in phases)
            while (IsIn(stateName) == isBegun && timeout > 0)
            {
                timeout -= Time.PatientStep;
                yield return null;
            }
        if (timeout <= 0)
            Log.Warning($"Gave up waiting for the end of '{stateName}' of {entity}.");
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

    /// <summary>How one parameter moves toward its value.</summary>
    sealed class ParamController
    {
        public bool active;
        public float target;
        public float dampSpeed = 1;
    }
}
