namespace Tarnwick.Saving;

/// <summary>Knows where the saved battles lie.</summary>
public static class SaveManager
{
    public static string GetSlotPath(string name) => UserFolder.File("Slots", name + ".txt");

    public static bool DoesSlotExist(string name) => UserFolder.IsSafeName(name) && File.Exists(GetSlotPath(name));
}
