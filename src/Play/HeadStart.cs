using System.Runtime;

/// <summary>
/// Much of a start is the compiler's. The runtime notes which methods a run needed, and in the next one compiles them on
/// another core before they are called.
/// </summary>
static class HeadStart
{
    /// <param name="kindOfRun">Runs that need the same methods share a name.</param>
    public static void Take(string kindOfRun)
    {
        try
        {
            ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(UserFolder.CachePath).FullName);
            ProfileOptimization.StartProfile(kindOfRun + ".methods");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Without a place for the notes the start only takes longer.
        }
    }
}
