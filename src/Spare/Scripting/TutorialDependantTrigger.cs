/// <summary>A fork in a scene's script that asks whether the campaign's training has been completed.</summary>
public sealed class TutorialDependantTrigger : Component
{
    const int trainingIndex = 13;

    static Mission? tutorialMission;

    /// <summary>Runs when it has.</summary>
    public readonly EventList tutorialCompleted = new();

    /// <summary>Runs when it hasn't.</summary>
    public readonly EventList noTutorialCompleted = new();

    protected override void OnCreate()
    {
        if (CampaignProgress.Instance.OrNone() is { } campaign)
            tutorialMission = campaign.GetMissionWithIndex(trainingIndex);
    }

    public void TriggerEvent()
    {
        if (tutorialMission.Alive())
            (tutorialMission.completed ? tutorialCompleted : noTutorialCompleted).Raise();
    }
}
