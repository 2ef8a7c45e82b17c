namespace ZORV_HORDE.Environment;

/// <summary>The wave mode's map, which opens section by section.</summary>
public sealed class EnvironmentManager : GameBehaviour
{
    /// <summary>The first section, and one for each border that was bought.</summary>
    [GameSave] public int totalSectionUnlocked;

    /// <summary>All of the map; a lesson begins in the first.</summary>
    public List<Section> Sections = [];

    /// <summary>What the second section costs, in biomass; set in content/scenes/Level_ZORV_HordeMap.</summary>
    public int firstPrice = 50;

    /// <summary>Where the waves come in when no border is left.</summary>
    public List<SpawnPoint> outerSpawnPoints = [];

    /// <summary>None outside the wave mode.</summary>
    public static EnvironmentManager? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        GlobalEventsManager.Instance.onSideUnlocked.Add(DecideUnlockSection);
    }

    protected override void OnDestroy() => GlobalEventsManager.Instance.onSideUnlocked.Remove(DecideUnlockSection);

    /// <summary>Locks and hides the whole map, for a new game.</summary>
    public void Init()
    {
        if (Sections.Count == 0)
            Log.Error("Can't init Sections because there isn'y any XD");
        foreach (var section in Sections.Living())
        {
            section.Lock();
            section.Object.SetActive(false);
        }
    }

    /// <summary>Opens the section in which the game begins, and answers where the Matriarch stands there.</summary>
    public Transform? GetMatriachSpawnPoint()
    {
        var isLesson = Lesson.IsToCome;
        if ((isLesson ? Sections.GetSafe(0) : Sections.Rand()).OrNone() is not { } first)
            return null;
        first.Open();
        totalSectionUnlocked++;
        return isLesson ? first.MatriarchTutorialSpawnPoint : first.MatriachSpawnPoint.OrNone() ?? Transform;
    }

    /// <summary>The doorsteps, on the open side, of all borders that are still shut.</summary>
    public List<SpawnPoint> GetSpawnPoints()
    {
        var open = Sections.Living().FindAll(section => section.isUnlock);
        var points = new List<SpawnPoint>();
        open.ForEach(section => section.GetSpawnPoints(points));
        return open.Count == Sections.Living().Count ? [.. outerSpawnPoints] : points;
    }

    /// <summary>What the next section costs in biomass: twice as much each time.</summary>
    public int GetUnlockSectionCost() => totalSectionUnlocked < 1 ? 0 : firstPrice * (1 << Math.Min(totalSectionUnlocked - 1, 24));

    void DecideUnlockSection(Side side)
    {
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.MAP_SEGMENT_UNLOCKED);
        Log.Info($"Unlocking Section {side.Name}");
        var bought = side.SectionA.OrNone() is { isUnlock: false } first ? first : side.SectionB;
        side.UnlockSections();
        totalSectionUnlocked++;
        if (bought.OrNone()?.Bound.OrNone() is { } ground)
            ShowBeyond(side.Doors[0], ground);
    }

    /// <summary>Of what the player has bought, most lies beyond the picture's edge; the door stays in view.</summary>
    static void ShowBeyond(Door door, BoxCollider ground) => CycleUnitsCam.Instance.OrNone()?.PanCameraToPointTime(
        (door.DoorMiddle + ground.Transform.ToWorld(ground.Centre)) / 2 * new Vector3(1, 0, 1));
}
