using Tarnwick.Saving;

/// <summary>The ways out of a battle: begin it anew, or leave it.</summary>
public sealed class RestartAndQuitButtons : Component
{
    public void OnRestartButtonClicked() => LoadLevel.Open(LoadLevelManager.sceneToLoad);

    public void OnMenuButtonClicked() => LoadLevel.LeaveForMenu();
}
