using Tarnwick.Saving;

/// <summary>Marks the place whose missions are evaluated.</summary>
public sealed class MissionEvaluation : Component;

/// <summary>Shows, once, what each mission has earned that was won since the player was here.</summary>
public sealed class DisplayMissionEvaluation : Component
{
    /// <summary>Marks where missions are evaluated; without one nothing is shown.</summary>
    public MissionEvaluation? missionEvaluation;

    /// <summary>Show the halves of the mission's name.</summary>
    public Label? missionTitleText, missionTitleOverflowText;

    /// <summary>Show what the player did.</summary>
    public Label? turnsTaken, parTurns, optionalObjectivesCompleted, unitsKilled, unitsLost;

    /// <summary>Show what the player's deeds earn.</summary>
    public Label? baseScore, turnsTakenMutagen, optionalObjectivesCompletedMutagen, unitsKilledMutagen, unitsLostMutagen, finalMutagen;

    /// <summary>Says that an earlier victory counts in place of this one.</summary>
    public Label? betterResult;

    /// <summary>The battle stands still while the evaluation is shown; its clip plays in real time.</summary>
    public bool pauseGameInBackground;

    /// <summary>The colours of a figure that is as expected, better, and worse.</summary>
    public Colour onParColour = Colour.White, positiveColour = new(0, 1, 0, 1), negativeColour = new(1, 0, 0, 1);

    protected override void OnFirstStep() => Evaluate();

    /// <summary>Shows the next mission that is to be evaluated; after the last, the place where the player was.</summary>
    public void GoOn()
    {
        if (!Evaluate())
            Object.SetActive(false);
    }

    bool Evaluate()
    {
        if (!missionEvaluation.Alive() || CampaignProgress.Instance.OrNone()?.AwaitingEvaluation.OrNone() is not { } mission)
            return false;
        if (Get<ClipPlayer>().OrNone() is { Clips: [var clip, ..] } anim)
            Run(anim.Play(clip.Name, useTimeScale: !pauseGameInBackground, () => Log.Info("onComplete")));
        mission.missionEvaluationFlag = false;
        // Who sees it late, in an old save, still continues the newest one.
        if (SaveManager.ownSlot == SaveManager.MostRecentCampaignSlot)
            SaveManager.SaveCampaign().Forget();
        HUD.Instance.OrNone()?.Object.SetActive(false);
        mission.ShowTitle(missionTitleText, missionTitleOverflowText);
        Draw(mission, mission.LatestStats);
        return true;
    }

    void Draw(Mission mission, MissionStatsData stats)
    {
        baseScore.Show(mission.baseScore);
        turnsTaken.Show(stats.turnsTaken);
        parTurns.Show(mission.parTurns);
        turnsTakenMutagen.Show(stats.TurnsMutagen(mission));
        optionalObjectivesCompleted.Show(stats.optionalObjectivesComplete);
        optionalObjectivesCompletedMutagen.Show(stats.OptionalObjectivesMutagen(mission));
        unitsKilled.Show(stats.KillsOfMost(mission));
        unitsKilledMutagen.Show(stats.UnitsKilledMutagen(mission));
        unitsLost.Show(stats.unitsLost);
        unitsLostMutagen.Show(stats.UnitsLostMutagen);
        finalMutagen.Show(stats.totalMutagen);
        var best = mission.ResultStats.totalMutagen;
        betterResult.Show(best > stats.totalMutagen ? LocaliseUtil.Format("campaign/figures/better", best) : "");

        var pace = stats.TurnsMutagen(mission) switch { < 0 => negativeColour, > 0 => positiveColour, _ => onParColour };
        turnsTaken.OrNone()?.Colour = pace;
        turnsTakenMutagen.OrNone()?.Colour = pace;
        if (stats.unitsLost == 0)
            unitsLostMutagen.OrNone()?.Colour = onParColour;
    }
}

/// <summary>Shows the picture and the name of the mission that is being played.</summary>
public sealed class DisplayCorrectMissionDetails : Component
{
    const float titleScale = 0.5f;

    /// <summary>Shows the mission's picture.</summary>
    public Picture? missionImage;

    /// <summary>Show the halves of the mission's name, half as large as on the board.</summary>
    public Label? tmpMissionTitle, overflowMissionTitle;

    static Mission? Played => CampaignProgress.Instance.OrNone()?.LoadedMission;

    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(UpdateMissionTitle);

    /// <summary>The first step would be too late: the menu is drawn in the frame that opens it.</summary>
    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(UpdateMissionTitle);
        if (Played.OrNone() is { } mission)
            missionImage.OrNone()?.Sprite = mission.missionPreviewImage;
        UpdateMissionTitle();
    }

    public void UpdateMissionTitle() => Played.OrNone()?.ShowTitle(tmpMissionTitle, overflowMissionTitle, titleScale);
}

static class MissionTitles
{
    /// <summary>Shows the halves of a mission's name. A label keeps its own size where the language gives none.</summary>
    public static void ShowTitle(this Mission mission, Label? first, Label? second, float scale = 1)
    {
        Write(first, mission.MissionNameFirstHalf, mission.MissionNameFirstHalfFontSize);
        Write(second, mission.MissionNameSecondHalf, mission.MissionNameSecondHalfFontSize);

        void Write(Label? label, string half, int? size)
        {
            if (label.Alive())
                (label.Text, label.Size) = (half, size * scale ?? label.Size);
        }
    }
}
