using QUON.Utils;

namespace ZORV_HORDE.View;

/// <summary>The last step of a launch: the player's data, then the hub.</summary>
public sealed class LoadScene : Component
{
    const float dataShare = 0.6f, breath = 0.1f, fadeTime = 0.5f;

    /// <summary>It begins by itself.</summary>
    public bool atStart = true;

    /// <summary>The scene that follows; the hub when empty.</summary>
    public string sceneToLoad = LoadLevel.MenuScene;

    /// <summary>The scene is loaded through the loader of assets.</summary>
    public bool loadByAddressables;

    /// <summary>Shows how far it has come.</summary>
    public LoadingBar? loadingBar;

    /// <summary>The new scene joins this one, and may become the active one.</summary>
    public bool additive, _setActiveScene;

    /// <summary>The new scene comes from behind the fade panel.</summary>
    public bool _doFade;

    /// <summary>Says why it doesn't go on.</summary>
    public StartTrouble trouble = null!;

    /// <summary>While this waits for the player's choice, the data isn't late.</summary>
    public PlayerLoginView? login;

    Routine? sequence;

    public float LoadingProgress
    {
        get;
        set
        {
            field = value;
            loadingBar.OrNone()?.SetLoadingBar(value);
        }
    }

    public void Init()
    {
        if (Transitions.First.OrNone() is { } transition)
            transition.onOutFinished.Add(Init);
        else if (sequence is not { IsDone: false })
            sequence = Run(Sequence(sceneToLoad == "" ? LoadLevel.MenuScene : sceneToLoad));
    }

    protected override void OnFirstStep()
    {
        if (atStart)
            Init();
    }

    protected override void OnDestroy() => PlayerState.Instance.OrNone()?.OnProgress.Remove(ShowData);

    IEnumerator Sequence(string scene)
    {
        LoadingProgress = 0;
        Log.Info("Loading GameState");
        if (!PlayerState.Instance.IsInitialized)
        {
            PlayerState.Instance.OnProgress.Add(ShowData);
            yield return trouble.WaitForPlayerData(isPlayersMove: () => login.Alive() && login.IsAsking);
            ChallengeEventManager.LogChallengeEvent(ChallengeEventName.LOGIN, "1");
        }
        LoadingProgress = dataShare;
        Log.Info("************* GameState Loaded *************");
        do
            yield return Wait.Seconds(breath);
        while (Transitions.IsTransitioning);
        while (!Scenes.Exists(scene))
            yield return trouble.Tell(LocaliseUtil.GetTerm("loading/trouble/no_scene"), canRetry: true);
        yield return Open(scene);
    }

    IEnumerator Open(string scene)
    {
        Log.Info($"Loading Level {scene}");
        var load = loadByAddressables ? ResourceHelper.LoadScene(scene, additive) : Scenes.LoadAsync(scene, additive);
        (load.AllowActivation, load.BecomesActive) = (false, _setActiveScene);
        yield return Wait.Until(() => load.Progress > 0);
        LoadingProgress = 1;
        var fadePanel = _doFade ? Singleton.GetSingletonOfType<FadePanel>() : null;
        yield return fadePanel.Alive() ? fadePanel.FadeInPanel(fadeTime) : Wait.Seconds(breath);
        load.AllowActivation = true;
        // This ends with its scene, the panel doesn't.
        if (fadePanel.Alive())
            fadePanel.Run(Uncover(fadePanel, load));
    }

    static IEnumerator Uncover(FadePanel fadePanel, SceneLoad load)
    {
        yield return Wait.Until(() => load.IsDone);
        yield return fadePanel.FadeOutPanel(fadeTime);
    }

    void ShowData(float share) => LoadingProgress = dataShare * share;
}
