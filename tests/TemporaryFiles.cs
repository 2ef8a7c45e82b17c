using System.Runtime.CompilerServices;

/// <summary>Tests write as play does, flushed to the disk: most of their time. Memory takes none of it.</summary>
static class TemporaryFiles
{
    [ModuleInitializer]
    internal static void KeepInMemory()
    {
        const string memory = "/dev/shm";
        if (Directory.Exists(memory))
            Environment.SetEnvironmentVariable("TMPDIR", memory);
    }
}
