using Tarnwick.Saving;

/// <summary>Decides how the board greets the player.</summary>
public sealed class CampaignMenuManager : Component
{
    /// <summary>A won mission waits for its evaluation.</summary>
    public readonly EventList onVictory = new();

    /// <summary>The campaign is under way, and there is nothing new.</summary>
    public readonly EventList onInProgress = new();

    /// <summary>
    /// Runs something now, or once the slot is read: until then the missions are still those of the game before.
    /// </summary>
    public static void WhenCampaignIsKnown(Action then)
    {
        if (LoadLevelManager.loadingFromSlot)
            LoadLevel.onPostLoad.Add(then);
        else
            then();
    }

    protected override void OnFirstStep() => WhenCampaignIsKnown(Greet);

    void Greet()
    {
        if (CampaignProgress.Instance.OrNone() is not { } campaign)
            return;
        if (campaign.AwaitingEvaluation.Alive())
        {
            if (campaign.AwaitingEvaluation.applyMissionScore)
                onVictory.Raise();
        }
        else if (campaign.LastPlayedMission.Alive())
            onInProgress.Raise();
    }
}

/// <summary>Changes the room around the board while a certain mission is next.</summary>
public sealed class ChangeCampaignSceneState : TarnwickBehaviour
{
    /// <summary>The number of the mission that must be next.</summary>
    public int missionIndex = -1;

    public readonly EventList onCampaignMenuOpen = new();

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        CampaignMenuManager.WhenCampaignIsKnown(UpdateCampaignMenuVisuals);
    }

    public void UpdateCampaignMenuVisuals()
    {
        if (CampaignProgress.Instance.OrNone()?.CurrentMission.OrNone()?.missionIndex == missionIndex)
            onCampaignMenuOpen.Raise();
    }
}

/// <summary>Lets the intro play once after each new game.</summary>
public sealed class PlayIntroCheck : TarnwickBehaviour
{
    public static bool playIntro;

    /// <summary>It asks as soon as it is made.</summary>
    public bool triggerOnAwake = true;

    public readonly EventList onPlayed = new(), onNotPlayed = new();

    protected override void OnCreate()
    {
        if (triggerOnAwake)
            TestPlayCutscene();
    }

    public void TestPlayCutscene()
    {
        Log.Info(playIntro ? "Playing cutscene" : "Disabling cutscene via intro");
        var outcome = playIntro ? onPlayed : onNotPlayed;
        playIntro = false;
        outcome.Raise();
    }
}
