using System.Globalization;
using System.Text;
using System.Text.Json;
using Tarnwick.Utils;

namespace Tarnwick.Saving;

// The files of the slots. Every read first waits for the saves that are still being written.
public static partial class SaveManager
{
    const string Extension = ".txt";

    /// <summary>A head that doesn't end within so many characters is none.</summary>
    const int HeadLength = 500;

    static readonly TimeSpan fileClockLag = TimeSpan.FromSeconds(1);
    static readonly WorkQueue disk = new();
    static Task writing = Task.CompletedTask;

    /// <summary>The loading screen, the biomass counter and the load itself all ask for the same document.</summary>
    static (string Path, DateTime Written, JSONObject Document) parsed;

    /// <summary>For whoever shows that there is a save to go on from.</summary>
    public static readonly EventList onSlotDeleted = new();

    public static string folderPath => Path.Combine(UserFolder.Path, "Slots");

    public static string MostRecentSaveSlot => GetMostRecentSlotIndexWhere(_ => true);

    /// <summary>
    /// The newest save of the campaign. The wave save carries an older state of the campaign, so that never goes on from it.
    /// </summary>
    public static string MostRecentCampaignSlot => GetSlotNamesByAge().Find(name => !IsHordeSlot(name) && GetSlotInfo(name).exists) ?? "";

    /// <summary>
    /// The newest checkpoint that has led to where the open mission stands: one from another run could lead ahead. Empty when there is
    /// none, and outside a mission.
    /// </summary>
    public static string MostRecentCheckpointSlot => CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } mission
        && GameStateManager.Instance.OrNone() is { } battle
            ? GetMostRecentSlotIndexWhere(head => head.saveName.Contains(autosavePrefix) && head.IsOf(mission)
                && head.battleId == battle.battleId && !battle.undone.Contains(head.savedAt))
            : "";

    /// <summary>
    /// Where a battle of the mission waits that was left; empty when none does. Only the next one and the last that was won have any:
    /// in those before, a load would take a victory back, and those behind are locked.
    /// </summary>
    public static string FindLeft(Mission mission) =>
        !mission.skipped && CampaignProgress.Instance.OrNone() is { } campaign
        && (mission == campaign.CurrentMission || mission == campaign.LastCompletedMission)
            ? GetSlotNamesByAge().Find(name => IsCampaignSlot(name) && GetSlotInfo(name).IsOf(mission)) ?? "" : "";

    /// <summary>
    /// One of the campaigns' own saves that opens the board as it is now: whatever is saved from here on holds all of it. Empty when there is
    /// none, and before the training is over: no head tells whether that was skipped.
    /// </summary>
    static string FindSameBoard() => CampaignProgress.Instance.OrNone()?.LastCompletedMission.Alive() == true
        && SlotInfo.Of("", isAutosave: false) is var now
            ? GetSlotNamesByAge().Find(name => IsCampaignSlot(name) && GetSlotInfo(name).IsBoardOf(now)) ?? "" : "";

    /// <summary>
    /// Another save holds how far the board is, if it is open or comes next: to leave it, or a battle that is over, saves nothing.
    /// </summary>
    public static bool IsBoardKeptWithout(string slot) => !Scenes.First<CampaignMenuManager>().Alive() && !GameStateManager.IsOver
        || SlotInfo.Of("", isAutosave: false) is var board
            && GetSlotNames().Exists(other => other != slot && !IsHordeSlot(other) && board.IsHeldBy(GetSlotInfo(other)));

    /// <exception cref="IOException">The name would lead out of the folder.</exception>
    public static string GetSlotPath(string name) => IsSlotName(name)
        ? Path.Combine(folderPath, name + Extension)
        : throw new IOException($"'{name}' can't be the name of a save.");

    public static bool DoesSlotExist(string name)
    {
        Task.WaitAny(writing);
        return IsSlotName(name) && File.Exists(GetSlotPath(name));
    }

    /// <summary>The names of all slots, sorted.</summary>
    public static List<string> GetSlotNames()
    {
        Task.WaitAny(writing);
        return !Directory.Exists(folderPath) ? [] : [.. Directory.EnumerateFiles(folderPath)
            .Where(path => Path.GetExtension(path) == Extension).Select(path => Path.GetFileNameWithoutExtension(path))
            .Where(IsSlotName).Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// The names of all slots, the one saved last first. What a wrong clock has dated ahead counts as written a moment ago: it
    /// would else stay the newest until then.
    /// </summary>
    public static List<string> GetSlotNamesByAge()
    {
        var names = GetSlotNames().OrderBy(SavedAt).ToList();
        foreach (var name in names.Where(name => SavedAt(name) > DateTime.UtcNow))
            File.SetLastWriteTimeUtc(GetSlotPath(name), DateTime.UtcNow - 2 * fileClockLag);
        names.Reverse();
        return names;
    }

    /// <summary>
    /// A file that was copied or restored is younger than the save in it. Nor does its date tell two saves of one moment apart: the
    /// clock by which files are dated lags a little.
    /// </summary>
    static DateTime SavedAt(string name)
    {
        var written = File.GetLastWriteTimeUtc(GetSlotPath(name));
        return DateTime.TryParse(GetSlotInfo(name).savedAt, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var saved)
            && saved < written + fileClockLag ? saved : written;
    }

    /// <summary>The newest slot whose head passes; empty when none does.</summary>
    public static string GetMostRecentSlotIndexWhere(Func<SlotInfo, bool> condition) =>
        GetSlotNamesByAge().Find(name => GetSlotInfo(name) is { exists: true } head && condition(head)) ?? "";

    public static string GenerateSaveFileName() => TGUIDs.GetNewGUID("", DoesSlotExist);

    public static void DeleteSlot(string name)
    {
        if (!DoesSlotExist(name))
            return;
        File.Delete(GetSlotPath(name));
        File.Delete(GetSlotPath(name) + ".meta");
        onSlotDeleted.Raise();
    }

    /// <summary>Of the campaigns' own saves, the old ones go that a newer one holds.</summary>
    static void ForgetOld()
    {
        var saves = GetSlotNamesByAge().Where(IsCampaignSlot).Select(name => (Path: GetSlotPath(name), Head: GetSlotInfo(name))).ToList();
        var held = saves.Index().Skip(autosaveLimit)
            .Where(old => saves.Take(old.Index).Any(newer => old.Item.Head.IsHeldBy(newer.Head))).ToList();
        disk.Add(() => held.ForEach(old => File.Delete(old.Item.Path))).Forget();
    }

    /// <summary>Replaces the slot in one step: a crash leaves the old save or the new one.</summary>
    public static Task WriteLevelText(JSONObject document, string fileName, bool pretty)
    {
        var path = GetSlotPath(fileName);
        Log.Info(path);
        // Whatever is dated ahead by now is older than this one. To read all heads for each save would hold up its frame.
        var folder = new DirectoryInfo(folderPath);
        if (folder.Exists && folder.EnumerateFiles().Any(file => file.LastWriteTimeUtc > DateTime.UtcNow))
            GetSlotNamesByAge();
        parsed = default;
        return writing = disk.Add(() => SafeFile.Write(path, document.ToString(pretty)));
    }

    /// <summary>A slot's whole document; none when there is no such slot.</summary>
    /// <exception cref="JsonException">The file is damaged.</exception>
    public static JSONObject? GetRawSlotData(string name)
    {
        if (!DoesSlotExist(name))
            return null;
        var path = GetSlotPath(name);
        var written = File.GetLastWriteTimeUtc(path);
        if ((parsed.Path, parsed.Written) != (path, written))
            parsed = (path, written, JSONObject.Parse(File.ReadAllText(path)));
        return parsed.Document;
    }

    /// <summary>Reads no more of the file than its head.</summary>
    public static SlotInfo GetSlotInfo(string name) => DoesSlotExist(name) ? ReadHead(GetSlotJSON(name)) : new();

    /// <summary>The head of a save, from its document's "SLOTINFO".</summary>
    public static SlotInfo ReadHead(JSONObject? head) =>
        head is null ? new() : new RecordLoader(_ => null).FromJSON(new SlotInfo { exists = true }, head);

    static JSONObject? GetSlotJSON(string name)
    {
        try
        {
            using var file = File.OpenText(GetSlotPath(name));
            // The character after the head must be among the 500, too.
            Span<char> start = stackalloc char[HeadLength - 1];
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(start[..file.ReadBlock(start)].ToArray()), false, default);
            return reader.Read() && reader.Read() && reader.TokenType == JsonTokenType.PropertyName
                && reader.ValueTextEquals("SLOTINFO") && JsonElement.TryParseValue(ref reader, out var head)
                    ? JSONObject.Of(head.Value)
                    : null;
        }
        catch (Exception trouble) when (trouble is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static bool IsSlotName(string name) => name == "" || UserFolder.IsSafeName(name);
}
