using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a level leaves behind would stay with the process until the next has taken as much again.</summary>
static partial class FreedMemory
{
    const int KeptAtEnd = -1, KeptBytes = 64 << 20;

    /// <summary>
    /// Keeps what one picture frees for the next. Without a graphics card the drawer takes megabytes for each: getting them
    /// from the system anew cost as much as all else that the game's own thread does for a picture.
    /// </summary>
    public static void KeepForNextPicture()
    {
        if (OperatingSystem.IsLinux())
            _ = SetOption(KeptAtEnd, KeptBytes);
    }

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

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
