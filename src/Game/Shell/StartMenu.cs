/// <summary>The buttons of the screen that the game opens on.</summary>
public sealed class StartMenu : Component
{
    public void PlayBothSides(string level) => LoadLevel.Open(level);

    public void PlaySwarm(string level) => LoadLevel.Open(level);

    /// <summary>A scene that is no battle.</summary>
    public void Show(string scene) => Scenes.Load(scene);

    public void Quit() => Loop.Quit();
}
