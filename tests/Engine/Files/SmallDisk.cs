using System.Runtime.InteropServices;

/// <summary>A disk with hardly any room, in memory. Where nobody may have one, as in most containers, its test is skipped.</summary>
sealed partial class SmallDisk : IDisposable
{
    public SmallDisk(int bytes)
    {
        if (OperatingSystem.IsLinux() && mount("tmpfs", Folder.FullName, "tmpfs", 0, $"size={bytes}") == 0)
            return;
        Folder.Delete();
        Assert.Skip("Only root may have a further disk, and only under Linux.");
    }

    public DirectoryInfo Folder { get; } = Directory.CreateTempSubdirectory();

    public long Room => new DriveInfo(Folder.FullName).AvailableFreeSpace;

    public void Dispose()
    {
        // Also while somebody still has a file open there.
        const int detach = 2;
        Assert.Equal(0, umount2(Folder.FullName, detach));
        Folder.Delete();
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int mount(string source, string folder, string kind, nuint flags, string options);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int umount2(string folder, int flags);
}
