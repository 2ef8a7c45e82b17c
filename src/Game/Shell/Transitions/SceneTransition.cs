using QUON.Utils;

namespace Tarnwick;

/// <summary>Covers the screen, waits for a piece of work, uncovers the screen and goes.</summary>
public class SceneTransition : Component, IProgress<float>
{
    const float plainStepTime = 0.1f;

    /// <summary>The name that it is asked for by.</summary>
    public string type = "";

    public readonly EventList onBegin = new(), onInFinished = new(), onProcessingFinished = new(), onOutFinished = new();

    float? loadingOperationProgress;

    /// <summary>Work that starts once the screen is covered.</summary>
    public IEnumerator? processingCo { get; set; }

    /// <summary>Work that runs already.</summary>
    public Task processinAsync { get; set; } = Task.CompletedTask;

    public bool IsTransitioning { get; private set; }
    public bool HasTransitionedIn { get; private set; }
    public bool HasProcessed { get; private set; }
    public bool HasTransitionedOut { get; private set; }

    /// <summary>Its work has ended with an error; it uncovers the screen all the same.</summary>
    public bool HasFailed { get; private set; }

    public float LoadingProgress => loadingOperationProgress ?? 1;
    public float LoadingProgressPretty => Math.Clamp(LoadingProgress / 0.9f, 0, 1);

    /// <summary>It has what it needs to draw.</summary>
    public virtual bool IsValid => true;

    /// <summary>
    /// It counts as under way: from its creation until just before <see cref="onOutFinished"/>, whose listeners may ask again.
    /// </summary>
    internal bool Counts => this.Alive() && (IsTransitioning || !HasProcessed);

    public virtual void Report(float value) => loadingOperationProgress = value;

    public virtual void Begin()
    {
        Log.Info($"Beginning scene transition: {type}");
        Object.Survive();
        Sequence().Forget();
    }

    /// <summary>The scene is built at once, and takes the place of the old one when nobody can see that.</summary>
    public async Task LoadLevel(string? levelName, Action? onProcess, bool isAddressable)
    {
        onProcess?.Invoke();
        if (string.IsNullOrEmpty(levelName))
            return;
        var load = isAddressable ? ResourceHelper.LoadScene(levelName) : Scenes.LoadAsync(levelName);
        load.AllowActivation = HasTransitionedIn;
        onInFinished.Add(() => load.AllowActivation = true);
        await load.Finished(Report);
        Time.Scale = 1;
        loadingOperationProgress = null;
    }

    // In real time: a paused game must be able to leave.
    protected virtual IEnumerator TransitionIn()
    {
        yield return Wait.RealSeconds(plainStepTime);
    }

    protected virtual IEnumerator TransitionOut()
    {
        yield return Wait.RealSeconds(plainStepTime);
    }

    async Task Sequence()
    {
        await Wait.Frame;
        IsTransitioning = true;
        onBegin.Raise();
        await Run(Show(TransitionIn));
        HasTransitionedIn = true;
        onInFinished.Raise();
        await Process();
        HasProcessed = true;
        if (!HasFailed)
            onProcessingFinished.Raise();
        await Run(Show(TransitionOut));
        IsTransitioning = false;
        onOutFinished.Raise();
        onOutFinished.Clear();
        HasTransitionedOut = true;
        Object.Destroy();
    }

    /// <summary>A look that fails, even before its first wait, costs only itself: the screen must not stay covered.</summary>
    static IEnumerator Show(Func<IEnumerator> look)
    {
        yield return look();
    }

    async Task Process()
    {
        try
        {
            if (processingCo is not null)
                await Run(processingCo);
            await processinAsync;
            Log.Info("Scene Loaded");
        }
        catch (Exception failure)
        {
            Log.Error($"The transition '{type}'", failure);
            HasFailed = true;
        }
    }
}
