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

    public void Dispose()
    {
        Content.Folder = before;
        parent.Delete(recursive: true);
    }
}
