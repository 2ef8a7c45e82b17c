using System.Threading;

/// <summary>Builds a scene at once, and shows it when it is let.</summary>
public sealed class AsynchronousLoad : Component
{
    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <summary>The scene that is built.</summary>
    public string sceneToLoad = "";

    /// <summary>The scene may be shown as soon as it is built and the screen is covered.</summary>
    public bool activateEndOfLoad;

    /// <summary>The scene is built.</summary>
    public readonly EventList onAssetsLoaded = new();

    public void ActivateSceneLoad(bool activate) => activateEndOfLoad = activate;

    public void LoadSceneAsync()
    {
        var load = Scenes.LoadAsync(sceneToLoad);
        load.AllowActivation = false;
        var finished = load.Finished();
        var cover = Transitions.LoadSceneWithTransition(transitionType, finished);
        if (!cover.Alive())
            finished.Forget();
        Run(Release(load, cover));
    }

    protected override void OnFirstStep() => LoadSceneAsync();

    IEnumerator Release(SceneLoad load, SceneTransition? cover)
    {
        yield return Wait.Until(() => load.Progress > 0);
        onAssetsLoaded.Raise();
        yield return Wait.Until(() => activateEndOfLoad && (!cover.Alive() || cover.HasTransitionedIn));
        load.AllowActivation = true;
    }
}

/// <summary>A load that can be called off until its scene is built.</summary>
public static class AsyncSceneLoading
{
    /// <returns>False when it was called off.</returns>
    public static async Task<bool> LoadNewScene(CancellationTokenSource source, string sceneName, bool additive,
        Action<float>? report)
    {
        if (!source.IsCancellationRequested)
        {
            var load = Scenes.LoadAsync(sceneName, additive);
            load.AllowActivation = false;
            for (; load is { Progress: 0, IsDone: false } && !source.IsCancellationRequested; await Wait.Seconds(0.1f))
                report?.Invoke(load.Progress);
            if (load.AllowActivation = !source.IsCancellationRequested)
                await load.Finished();
        }
        if (source.IsCancellationRequested)
            Log.Info("Task cancelled ");
        return !source.IsCancellationRequested;
    }
}
