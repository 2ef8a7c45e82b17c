using Tarnwick.Saving;

/// <summary>One mission of the campaign, what it pays, and what the player has done in it.</summary>
[GameSavePrefab]
public sealed class Mission : Component
{
    /// <summary>The root of the terms of its two-part name and their font sizes.</summary>
    public string missionName = "Mission: Change the Summary";

    /// <summary>Shown on the board and in the evaluation.</summary>
    public Sprite? missionPreviewImage;

    /// <summary>The number by which saves know the mission.</summary>
    public int missionIndex;

    /// <summary>The mission's place in the menus.</summary>
    public int missionOrder;

    /// <summary>The menus list the mission.</summary>
    public bool showInMenu = true;

    /// <summary>The term that describes the mission while it is open.</summary>
    [Term] public string currentBlurb = "This is the description for when the mission is unlocked, but not completed";

    /// <summary>The term that describes the mission once it is done.</summary>
    [Term] public string completeBlurb = "This is the description for when the mission is completed";

    /// <summary>The level's scene.</summary>
    public string sceneName = "";

    /// <summary>What the names of the mission's saves call it.</summary>
    public string missionSaveID = "";

    /// <summary>It begins without a visit to the mutations: nothing has been earned for them yet.</summary>
    public bool deploysAtOnce;

    /// <summary>The missions that this one unlocks: the first of them comes next.</summary>
    public List<Mission> unlockedMissions = [];

    /// <summary>Mutagen for winning it.</summary>
    public int baseScore = 100;

    /// <summary>The turns that are expected: each turn less earns mutagen, each turn more costs some.</summary>
    public int parTurns = 20;

    /// <summary>Mutagen for one or more optional objectives.</summary>
    public int optionalObjectiveValue;

    /// <summary>The most kills that earn mutagen.</summary>
    public int maxKillUnits;

    /// <summary>Mutagen that is paid in place of what was earned, if <see cref="applyMutagenOverride"/> is on.</summary>
    public int MutagenTotalOverride;

    /// <summary>The mission pays a fixed sum.</summary>
    public bool applyMutagenOverride;

    /// <summary>The mission's reward counts towards the campaign's mutagen.</summary>
    public bool applyMissionScore = true;

    [GameSave] public bool played;
    [GameSave] public bool completed;

    /// <summary>The mission's figures are stored, and the player hasn't seen them yet.</summary>
    [GameSave] public bool missionEvaluationFlag;

    /// <summary>The campaign was saved after its victory.</summary>
    [GameSave] public bool hasDoneCompleteCheckpoint;

    /// <summary>The mission counts as done without having been won.</summary>
    [GameSave] public bool skipped;
    [GameSave] public readonly MissionStatsData recentMissionStats = new();

    /// <summary>Tells this campaign from those that were begun before it; empty until one is begun anew.</summary>
    [GameSave] public string campaign = "";

    /// <summary>How often the mission was won in this campaign. Saves from before they were counted only know that it was.</summary>
    [GameSave] public int victories { get => Math.Max(field, completed ? 1 : 0); set; }

    /// <summary>The figures of the victory that counts, once another run has begun; none while that one was the best.</summary>
    [GameSave] public MissionStatsData? victoryStats;

    [GameSave] public string Hash => HashConversion.Object2Hash(this);

    /// <summary>How often the mission was begun afresh since the program or the campaign started.</summary>
    public int TimesMissionLoaded { get; set; }

    public string MissionNameFirstHalf => Term("name_first_half");
    public string MissionNameSecondHalf => Term("name_second_half");
    public string MissionName => $"{MissionNameFirstHalf} {MissionNameSecondHalf}";

    /// <summary>The size of the name's first half; none where the language gives no number.</summary>
    public int? MissionNameFirstHalfFontSize => Number("fontsize_first_half");

    /// <summary>The size of the name's second half; none where the language gives no number.</summary>
    public int? MissionNameSecondHalfFontSize => Number("fontsize_second_half");

    /// <summary>The figures of the best victory, which counts, also while the mission is played again.</summary>
    public MissionStatsData ResultStats => victoryStats ?? recentMissionStats;

    /// <summary>The figures of the latest victory. A run that isn't won yet has no turns in them: those of the best one stand in for it.</summary>
    public MissionStatsData LatestStats => recentMissionStats.turnsTaken > 0 ? recentMissionStats : ResultStats;

    public string CurrentBlurb => LocaliseUtil.GetTerm(currentBlurb);

    /// <summary>Begins the mission's level afresh, under the transition of that name.</summary>
    public void Load(string transition)
    {
        (LoadLevelManager.sceneToLoad, LoadLevelManager.slotToLoad) = (sceneName, "");
        Transitions.LoadSceneWithTransition(transition, "Loading", onProcess: ForgetRun, isAddressable: true);
    }

    public void ResetData()
    {
        skipped = played = completed = missionEvaluationFlag = hasDoneCompleteCheckpoint = false;
        recentMissionStats.ResetStats();
        victoryStats = null;
        TimesMissionLoaded = victories = 0;
        // Short: the head of a save has little room.
        campaign = $"{Guid.NewGuid():N}"[..8];
    }

    void ForgetRun()
    {
        if (completed)
            victoryStats ??= recentMissionStats with { };
        recentMissionStats.ResetStats();
    }

    string Term(string key) => LocaliseUtil.GetTerm($"{missionName}/{key}");
    int? Number(string key) => short.TryParse(Term(key), out var number) ? number : null;
}
