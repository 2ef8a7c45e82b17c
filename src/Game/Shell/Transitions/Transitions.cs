namespace Tarnwick;

/// <summary>Knows the looks of a scene change by name, and which changes are under way.</summary>
public sealed class Transitions : Component
{
    public const string defaultTransition = "DefaultTransition";

    static readonly List<SceneTransition> current = [];

    /// <summary>The templates of the transitions. Of two with the same type the first counts.</summary>
    public List<SceneTransition> transitionTypes = [];

    /// <summary>The oldest transition that is under way.</summary>
    public static SceneTransition? First => current.Find(static transition => transition.Counts);

    public static bool IsTransitioning => First.Alive();

    /// <summary>A new one may begin while an older one only uncovers the screen.</summary>
    public static bool AllowNewTransition => !current.Exists(static transition => transition.Counts && !transition.HasProcessed);

    /// <summary>
    /// Loads a scene under a transition. Without one of that type the scene is loaded plainly, and the answer is none.
    /// </summary>
    public static SceneTransition? LoadSceneWithTransition(string type, string loadScene,
        Action<SceneTransition>? onTransitionStart = null, Action? onProcess = null, bool isAddressable = false)
    {
        if (Create(type).OrNone() is { } transition)
        {
            transition.processinAsync = transition.LoadLevel(loadScene, onProcess, isAddressable);
            return Start(transition, onTransitionStart);
        }
        onProcess?.Invoke();
        if (loadScene != "")
            SceneLoader.LoadSceneASync(loadScene).Finished().Forget();
        return null;
    }

    public static SceneTransition? LoadSceneWithTransition(string type, Task processing,
        Action<SceneTransition>? onTransitionStart = null)
    {
        if (Create(type).OrNone() is not { } transition)
            return null;
        transition.processinAsync = processing;
        return Start(transition, onTransitionStart);
    }

    public static SceneTransition? LoadSceneWithTransition(string type, IEnumerator processing,
        Action<SceneTransition>? onTransitionStart = null)
    {
        if (Create(type).OrNone() is not { } transition)
            return null;
        transition.processingCo = processing;
        return Start(transition, onTransitionStart);
    }

    public SceneTransition? GetTransitionPrefab(string type) => transitionTypes.Living().Find(template => template.type == type);

    static SceneTransition? Create(string type)
    {
        if (Singleton.GetSingletonOfType<Transitions>().OrNone()?.GetTransitionPrefab(type).OrNone() is not { } template)
            return null;
        var transition = template.Object.Copy().Get<SceneTransition>()!;
        transition.Object.Survive();
        current.RemoveAll(static other => !other.Counts);
        current.Add(transition);
        return transition;
    }

    static SceneTransition Start(SceneTransition transition, Action<SceneTransition>? onTransitionStart)
    {
        try
        {
            onTransitionStart?.Invoke(transition);
        }
        finally
        {
            // It counts already: one that never began would hold up all others.
            transition.Begin();
        }
        return transition;
    }
}

/// <summary>Loads a scene without a cover.</summary>
public static class SceneLoader
{
    public static readonly EventList onSceneQuit = new();

    public static void LoadScene(string name)
    {
        onSceneQuit.Raise();
        Scenes.Load(name);
    }

    public static SceneLoad LoadSceneASync(string name)
    {
        onSceneQuit.Raise();
        return Scenes.LoadAsync(name);
    }
}
