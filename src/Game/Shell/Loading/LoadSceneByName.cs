/// <summary>A button's way to another scene. It remembers where the player came from.</summary>
public sealed class LoadSceneByName : Component, IChecked
{
    public static string lastLoadedScene = "", lastExitType = "";

    /// <summary>The scene to which the button leads.</summary>
    public string sceneName = "";

    /// <summary>The scene is loaded through the loader of assets.</summary>
    public bool isAddressable;

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <summary>Told when the load begins.</summary>
    public readonly EventList onProcess = new();

    public void LoadScene() => Load(sceneName);
    public void LoadLastScene() => Load(lastLoadedScene);

    public void LoadSceneWithoutTransition()
    {
        lastLoadedScene = Scenes.Active.Name;
        Scenes.LoadAsync(sceneName).Finished().Forget();
    }

    public void SetExitType(string exitType) => lastExitType = exitType;
    public void SetSceneName(string name) => sceneName = name;

    public void Check(Mistakes mistakes)
    {
        if (sceneName != "" && !Scenes.Exists(sceneName))
            mistakes.Add(nameof(sceneName), $"there is no scene '{sceneName}'");
    }

    void Load(string scene)
    {
        if (!Transitions.AllowNewTransition)
            return;
        lastLoadedScene = Scenes.Active.Name;
        Transitions.LoadSceneWithTransition(transitionType, scene, null, onProcess.Raise, isAddressable);
    }
}

/// <summary>Does something when its scene is entered in a certain way.</summary>
public sealed class SceneEnterEvent : Component
{
    /// <summary>Only from this scene, and only by this exit; empty for any.</summary>
    public string previousScene = "", exitType = "";

    public readonly EventList onEnter = new();

    protected override void OnFirstStep()
    {
        if ((previousScene == "" || previousScene == LoadSceneByName.lastLoadedScene)
            && (exitType == "" || exitType == LoadSceneByName.lastExitType))
            onEnter.Raise();
    }
}
