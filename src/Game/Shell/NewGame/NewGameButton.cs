using Game.Mutagen;
using Tarnwick.Saving;
using ZORV_HORDE;

/// <summary>Begins a campaign, or a battle against the waves.</summary>
public sealed class NewGameButton : Component
{
    /// <summary>The scene that the loading screen is to open.</summary>
    public string mission = "";

    /// <summary>The loading screen's scene.</summary>
    public string sceneName = "";

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <summary>The campaign's first mission is skipped.</summary>
    public bool completeTutorial;

    /// <summary>The campaign and its tree begin anew.</summary>
    public bool clearData;

    /// <summary>The board opens with the intro.</summary>
    public bool playIntro;

    /// <summary>Starts with the chosen wave; locked while none is chosen.</summary>
    public Button? continueWaveButton;

    /// <summary>Put first while there is a saved battle, which the new one would replace.</summary>
    public SceneObject? replaceQuestion;

    /// <summary>What the question is about.</summary>
    Action? start;

    static PlayerState Player => PlayerState.Instance;

    protected override void OnFirstStep() => continueWaveButton.OrNone()?.OnClick.Add(ContinueWave);

    protected override void OnStep() =>
        continueWaveButton.OrNone()?.Interactable = WavePaginationManager.Instance.OrNone()?.GetWaveNumber() is not (0 or null);

    public void ContinueWave() => Ask(StartNewGame);

    public void StartAtFirstWave() => Ask(() =>
    {
        ResetStartingWave();
        StartNewGame();
    });

    /// <summary>Begins the new battle, though it replaces the saved one: the player has agreed.</summary>
    public void Replace() => start?.Invoke();

    public void StartNewGame()
    {
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.NEW_GAME_START);
        Player.isClickedNewGame = true;
        if (!Transitions.AllowNewTransition)
            return;
        if (clearData)
            ResetData();
        if (completeTutorial)
            CompleteTutorial();
        // So that "Continue" never leads back to the campaign before.
        if (clearData)
            SaveManager.SaveCampaign().Forget();
        PlayIntroCheck.playIntro |= playIntro;
        (LoadLevelManager.sceneToLoad, LoadLevelManager.slotToLoad) = (mission, "");
        if (Player.FirstEverBattle)
        {
            Player.FirstEverBattle = false;
            NetworkManager.Instance.NetworkService.UpdateFirstLoginStatus(PlayerState.FirstLoginKey, false);
        }
        Transitions.LoadSceneWithTransition(transitionType, sceneName, isAddressable: true);
    }

    public void ResetStartingWave() => WavePaginationManager.Instance.OrNone()?.SetWaveNumber(0);
    public void ClearSave() => Player.UpdateLevelSaveData("");

    /// <summary>From within the mission, this is its end.</summary>
    public void CompleteTutorial()
    {
        CampaignProgress.Instance.OrNone()?.FirstMission.OrNone()?.skipped = true;
        GameStateManager.Instance.OrNone()?.End(GameState.Loss);
    }

    public void ResetData()
    {
        SaveManager.ownSlot = "";
        CampaignProgress.Instance.OrNone()?.ResetData();
        Singleton.GetSingletonOfType<MutagenManager>().OrNone()?.ResetData();
    }

    void Ask(Action start)
    {
        this.start = start;
        if (replaceQuestion.Alive() && !string.IsNullOrEmpty(Player.UserSavedLevel.SaveFileName))
            replaceQuestion.SetActive(true);
        else
            start();
    }
}
