/// <summary>The screen that the game opens on. While the player chooses, their data arrives.</summary>
public sealed class StartMenu : Component
{
    /// <summary>Covers the menu while a level opens.</summary>
    public SceneObject loading = null!;

    PlayerState player = null!;

    protected override void OnCreate()
    {
        player = PlayerState.Instance;
        player.OnPSInit += player.LoginIfNeeded;
        player.Initialize();
    }

    protected override void OnDestroy() => player.OnPSInit -= player.LoginIfNeeded;

    public void PlayBothSides(string level) => Run(Play(level, bothSides: true));

    public void PlaySwarm(string level) => Run(Play(level, bothSides: false));

    /// <summary>A scene that is no battle.</summary>
    public void Show(string scene) => Scenes.Load(scene);

    public void Quit() => Loop.Quit();

    IEnumerator Play(string level, bool bothSides)
    {
        // Opening takes one long frame: the player gets an answer to the click first.
        loading.SetActive(true);
        yield return Wait.FrameEnd;
        yield return null;
        TurnManager.playerHasBothSides = bothSides;
        LoadLevel.Open(level);
    }
}
