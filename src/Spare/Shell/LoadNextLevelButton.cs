/// <summary>Goes from a mission straight into the one that it unlocks.</summary>
public sealed class LoadNextLevelButton : Component
{
    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    static Mission? Played => CampaignProgress.Instance.OrNone()?.LoadedMission;

    protected override void OnCreate()
    {
        if (Played.OrNone() is { unlockedMissions.Count: 0 })
            Get<Button>().OrNone()?.Interactable = false;
    }

    public void LoadNextLevel()
    {
        if (Played.OrNone() is { unlockedMissions: [var next, ..] })
            LoadLevel.Enter(next.sceneName, transitionType: transitionType);
    }
}
