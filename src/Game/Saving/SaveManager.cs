using Tarnwick.Utils;
using ZORV_HORDE;

namespace Tarnwick.Saving;

/// <summary>Saves the running game and loads it. A save is taken in the frame of the call, and written beside the next ones.</summary>
public static partial class SaveManager
{
    public const string HORDE_SAVE_FILE_NAME = "ZORV_HORDE_SAVE";
    public const string HordeScene = "Level_ZORV_HordeMap";

    /// <summary>Stands before the names of what the campaign saves by itself.</summary>
    const string CampaignPrefix = "MISSION_";

    /// <summary>How many checkpoints are kept, and at least so many of the campaigns' own saves.</summary>
    public const int autosaveLimit = 4;

    /// <summary>Told before the wave mode's save is taken, and once it is on the disk.</summary>
    public static readonly EventList onSaveStart = new(), onSaveSuccessful = new();

    /// <summary>
    /// The campaign's own save from which the game has come: the next one takes its place, and no other's. Empty when it has come
    /// from none, and the next one has yet to get a place.
    /// </summary>
    public static string ownSlot = "";

    static bool hasToldFailure;

    /// <summary>How the names of checkpoints begin.</summary>
    public static string autosavePrefix => LocaliseUtil.GetTerm("menus/saving/autosave");

    /// <summary>The game rests, so that a load can bring back all of it. Callers ask it before they save; saving itself doesn't.</summary>
    public static bool IsSavingAllowed => Moment.Cover > Cover.Film && !GameStateManager.IsOver && Moment.IsAtRest
        && (!TurnManager.Instance.Alive() || TurnManager.IsPlayersTurn && !TurnManager.IsSomeoneGroupAttacking);

    public static string HordeSlotOf(string playerId) => $"{playerId}_{HORDE_SAVE_FILE_NAME}";
    public static bool IsHordeSlot(string name) => name.EndsWith("_" + HORDE_SAVE_FILE_NAME, StringComparison.Ordinal);

    public static bool IsCampaignSlot(string name) => name.StartsWith(CampaignPrefix, StringComparison.Ordinal);

    /// <summary>The game writes over it by itself, so it is no place for what the player wants to keep.</summary>
    public static bool IsOwnSlot(string name) => IsHordeSlot(name) || IsCampaignSlot(name);

    /// <summary>Whoever leaves the open battle loses nothing: it is over, or still as the save has it from which it goes on.</summary>
    public static bool IsKept => GameStateManager.IsOver
        || TurnManager.Instance.OrNone() is { isPlayed: false } && DoesSlotExist(LoadLevelManager.slotToLoad);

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
    public static Task SaveGameToSlot(string fileName, string saveName, bool isAutosave, bool pretty) =>
        WriteLevelText(SaveGame(fileName, saveName, isAutosave), fileName, pretty);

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
    /// Saves the campaign, or the battle against the waves, which it notes in the player's data. None, and nothing is saved, in the
    /// first battle, while a mission doesn't rest, after a battle's end, and when the disk refuses.
    /// </summary>
    public static async Task<string?> SaveGame()
    {
        if (GameStateManager.IsOver)
            return null;
        if (!GameStateManager.Instance.Alive() || CampaignProgress.Instance.OrNone()?.LoadedMission.Alive() == true)
            return IsSavingAllowed ? await SaveCampaign() : null;
        var player = PlayerState.Instance;
        if (!player.isTutorialComplete || !Scenes.Loaded.Any(scene => scene.Name == HordeScene)
            || !await IsWritten(SaveGameHordeMode(player.USER_ID)))
            return null;
        var fileName = HordeSlotOf(player.USER_ID);
        player.UpdateLevelSaveData(fileName, () => Log.Info("****************** Save Game Success ******************"));
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.SAVE_AND_QUIT);
        return fileName;
    }

    /// <summary>Whenever something was done in it: a turn, a victory, a mutation. None when the disk refuses.</summary>
    public static async Task<string?> SaveCampaign()
    {
        var isNew = ownSlot == "";
        if (isNew)
            ownSlot = FindSameBoard() is { Length: > 0 } board ? board : CampaignPrefix + GenerateSaveFileName();
        var fileName = ownSlot;
        var place = GameStateManager.Instance.Alive() && !GameStateManager.IsOver ? "campaign/under_way" : "campaign/board";
        if (!await IsWritten(SaveGameToSlot(fileName, CheckpointAction.FillIn(place), isAutosave: false, pretty: true)))
            return null;
        if (isNew)
            ForgetOld();
        return fileName;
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
        // Copied files hold the same save, so its name doesn't tell where the later ones begin.
        var loadedAt = GetSlotInfo(slotName).savedAt;
        if (GameStateManager.Instance.OrNone() is { } battle)
            battle.undone.AddRange(GetSlotNamesByAge().Select(GetSlotInfo).TakeWhile(later => later.savedAt != loadedAt)
                .Where(later => later.battleId == battle.battleId).Select(later => later.savedAt));
        ownSlot = IsCampaignSlot(slotName) ? slotName : "";
        await Task.CompletedTask;
    }
}
