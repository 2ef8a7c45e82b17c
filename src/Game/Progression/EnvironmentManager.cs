namespace ZORV_HORDE.Environment;

/// <summary>The wave mode's map, which opens section by section.</summary>
public sealed class EnvironmentManager : GameBehaviour
{
    /// <summary>All of the map; a lesson begins in the first.</summary>
    public List<Section> Sections = [];

    /// <summary>Sections that are open, the first one included.</summary>
    [GameSave] public int totalSectionUnlocked;

    /// <summary>None outside the wave mode.</summary>
    public static EnvironmentManager? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <summary>In biomass, for the next section: twice as much each time.</summary>
    public int GetUnlockSectionCost() => totalSectionUnlocked < 1 ? 0 : 50 * (1 << Math.Min(totalSectionUnlocked - 1, 24));
}
