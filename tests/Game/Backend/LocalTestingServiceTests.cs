/*
 * Checks the service that answers backend requests from JSON files in Content.Folder. The
 * constructor points that static folder at an empty temporary directory and Dispose puts the
 * former one back, so a test finds only the content it writes through Write. Answers arrive
 * through callbacks, which the tests use to fill local variables before they assert.
 */
using ZORV_HORDE.Data;

public sealed class LocalTestingServiceTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the folder with the
    /// shipped files, which the second test reads.
    /// </summary>
    readonly string before = Content.Folder;
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public LocalTestingServiceTests() => Content.Folder = folder;

    public void Dispose()
    {
        Content.Folder = before;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void It_answers_from_its_file_what_the_file_knows_and_else_what_was_written()
    {
        Write(LocalTestingService.USERDATA, """{"UserWallet": {"mutagen": 5}, "mailbox": "[]"}""");
        var service = new LocalTestingService();
        service.UpdateWalletData(new() { mutagen = 7 }, null, null);
        service.UpdateSavedLevelData("battle", null, null);
        var known = new Dictionary<string, string>();
        service.GetUserData([], data => known = new(data), null);
        Assert.Equal("""{"mutagen":7,"glactocoin":0}""", known["UserWallet"]);
        // With no keys asked for, the written wallet (7) came back; once its key is named, the
        // file's 5 wins. UserSavedLevel isn't in the file, so the written value is returned even
        // though its key wasn't named.
        service.GetUserData(["UserWallet", "mailbox"], data => known = data, null);
        Assert.Equal(5, Json.Read<UserWallet>(known["UserWallet"]).mutagen);
        Assert.Equal("""{"saveFileName":"battle"}""", known["UserSavedLevel"]);
        Assert.Equal("[]", known["mailbox"]);
    }

    [Fact]
    public void Its_shipped_files_hold_every_table_and_a_player()
    {
        using var run = new TestRun();
        Content.Folder = before;
        var service = new LocalTestingService();
        var all = new Metadata();
        service.GetMetaData(tables => all = new ZORV_Metadata(tables).Metadata, null);
        // Going through the fields by reflection includes tables added later: one that no shipped
        // file fills stays null, or 0 for a long, and fails here.
        Assert.DoesNotContain(typeof(Metadata).GetFields(), table => table.GetValue(all) is null or 0L);
        var upgrades = new List<UserUnitUpgradeData>();
        service.GetUserData(["UserUnitUpgrades"],
            data => upgrades = new PlayerUnitUpgradeResponse(data["UserUnitUpgrades"]).userUnitUpgrade, null);
        Assert.True(Assert.Single(upgrades).unlocked);
    }

    [Theory]
    [InlineData(null, "Can't Read Metadata from Resources")]
    [InlineData("[]", "Can't Deserialize Json Data to Dictionary<string,string>")]
    public void Without_a_readable_file_it_says_so(string? content, string message)
    {
        // Null leaves the folder empty, so the file is missing; "[]" is valid JSON but no
        // dictionary. Both must give code 1039, once, and differ only in their message.
        if (content != null)
            Write(LocalTestingService.METADATA, content);
        var errors = new List<(int, string)>();
        new LocalTestingService().GetMetaData(_ => Assert.Fail("There was nothing to read."),
            error => errors.Add((error.Error, error.ErrorMessage)));
        Assert.Equal([(1039, message)], errors);
    }

    void Write(string address, string content) => SafeFile.Write(Path.Combine(folder, address + ".json"), content);
}
