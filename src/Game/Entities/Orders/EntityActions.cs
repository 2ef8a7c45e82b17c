using Game.Actions;
using Tarnwick.Saving;

/// <summary>Carries out what a unit is told: makes the action from its template, runs it and clears it away.</summary>
public sealed class EntityActions : GameBehaviour
{
    /// <summary>Seconds for which the others of a group attack may hold up an ability.</summary>
    const float patience = 30;

    /// <summary>The actions that run.</summary>
    [GameSave] public List<BasicAction> activeActions = [];

    /// <summary>The template of each action that runs, in the same order.</summary>
    [GameSave] public List<BasicAction> activePrefabs = [];

    /// <summary>By template: the one instance that is kept from run to run.</summary>
    [GameSave] public Dictionary<SceneObject, SceneObject> persistentActions = [];

    Entity user = null!;

    /// <summary>
    /// The order that was prepared for the group attack and waits for it. Whoever withdraws the order clears this.
    /// </summary>
    public IEnumerator? actionCoroutine { get; set; }

    /// <summary>The action that was begun last, until it has ended.</summary>
    public BasicAction? action { get; private set; }

    /// <summary>The template of the action that was begun last.</summary>
    public SceneObject? actionPrefab { get; private set; }

    public BasicAction? ActionInUse => activeActions.Find(active => active.Alive() && active.inUse);

    public bool IsCarryingOutOrder { get; private set; }

    /// <summary>An order for the group attack waits to be carried out.</summary>
    public bool IsOrderPrepared => !IsCarryingOutOrder && actionCoroutine != null && action.Alive();

    /// <summary>An order for the group attack waits to be carried out, or is being carried out.</summary>
    public bool HasOrder => IsCarryingOutOrder || IsOrderPrepared;

    bool IsAnotherBusy => LifeformManager.Instance.AlienCharacterEntities.Exists(other => other.Alive() && other != user
        && (other.actions.OrNone()?.ActionInUse.Alive() == true || other.abilities.OrNone()?.HasAbilityEffectInUse == true));

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    /// <summary>
    /// Runs an action to its end. What the target is depends on the action: an object, a path, or none.
    /// </summary>
    /// <param name="overrideGA">False for what the player orders: while he plans a group attack, that is only prepared.</param>
    public IEnumerator DoAction(SceneObject? _actionPrefab, object? _targetObj, Action<ActionResult>? _onComplete = null,
        bool overrideGA = true)
    {
        if (!user.Alive() || _actionPrefab.OrNone()?.Get<BasicAction>().OrNone() is not { } template)
            yield break;
        var isOrder = user.isGroupAttacking && !overrideGA;
        if (isOrder)
        {
            if (IsOrderPrepared)
                action!.Discard(template);
            GroupAttack.Instance.AddGAState(user);
        }
        var run = MakeInstance(template);
        // An action may run others on the same unit: from here on only the locals are this run's own.
        (actionPrefab, action, actionCoroutine) = (template.Object, run, null);
        run.Init(user);
        // An instance that is still at work keeps its callbacks, since somebody waits for them. On one that rests, they are
        // left from an order that was withdrawn.
        if (!activeActions.Contains(run))
            run.onComplete.Clear();
        activeActions.Add(run);
        activePrefabs.Add(template);
        run.OnActionPrepare(_targetObj);
        if (_onComplete != null)
            run.onComplete.Add(_onComplete);
        user.events.onActionBegin.Raise(template, run);
        GlobalEventsManager.Instance.onActionBegin.Raise();
        GlobalEventsManager.Instance.onUnitCommand.Raise(user, true);

        if (isOrder)
            KeepAsOrder(run, template, _targetObj);
        else
            yield return Perform(run, template, _targetObj, _onComplete);
    }

    void KeepAsOrder(BasicAction run, BasicAction template, object? target)
    {
        actionCoroutine = run.DoAction(target);
        run.CacheTiles(target);
        Unlist(run, template);
        // It found no way. Left standing, it would count as at work once the mode is off, and the battle would wait for ever.
        if (actionCoroutine == null)
            run.Withdraw();
        GroupAttack.Instance.UpdateGroupAttackUI();
        GlobalEventsManager.Instance.onUnitCommand.Raise(user, false);
    }

    IEnumerator Perform(BasicAction run, BasicAction template, object? target, Action<ActionResult>? onComplete)
    {
        var timer = user.enableProfiling ? $"Owner: {user.DisplayName} Action: {template.Name} ({run.Id})" : null;
        if (timer != null)
        {
            Log.Info(timer);
            Tarnwick.Timer.StartTimer(timer);
        }
        while (user.tutorialPause)
            yield return null;
        try
        {
            yield return user.Run(run.DoAction(target));
        }
        finally
        {
            ReleaseIfCutOff(run, template);
        }
        if (timer != null)
            Tarnwick.Timer.OutputTimer(timer);

        // An instance that is kept would call back after its next runs too. Any other keeps the callback: it may report once
        // more when it is destroyed.
        if (template.isPersistent && onComplete != null)
            run.onComplete.Remove(onComplete);
        Unlist(run, template);
        user.events.onActionFinish.Raise(template, run);
        GlobalEventsManager.Instance.onActionFinish.Raise();
        GlobalEventsManager.Instance.onUnitCommand.Raise(user, false);
        Release(run, template);
    }

    /// <summary>Left with a unit that is switched off, it would keep the battle busy for ever once the unit is back.</summary>
    void ReleaseIfCutOff(BasicAction run, BasicAction template)
    {
        if (!run.IsCutOff)
            return;
        Unlist(run, template);
        Release(run, template);
        if (GroupAttack.Instance.OrNone() is not { } group)
            return;
        group.RemoveCommandedEntity(user);
        group.UpdateGroupAttackUI();
    }

    void Unlist(BasicAction run, BasicAction template)
    {
        activeActions.Remove(run);
        activePrefabs.Remove(template);
    }

    BasicAction MakeInstance(BasicAction template)
    {
        var instance = template.isPersistent ? persistentActions.GetValueOrDefault(template.Object) : null;
        if (!instance.Alive())
            instance = InstantiateWrapper.Instantiate(template.Object, Vector3.Zero, Quaternion.Identity);
        if (template.isPersistent)
            persistentActions[template.Object] = instance;
        instance.Reset(Object.FindChildOrCreate("ActionInstances"));
        return instance.Get<BasicAction>()!;
    }

    void Release(BasicAction run, BasicAction template)
    {
        if (!template.isPersistent)
            run.Object.Destroy();
        if (action == run)
            action = null;
    }

    /// <summary>Runs what was prepared for the group attack.</summary>
    public IEnumerator OnActionExecute()
    {
        Log.Info($"Action STARTED {user}");
        var (run, template, order) = (action, actionPrefab, actionCoroutine);
        if (order != null && run.Alive() && template.OrNone()?.Get<BasicAction>().OrNone() is { } kind)
        {
            GlobalEventsManager.Instance.onUnitCommand.Raise(user, true);
            IsCarryingOutOrder = true;
            try
            {
                yield return CarryOut(order, run, kind);
                if (user.IsMyGroupAttackAbilityActive)
                {
                    // What the others do may leave no sense in what was chosen ahead.
                    GroupAttack.Instance.ReportReady(user);
                    yield return BasicAction.WaitForOthers(() => !IsAnotherBusy, patience, $"the others, before {user} goes on");
                }
            }
            finally
            {
                IsCarryingOutOrder = false;
                if (actionCoroutine == order)
                    actionCoroutine = null;
                if (run.Alive())
                    ReleaseIfCutOff(run, kind);
            }
        }
        yield return OnFinish(run, template);
    }

    /// <summary>Meanwhile an order counts among the actions that run.</summary>
    IEnumerator CarryOut(IEnumerator order, BasicAction run, BasicAction template)
    {
        activeActions.Add(run);
        activePrefabs.Add(template);
        try
        {
            yield return Run(order);
        }
        finally
        {
            Unlist(run, template);
        }
    }

    IEnumerator OnFinish(BasicAction? run, SceneObject? _actionPrefab)
    {
        var template = _actionPrefab.OrNone()?.Get<BasicAction>();
        if (run.Alive() && template.Alive())
            user.events.onActionFinish.Raise(template, run);
        GlobalEventsManager.Instance.onUnitCommand.Raise(user, false);
        UseAbility();
        if (run.Alive() && template.Alive())
            Release(run, template);
        GlobalEventsManager.Instance.onActionFinish.Raise();
        yield return null;
    }

    /// <summary>Uses every ability whose targets were chosen while the group attack was planned.</summary>
    public void UseAbility()
    {
        if (!user.abilities.Alive())
            return;
        foreach (var ability in user.abilities.Instances.FindAll(ability => ability.targets.Count > 0))
            ability.UseAsChosen();
    }

    public bool IsActionActive(SceneObject? _actionPrefab) =>
        _actionPrefab.OrNone()?.Get<BasicAction>().OrNone() is { } template && activePrefabs.Contains(template);

    /// <summary>The unit's own copy of a template, in a folder below it; made when first asked for.</summary>
    public Transform GetChild(string _folder, SceneObject _prefab)
    {
        var folder = Object.FindChildOrCreate(_folder);
        if (folder.FindChild(child => child.Name == _prefab.Name).OrNone() is { } known)
            return known.Transform;
        var copy = InstantiateWrapper.Instantiate(_prefab, Vector3.Zero, Quaternion.Identity);
        copy.Name = _prefab.Name;
        copy.Reset(folder);
        return copy.Transform;
    }

    public override async Task OnPostLoad()
    {
        var isFromSave = isLoaded;
        await base.OnPostLoad();
        // A unit that has just appeared may already be at work.
        if (!isFromSave)
            return;
        // What was half done when the game was saved can't go on; what an action remembers from run to run stays.
        foreach (var active in activeActions.ToList())
            if (!active.Alive())
                Log.Warning("Null action was added to entity on load");
            else if (!active.isPersistent)
            {
                Log.Warning($"Non persistent action \"{active.Name}\" was added to entity on load");
                active.RemoveAction();
            }
        activeActions.RemoveAll(active => !active.Alive() || !active.isPersistent);
        activePrefabs.RemoveAll(active => !active.Alive() || !active.isPersistent);
        // What such an action listens to is in no save.
        foreach (var kept in persistentActions.Values.Living())
            kept.Get<BasicAction>().OrNone()?.Init(user);
    }
}
