using Tarnwick.Utils;
using ZORV_HORDE;

namespace Tarnwick.Saving;

/// <summary>Saves the running game and loads it. A save is taken in the frame of the call, and written beside the next ones.</summary>
public static partial class SaveManager
{
    public const string HORDE_SAVE_FILE_NAME = "ZORV_HORDE_SAVE";
    public const string HordeScene = "Level_ZORV_HordeMap";

    /// <summary>Stand before the names of what the campaign saves by itself: a mission that is under way, and the board.</summary>
    const string MissionPrefix = "MISSION_", BoardPrefix = "BOARD_";

    /// <summary>How many checkpoints are kept.</summary>
    public const int autosaveLimit = 4;

    /// <summary>Told before the wave mode's save is taken, and once it is on the disk.</summary>
    public static readonly EventList onSaveStart = new(), onSaveSuccessful = new();

    /// <summary>
    /// Where the mission under way is saved; empty until it is. Whoever begins or loads another from within it has agreed to lose
    /// it, and the other takes its place. What was left for a menu keeps its own.
    /// </summary>
    public static string missionSlot = "";

    static bool hasToldFailure;

    /// <summary>How the names of checkpoints begin.</summary>
    public static string autosavePrefix => LocaliseUtil.GetTerm("menus/saving/autosave");

    /// <summary>The game rests, so that a load can bring back all of it. Callers ask it before they save; saving itself doesn't.</summary>
    public static bool IsSavingAllowed => !GameStateManager.IsOver && !LoadLevelManager.loadingFromMenu
        && !InitialisationManager.initialising && !CutsceneManager.IsAnyDue
        && FocusPointCam.Instance.OrNone() is not { IsOverriding: true }
        && (!TurnManager.Instance.Alive() || TurnManager.IsPlayersTurn
            && !TurnManager.IsSomeoneDoingSomething && !TurnManager.IsSomeoneGroupAttacking);

    public static string HordeSlotOf(string playerId) => $"{playerId}_{HORDE_SAVE_FILE_NAME}";
    public static bool IsHordeSlot(string name) => name.EndsWith("_" + HORDE_SAVE_FILE_NAME, StringComparison.Ordinal);

    public static bool IsMissionSlot(string name) => name.StartsWith(MissionPrefix, StringComparison.Ordinal);

    /// <summary>The game writes over it by itself, so it is no place for what the player wants to keep.</summary>
    public static bool IsOwnSlot(string name) =>
        IsHordeSlot(name) || IsMissionSlot(name) || name.StartsWith(BoardPrefix, StringComparison.Ordinal);

    /// <summary>The document of the game as it stands. Of a battle that is over only what it led to is kept, so a load opens the board.</summary>
    public static JSONObject SaveGame(string fileName, string saveName, bool isAutosave)
    {
        var document = new JSONObject();
        document.AddFieldIfField("SLOTINFO", SlotInfo.Of(saveName, isAutosave).ToJSON()!);
        document.AddFieldIfField("LEVELDATA", GameStateManager.IsOver ? new() : GameSave.LevelToJSON());
        document.AddFieldIfField("PREFABDATA", GameSave.Prefabs2JSON());
        if (fileName == "")
            Log.Error("Save file name was blank somehow?! Saving anyway");
        return document;
    }

    /// <summary>Ends when the file is written, and fails when it can't be.</summary>
    public static async Task SaveGameToSlot(string fileName, string saveName, bool isAutosave, bool pretty)
    {
        var lastTurn = GameStateManager.IsOver ? missionSlot : "";
        await WriteLevelText(SaveGame(fileName, saveName, isAutosave), fileName, pretty);
        // What tells how a mission ended takes the place of its last turn.
        if (lastTurn != "")
            DeleteSlot(lastTurn);
    }

    /// <summary>A player has one save of the wave mode. Answers the name of its slot.</summary>
    public static async Task<string> SaveGameHordeMode(string playerId)
    {
        onSaveStart.Raise();
        var fileName = HordeSlotOf(playerId);
        await SaveGameToSlot(fileName, "", isAutosave: false, pretty: true);
        onSaveSuccessful.Raise();
        return fileName;
    }

    /// <summary>
    /// Saves the battle that is under way in the place that is kept for it, and notes a wave battle in the player's data. None,
    /// and nothing is saved, in the first battle, while a mission doesn't rest, after a battle's end, and when the disk refuses.
    /// </summary>
    public static async Task<string?> SaveGame()
    {
        if (GameStateManager.IsOver)
            return null;
        if (CampaignProgress.Instance.OrNone()?.LoadedMission.Alive() == true)
            return await SaveMission();
        var player = PlayerState.Instance;
        if (!player.isTutorialComplete || !Scenes.Loaded.Any(scene => scene.Name == HordeScene)
            || !await IsWritten(SaveGameHordeMode(player.USER_ID)))
            return null;
        var fileName = HordeSlotOf(player.USER_ID);
        player.UpdateLevelSaveData(fileName, () => Log.Info("****************** Save Game Success ******************"));
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.SAVE_AND_QUIT);
        return fileName;
    }

    /// <summary>Each campaign has one place for what it is between its battles. A load opens the board.</summary>
    public static Task SaveBoard(string campaign) => IsWritten(
        SaveGameToSlot(BoardPrefix + campaign, LocaliseUtil.GetTerm("campaign/board"), isAutosave: false, pretty: true));

    static async Task<string?> SaveMission()
    {
        if (!IsSavingAllowed)
            return null;
        var fileName = missionSlot = missionSlot == "" ? MissionPrefix + GenerateSaveFileName() : missionSlot;
        return await IsWritten(SaveGameToSlot(fileName, CheckpointAction.FillIn("campaign/under_way"), isAutosave: false, pretty: true))
            ? fileName : null;
    }

    /// <summary>Waits for a save that the game makes by itself. When the disk refuses it, the player is told why.</summary>
    public static async Task<bool> IsWritten(Task save)
    {
        try
        {
            await save;
            hasToldFailure = false;
            return true;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            // Every turn tries again, and the player needn't hear of each.
            if (!hasToldFailure)
                ProblemNotice.Tell(LocaliseUtil.Format("menus/saving/not_autosaved", refusal.Message));
            hasToldFailure = true;
            return false;
        }
    }

    /// <summary>Puts the open level back as a slot has it. A missing slot changes nothing; a damaged one fails.</summary>
    public static async Task LoadGameFromSlot(string slotName)
    {
        var document = GetRawSlotData(slotName);
        parsed = default;
        GameLoad.JSONToLevel(document);
        if (IsMissionSlot(slotName))
            missionSlot = slotName;
        await Task.CompletedTask;
    }
}
