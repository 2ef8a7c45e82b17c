using Game.Actions;

/// <summary>Carries out what a unit is told: makes the action from its template, runs it and clears it away.</summary>
public sealed class EntityActions : GameBehaviour
{
    /// <summary>The instances that run, and for each the action of its template.</summary>
    [GameSave] public List<BasicAction> activeActions = [];
    [GameSave] public List<BasicAction> activePrefabs = [];

    /// <summary>By template: the one instance that is kept from run to run.</summary>
    [GameSave] public Dictionary<SceneObject, SceneObject> persistentActions = [];

    Entity user = null!;

    /// <summary>Prepared for the group attack and waiting for it. Who withdraws the order clears it.</summary>
    public IEnumerator? actionCoroutine { get; set; }

    /// <summary>The latest run's.</summary>
    public BasicAction? action { get; private set; }
    public SceneObject? actionPrefab { get; private set; }

    public BasicAction? ActionInUse => activeActions.Find(active => active.Alive() && active.inUse);

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    /// <summary>
    /// Runs an action to its end, or only prepares it while a group attack is planned. What the target is depends on the
    /// action: an object, a path, or none.
    /// </summary>
    /// <param name="overrideGA">Runs it at once in any case.</param>
    public IEnumerator DoAction(SceneObject? _actionPrefab, object? _targetObj, Action<ActionResult>? _onComplete = null,
        bool overrideGA = false) => throw new NotImplementedException();

    /// <summary>Runs what was prepared for the group attack.</summary>
    public IEnumerator OnActionExecute() => throw new NotImplementedException();

    public bool IsActionActive(SceneObject? _actionPrefab) =>
        activePrefabs.Exists(active => active.Alive() && active.Object == _actionPrefab);
}
