/// <summary>The screen that the game opens on. While the player chooses, their data arrives.</summary>
public sealed class StartMenu : Component
{
    PlayerState player = null!;

    protected override void OnCreate()
    {
        player = PlayerState.Instance;
        player.OnPSInit += player.LoginIfNeeded;
        player.Initialize();
    }

    protected override void OnDestroy() => player.OnPSInit -= player.LoginIfNeeded;

    public void PlayBothSides(string level) => Play(level, bothSides: true);

    public void PlaySwarm(string level) => Play(level, bothSides: false);

    /// <summary>A scene that is no battle.</summary>
    public void Show(string scene) => Scenes.Load(scene);

    public void Quit() => Loop.Quit();

    static void Play(string level, bool bothSides)
    {
        TurnManager.playerHasBothSides = bothSides;
        LoadLevel.Open(level);
    }
}
