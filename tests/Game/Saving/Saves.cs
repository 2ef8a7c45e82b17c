using Tarnwick.Saving;
using Tarnwick.Utils;

/// <summary>Saving and loading as a player does it: the load is a new run of the program.</summary>
static class Saves
{
    public const string Slot = "test";
    const string None = "\"NULL\"";

    public static void Save(this TestRun run, string slot = Slot)
    {
        run.Until(() => SaveManager.IsSavingAllowed, seconds: 30);
        Assert.True(SaveManager.SaveGameToSlot(slot, slot, isAutosave: false, pretty: true).IsCompletedSuccessfully);
    }

    /// <summary>Saves, ends this run, and answers the next one when its battle has started.</summary>
    public static TestRun Reloaded(this TestRun run)
    {
        run.Save();
        return run.Load();
    }

    public static TestRun Load(this TestRun run, string slot = Slot)
    {
        var (level, folder) = (Scenes.Find("Level_")!.Name, UserFolder.Path);
        run.Dispose();
        var next = new TestRun(userFolder: folder);
        (LoadLevelManager.slotToLoad, LoadLevelManager.loadingFromSlot) = (slot, true);
        next.Open(level);
        return next;
    }

    /// <summary>Changes the slot's file, as anybody can.</summary>
    public static void Tamper(Func<string, string> change)
    {
        var path = SaveManager.GetSlotPath(Slot);
        File.WriteAllText(path, change(File.ReadAllText(path)));
    }

    /// <summary>The running level is as the slot has it, apart from what a load changes by itself.</summary>
    public static void AssertNothingIsLost(string slot = Slot)
    {
        var (saved, now) = (Members(SaveManager.GetRawSlotData(slot)!), Members(SaveManager.SaveGame(slot, "", false)));
        List<string> lost = [.. saved.Keys.Union(now.Keys)
            .Where(key => saved.GetValueOrDefault(key, None) != now.GetValueOrDefault(key, None) && !ChangesAtALoad(key))
            .Select(key => $"{key}: {saved.GetValueOrDefault(key, None)} became {now.GetValueOrDefault(key, None)}")];
        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    // Figures and wall cameras move on while nobody plays.
    static bool ChangesAtALoad(string key) => key.Contains(nameof(AnimatorSave))
        || key.Contains(nameof(RotationEffects)) && !key.EndsWith(nameof(RotationEffects.doRotations), StringComparison.Ordinal)
        || key.Split('.')[^1] is "playerTurnsTaken" or "secondsPlayed";

    static Dictionary<string, string> Members(JSONObject document) => (
        from entry in document["LEVELDATA"]!.All("GAMEOBJECT").Concat(document["PREFABDATA"]!.All("PREFAB"))
        where entry.GetFieldAsString("HASH") != ""
        from record in entry.All("COMPONENT").Append(entry).Index()
        from member in record.Item.Fields
        // A copy that had no parent comes back among the orphans.
        where member.Name is not ("COMPONENT" or "parent")
        select ($"{entry.GetFieldAsString("HASH")} {entry.GetFieldAsString("NAME")} #{record.Index} "
            + $"{record.Item.GetFieldAsString("TYPE")}.{member.Name}", member.Value.ToString())).ToDictionary();
}
