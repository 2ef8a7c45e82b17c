using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a level leaves behind would stay with the process until the next has taken as much again.</summary>
static partial class FreedMemory
{
    /// <summary>Takes a tenth of a second: for the moment in which a scene has gone and nobody plays.</summary>
    public static void GiveBackAll()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GiveBack();
    }

    /// <summary>
    /// Gives back the gaps in memory. Without a graphics card the drawer keeps there all that is meant for one, and leaves gaps.
    /// </summary>
    public static void GiveBack()
    {
        if (OperatingSystem.IsLinux())
            _ = GiveBackGaps(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int GiveBackGaps(nuint leave);
}
