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
    public void ChooseScheme(int scheme) => currentSchemeIndex = scheme;
    public void StartSchemeChanges(float delay) => After(delay, () => TurnOnSchemeX(currentSchemeIndex));
    public void StartSchemeChange(int scheme, float delay) => After(delay, () => TurnOnSchemeX(scheme));

    public void TurnOnSchemeX(int number)
    {
        currentSchemeIndex = number;
        foreach (var (i, scheme) in schemes.Index())
            scheme.parentObjects.Living().ForEach(root => root.SetActive(i + 1 == number));
        SwitchScheme(worldSchemeParentObjects);
        templateSchemeParents.Living().ForEach(placed => SwitchScheme(placed.schemeParentObjects));
        if (number < 1 || number > schemes.Count)
            Log.Warning($"Invalid scheme index: {number - 1}");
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
