/// <summary>Switches the level from one way of lighting it to another. Schemes count from 1.</summary>
public sealed class SchemeManager : GameBehaviour
{
    static SchemeManager? instance;

    /// <summary>The ways of lighting.</summary>
    public List<Scheme> schemes = [];

    /// <summary>One object for each scheme, in their order.</summary>
    public List<SceneObject?> worldSchemeParentObjects = [];

    /// <summary>Below 0 while the level is lit as it was built.</summary>
    [GameSave] public int currentSchemeIndex { get; private set; } = -1;

    /// <summary>None for a level that is lit in one way.</summary>
    public static SchemeManager? Instance => instance = instance.OrNone() ?? Scenes.First<SchemeManager>();

    public List<TemplateSchemeObjectParent> templateSchemeParents { get; } = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        TheOne.FirstWins(ref instance, this);
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (currentSchemeIndex >= 0)
            TurnOnSchemeX(currentSchemeIndex);
    }

    /// <summary>Names the scheme for <see cref="StartSchemeChanges"/> to switch to; nothing changes yet.</summary>
    public void ChooseScheme(int _scheme) => currentSchemeIndex = _scheme;
    public void StartSchemeChanges(float _delay) => After(_delay, () => TurnOnSchemeX(currentSchemeIndex));
    public void StartSchemeChange(int _scheme, float _delay) => After(_delay, () => TurnOnSchemeX(_scheme));

    public void TurnOnSchemeX(int _scheme)
    {
        currentSchemeIndex = _scheme;
        foreach (var (i, scheme) in schemes.Index())
            scheme.parentObjects.Living().ForEach(root => root.SetActive(i + 1 == _scheme));
        SwitchScheme(worldSchemeParentObjects);
        templateSchemeParents.Living().ForEach(placed => SwitchScheme(placed.schemeParentObjects));
        if (_scheme < 1 || _scheme > schemes.Count)
            Log.Warning($"Invalid scheme index: {_scheme - 1}");
    }

    /// <summary>What knows of fewer schemes stays as it is.</summary>
    void SwitchScheme(List<SceneObject?> oneForEach)
    {
        if (oneForEach.Count >= currentSchemeIndex)
            foreach (var (i, root) in oneForEach.Index())
                root.OrNone()?.SetActive(i + 1 == currentSchemeIndex);
    }
}

/// <summary>One way of lighting a level.</summary>
public sealed class Scheme
{
    /// <summary>Its lamps and whatever else is there only with it.</summary>
    public List<SceneObject> parentObjects = [];
}

/// <summary>Lets something that is placed many times, such as a lamp, follow the level's schemes by itself.</summary>
public sealed class TemplateSchemeObjectParent : Component
{
    /// <summary>One object for each scheme, in their order.</summary>
    public List<SceneObject?> schemeParentObjects = [];

    protected override void OnFirstStep() => SchemeManager.Instance.OrNone()?.templateSchemeParents.Add(this);
}
