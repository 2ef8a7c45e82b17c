namespace Engine;

/// <summary>The loaded scenes, in load order, and look-ups through all of them.</summary>
public static class Scenes
{
    static readonly List<Scene> loaded = [];
    static readonly List<SceneLoad> loading = [];
    static Scene? active;

    public static readonly EventList<Scene> WhenLoaded = new();
    public static readonly EventList<Scene> WhenUnloaded = new();
    public static readonly EventList<Scene> WhenActiveChanged = new();

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Holds what survives its scene; searched last.</summary>
    public static Scene Kept { get; private set; } = Begun("Kept");

    /// <summary>New objects belong to this one.</summary>
    public static Scene Active
    {
        get => active ??= Enlist(Begun("Empty"));
        set
        {
            if (active == value)
                return;
            active = value;
            WhenActiveChanged.Raise(value);
        }
    }

    /// <summary>The first loaded scene whose name contains the text.</summary>
    public static Scene? Find(string partOfName) => loaded.Find(scene => scene.Name.Contains(partOfName, StringComparison.Ordinal));

    public static bool Exists(string name) => Content.In("scenes").Any(address => Content.NameOf(address) == name);

    /// <summary>Loads at once. Unless additive, everything goes but what survives.</summary>
    public static Scene Load(string name, bool additive = false) => Finish(Building.Scene(name), additive);

    /// <summary>Loads over the coming frames.</summary>
    public static SceneLoad LoadAsync(string name, bool additive = false)
    {
        var load = new SceneLoad(name, additive);
        loading.Add(load);
        return load;
    }

    public static void Unload(Scene scene)
    {
        if (!loaded.Remove(scene))
            return;
        // Whoever makes an object while the scene ends makes it in another.
        if (active == scene && loaded.Count > 0)
            Active = loaded[0];
        else if (active == scene)
            active = null;
        scene.End();
        WhenUnloaded.Raise(scene);
    }

    internal static Scene Finish(Scene scene, bool additive, bool makeActive = false)
    {
        if (!additive)
            while (loaded.Count > 0)
                Unload(loaded[^1]);
        Enlist(scene);
        if (!additive || makeActive || active is null)
            Active = scene;
        scene.Begin();
        WhenLoaded.Raise(scene);
        return scene;
    }

    internal static void Step()
    {
        for (var i = 0; i < loading.Count; i++)
            if (loading[i].Step())
                loading.RemoveAt(i--);
    }

    // ---- Look-ups in tree order, scene by scene ----

    public static T? First<T>(bool inactive = false) where T : class
    {
        foreach (var root in Roots())
            if (root.Below<T>(inactive) is { } match)
                return match;
        return null;
    }

    public static List<T> All<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots())
            root.Collect(found, inactive);
        return found;
    }

    /// <summary>An active object by its name anywhere, or by a path from a root: "Level/Rooms/Hall".</summary>
    public static SceneObject? Object(string nameOrPath)
    {
        var slash = nameOrPath.IndexOf('/');
        foreach (var root in Roots())
        {
            var found = slash < 0 ? Named(root, nameOrPath)
                : root.Name == nameOrPath[..slash] ? root.Find(nameOrPath[(slash + 1)..])
                : null;
            if (found is { Active: true })
                return found;
        }
        return null;

        static SceneObject? Named(SceneObject from, string name) =>
            !from.Active ? null
            : from.Name == name ? from
            : from.Children.Select(child => Named(child, name)).FirstOrDefault(match => match is not null);
    }

    public static List<SceneObject> Tagged(string tag) =>
        [.. All<Transform>().Where(transform => transform.Object.Tag == tag).Select(transform => transform.Object)];

    static IEnumerable<SceneObject> Roots() => loaded.Append(Kept).SelectMany(scene => scene.RootList.ToArray());

    static Scene Enlist(Scene scene)
    {
        loaded.Add(scene);
        return scene;
    }

    static Scene Begun(string name)
    {
        var scene = new Scene(name);
        scene.Begin();
        return scene;
    }

    internal static void Reset()
    {
        while (loaded.Count > 0)
            Unload(loaded[^1]);
        Kept.End();
        loading.Clear();
        active = null;
        WhenLoaded.Clear();
        WhenUnloaded.Clear();
        WhenActiveChanged.Clear();
        Kept = Begun("Kept");
    }
}

/// <summary>A scene on its way. It can be held just before it comes to life.</summary>
public sealed class SceneLoad(string name, bool additive)
{
    Scene? built;

    /// <summary>Up to 0.9 while loading; 1 once the scene lives.</summary>
    public float Progress { get; private set; }
    public bool IsDone { get; private set; }
    public Scene? Scene { get; private set; }

    /// <summary>False holds the load at 0.9.</summary>
    public bool AllowActivation { get; set; } = true;

    /// <summary>An additive scene is the active one before its objects are created, so that what they make belongs to it.</summary>
    public bool BecomesActive { get; set; }

    /// <summary>Why it is done without a scene.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>Ends when the scene lives, and fails when it can't be loaded.</summary>
    public async Task Finished(Action<float>? report = null)
    {
        for (; !IsDone; await Wait.Frame)
            report?.Invoke(Progress);
        if (Failure is not null)
            throw Failure;
    }

    internal bool Step()
    {
        if (built is null && !Scenes.Exists(name))
        {
            Failure = new FileNotFoundException($"There is no scene '{name}'.");
            return IsDone = true;
        }
        if (built is null)
        {
            built = Building.Scene(name);
            Progress = 0.9f;
            return false;
        }
        if (!AllowActivation)
            return false;
        Scene = Scenes.Finish(built, additive, BecomesActive);
        Progress = 1;
        return IsDone = true;
    }
}
