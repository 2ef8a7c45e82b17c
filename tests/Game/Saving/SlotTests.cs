using Tarnwick.Saving;

public sealed class SlotTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    static Task Save(string slot, string name = "", bool pretty = true) => SaveManager.SaveGameToSlot(slot, name, false, pretty);

    [Theory]
    [InlineData(true, 5 * 60 + 7, "  5h  7m")]
    [InlineData(false, 123 * 60 + 45, "123h 45m")]
    public async Task The_head_tells_name_date_and_time_played(bool pretty, int minutes, string played)
    {
        var clock = new SceneObject("Clock");
        clock.SetActive(false);
        var timer = clock.Add<PlayTimer>();
        (timer.playTime, clock.Add<Singleton>().singletonType) = (clock.Add<PlayTime>(), timer);
        timer.playTime.secondsPlayed = minutes * 60;
        clock.SetActive(true);

        await Save("a", "The \"café\" }", pretty);

        var head = SaveManager.GetSlotInfo("a");
        Assert.Equal((true, "The \"café\" }", played, -1), (head.exists, head.saveName, head.gameTime, head.missionIndex));
        Assert.Equal(DateTime.Now, DateTime.ParseExact(head.saveDate, "' [ 'HH:mm'  'dd-MM-yy']'", null), TimeSpan.FromMinutes(2));
    }

    [Fact]
    public async Task The_newest_slot_is_the_last_written_whose_head_can_be_read()
    {
        foreach (var (age, slot) in ((string[])["wordy", "broken", "b", "a"]).Index())
        {
            await Save(slot, slot == "wordy" ? new string('x', 400) : slot);
            if (slot == "broken")
                File.WriteAllText(SaveManager.GetSlotPath(slot), """{"SLOTINFO":{"missionIndex""");
            File.SetLastWriteTimeUtc(SaveManager.GetSlotPath(slot), DateTime.UtcNow.AddMinutes(-age));
        }
        File.WriteAllText(SaveManager.GetSlotPath("b") + ".meta", "");
        File.WriteAllText(Path.Combine(SaveManager.folderPath, "c.TXT"), "");

        Assert.Equal(["a", "b", "broken", "wordy"], SaveManager.GetSlotNames());
        Assert.Equal("b", SaveManager.MostRecentSaveSlot);
        Assert.NotNull(SaveManager.GetRawSlotData("wordy"));

        SaveManager.DeleteSlot("b");
        Assert.Empty(Directory.GetFiles(SaveManager.folderPath, "b.*"));
        Assert.Equal("a", SaveManager.MostRecentSaveSlot);
    }

    [Fact]
    public async Task Of_two_saves_in_one_moment_the_later_is_the_newest_though_its_file_is_dated_before()
    {
        await Save("a");
        await Save("b");
        File.SetLastWriteTimeUtc(SaveManager.GetSlotPath("b"), File.GetLastWriteTimeUtc(SaveManager.GetSlotPath("a")).AddMilliseconds(-4));

        Assert.Equal(["b", "a"], SaveManager.GetSlotNamesByAge());
    }

    [Fact]
    public async Task A_save_from_a_clock_that_was_ahead_is_the_newest_only_until_the_next()
    {
        await Save("old");
        await Save("ahead");
        File.SetLastWriteTimeUtc(SaveManager.GetSlotPath("old"), DateTime.UtcNow.AddDays(29));
        File.SetLastWriteTimeUtc(SaveManager.GetSlotPath("ahead"), DateTime.UtcNow.AddDays(30));
        Assert.Equal("ahead", SaveManager.MostRecentSaveSlot);

        await Save("new");
        Assert.Equal(["new", "ahead", "old"], SaveManager.GetSlotNamesByAge());
    }

    [Fact]
    public async Task A_clock_that_was_ahead_and_is_set_right_during_the_game_puts_no_save_before_the_later_ones()
    {
        await Save("old");
        await Save("ahead");
        Pass(TimeSpan.FromHours(1));
        await Save("new");
        Pass(TimeSpan.FromMinutes(-1));

        Assert.Equal(["new", "ahead", "old"], SaveManager.GetSlotNamesByAge());

        static void Pass(TimeSpan time)
        {
            foreach (var slot in SaveManager.GetSlotNames())
            {
                var (path, saved) = (SaveManager.GetSlotPath(slot), SaveManager.GetSlotInfo(slot).savedAt);
                var written = File.GetLastWriteTimeUtc(path);
                File.WriteAllText(path, File.ReadAllText(path).Replace(saved, $"{DateTime.Parse(saved).ToUniversalTime() + time:O}"));
                File.SetLastWriteTimeUtc(path, written + time);
            }
        }
    }

    [Fact]
    public async Task Saves_that_were_copied_in_another_order_keep_their_own()
    {
        foreach (var (year, slot) in new[] { (2021, "z"), (2022, "a"), (2020, "m") })
        {
            await Save(slot);
            var path = SaveManager.GetSlotPath(slot);
            File.WriteAllText(path, File.ReadAllText(path).Replace(SaveManager.GetSlotInfo(slot).savedAt, $"{year}-05-01T10:00:00.0000000Z"));
        }

        Assert.Equal(["a", "z", "m"], SaveManager.GetSlotNamesByAge());
    }

    [Fact]
    public async Task A_name_that_leads_out_of_the_folder_is_no_slot()
    {
        await Save("a");
        var outside = Path.Combine(UserFolder.Path, "outside.txt");
        File.WriteAllText(outside, "mine");

        SaveManager.DeleteSlot("../outside");
        await Assert.ThrowsAsync<IOException>(() => Save("../outside"));

        Assert.False(SaveManager.DoesSlotExist("../outside"));
        Assert.Equal("mine", File.ReadAllText(outside));
    }

    [Fact]
    public async Task A_save_that_the_disk_refuses_fails_and_leaves_the_old_one()
    {
        await Save("a", "old");
        Directory.CreateDirectory(SaveManager.GetSlotPath("a") + ".new");

        await Assert.ThrowsAsync<UnauthorizedAccessException>(() => Save("a", "new"));

        Assert.Equal("old", SaveManager.GetSlotInfo("a").saveName);
    }
}
