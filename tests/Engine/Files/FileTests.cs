public sealed class FileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public FileTests() => UserFolder.Use(folder);

    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        if (Directory.Exists(folder + "-keys"))
            Directory.Delete(folder + "-keys", recursive: true);
    }

    [Theory]
    [InlineData(0, "second")]
    [InlineData(1, "second")]
    [InlineData(2, "second")]
    [InlineData(3, "third")]
    public void A_write_that_stops_after_any_step_leaves_a_whole_file(int steps, string expected)
    {
        var path = Path.Combine(folder, "progress");
        SafeFile.Write(path, "first", keepLast: true);
        SafeFile.Write(path, "second", keepLast: true);
        foreach (var _ in SafeFile.Steps(path, "third", keepLast: true).Take(steps)) { }
        Assert.Equal(expected, SafeFile.Read(path, text => text));
        SafeFile.Write(path, "fourth", keepLast: true);
        Assert.Equal("fourth", SafeFile.Read(path, text => text));
    }

    [Fact]
    public void A_damaged_file_is_kept_aside_and_the_version_before_is_taken()
    {
        var path = Path.Combine(folder, "progress");
        SafeFile.Write(path, "1", keepLast: true);
        SafeFile.Write(path, "2", keepLast: true);
        File.WriteAllText(path, "2 garbled");
        Assert.Equal("1", SafeFile.Read(path, text => $"{int.Parse(text)}"));
        Assert.Equal("2 garbled", File.ReadAllText(Directory.GetFiles(folder, "*.damaged-*").Single()));
    }

    [Theory]
    [InlineData("A1B2_SAVE", true)]
    [InlineData("", false)]
    [InlineData(".", false)]
    [InlineData("../escape", false)]
    [InlineData("a..b", false)]
    [InlineData("sub/file", false)]
    [InlineData("sub\\file", false)]
    public void A_name_that_leads_out_of_the_folder_is_refused(string name, bool safe) =>
        Assert.Equal(safe, UserFolder.IsSafeName(name));

    [Fact]
    public async Task A_preference_has_its_initial_value_until_it_is_set_and_is_found_by_the_next_run()
    {
        var volume = new Preference<float>("volume", 0.8f);
        Assert.Equal((0.8f, false), (volume.Value, volume.Exists));
        volume.Value = 0.25f;
        await Preferences.Saving;
        UserFolder.Use(folder + "-another");
        Assert.False(volume.Exists);
        UserFolder.Use(folder);
        Assert.Equal((0.25f, true), (volume.Value, volume.Exists));
        Assert.Equal("none", new Preference<string>("volume", "none").Value);
        Preferences.DeleteAll();
        Assert.False(volume.Exists);
        await Preferences.Saving;
    }

    [Fact]
    public void A_folder_that_takes_no_files_is_noticed_and_play_goes_on_with_a_copy()
    {
        using var run = new TestRun();
        Assert.Null(UserFolder.Trouble);
        var kept = UserFolder.File("players", "me");
        SafeFile.Write(kept, "before");
        Directory.Delete(UserFolder.KeyPath);
        File.WriteAllText(UserFolder.KeyPath, "A file in a folder's place stops root, too.");
        Assert.NotNull(UserFolder.Trouble);

        UserFolder.UsePassingCopy();
        File.AppendAllText(UserFolder.File("players", "me"), " and after");

        Assert.Null(UserFolder.Trouble);
        Assert.Equal(("before", "before and after"), (File.ReadAllText(kept), File.ReadAllText(UserFolder.File("players", "me"))));
    }

    [Fact]
    public void Beside_a_file_that_cant_be_read_play_goes_on_with_a_copy_of_the_others()
    {
        using var run = new TestRun();
        var (mine, anothers) = (UserFolder.File("players", "me"), UserFolder.File("players", "another"));
        SafeFile.Write(anothers, "kept");
        SafeFile.Write(mine, "mine");
        using (File.Open(anothers, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Assert.Contains(anothers, UserFolder.Trouble);
            UserFolder.UsePassingCopy();
        }
        Assert.Equal("mine", File.ReadAllText(UserFolder.File("players", "me")));
        Assert.False(File.Exists(UserFolder.File("players", "another")));
        Assert.Equal("kept", File.ReadAllText(anothers));
    }

    [Fact]
    public void A_log_without_room_stops_nobody()
    {
        var (usual, heard) = (Console.Error, "");
        Log.Written += Listen;
        Console.SetError(new FullDisk());
        Log.Error("The door is stuck.");
        Console.SetError(usual);
        Log.Written -= Listen;
        Assert.Equal("The door is stuck.", heard);

        void Listen(LogKind kind, string line) => heard = line;
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void Credentials_are_found_again_but_stand_nowhere_in_clear()
    {
        ProtectedStore.Set("ticket", "open sesame");
        Assert.Equal("open sesame", ProtectedStore.Get("ticket"));
        Assert.DoesNotContain(Directory.GetFiles(folder), file => File.ReadAllText(file).Contains("sesame"));
        ProtectedStore.Delete("ticket");
        Assert.Equal("", ProtectedStore.Get("ticket"));
    }
}
