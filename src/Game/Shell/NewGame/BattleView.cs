/// <summary>The hub's screen before a battle against the waves: a new one, the saved one, or one from a later wave.</summary>
public sealed class BattleView : HubScreen
{
    /// <summary>The two tabs; the second is locked until a wave is cleared.</summary>
    public Toggle savedGameToggle = null!, waveSelectToggle = null!;

    /// <summary>The panes of the two tabs.</summary>
    public SceneObject SavedGameContaner = null!, WaveSelectContainer = null!;

    /// <summary>Show the greeting, the level that comes next, and what the waves are about.</summary>
    public Label? NewGameText, levelText, wavesText;

    /// <summary>The look of the second tab while it is locked; and of the two ways in, of the one that leads on and of the other.</summary>
    public Skin? disabledSprite, mainSkin, otherSkin;

    /// <summary>The colour of the second tab's words while it is locked.</summary>
    public Colour disabledFont = Colour.Black;

    /// <summary>The way into a new game.</summary>
    public Control newBtn = null!;

    /// <summary>What a lesson locks, so that only a new game is left.</summary>
    public Control continueBtn = null!, savedGameBtn = null!, waveSelectedBtn = null!, backBtn = null!;

    /// <summary>A lesson's words, and its mark on the button.</summary>
    public SceneObject? dialogOverlay, buttonOverlay;

    readonly TabSwitch tabs = new();
    SceneObject? prev;
    bool isOpening;

    static PlayerState Player => PlayerState.Instance;

    public override void Init() => isOpening = true;

    public override void UpdateWidget()
    {
        foreach (var control in (Control[])[continueBtn, savedGameBtn, waveSelectedBtn, backBtn])
            TutorialUIElementsManager.Instance.AddElement(TutorialUIRef.NEW_GAME, control);
        if (Player.wavesClearedData.userWavesCleared.wavesCleared > 0)
            waveSelectToggle.Interactable = true;
        else
            (waveSelectToggle.Get<Picture>()!.Skin, waveSelectToggle.Get<TabUI>()!.text!.Colour) = (disabledSprite, disabledFont);
        wavesText.Show(LocaliseUtil.GetTerm("menus/waves/words")
            + (WavePaginationManager.HasPages ? "" : " " + LocaliseUtil.GetTerm("menus/waves/later/when")));
        if (!isOpening)
            return;
        isOpening = false;
        // So that its listeners hear of it.
        savedGameToggle.IsOn = false;
        savedGameToggle.IsOn = true;
    }

    public override void HideWidget()
    {
        base.HideWidget();
        FindInteractableObjects.Instance.OrNone()?.AllowInteractions(false);
    }

    public void ShowSavedGame() => ShowPane(savedGameToggle, SavedGameContaner);
    public void ShowWaveSelect() => ShowPane(waveSelectToggle, WaveSelectContainer);

    public void ActivateTutorialOverlay()
    {
        dialogOverlay.OrNone()?.SetActive(true);
        buttonOverlay.OrNone()?.SetActive(true);
    }

    protected override void OnEnable()
    {
        var hasSave = !string.IsNullOrEmpty(Player.UserSavedLevel.SaveFileName);
        (newBtn.Get<Picture>()!.Skin, continueBtn.Get<Picture>()!.Skin) = hasSave ? (otherSkin, mainSkin) : (mainSkin, otherSkin);
        NewGameText.Show(LocaliseUtil.GetTerm("menus/waves/" + (hasSave ? "go_on" : Player.FirstEverBattle ? "welcome" : "begin")));
        if (Player.MetaData?.LevelData is not { Count: > 0 } levels)
            return;
        var level = Math.Clamp(Player.userWaveLevelProgress + 1, 1, levels.Count);
        levelText.Show(level == levels.Count ? LocaliseUtil.Format("menus/waves/endless", level)
            : LocaliseUtil.Format("menus/waves/level", level, levels[level - 1].waves.Count));
    }

    void ShowPane(Toggle tab, SceneObject pane)
    {
        if (!tab.IsOn)
            return;
        tabs.Mark(tab);
        prev.OrNone()?.SetActive(false);
        (prev = pane).SetActive(true);
    }
}
