/// <summary>A content folder of a few files for one test, in place of the real one.</summary>
sealed class TestContent : IDisposable
{
    readonly string before = Content.Folder;
    readonly DirectoryInfo parent = Directory.CreateTempSubdirectory();

    public TestContent(params (string Address, string Text)[] files)
    {
        var folder = Path.Combine(parent.FullName, "content");
        Directory.CreateDirectory(folder);
        foreach (var (address, text) in files)
        {
            var path = Path.Combine(folder, Path.HasExtension(address) ? address : address + ".yaml");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        Content.Folder = folder;
    }

    /// <summary>The real content, with some files added or replaced.</summary>
    public static TestContent Over(params (string Address, string Text)[] files)
    {
        var real = Content.Folder;
        var copy = new TestContent(files);
        foreach (var file in Directory.EnumerateFiles(real, "*", SearchOption.AllDirectories))
            if (new FileInfo(Path.Combine(Content.Folder, Path.GetRelativePath(real, file))) is { Exists: false } twin)
            {
                twin.Directory!.Create();
                File.Copy(file, twin.FullName);
            }
        // The folder is listed when it is named.
        Content.Folder = Path.Combine(copy.parent.FullName, "content");
        return copy;
    }

    public void Dispose()
    {
        Content.Folder = before;
        parent.Delete(recursive: true);
    }
}
