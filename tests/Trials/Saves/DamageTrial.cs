using Tarnwick;
using Tarnwick.Saving;
using static Fields;

/// <summary>So many FILES, each a save in mid-battle with one damage, opened from the hub.</summary>
public sealed class DamageTrial(ITestOutputHelper output)
{
    sealed record Original(string Level, string UserFolder, string Slot, byte[] Bytes);

    int loaded, refused;

    [Fact]
    public void A_damaged_slot_loads_or_ends_in_a_message_and_the_menu()
    {
        Original[] originals =
            [Save(WaveField, rounds: 4), Save(ReactorField, rounds: 2), Save(CablewayField, rounds: 1), Save(ArchiveField, rounds: 1)];
        using var series = new Series();
        foreach (var seed in Setting.Seeds("FILES", 8))
        {
            var original = originals[seed % 4];
            var (bytes, at) = Damage(original.Bytes, kind: (seed + seed / 4) % 4, new(seed));
            var around = System.Text.Encoding.UTF8.GetString(bytes[Math.Max(0, at - 60)..Math.Min(bytes.Length, at + 20)]);
            series.Play($"seed {seed}, {original.Level}, at byte {at} ({around.ReplaceLineEndings("").Replace("\t", "")})",
                () => Open(original, bytes));
        }
        output.WriteLine($"{loaded} loaded and played for a round, {refused} refused");
    }

    static Original Save(string level, int rounds)
    {
        using var run = Begin(level, seed: 1);
        Player(run, isCareful: level == WaveField).Play(rounds);
        var slot = level == WaveField ? SaveManager.HordeSlotOf(WaveRun.Player.USER_ID) : Saves.Slot;
        run.Save(slot);
        return new(level, UserFolder.Path, slot, File.ReadAllBytes(SaveManager.GetSlotPath(slot)));
    }

    /// <summary>Any byte mostly spoils the syntax. A digit for a digit or a letter for a letter gets into the battle.</summary>
    static (byte[] Bytes, int At) Damage(byte[] whole, int kind, Random dice)
    {
        var (from, to) = kind switch { 2 => ('0', '9'), 3 => ('a', 'z'), _ => ('\0', '\xff') };
        int at;
        do
            at = dice.Next(whole.Length);
        while (whole[at] < from || whole[at] > to);
        if (kind == 0)
            return (whole[..at], at);
        var changed = whole.ToArray();
        while (changed[at] == whole[at])
            changed[at] = (byte)dice.Next(from, to + 1);
        return (changed, at);
    }

    void Open(Original original, byte[] bytes)
    {
        string path;
        using (var run = Menus.Hub(original.UserFolder))
        {
            File.WriteAllBytes(path = SaveManager.GetSlotPath(original.Slot), bytes);
            LoadLevel.Enter(original.Level, original.Slot);
            run.UntilBack(() => !Transitions.IsTransitioning
                && (IsRefused() || Menus.IsIn("Master") && !Menus.IsIn("Loading") && !InitialisationManager.initialising));
            if (!IsRefused())
            {
                run.EndTurn();
                // A guard may say that he misses the round which the file no longer names, but nothing may break.
                Assert.All(run.TakeErrors(), error => Assert.DoesNotContain("Exception", error));
                loaded++;
                return;
            }
            // They say what is wrong with the file.
            run.TakeErrors();
            run.Choose("Ways/Menu");
            run.Reach(LoadLevel.MenuScene);
            refused++;
        }
        Assert.True(bytes.SequenceEqual(File.ReadAllBytes(path)), "The file was written over.");

        static bool IsRefused() => Scenes.First<StartTrouble>().Alive();
    }
}
