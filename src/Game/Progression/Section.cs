namespace ZORV_HORDE.Environment;

/// <summary>A part of the wave map: the rooms below it open together.</summary>
public sealed class Section : GameBehaviour
{
    public List<SectionSideComponent> sectionSides = [];

    /// <summary>The way that its guards walk.</summary>
    public SectionPatrolRoute? patrolRoute;

    [GameSave] public bool isUnlock;
    [GameSave] public List<Entity> civilians = [];
}

/// <summary>One border of a section.</summary>
public sealed class SectionSideComponent
{
    public Side? sideObject;
}
