using Tarnwick.Saving;

/// <summary>Writes an autosave as soon as the battle has been at rest for a few frames.</summary>
public sealed class CheckpointAction : GameAction
{
    const int frameBuffer = 5;

    /// <summary>
    /// How often the player's wishes for the camera are still to be refused: they were meant for the save's screen.
    /// </summary>
    public static int inputAfterSave;

    /// <summary>The save's name, a term or a text; "%MissionNumber%" and "%TurnManTurns%" are filled in.</summary>
    [Term] public string checkpointName = "";

    int currentFrame;
    Routine? attemptSave;

    protected override void OnAction()
    {
        if (GameStateManager.IsOver)
            return;
        currentFrame = 0;
        if (attemptSave is not { IsDone: false })
            attemptSave = Run(SaveAtRest());
    }

    IEnumerator SaveAtRest()
    {
        while (currentFrame < frameBuffer)
        {
            yield return Wait.FrameEnd;
            currentFrame = enabled && SaveManager.IsSavingAllowed ? currentFrame + 1 : 0;
        }
        PerformSave(checkpointName);
        // The turn may have been saved a moment before: who went back to that would have left this checkpoint behind.
        SaveManager.SaveGame().Forget();
    }

    /// <summary>Takes the level as it is in this frame, and writes it in the background.</summary>
    public static void PerformSave(string saveName)
    {
        inputAfterSave = 4;
        SaveManager.IsWritten(SaveManager.SaveGameToSlot(
            ChooseSlot(), SaveManager.autosavePrefix + FillIn(saveName), isAutosave: true, pretty: true)).Forget();
    }

    /// <summary>The name of a save that the game makes by itself.</summary>
    public static string FillIn(string term)
    {
        var name = LocaliseUtil.TextOrTerm(term)
            .Replace("%TurnManTurns%", $"{TurnManager.Instance.OrNone()?.playerTurnsTaken ?? 1}");
        return CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } mission
            ? name.Replace("%MissionNumber%", mission.missionSaveID)
            : name;
    }

    /// <summary>
    /// Looking at the slots waits for a save that is under way, so two checkpoints never take the same last place.
    /// </summary>
    static string ChooseSlot()
    {
        var autosaves = SaveManager.GetSlotNamesByAge().FindAll(slot => SaveManager.GetSlotInfo(slot).isAutosave);
        return autosaves.Count == SaveManager.autosaveLimit ? autosaves[^1] : SaveManager.GenerateSaveFileName();
    }
}
