using Tarnwick.Saving;

/// <summary>The campaign's board: a marker for each mission, and the panels that they open.</summary>
public sealed class MissionButtons : Component
{
    /// <summary>Markers that are placed by hand.</summary>
    public List<MissionButton> missionButtons = [];

    /// <summary>The marker that every other listed mission gets.</summary>
    public MissionButton? buttonTemplate;

    /// <summary>Where the markers made from the template stand, by their mission's order.</summary>
    public List<SceneObject> places = [];

    /// <summary>The panel for the mission that is next.</summary>
    public DisplayMissionDetails? displayMissionDetails;

    /// <summary>The panel for a mission that can't be played.</summary>
    public DisplayMissionLocked? displayMissionLocked;

    /// <summary>The panel for a mission that is won.</summary>
    public DisplayMissionStats? displayMissionStats;

    /// <summary>Shown while no panel is open.</summary>
    public SceneObject? mutagenUpgradeObject, computerScreenCanvas, unlockedComputerScreen;

    /// <summary>Shown while a panel is open.</summary>
    public SceneObject? lockedComputerScreen;

    /// <summary>The looks of a marker in each state.</summary>
    public Material lockedMaterial = Material.Standard, currentMissionMaterial = Material.Standard,
        completedMissionMaterial = Material.Standard;

    /// <summary>The colour of a marker's name in each state.</summary>
    public Colour lockedMissionFont = Colour.White, currentMissionFont = Colour.White, completedMissionFont = Colour.White;

    /// <summary>Heard when a panel opens and closes.</summary>
    public AudioLibrary? onMissionPanelAppear, onMissionPanelDisappear;

    public List<MissionPanel> Panels => new MissionPanel?[] { displayMissionDetails, displayMissionLocked, displayMissionStats }.Living();

    protected override void OnEnable() => SaveManager.onSlotDeleted.Add(InitButtons);
    protected override void OnDisable() => SaveManager.onSlotDeleted.Remove(InitButtons);

    protected override void OnFirstStep()
    {
        if (!LoadLevelManager.loadingFromSlot)
            InitButtons();
        LoadLevel.onPostLoad.Add(InitButtons);
    }

    protected override void OnStep()
    {
        if (!Input.Released(Key.MouseLeft) || Interface.IsPointerOver || Interface.Selected.Alive())
            return;
        foreach (var panel in Panels.FindAll(panel => panel.Object.ActiveSelf))
            panel.backButton.OrNone()?.Click();
        DeselectButtons();
    }

    public void InitButtons()
    {
        PlaceButtons();
        foreach (var button in missionButtons.Living())
        {
            button.UpdateButton(this);
            var (material, font) = button.mission.OrNone() is { completed: true } ? (completedMissionMaterial, completedMissionFont)
                : button.IsCurrent ? (currentMissionMaterial, currentMissionFont)
                : (lockedMaterial, lockedMissionFont);
            button.ButtonVisuals.OrNone()?.Assign(this, material, font, pulses: button.IsCurrent);
            if (button.IsCurrent)
                computerScreenCanvas.OrNone()?.Get<FirstChoice>().OrNone()?.control = button.Get<Control>();
        }
    }

    /// <summary>The briefing for the mission that is next.</summary>
    public void OpenBriefing() =>
        missionButtons.Living().Find(button => button.IsCurrent).OrNone()?.ButtonVisuals.OrNone()?.SelectButton();

    public void HideOtherUI() => ShowComputer(false);

    public void DeselectButtons()
    {
        missionButtons.Living().ForEach(button => button.ButtonVisuals.OrNone()?.Deselect());
        Panels.ForEach(panel => panel.Object.SetActive(false));
        ShowComputer(true);
    }

    public void OnMissionWindowOpen() => onMissionPanelAppear.OrNone()?.PlayClip(Transform.Position);
    public void OnMissionWindowClose() => onMissionPanelDisappear.OrNone()?.PlayClip(Transform.Position);

    void ShowComputer(bool isFree)
    {
        computerScreenCanvas.OrNone()?.SetActive(isFree);
        unlockedComputerScreen.OrNone()?.SetActive(isFree);
        mutagenUpgradeObject.OrNone()?.SetActive(isFree);
        lockedComputerScreen.OrNone()?.SetActive(!isFree);
    }

    void PlaceButtons()
    {
        if (!buttonTemplate.Alive())
            return;
        foreach (var mission in CampaignProgress.Instance.OrNone()?.MenuMissions ?? [])
        {
            if (missionButtons.Exists(button => button.mission == mission))
                continue;
            if (places.GetSafe(mission.missionOrder).OrNone() is not { } place)
            {
                Log.Error($"The board has no place for '{mission.sceneName}': its missionOrder must be below {places.Count}.");
                continue;
            }
            var marker = buttonTemplate.Object.Copy(place).Get<MissionButton>()!;
            (marker.Object.Name, marker.mission) = (mission.sceneName, mission);
            missionButtons.Add(marker);
        }
    }
}
