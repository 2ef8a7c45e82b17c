using Tarnwick.Saving;
using ZORV_HORDE.Waves;

/// <summary>What a wave battle has paid at its end, won or lost. The result screen shows it later.</summary>
public sealed class WaveReward
{
    public int Mutagen { get; private set; }
    public int Experience { get; private set; }

    /// <summary>How much of the experience a new best has brought.</summary>
    public int BonusExperience { get; private init; }

    /// <summary>The backend has refused some of it.</summary>
    public bool IsRefused { get; private set; }

    /// <summary>The account's experience without it.</summary>
    public long ExperienceBefore { get; } = Player.userXP.userXP.playerXP;

    static PlayerState Player => PlayerState.Instance;

    /// <summary>Pays for the open battle and the level that it wins, then closes its save: a crash between them costs nothing.</summary>
    public static WaveReward Book(GameState outcome)
    {
        var (mutagen, experience) = (Player.MetaData!.WaveMutagen!, Player.MetaData.WavesXP!);
        var isBest = outcome == GameState.Loss && Player.wavesClearedData.userWavesCleared.newHighScore;
        var reward = new WaveReward { BonusExperience = isBest ? Earned(experience, row => row.Bonus1stClear) : 0 };
        reward.Pay(Earned(mutagen, row => isBest ? row.Total1stMutagen : row.RepeatMutagen),
            Earned(experience, row => isBest ? row.Total1stXP : row.RepeatXP), outcome == GameState.Victory ? WinLevel() : 0);
        Player.UpdateLevelSaveData("", () => SaveManager.DeleteSlot(SaveManager.HordeSlotOf(Player.USER_ID)));
        return reward;
    }

    void Pay(int mutagen, int experience, int levels)
    {
        NetworkManager.Report(service =>
        {
            var paid = Player.PayInBattle(mutagen, experience, [], null, reason =>
            {
                Log.Error($"The battle wasn't paid for: {reason}");
                IsRefused = true;
                Note(service).Forget();
            }, levels);
            (Mutagen, Experience) = (Mutagen + paid.Mutagen, Experience + paid.Experience);
        });
        GlobalEventsManager.Instance.OnClaimMutagen.Raise(mutagen);
    }

    /// <summary>Noted, it is still owed after the program has ended. A full disk is asked again until it has room.</summary>
    static async Task Note(BaseNetworkService service)
    {
        for (var isNoted = false; !isNoted; await Wait.RealSeconds(5))
            service.PayInBattle(0, Player.userXP.userXP.playerXP, [], () => isNoted = true, null);
    }

    /// <summary>
    /// What the waves have brought that were played. Those that a later start has passed over would have been paid for when the
    /// first of these came.
    /// </summary>
    static int Earned<T>(List<T> table, Func<T, int> sum)
    {
        var skipped = WaveManager.Instance.OrNone()?.wavesSkipped ?? 0;
        return Math.Max(0, UpTo(RunSummary.Waves) - (skipped > 0 ? UpTo(skipped + 1) : 0));

        int UpTo(int waves) => sum(table[Math.Min(waves, table.Count - 1)]);
    }

    /// <summary>Answers how many levels that brings: none when the battle was won before a load.</summary>
    static int WinLevel()
    {
        // A later start was chosen for this level, not for the next.
        Player.wavesClearedData.userWavesCleared.overrideWave = 0;
        return Player.paidInBattles.Claim("Level");
    }
}
