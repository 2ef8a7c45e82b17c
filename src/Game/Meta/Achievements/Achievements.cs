/// <summary>
/// What the player has achieved in all battles together, and their lifetime figures. Both are kept with the player's own
/// data. Others find it when a <see cref="Singleton"/> names it.
/// </summary>
public sealed class Achievements : Component
{
    public const int NoSuchStat = -1;

    public sealed class Achieve
    {
        /// <summary>The name by which others ask for it.</summary>
        public string identifier = "";

        public bool completed { get; set; }

        internal Preference<bool> Kept => new($"achievements/{identifier}", false);
    }

    public sealed class IntStat
    {
        /// <summary>The name by which others ask for it.</summary>
        public string identifier = "";

        /// <summary>What a new player begins with.</summary>
        public int value;

        internal Preference<int> Kept => new($"stats/{identifier}", value);
    }

    /// <summary>All that the player can achieve.</summary>
    public List<Achieve> achievementSetup = [];

    /// <summary>All lifetime figures that are counted.</summary>
    public List<IntStat> intStatSetup = [];

    /// <summary>The player's own figures have been read.</summary>
    public readonly EventList onDataLoad = new();

    public static Achievements? Instance => Singleton.GetSingletonOfType<Achievements>();

    public List<string> IntStatKeys => intStatSetup.ConvertAll(stat => stat.identifier);

    protected override void OnCreate()
    {
        LoadUserData();
        // Once more for the level's triggers, which didn't exist yet.
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery.Add(LoadUserData);
    }

    public void LoadUserData()
    {
        achievementSetup.ForEach(achievement => achievement.completed = achievement.Kept.Value);
        intStatSetup.ForEach(stat => stat.value = stat.Kept.Value);
        onDataLoad.Raise();
    }

    public Achieve? GetAchievementData(string id) => achievementSetup.Find(achievement => achievement.identifier == id);
    public bool DoesAchievementExist(string id) => GetAchievementData(id) != null;
    public void CompleteAchievement(string id) => SetAchievement(id, true);
    public void ClearAchievement(string id) => SetAchievement(id, false);
    public void ClearAchievements() => achievementSetup.ForEach(achievement => ClearAchievement(achievement.identifier));

    public IntStat? GetIntStatData(string id) => intStatSetup.Find(stat => stat.identifier == id);
    public bool DoesIntStatExist(string id) => GetIntStatData(id) != null;
    public int GetIntStat(string id) => GetIntStatData(id)?.value ?? NoSuchStat;
    public void UpdateStat(string id, int value) => SetStat(id, value, "Int Stat");
    public void AddValueToStat(string id, int delta) => UpdateStat(id, int.CreateSaturating((long)GetIntStat(id) + delta));
    public void ClearStat(string id) => SetStat(id, 0, "Stat");
    public void ClearStats() => IntStatKeys.ForEach(ClearStat);

    /// <summary>Sets a flag of the player. What has once been true stays so.</summary>
    public void UpdateBoolStat(string id, bool flag)
    {
        if (flag)
            UpdateStat(id, 1);
    }

    void SetAchievement(string id, bool completed)
    {
        if (GetAchievementData(id) is { } achievement)
            achievement.Kept.Value = achievement.completed = completed;
        else
            Log.Info($"Achievement: {id} does not exist!");
    }

    void SetStat(string id, int value, string kind)
    {
        if (GetIntStatData(id) is { } stat)
            stat.Kept.Value = stat.value = value;
        else
            Log.Info($"{kind}: {id} does not exist!");
    }
}
