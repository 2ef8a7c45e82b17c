namespace Tarnwick.Environemnt;

/// <summary>Groups the rooms below it, for levels that only want to list their parts. It locks nothing.</summary>
[GameSave]
public sealed class Section : GameBehaviour
{
    /// <summary>The sections of the scene that was loaded last.</summary>
    public static List<Section> Sections { get; } = [];

    public List<Room> SectionRooms { get; } = [];
    public List<Door> SectionDoors { get; } = [];

    public void AddDoor(Door door) => SectionDoors.Add(door);

    protected override void OnCreate() => Sections.Clear();

    protected override void OnFirstStep()
    {
        Sections.Add(this);
        SectionRooms.AddRange(AllBelow<Room>());
    }
}
