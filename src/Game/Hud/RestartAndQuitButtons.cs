using Tarnwick.Saving;

/// <summary>The ways out of a battle: begin it anew, leave it, or leave the game.</summary>
public sealed class RestartAndQuitButtons : Component
{
    /// <summary>The name of the transition that covers a restart.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <summary>Asked before a battle that goes on is begun anew.</summary>
    public SceneObject? restartQuestion;

    /// <summary>What a decided battle came to is booked: nothing of it can be lost.</summary>
    public void Restart()
    {
        if (GameStateManager.IsOver)
            OnRestartButtonClicked();
        else
            restartQuestion.OrNone()?.SetActive(true);
    }

    public void OnRestartButtonClicked()
    {
        // A mission forgets the kills and losses of the run that is given up.
        if (Transitions.AllowNewTransition && CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } mission)
            mission.Load(transitionType);
        else
            LoadLevel.Enter(LoadLevelManager.sceneToLoad, transitionType: transitionType);
    }

    public void OnMenuButtonClicked() => LoadLevel.Leave();

    public void OnQuitButtonClicked() => Loop.Quit();
}
