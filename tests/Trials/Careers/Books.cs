using System.Globalization;
using System.Text.Json.Nodes;
using Tarnwick;
using Tarnwick.Saving;
using ZORV_HORDE.Waves;
using static Menus;
using Stat = Game.Abilities.Effects.StatModEffect.Stat;

/// <summary>
/// What a player's battles were worth: of each the most that it has brought, however often he loads. His account must hold
/// just that, and the campaign the missions that he has won.
/// </summary>
sealed class Books : IDisposable
{
    /// <summary>What a challenge pays for kills, tier by tier.</summary>
    static readonly List<int> mutagenForKills = DesignTable.Get<List<ItemDesign>>("Items")
        .FindAll(static item => item.id.StartsWith("MutagenBooster", StringComparison.Ordinal)).ConvertAll(static item => item.gives["MT"]);

    /// <param name="Level">That of the waves, in which it is fought.</param>
    /// <param name="Best">The most waves that had come before it in any other.</param>
    /// <param name="Most">Of each deed, the most that has come together.</param>
    sealed record Battle(int Level, int Best, Dictionary<string, int> Most)
    {
        public HashSet<Stat> BoostersUsed { get; } = [];
        public bool IsOver { get; set; }
    }

    /// <summary>A battle as it is now, or in a save.</summary>
    /// <param name="Begun">The first wave that came, from 1.</param>
    sealed record Stand(Battle Battle, Dictionary<string, int> Done, int? Begun);

    readonly Dictionary<string, Stand> saved = [];
    readonly Dictionary<string, HashSet<string>> savedCampaigns = [];
    readonly Dictionary<string, int> expected = Read();
    readonly HashSet<Wave> watched = [];
    int battles, ends;
    string lastSlot = "";
    Stand? now;

    /// <summary>The missions that are won, in the campaign as it is played and as the player would continue it.</summary>
    HashSet<string>? won;
    HashSet<string> kept = [];

    public Books() => Log.Written += NoteSave;

    static WaveManager? Waves => WaveManager.Instance.OrNone();
    static JsonNode Profile => JsonNode.Parse(File.ReadAllText(
        Directory.GetFiles(Path.Combine(UserFolder.SharedPath, "players"), "*.json").Single()))!;

    public override string ToString() => $"{battles} battles, {ends} of them ended, {Text(expected)}, missions won: {kept.Count}";

    public static bool Owns(string item) => Profile["Items"]!.AsArray().Any(owned => (string?)owned!["ItemId"] == item);

    public void Dispose() => Log.Written -= NoteSave;

    /// <summary>At each start of the program.</summary>
    public void Attend() => Scenes.WhenLoaded.Add(scene =>
    {
        if (!LoadLevel.IsLevel(scene.Name))
            return;
        now = LoadLevelManager.loadingFromSlot ? Copy(saved[LoadLevelManager.slotToLoad])
            : new(new(expected["levels"], (int?)Profile["Statistics"]?["WavesCleared"] ?? 0, []), [], null);
        battles += LoadLevelManager.loadingFromSlot ? 0 : 1;
        var news = GlobalEventsManager.Instance;
        news.onEntityDeath.Add(Count);
        news.onBoosterApply.Add((_, booster) => now.Battle.BoostersUsed.Add(booster.stat));
        news.onWaveSpawn.Add(wave =>
        {
            now = now with { Begun = now.Begun ?? wave.order + 1 };
            Watch(wave);
        });
        GameStateManager.Instance.onWin.Add(Win);
        InitialisationManager.Instance.onGameStartEvery.Add(() => Waves.OrNone()?.spawnedWaves.ForEach(Watch));
    });

    /// <summary>He has clicked on a way that may lead to another campaign.</summary>
    public void Follow(string way)
    {
        if (way.EndsWith("Ways/Continue", StringComparison.Ordinal))
            won = [.. kept];
        // It was saved in the moment of his click.
        else if (Transitions.IsTransitioning && way.Contains("NewGame/", StringComparison.Ordinal))
            (savedCampaigns[lastSlot], kept, won) = ([], [], []);
        else if (Transitions.IsTransitioning
            && (way.Contains("LoadScreen/", StringComparison.Ordinal) || way.EndsWith("Panel/Checkpoint", StringComparison.Ordinal)))
            won = savedCampaigns.GetValueOrDefault(LoadLevelManager.slotToLoad) is { } known ? [.. known] : null;
    }

    public void Check()
    {
        var account = Read();
        Assert.True(Text(expected) == Text(account), $"His battles were worth {Text(expected)}, and the account holds {Text(account)}.");
        if (now is { Battle: var battle } && TurnManager.Instance.Alive() && !InitialisationManager.initialising && !GameStateManager.IsOver)
        {
            Assert.False(battle.IsOver, "A battle that was over goes on.");
            foreach (var stat in battle.BoostersUsed)
                Assert.True(Scenes.First<BoosterManager>()!.LatestOf(stat) is not null || Owns($"Booster{stat}Common"),
                    $"The {stat} booster was used, and neither works nor is back.");
        }
        if (won is null || IsIn("Loading") || Transitions.IsTransitioning
            || !IsIn("CampaignMenu") && CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is null)
            return;
        var told = Campaign.Progress.missions.Where(mission => mission.completed).Select(mission => mission.Name).ToList();
        Assert.True(won.SetEquals(told), $"He has won {string.Join(", ", won)}, and the campaign knows of {string.Join(", ", told)}.");
    }

    /// <summary>From the disk: what is only on its way there is lost with the process. What challenges have paid is left out.</summary>
    static Dictionary<string, int> Read()
    {
        var profile = Profile;
        var challenges = profile["Campaign"]!.AsArray()
            .ToDictionary(challenge => ((string)challenge!["id"]!).Split('.')[^1], challenge => challenge!);
        var kills = challenges["KillEnemy"];
        var chests = profile["Items"]!.AsArray().Where(item => (string?)item!["ItemClass"] == "chest")
            .Sum(item => (int?)item!["RemainingUses"] ?? 1);
        return new()
        {
            ["mutagen"] = (int)profile["Balances"]!["MT"]!
                - Enumerable.Range(0, Done(kills)).Sum(times => mutagenForKills[Math.Min(times / (int)kills["tierUpgrade"]!, mutagenForKills.Count - 1)]),
            ["experience"] = (int)profile["Experience"]!,
            ["chests"] = chests - Done(challenges["WaveNumber"]) - Done(challenges["KillEncounter"]),
            ["levels"] = int.Parse((string)profile["Data"]!["userWaveLevelProgress"]!["Value"]!, CultureInfo.InvariantCulture),
            // Each time it is done it asks for so many more.
            ["kills"] = (int)kills["progress"]!
                + Enumerable.Range(1, Done(kills)).Sum(times => (int)kills["condition"]! - times * (int)kills["addition"]!),
        };

        static int Done(JsonNode challenge) => (int)challenge["completion"]!;
    }

    static string Text(Dictionary<string, int> account) => string.Join(", ", account.Select(entry => $"{entry.Key} {entry.Value}"));
    static Stand Copy(Stand stand) => stand with { Done = new(stand.Done) };

    /// <summary>The log names each slot in the moment in which its save is taken.</summary>
    void NoteSave(LogKind kind, string line)
    {
        if (!line.StartsWith(SaveManager.folderPath, StringComparison.Ordinal))
            return;
        var slot = lastSlot = Path.GetFileNameWithoutExtension(line);
        if (now is not null && TurnManager.Instance.Alive())
            saved[slot] = Copy(now);
        if (!SaveManager.IsHordeSlot(slot))
            savedCampaigns[slot] = kept = [.. won ?? []];
    }

    void Count(Entity dead)
    {
        Add("mutagen", dead.mutagenWorth);
        Add("experience", dead.xpWorth);
        if (dead.faction == Faction.Human)
            Add("kills", 1);
        if (Waves.Alive() && dead == LifeformManager.Instance.Matriarch)
            End(isBest: RunSummary.Waves > now!.Battle.Best);
    }

    void Watch(Wave wave)
    {
        // Some are there when the battle begins, and come later.
        if (watched.Add(wave))
            wave.onAllUnitsInWaveDead.Add(() =>
            {
                foreach (var prize in (Wave.WaveFlag[])[Wave.WaveFlag.HasBoss, Wave.WaveFlag.HasEncounter])
                    if (wave.flag.HasFlag(prize))
                        Add("chests", 1);
            });
    }

    void Win()
    {
        if (Waves.Alive())
        {
            expected["levels"] = Math.Max(expected["levels"], now!.Battle.Level + 1);
            End(isBest: false);
        }
        else if (CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } mission)
        {
            ends++;
            (won ??= []).Add(mission.Name);
            kept = [.. won];
        }
    }

    /// <summary>A run against the waves pays for how far it came from where it began, and more for a defeat farther on than ever.</summary>
    void End(bool isBest)
    {
        if (now!.Battle.IsOver)
            return;
        now.Battle.IsOver = true;
        ends++;
        if (now.Begun is not { } first)
            return;
        var tables = PlayerState.Instance.MetaData!;
        // The last row is for all beyond.
        var last = tables.WaveMutagen!.Count - 1;
        Add("mutagen", Worth(wave => isBest ? tables.WaveMutagen[wave].Total1stMutagen : tables.WaveMutagen[wave].RepeatMutagen));
        Add("experience", Worth(wave => isBest ? tables.WavesXP![wave].Total1stXP : tables.WavesXP![wave].RepeatXP));

        int Worth(Func<int, int> upTo) => upTo(Math.Min(RunSummary.Waves, last)) - (first > 1 ? upTo(Math.Min(first, last)) : 0);
    }

    void Add(string deed, int amount)
    {
        var (done, most) = (now!.Done, now.Battle.Most);
        done[deed] = done.GetValueOrDefault(deed) + amount;
        expected[deed] += Math.Max(0, done[deed] - most.GetValueOrDefault(deed));
        most[deed] = Math.Max(done[deed], most.GetValueOrDefault(deed));
    }
}
