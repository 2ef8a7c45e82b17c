using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>Knows where the saved battles lie.</summary>
public static class SaveManager
{
    public static string GetSlotPath(string name) => UserFolder.File("Slots", name + ".txt");

    /// <summary>A slot's whole document; none when there is no such slot.</summary>
    public static JSONObject? GetRawSlotData(string name) =>
        DoesSlotExist(name) ? JSONObject.Parse(File.ReadAllText(GetSlotPath(name))) : null;

    /// <summary>Puts the running level back as a slot has it.</summary>
    public static Task LoadGameFromSlotCo(string slotName) =>
        Task.FromException(new NotSupportedException($"This version writes no saved battles and can't read '{slotName}'."));

    /// <summary>The name of the file, or none when nothing was saved.</summary>
    public static Task<string?> SaveGame() => Task.FromResult<string?>(null);

    public static bool DoesSlotExist(string name) => UserFolder.IsSafeName(name) && File.Exists(GetSlotPath(name));
}
