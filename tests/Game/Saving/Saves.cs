using System.Text.RegularExpressions;
using Tarnwick.Saving;
using Tarnwick.Utils;

/// <summary>Saving and loading as a player does it: the load is a new run of the program.</summary>
static class Saves
{
    public const string Slot = "test";
    const string None = "\"NULL\"";

    /// <summary>What the missions' scripts have saved.</summary>
    public static List<string> Checkpoints => SaveManager.GetSlotNames().FindAll(slot => SaveManager.GetSlotInfo(slot).isAutosave);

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

    /// <param name="prepare">Runs before the level opens.</param>
    public static TestRun Load(this TestRun run, string slot = Slot, Action? prepare = null)
    {
        var (level, folder) = (Scenes.Find("Level_")!.Name, UserFolder.Path);
        run.Dispose();
        var next = new TestRun(userFolder: folder);
        prepare?.Invoke();
        next.Open(level, slot);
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
            .Where(key => !ChangesAtALoad(key)
                && !IsKept(key, saved.GetValueOrDefault(key, None), now.GetValueOrDefault(key, None)))
            .Select(key => $"{key}: {saved.GetValueOrDefault(key, None)} became {now.GetValueOrDefault(key, None)}")];
        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    /// <summary>
    /// Poses, machines and the camera move on at once, queued music begins, and all set-up is done anew.
    /// </summary>
    static bool ChangesAtALoad(string key) => key.Split(' ', '.') is
        [.., nameof(AnimatorSave), nameof(AnimatorSave.StateTimes) or nameof(AnimatorSave.AnimatorInts) or nameof(AnimatorSave.AnimatorFloats)]
        or [.., nameof(BackgroundMusicManager), "currentAudLib" or "musicQueue"] or [.., nameof(LookAtPointCam.LookAtPoint)]
        or [.., nameof(RotationEffects), not nameof(RotationEffects.doRotations)] or [.., "secondsPlayed"]
        or [.., nameof(AnimatorSave.LayerWeights)];

    static bool IsKept(string key, string saved, string now)
    {
        var (whole, found) = (WithoutTurns(saved), WithoutTurns(now));
        var expected = WithoutTheGone(whole);
        return found == whole || found == expected
            || key.EndsWith(nameof(GameBehaviour.isLoaded), StringComparison.Ordinal) && now == "\"True\"";
    }

    /// <summary>A dialogue that was cut short begins anew, in the turn of the load.</summary>
    static string WithoutTurns(string value) => Regex.Replace(value, "\"turnStarted\":\"-?\\d+\"", "");

    /// <summary>A list or map may forget those who were gone before the save; a blow's weapon has no name there.</summary>
    static string WithoutTheGone(string value) =>
        Regex.Replace(value, """{"Key":"NULL","Value":"[^"]*"},?|(?<=[\[,])"NULL",?""", "")
            .Replace(",]", "]").Replace("\"attackingWeapon\":\"\"", $"\"attackingWeapon\":{None}");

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
