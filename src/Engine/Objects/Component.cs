namespace Engine;

/// <summary>One piece of an object's behaviour. Override only the steps that are needed: a frame visits no others.</summary>
public abstract class Component : EngineObject
{
    bool isSwitchedOn = true;

    /// <summary>The component's own switch. A disabled component still takes calls and events, but no frame steps.</summary>
    [Data]
    public bool enabled
    {
        get => isSwitchedOn;
        set
        {
            if (isSwitchedOn == value)
                return;
            isSwitchedOn = value;
            RefreshRunning();
        }
    }

    /// <summary>The object that carries this component.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name { get => Object.Name; set => Object.Name = value; }

    /// <summary>Enabled, on an object that is active with all its parents.</summary>
    public bool IsActiveAndEnabled => isSwitchedOn && !IsDestroyed && Object.Active;

    internal bool IsCreated { get; private set; }
    internal bool IsRunning { get; private set; }
    internal bool IsRetired { get; private set; }
    internal bool HasTakenFirstStep { get; private set; }
    internal List<Routine>? Routines { get; set; }

    /// <summary>The component has joined its object; data has not landed yet, and creation may be far off.</summary>
    protected internal virtual void OnAttach() { }

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnFirstStep() { }
    protected internal virtual void OnStep() { }
    protected internal virtual void OnLateStep() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }
    protected internal virtual void OnQuit() { }

    protected internal virtual void OnParentChanged() { }
    protected internal virtual void OnChildrenChanged() { }
    protected internal virtual void OnRectChanged() { }
    protected internal virtual void OnBecameVisible() { }
    protected internal virtual void OnBecameInvisible() { }
    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }
    protected internal virtual void OnFocus(bool hasFocus) { }

    /// <summary>The player closes the window. False keeps it open, for whoever ends the program himself when he is ready.</summary>
    protected internal virtual bool MayClose() => true;

    /// <summary>The engine's own lists learn here that a component runs or rests, whatever its class overrides.</summary>
    private protected virtual void OnRunning(bool running) { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public List<T> GetAll<T>() where T : class => Object.GetAll<T>();
    public T? Below<T>(bool inactive = false) where T : class => Object.Below<T>(inactive);
    public List<T> AllBelow<T>(bool inactive = false) where T : class => Object.AllBelow<T>(inactive);
    public T? Above<T>(bool inactive = false) where T : class => Object.Above<T>(inactive);

    /// <summary>
    /// Starts a routine, which runs at once up to its first wait. It ends with this component or when the object is
    /// deactivated, not when the component is merely disabled; on an inactive object it doesn't start.
    /// </summary>
    public Routine Run(IEnumerator steps) => Routine.Start(this, steps);

    public void StopRoutines() => Routine.StopAll(this);

    /// <summary>Calls back after so many game seconds, unless this is gone by then.</summary>
    public void After(float seconds, Action call) => Delays.Add(this, seconds, call);

    public override void DestroyNow()
    {
        if (IsDestroyed || !Object.Release(this))
            return;
        Retire();
        IsDestroyed = true;
    }

    internal void Create()
    {
        if (IsCreated || IsRetired)
            return;
        IsCreated = true;
        Stepping.Join(this);
        Guard.Call(this, static component => component.OnCreate());
    }

    /// <summary>Brings the running state in line with the two switches.</summary>
    internal void RefreshRunning()
    {
        var shouldRun = IsCreated && isSwitchedOn && !IsRetired && Object.IsLive && Object.Active;
        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        if (shouldRun)
        {
            OnRunning(true);
            if (!HasTakenFirstStep)
                Stepping.AwaitFirstStep(this);
            Guard.Call(this, static component => component.OnEnable());
        }
        else
        {
            Guard.Call(this, static component => component.OnDisable());
            OnRunning(false);
        }
    }

    internal void TakeFirstStep()
    {
        if (HasTakenFirstStep || !IsRunning)
            return;
        HasTakenFirstStep = true;
        Guard.Call(this, static component => component.OnFirstStep());
    }

    /// <summary>The disable and destroy hooks, in that order. The component is alive until its owner says otherwise.</summary>
    internal void Retire()
    {
        // The hooks of those who go with it may destroy it again, or try to wake it.
        if (IsRetired)
            return;
        IsRetired = true;
        if (IsRunning)
        {
            IsRunning = false;
            Guard.Call(this, static component => component.OnDisable());
            OnRunning(false);
        }
        Routine.StopAll(this);
        if (IsCreated)
            Guard.Call(this, static component => component.OnDestroy());
    }

    internal void MarkDestroyed() => IsDestroyed = IsRetired = true;
}
