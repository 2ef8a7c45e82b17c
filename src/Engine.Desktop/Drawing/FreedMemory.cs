using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Without a graphics card the drawer keeps all that is meant for one in memory, and the gaps that a level leaves there would
/// stay with the process.
/// </summary>
static partial class FreedMemory
{
    public static void GiveBack()
    {
        if (OperatingSystem.IsLinux())
            _ = GiveBackGaps(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int GiveBackGaps(nuint leave);
}
