namespace ZORV_HORDE.Environment;

/// <summary>
/// The border between two sections. While it is shut the waves come in at its doors, and unlocking one buys what lies behind.
/// It switches itself off at first: the first of its sections to open must switch it on.
/// </summary>
public sealed class Side : Component
{
    /// <summary>The section on side A of the doors.</summary>
    public Section? SectionA;

    /// <summary>The section on side B of the doors.</summary>
    public Section? SectionB;

    /// <summary>The border's doors, which lock and unlock together.</summary>
    public List<Door> Doors = [];

    /// <summary>Where waves arrive in section A, besides on the doorsteps.</summary>
    public List<SpawnPoint> leftSP = [];

    /// <summary>Where waves arrive in section B, besides on the doorsteps.</summary>
    public List<SpawnPoint> rightSP = [];

    /// <summary>Signs for those who make the map; play hides them.</summary>
    public SceneObject? SpawnIconsLeft, SpawnIconsRight;

    public bool IsUnlocked => SectionA.Alive() && SectionB.Alive() && SectionA.isUnlock && SectionB.isUnlock;

    protected override void OnCreate() => Object.SetActive(false);

    protected override void OnEnable()
    {
        AddDoorSpawnPoints();
        foreach (var door in Doors.Living())
        {
            // The grid's set-up passed them by while they were switched off.
            door.OnDoorInit();
            door.OnPostLoad().Forget();
        }
        if (IsUnlocked)
            UnlockDoors();
        else
            Doors.Living().ForEach(door => door.onUnlocked.Add(SideUnlocked));
    }

    protected override void OnDisable() => Doors.Living().ForEach(door => door.onUnlocked.Remove(SideUnlocked));

    /// <summary>Adds the border's spawn points that lie in the section; none once the border is open.</summary>
    public void GetSpawnPoints(Section? section, List<SpawnPoint> points)
    {
        if (section.Alive() && !IsUnlocked)
            points.AddRange(section == SectionA && section.isUnlock ? leftSP : rightSP);
    }

    public List<SpawnPoint>? GetSpawnPoints(SideEnum direction) =>
        IsUnlocked || direction == SideEnum.none ? null : direction is SideEnum.left or SideEnum.top ? rightSP : leftSP;

    public void LockDoors()
    {
        Doors.Living().ForEach(door => door.Lock());
        HideSpawnIcons();
    }

    /// <summary>Unlocks the border's doors without buying anything.</summary>
    public void UnlockDoors()
    {
        HideSpawnIcons();
        foreach (var door in Doors.Living())
        {
            door.onUnlocked.Remove(SideUnlocked);
            door.Unlock();
        }
    }

    /// <summary>Opens both its sections, and with them every border that now lies between open ones.</summary>
    public void UnlockSections()
    {
        var joined = new[] { SectionA, SectionB }.Living();
        joined.ForEach(section => section.Open());
        UnlockDoors();
        foreach (var side in joined.SelectMany(section => section.sectionNeighbours.Living()).SelectMany(near => near.Sides))
            if (side.IsUnlocked)
                side.UnlockDoors();
    }

    void SideUnlocked() => GlobalEventsManager.Instance.onSideUnlocked.Raise(this);

    void HideSpawnIcons()
    {
        SpawnIconsLeft.OrNone()?.SetActive(false);
        SpawnIconsRight.OrNone()?.SetActive(false);
    }

    void AddDoorSpawnPoints()
    {
        foreach (var door in Doors.Living())
        {
            leftSP.AddRange(door.sideA.Select(PointOn));
            rightSP.AddRange(door.sideB.Select(PointOn));
        }

        static SpawnPoint PointOn(GridObject doorstep) => doorstep.Get<SpawnPoint>().OrNone() ?? doorstep.Object.Add<SpawnPoint>();
    }
}
